/*
 * Turns a kind of perk into an offer with its words, and hands it out later. Perk::Of measures
 * distance, power and gold when the card is dealt, and Grant pays out that stored amount, so
 * growth in between doesn't change it. The buffs in the table store no amount: their values come
 * from their row, and their expiry is worked out only when they are granted. The doorbell and the
 * trail collector have branches of their own and don't use QuantityHint either.
 */
#include "prestige/perks/Perk.h"

#include <algorithm>
#include <cmath>

#include "columns/records/WreckTemplate.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/mailbox/MessageController.h"
#include "missions/records/Lessons.h"
#include "pets/island/IslandManager.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/RunningBuff.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

using enum PossiblePerk;

constexpr int TicketsOffered = 5, TrailMinutes = 5;

// One row holds the words on the card and what RegisterBuff is given. ExpiryType decides the unit
// of Lasts: casts, or seconds.
struct BuffPerk {
  PossiblePerk Kind;
  const char *Words, *Identifier, *FriendlyName, *Tag;
  float Value;
  BuffExpiryType ExpiryType;
  float Lasts;  // the cast that found the chest counts, too
};
// Words and Lasts must be changed together: 10 launches stand as 11, 5 launches as 6, and 10
// minutes as 600 seconds.
constexpr BuffPerk BuffPerks[] = {
    {BuffCleave, "Gain <i>Sweeper</i> for 10 launches", "MasterChestCleave", "Sweeper", "SweeperChanceFlat",
     100, BuffExpiryType::Casts, 11},
    {BuffMultihit, "Gain <i>Multitouch</i> for 10 launches", "MasterChestMultihit", "Multitouch",
     "MultihitChanceFlat", 100, BuffExpiryType::Casts, 11},
    {BuffDiscount, "Upgrades are 5% cheaper for 5 launches", "MasterChestDiscount", "Shop Discount",
     "GenericUpgradeCostPercent", 5, BuffExpiryType::Casts, 6},
    {BuffValue, "Item Value is doubled for 5 launches", "MasterChestValue", "Item Value",
     "GenericItemValueMulti", 2, BuffExpiryType::Casts, 6},
    {BuffRarityBoost, "All boxes have increased Rarity for 5 launches", "MasterChestRarity", "Box Rarity",
     "OccupantRarityFloorFlat", 1, BuffExpiryType::Casts, 6},
    {BuffIncome, "Pets drop <style=Gold>Gold</style> 50% faster for 10 minutes", "MasterChestIncome",
     "Dropper Speed", "PetGenerationSpeedPercent", 50, BuffExpiryType::Time, 600}};

// Null for a kind without a row, such as BuffFastcast. Perk::Of then leaves the words empty, and
// Grant registers nothing.
const BuffPerk* FindBuff(PossiblePerk kind) {
  const auto* found = std::ranges::find(BuffPerks, kind, &BuffPerk::Kind);
  return found == std::end(BuffPerks) ? nullptr : found;
}

std::string Bonus(const std::string& what, double amount) {
  return what + " <color=white><font=qzBorder>+" + Helpers::StringFormatBigNumber(amount);
}

// The card shows the gain with the player's multiplier, while the stored amount is divided by it,
// because Grant adds to the base value. With a lasting distance of 1000, a share of 0.01, a
// sliding modifier of 1 and a multiplier of 2, the card says 10 and 5 is stored.
Perk DistancePerk(double share) {
  const BattlefieldFilter& stats = *BattlefieldFilter::Get();
  const double shown =
      std::nearbyint(LastingLauncherDistance() * share) * ThePlayer::Get()->GetSlidingCastDistanceModifier();
  return {CastDistance, shown / stats.CalculateCurrentLauncherMultiFactor(true),
          Bonus("Launcher Distance", shown)};
}

Perk PowerPerk(float share) {
  const BattlefieldFilter& stats = *BattlefieldFilter::Get();
  double shown = std::nearbyint(stats.AdvancedFilterTouchPower(0) * share);
  // Lifts small gains so that the card is worth taking early on. At a share of 0.06, a power of 50
  // gives 3 and shows 8, 100 gives 6 and shows 8, and 200 gives 12 and stays there.
  shown += shown < 5 ? 5 : shown < 10 ? 2 : 0;
  return {AttackPower, shown / stats.CalculateCurrentPowerMultiFactor(false), Bonus("Touch Power", shown)};
}

