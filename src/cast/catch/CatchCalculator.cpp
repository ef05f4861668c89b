#include "cast/catch/CatchCalculator.h"

#include <algorithm>

#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "columns/wrecks/ColumnOccupant.h"
#include "engine/scene/Log.h"
#include "foundation/Collections.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"
#include "upgrades/shop/UpgradeWatcher.h"

namespace omnira {
namespace {

PlayerData& Data() {
  return ThePlayer::Get()->data;
}

int GetPullableCount() {
  const int rolled = Helpers::QuickRatioChart<int>({{1, 1}, {18, 2}, {50, 3}, {25, 4}, {6, 5}});
  const bool oneMore = Helpers::PercentRoll() < Stat(FilterRequest::BonusUnrolledPullableChance);
  return rolled + Stat(FilterRequest::BonusUnrolledPullables) + int(oneMore);
}

ActivePullable& BuildBox(const AugmentedPullableTemplate& kind, const AugmentedWreckTemplate* wreck) {
  ActivePullable& box = ActivePullable::Create(kind);
  box.WreckHint = wreck;
  return box;
}

const AugmentedWreckTemplate* HomeOf(const AugmentedPullableTemplate& kind) {
  return Database::Get()->GetWreckByName(kind.BaseTemplate->PrimaryTag);
}

}  // namespace

auto CatchCalculator::GenerateCatch(const std::vector<Node>& hookedNodes) -> Boxes {
  if (const TutorialNode* scripted =
          ThirdTutorialScheduler::Get()->GetPullablesForCast(Data().LifetimeCasts)) {
    for (const Node& node : hookedNodes) CheckBiomeStatusForCOV(*node);
    return GeneratePullablesFromHint(scripted->TutorialPullables);
  }
  BeginPullableBatch();
  Boxes boxes;
  for (const Node& node : hookedNodes) {
    if (!node->GetWreckTemplate()) {
      Log::Warning("nothing is caught at \"" + node->WreckName + "\", which no longer exists");
      continue;
    }
    const std::vector<Buff> deferred = RegisterDeferredBuffs(*node);
    std::vector<Kind> forced;
    for (const auto& [wreck, count] : BattlefieldFilter::Get()->AdvancedFilterBonusSpecificBoxesPerOccupant())
      if (const Kind kind = wreck->RollPrimaryPullable(-1, false)) forced.push_back(kind);
    CheckBiomeStatusForCOV(*node);
    std::ranges::copy(GeneratePullables(node, forced), std::back_inserter(boxes));
    AddToWholeCatch(boxes);
    CountCast();
    for (const Buff& buff : deferred) {
      BattlefieldFilter::Get()->NotifyBuffTimeExpired(buff);
      ThePlayer::Get()->RemoveBuff(buff.BuffIdentifier);
    }
  }
  return boxes;
}

void CatchCalculator::BeginPullableBatch() {
  found_ = {};
  RepetitionRetardeds.clear();
}

void CatchCalculator::CountCast() {
  for (int* since :
       {&Data().CastSinceLastReportCard, &Data().CastSinceLastEventGui, &Data().CastSinceLastCatalog,
        &Data().CastSinceLastResearchPaper, &Data().CastsSinceLastFocus})
    ++*since;
  ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::CastsSinceLastMapFind);
}

void CatchCalculator::CheckBiomeStatusForCOV(const ColumnOccupant& node) {
  const std::string counter = node.WreckName + Counters::Pulls;
  if (ThePlayer::Get()->GetSimpleStat(counter) == 0) {
    const WreckTemplate& wreck = *node.GetWreckTemplate();
    UpgradeWatcher::Get()->NotifyUnlockEvent(Counters::WreckDiscovered, wreck.WreckID);
    if (node.IsMilestone) UpgradeWatcher::Get()->DoBiomeCoinBoost(wreck);
  }
  ThePlayer::Get()->IncrementSimpleMaximumStat(counter);
}

