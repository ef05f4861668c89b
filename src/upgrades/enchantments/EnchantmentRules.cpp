/*
 * Decides when an enchantment opens, what its next rank costs, what its text says and what buying
 * it changes. Ranks and points live in the player's data, and these functions read them afresh on
 * each call. Opening depends on two conditions, the place reached and the number of enchantments
 * completed. A purchase stores the rank, registers its effect, announces the change and flushes
 * the player.
 */
#include "upgrades/enchantments/EnchantmentRules.h"

#include <algorithm>
#include <cmath>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "foundation/NumberTexts.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/ValueTexts.h"
#include "foundation/definitions/Database.h"
#include "shell/bus/EventPublisher.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira::EnchantmentRules {
namespace {

struct Condition {
  bool IsMet;
  std::string Text;

  std::string Line() const {
    // An empty text means that nothing is asked, so no tick is drawn either.
    if (Text.empty()) return {};
    return std::string("<size=140%><style=") + (IsMet ? "Tick" : "Cross") + "></style></size> " + Text;
  }
};

Condition PlaceCondition(const WreckTemplate& home, Reach reach) {
  if (home.IsPhantomWreck) {
    // A phantom wreck goes by depth alone, at 95% of its start: a StartDepth of 1000 asks for 950.
    const double depth = 0.95 * home.StartDepth;
    return {depth <= reach.BestDepth, "Reach a distance of <color=white><font=qzBorder>" +
                                          Helpers::StringFormatBigDistance(depth) + "</font></color>"};
  }
  const std::string biome = "the <style=" + home.WreckName + ">" + home.WreckName + "</style> Biome";
  // The first three wrecks count as reached whatever the player's record says.
  if (home.WreckID <= 3) return {true, "Reach " + biome};
  if (reach.LastMilestone < home.WreckID) return {false, "Discover " + biome};
  // Once the wreck is discovered, 90% of its start depth is enough: 900 for a start at 1000.
  const double depth = 0.9 * home.StartDepth;
  if (depth <= reach.BestDepth) return {true, "Reach " + biome};
  return {false, "Reach " + biome + " <size=60%>(" + Helpers::StringFormatBigDistance(depth) + ")</size>"};
}

Condition CountCondition(int required) {
  if (required <= 0) return {true, {}};
  const auto noun = [](int count) { return count == 1 ? " Enchantment" : " Enchantments"; };
  // With 5 required and 4 completed, one is missing and the text reads "Complete 1 more
  // Enchantment".
  const int missing = required - ThePlayer::Get()->GetCompletedTechs();
  if (missing <= 0) return {true, "Complete " + PlainText(required) + noun(required)};
  return {false, "Complete " + PlainText(missing) + " more" + noun(missing)};
}

}  // namespace

Reach Reach::OfPlayer() {
  const ThePlayer& player = *ThePlayer::Get();
  // The floors give a new player milestone 1 and depth 200, the same as the defaults of Reach.
  return {std::max(1, player.GetSimpleStat(Counters::LifetimeLastMilestoneWreck)),
          std::max(200, player.GetSimpleStat(Counters::CatapultDistanceReached))};
}

const WreckTemplate& HomeOf(const UpgradeTemplate& enchantment) {
  return *Database::Get()->GetWreckByIndex(enchantment.WreckHelper).BaseWreck;
}

std::optional<std::string> LockedText(const UpgradeTemplate& enchantment, Reach reach) {
  const Condition place = PlaceCondition(HomeOf(enchantment), reach);
  const Condition count = CountCondition(enchantment.TechnologiesRequired);
  // Both conditions must hold. If only one fails, the other is still listed with its tick.
  if (place.IsMet && count.IsMet) return std::nullopt;
  return place.Line() + "\n" + count.Line();
}

// With a step of 5 and 4 ranks, rank 0 shows 5, rank 2 shows 10 and 15, and rank 4 shows 20 alone,
// as there is no next.
std::string Describe(const UpgradeTemplate& enchantment) {
  const int rank = ThePlayer::Get()->GetTechnologyRankFor(enchantment.UpgradeID);
  const double step = enchantment.FilterValuePerRank;
  if (rank >= enchantment.TechnologyRankCount) return FillValue(enchantment.Rank1Text, step * rank);
  if (rank == 0) return FillValue(enchantment.Rank1Text, step);
  return FillValues(enchantment.Rank1Text, step * rank, step * (rank + 1));
}

double Cost(const UpgradeTemplate& enchantment) {
  const int rank = ThePlayer::Get()->GetTechnologyRankFor(enchantment.UpgradeID);
  // A start cost of 100 at a rate of 2 gives 100 at rank 0 and 800 at rank 3, before the discount.
  const double cost = enchantment.StartCost * std::pow(enchantment.RankCostAscentRate, rank);
  return std::max(0.0,
                  BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::EnchantmentDiscount, cost));
}

bool BuyRank(const UpgradeTemplate& enchantment) {
  ThePlayer& player = *ThePlayer::Get();
  BattlefieldFilter& stats = *BattlefieldFilter::Get();
  const bool isFree = Helpers::Happens(stats.SimpleFilter(FilterRequest::EnchantmentFreeChance, 0.f));
  // Cost reads the stored rank, so it has to be paid before the rank is raised, or the price would
  // be that of the following rank.
  if (!isFree) player.data.TechnologyPoints = std::max(0.0, player.data.TechnologyPoints - Cost(enchantment));
  const int rank = player.GetTechnologyRankFor(enchantment.UpgradeID) + 1;
  player.SetTechnologyRank(enchantment.UpgradeID, rank);
  // Registers the total for the new rank, not the gain: a step of 5 at rank 3 gives 15.
  stats.RegisterPersistentEffect("TECH-" + PlainText(enchantment.UpgradeID), enchantment.Rank1Token,
                                 enchantment.FilterValuePerRank * rank);
  // Gold is paid out once per purchase, so it is the plain step, not multiplied by the rank.
  if (enchantment.Rank1Token == "Special_GainGold")
    player.AddBankedGold(enchantment.FilterValuePerRank, false);
  EventPublisher::Get()->FireGeneratorChanged();
  player.Flush();
  return isFree;
}

std::string FillValue(std::string_view text, double value) {
  const auto parts = BracketedText::Split(text);
  if (parts) return parts->Showing(parts->With(value));
  Log::Info("simple token ");
  return std::string(text);
}

std::string FillValues(std::string_view text, double current, double next) {
  if (!Contains(text, "[")) return std::string(text);
  const auto parts = BracketedText::Split(text);
  // Exactly one opening and one closing bracket are accepted; a text with two tokens is logged and
  // returned unchanged.
  if (!parts || std::ranges::count(text, '[') + std::ranges::count(text, ']') != 2) {
    Log::Error("Dodgy Tokens");
    return std::string(text);
  }
  return parts->Showing(parts->With(current), parts->With(next));
}

}  // namespace omnira::EnchantmentRules