Perk GoldPerk(double factor) {
  const Database& database = *Database::Get();
  const int headWreck = database.GetLauncherBasedHeadwreck(true).WreckID;
  // Wrecks up to 12 leave the gold as it is, 13 to 15 add a fifth, and later ones add three
  // fifths. Items worth 1000 with a factor of 3 at wreck 14 come to about 3600. No multiplier is
  // divided out here, so the card shows the amount that is paid.
  const float depthFactor = headWreck > 15 ? 1.6f : headWreck >= 13 ? 1.2f : 1;
  const double gold =
      std::nearbyint(database.RollItemsForHeadwreckAndGetValue(14, true) * factor) * depthFactor;
  return {Gold, gold, "Gain <style=Gold> " + Helpers::StringFormatBigNumber(gold)};
}

Perk TrailPerk() {
  // The card shows the time with the player's bonus, rounded up, so 5.2 minutes read as 6. Grant
  // passes on the plain 5 minutes, as 300 seconds.
  const float minutes =
      BattlefieldFilter::Get()->SimpleFilter(FilterRequest::TrailBonusTime, float{TrailMinutes});
  return {BuffTrailCollector, 0,
          "Gain a Rainbow Trail Collector for " + PlainText(std::ceil(minutes)) + " minutes"};
}

// One that still runs goes on for longer, also where an ad was watched for it.
float ExpiryOf(const BuffPerk& buff) {
  const float left = LeftOfBuff(buff.Identifier);
  // What is left already includes the current cast, and so does Lasts, so one is taken off. With 4
  // casts of Sweeper left the result is 4 + 11 - 1 = 14, and with none left it is 11. Time has no
  // such overlap: 120 seconds left become 720.
  const bool isCastCountedTwice = left > 0 && buff.ExpiryType == BuffExpiryType::Casts;
  return left + buff.Lasts - (isCastCountedTwice ? 1.0f : 0.0f);
}

void GrantBuff(const BuffPerk& buff) {
  BattlefieldFilter::Get()->RegisterBuff({.IsVisibleBuff = true,
                                          .FriendlyName = buff.FriendlyName,
                                          .BuffSpriteName = "Treasure_PerkSpecial",
                                          .BuffIdentifier = buff.Identifier,
                                          .ExpiryType = buff.ExpiryType,
                                          .ExpiryValue = ExpiryOf(buff),
                                          .FilterTag = buff.Tag,
                                          .FilterValue = buff.Value});
  if (buff.Kind == BuffCleave)
    MessageController::Get()->SendTipOnce(Lessons::TipSweeper,
                                          "When you have <i>Sweeper</i>, Touches touch adjacent boxes too");
  if (buff.Kind == BuffMultihit)
    MessageController::Get()->SendTipOnce(
        Lessons::TipMultitouch,
        "When you have <i>Multitouch</i>, boxes are touched twice every time instead of once.");
}

}  // namespace

Perk Perk::Of(PossiblePerk kind, PerkRound round) {
  const bool isRich = round == PerkRound::Second;
  switch (kind) {
    case CastDistance:
      return DistancePerk(isRich ? 0.025 : 0.01);
    case AttackPower:
      return PowerPerk(isRich ? 0.16f : 0.06f);
    case Gold:
      return GoldPerk(isRich ? 3 : 0.75);
    case Tickets:
      return {kind, TicketsOffered, "Gain <style=Ticket> " + PlainText(TicketsOffered)};
    case Doorbell:
      return {kind, 0, "Fill your island to capacity with Pets"};
    case BuffTrailCollector:
      return TrailPerk();
    default:
      return {kind, 0, FindBuff(kind) ? FindBuff(kind)->Words : ""};
  }
}

// Nothing marks a perk as granted, and a further call would add its amount again, so the caller
// must call this once per card.
void Perk::Grant() {
  ThePlayer& player = *ThePlayer::Get();
  switch (Kind) {
    case CastDistance:
      player.data.ProgressiveStatLauncherDistance += QuantityHint;
      break;
    case AttackPower:
      player.data.ProgressiveStatAttackPower += QuantityHint;
      break;
    case Gold:
      player.AddBankedGold(QuantityHint, false);
      break;
    case Tickets:
      player.AddTickets(RoundToInt(QuantityHint));
      break;
    case Doorbell:
      IslandManager::Get()->DingDong();
      break;
    case BuffTrailCollector:
      BattlefieldFilter::Get()->UpdateTrailCollector(60 * TrailMinutes);
      break;
    default:
      if (const BuffPerk* buff = FindBuff(Kind)) GrantBuff(*buff);
  }
  player.Flush();
}

}  // namespace omnira