// What a treasure map put on its node holds while that node's boxes are made.
std::vector<Buff> CatchCalculator::RegisterDeferredBuffs(const ColumnOccupant& node) {
  std::vector<Buff> buffs;
  for (const auto& [key, value] : node.DeferredTags) {
    std::string tag = ReplaceAll(key, "SINGLEOCCUPANTDEFERRED_", "");
    tag = ReplaceAll(std::move(tag), "OCCUPANTDEFERRED_", "");
    const std::string identifier =
        std::to_string(Random::Rules().Range(1, 1'000'000)) + "Int_Deferred_" + tag;
    buffs.push_back({.FriendlyName = identifier,
                     .BuffSpriteName = "Treasure_Robot",
                     .BuffIdentifier = identifier,
                     .ExpiryType = BuffExpiryType::Time,
                     .ExpiryValue = 1,
                     .FilterTag = tag,
                     .FilterValue = value});
    BattlefieldFilter::Get()->RegisterBuff(buffs.back());
  }
  return buffs;
}

// The merchant keeps nothing of it in her box.
void CatchCalculator::AddToWholeCatch(const Boxes& boxes) const {
  constexpr std::pair<FilterRequest, std::string_view> Extras[] = {
      {FilterRequest::GemAddedToAllBoxes, "Gem"},
      {FilterRequest::CoinAddedToAllBoxes, "Coin"},
      {FilterRequest::FossilAddedToAllBoxes, "Fossil"}};
  Boxes takers;
  std::ranges::copy_if(boxes, std::back_inserter(takers),
                       [](const auto& box) { return !box->IsMerchantBox(); });
  if (takers.empty()) return;
  for (const auto& [request, wreckName] : Extras) {
    const AugmentedWreckTemplate* wreck = Database::Get()->GetWreckByName(wreckName);
    for (int i = Stat(request); i > 0; --i)
      for (const auto& box : takers) box->AddLootItem(wreck->RollPullable(-1)->RollLootItem().DisplayName);
  }
  for (int i = Stat(FilterRequest::PetEggsAddedToOccupant); i > 0; --i) AddAnyEgg(*GetRandom(takers));
}

void CatchCalculator::AddAnyEgg(ActivePullable& box) const {
  const float distance = LastingLauncherDistance();
  box.AddLootItem(GetRandom(Database::Get()->GetEligibleEggsForDepth(distance))->DisplayName);
}

auto CatchCalculator::GeneratePullables(const Node& node, std::span<const Kind> forcedPullables) -> Boxes {
  Boxes boxes;
  const AugmentedWreckTemplate* wreck = Database::Get()->GetWreckByName(node->WreckName);
  for (int i = GetPullableCount() + BonusOfLevel(node->SizeModifierLevel); i > 0; --i) {
    const Kind kind = wreck->RollPrimaryPullable(-1, false);
    if (!kind) break;
    ActivePullable& box = BuildBox(*kind, wreck);
    PopulatePullable(box, node);
    boxes.push_back(&box);
  }
  for (const Kind kind : forcedPullables) {
    if (kind->BaseTemplate->ContainsTags.front() == "RaraSpecial") {
      boxes.push_back(&BuildFancyRara());
      continue;
    }
    ActivePullable& box = BuildBox(*kind, HomeOf(*kind));
    PopulatePullable(box, node);
    boxes.push_back(&box);
  }
  ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::CastsSinceLastGoldShop);
  if (IsRaraDue(*node)) {
    boxes.push_back(&BuildFancyRara());
  } else {
    ++Data().CastsSinceLastRara;
  }
  MaybeAddMasterChest(*node, boxes);
  return Shuffle(std::move(boxes));
}

bool CatchCalculator::IsRaraDue(const ColumnOccupant& node) const {
  if (found_.Rara) return false;
  const bool isLongAgo = Data().CastsSinceLastRara > Random::Rules().Range(10, 12);
  return node.WreckName == "Rara" ||
         (isLongAgo && Data().LifetimeCasts > 20 && !LessonGates::IsOnOmnirraPrecipice());
}

ActivePullable& CatchCalculator::BuildFancyRara() {
  found_.Rara = true;
  Data().CastsSinceLastRara = 0;
  return ActivePullable::CreateMerchantBox();
}

void CatchCalculator::MaybeAddMasterChest(const ColumnOccupant& node, Boxes& boxes) {
  constexpr const char* Since = Counters::PullsSinceLastBoss;
  constexpr const char* Found = Counters::LifetimeBossChestsFound;
  ThePlayer& player = *ThePlayer::Get();
  const bool isOutOfPlace =
      Data().LifetimeCasts <= 14 || LessonGates::IsOnOmnirraPrecipice() || found_.Rara || found_.Boss;
  const bool isLongAgo = player.GetSimpleStat(Since) > Random::Rules().Range(9, 13);
  const bool isDue = !isOutOfPlace && (isLongAgo || player.GetSimpleStat(Found) == 0);
  const bool isAnnounced = node.fromWaiter && node.Hint == "Boss";
  if (!isDue && !isAnnounced) return player.IncrementSimpleMaximumStat(Since);

  found_.Boss = true;
  if (!isAnnounced) player.SetSimpleStat(Since, 0);
  player.IncrementSimpleMaximumStat(Found);
  boxes.push_back(&BuildMasterChest());
}

ActivePullable& CatchCalculator::BuildMasterChest() const {
  ActivePullable& chest = BuildBox(Database::Get()->GetPullableByName("BossChest"), nullptr);
  const std::string& headWreck = Database::Get()->GetLauncherBasedHeadwreck(true).WreckName;
  const AugmentedWreckTemplate& wreck = *Database::Get()->GetWreckByName(headWreck);
  for (int items = 0; items < Random::Rules().Range(3, 6); ++items)
    chest.AddLootItem(wreck.RollPrimaryPullable(-1, false)->RollLootItem().DisplayName);

  const auto succeeds = [](FilterRequest chance) { return Helpers::PercentRoll() < Stat(chance); };
  const int perks = succeeds(FilterRequest::GoldenTicketTripleChance)   ? 3
                    : succeeds(FilterRequest::GoldenTicketDoubleChance) ? 2
                                                                        : 1;
  for (int i = 0; i < perks; ++i) chest.AddLootItem("PerkSpecial");
  return chest;
}

auto CatchCalculator::GeneratePullablesFromHint(
    std::span<const std::shared_ptr<HintedPullable>> tutorialPullables) -> Boxes {
  Boxes boxes;
  for (const auto& hinted : tutorialPullables) {
    const AugmentedPullableTemplate& kind = hinted->GetPullableTemplate();
    ActivePullable& box = BuildBox(kind, HomeOf(kind));
    box.ContainedItems = hinted->items;
    boxes.push_back(&box);
  }
  return boxes;
}

// What the game no longer has is left out, and forgotten.
auto CatchCalculator::GeneratePullablesFromHintedCatch(const HintedCatch& pendingCatch) -> Boxes {
  const Database& database = *Database::Get();
  Boxes boxes;
  for (const auto& hinted : pendingCatch.HintedPullables) {
    const Kind kind = database.AugmentedPullables.Get(hinted->PT);
    if (!kind) {
      Log::Warning("a caught box is lost: there is no kind \"" + hinted->PT + "\" any more");
      continue;
    }
    std::erase_if(hinted->items, [&](const std::string& item) {
      if (database.LootItemTemplates.Has(item)) return false;
      Log::Warning("a caught item is lost: there is no \"" + item + "\" any more");
      return true;
    });
    ActivePullable& box = hinted->PT == "RaraBathy" ? BuildFancyRara() : BuildBox(*kind, HomeOf(*kind));
    box.ContainedItems = hinted->items;
    box.CurrentHitPoints = hinted->hintedHP;
    box.HintedBackreference = hinted;
    boxes.push_back(&box);
  }
  return boxes;
}

}  // namespace omnira
