/*
 * Turns the nodes on a hook into boxes filled with items. GenerateCatch either copies a scripted
 * catch or clears the memory of the last one and takes the nodes in turn: it registers a node's
 * deferred buffs, rolls and fills its boxes, adds the extras, counts the cast and drops the buffs
 * again. That order matters, since a buff bears on the rolls only while it is registered. The two
 * flags, the repetition list and the source map live for one catch, while counters in the player's
 * data pace rare finds across casts.
 */
#include "cast/catch/CatchCalculator.h"

#include <algorithm>

#include "cast/catch/RaraSpecialPullable.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "foundation/Collections.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "pets/records/PetStatus.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"
#include "upgrades/records/JobTemplate.h"
#include "upgrades/shop/UpgradeWatcher.h"

namespace omnira {
namespace {

PlayerData& Data() {
  return ThePlayer::Get()->data;
}

// The chart's first numbers add up to 100 and read as weights, so half of the rolls give three
// boxes. A roll of 3, a flat bonus of 1 and a lucky chance make 5.
int GetPullableCount() {
  const int rolled = Helpers::QuickRatioChart<int>({{1, 1}, {18, 2}, {50, 3}, {25, 4}, {6, 5}});
  const bool oneMore = Helpers::Happens(Stat(FilterRequest::BonusUnrolledPullableChance));
  return rolled + Stat(FilterRequest::BonusUnrolledPullables) + int(oneMore);
}

CatchCalculator::Box BuildBox(const std::string& kind) {
  return std::make_shared<HintedPullable>(HintedPullable{.PT = kind});
}

bool IsMerchantBox(const HintedPullable& box) {
  return box.PT == RaraSpecialPullable::BoxName;
}

bool Succeeds(FilterRequest chance) {
  return Helpers::Happens(Stat(chance));
}

CatchCalculator::Box BuildMasterChest() {
  const CatchCalculator::Box chest = BuildBox(PullableTemplate::MasterChest);
  const std::string& headWreck = Database::Get()->GetLauncherBasedHeadwreck(true).WreckName;
  const AugmentedWreckTemplate& wreck = *Database::Get()->GetWreckByName(headWreck);
  for (int items = 0; items < Random::Rules().Range(3, 6); ++items)
    chest->AddLootItem(wreck.RollPrimaryPullable(-1, false)->RollLootItem().DisplayName);

  // The double chance is rolled only after the triple one has failed. At 10 and 20 percent that
  // gives three perks in 10 of 100 chests, two in 18 and one in 72.
  const int perks = Succeeds(FilterRequest::GoldenTicketTripleChance)   ? 3
                    : Succeeds(FilterRequest::GoldenTicketDoubleChance) ? 2
                                                                        : 1;
  for (int i = 0; i < perks; ++i) chest->AddLootItem("PerkSpecial");
  return chest;
}

// Boxes and items that a node's level 1 or 2 adds.
int BonusOfLevel(int level) {
  return level == 2 ? 3 : level == 1 ? 2 : 0;
}

// Better nodes let only better items in, and fewer eggs.
RarityClass RarityFloor(int rarityLevel) {
  return rarityLevel == 2   ? RarityClass::Rare
         : rarityLevel == 1 ? RarityClass::Uncommon
                            : RarityClass::Common;
}
int EggRefusalPercent(int rarityLevel) {
  return rarityLevel == 2 ? 90 : rarityLevel == 1 ? 50 : 0;
}

bool IsPetOnIsland(const std::string& pet) {
  return ThePlayer::Get()->SafeGetPetStatus(pet)->VisitTimeRemaining > 0;
}

// Refuses every egg to a player without omniras up to level 4. After that the node's rarity level
// sets the share refused, unless all pets of the egg's job are on the island, which makes it 100
// percent. An empty pet list gives 100 too, since all_of holds for it.
bool AcceptsEgg(const LootItemTemplate& egg, int rarityLevel) {
  constexpr int LastLevelWithoutEggs = 4;
  const ThePlayer& player = *ThePlayer::Get();
  if (player.GetOmniras() == 0 && player.GetAdvancementLevel().AdvancementLevel <= LastLevelWithoutEggs)
    return false;
  const auto& pets = Database::Get()->GetJobByName(egg.BlueprintProvided).JobOutputParameters;
  const int refusedPercent = std::ranges::all_of(pets, IsPetOnIsland) ? 100 : EggRefusalPercent(rarityLevel);
  return !Helpers::Happens(refusedPercent);
}

bool AcceptsRarity(RarityClass rarity, int rarityLevel) {
  if (rarity == RarityClass::Common && Helpers::Happens(Stat(FilterRequest::CommonItemRejectChance, 1)))
    return false;
  return rarity >= RarityFloor(rarityLevel);
}

}  // namespace

auto CatchCalculator::GenerateCatch(const std::vector<Node>& hookedNodes) -> Boxes {
  if (const TutorialNode* scripted =
          ThirdTutorialScheduler::Get()->GetPullablesForCast(Data().LifetimeCasts)) {
    // A scripted cast counts the pulls of its nodes but leaves the cast counters and the state of
    // the last batch alone.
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
    // Registered before anything is rolled, so that the forced boxes, the box count and the items
    // all feel the node's own buffs. They are gone again before the next node's turn.
    const std::vector<Buff> deferred = RegisterDeferredBuffs(*node);
    std::vector<Kind> forced;
    for (const auto& [wreck, count] : BattlefieldFilter::Get()->AdvancedFilterBonusSpecificBoxesPerOccupant())
      if (const Kind kind = wreck->RollPrimaryPullable(-1, false)) forced.push_back(kind);
    CheckBiomeStatusForCOV(*node);
    std::ranges::copy(GeneratePullables(node, forced), std::back_inserter(boxes));
    // The list also holds the boxes of earlier nodes, so with two nodes the first one's boxes take
    // extras twice.
    AddToWholeCatch(boxes);
    // Comes after the rolls, which therefore see the counts as they stood before this node. Three
    // nodes on one hook count as three casts here.
    CountCast();
    for (const Buff& buff : deferred) {
      BattlefieldFilter::Get()->NotifyBuffTimeExpired(buff);
      ThePlayer::Get()->RemoveBuff(buff.BuffIdentifier);
    }
  }
  return boxes;
}

void CatchCalculator::BeginPullableBatch() {
  hasRara_ = hasBoss_ = false;
  // The map shares ownership of its boxes and nodes, which keeps them alive, and SourceCOV able to
  // answer for them, until this point of the next catch.
  sources_.clear();
  RepetitionRetardeds.clear();
  specialItems_.BeginPullableBatch();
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
  // A counter still at 0 marks the first pull of this wreck, so it may go up only after this test.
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
    // The longer prefix has to go first because it contains the shorter one. In the other order
    // "SINGLEOCCUPANTDEFERRED_X" would end up as "SINGLEX".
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
void CatchCalculator::AddToWholeCatch(const Boxes& boxes) {
  constexpr std::pair<FilterRequest, std::string_view> Extras[] = {
      {FilterRequest::GemAddedToAllBoxes, "Gem"},
      {FilterRequest::CoinAddedToAllBoxes, "Coin"},
      {FilterRequest::FossilAddedToAllBoxes, "Fossil"}};
  Boxes takers;
  std::ranges::copy_if(boxes, std::back_inserter(takers),
                       [](const Box& box) { return !IsMerchantBox(*box); });
  // A catch of merchant boxes alone has no takers, and GetRandom below needs one to choose from.
  if (takers.empty()) return;
  for (const auto& [request, wreckName] : Extras) {
    const AugmentedWreckTemplate* wreck = Database::Get()->GetWreckByName(wreckName);
    // Each taker gets its own roll per point, so a stat of 2 with five boxes adds ten items. The
    // eggs below go to one random box each, so 2 there means two eggs in all.
    for (int i = Stat(request); i > 0; --i)
      for (const auto& box : takers) box->AddLootItem(wreck->RollPullable(-1)->RollLootItem().DisplayName);
  }
  for (int i = Stat(FilterRequest::PetEggsAddedToOccupant); i > 0; --i)
    SpecialItems::AddAnyEgg(*GetRandom(takers));
}

auto CatchCalculator::GeneratePullables(const Node& node, std::span<const Kind> forcedPullables) -> Boxes {
  Boxes boxes;
  const AugmentedWreckTemplate* wreck = Database::Get()->GetWreckByName(node->WreckName);
  // A count of 3 on a node of size level 2 makes 3 + 3 = 6 boxes. A wreck that has nothing to roll
  // ends the loop early.
  for (int i = GetPullableCount() + BonusOfLevel(node->SizeModifierLevel); i > 0; --i) {
    const Kind kind = wreck->RollPrimaryPullable(-1, false);
    if (!kind) break;
    PopulatePullable(boxes.emplace_back(BuildBox(kind->BaseTemplate->PullableName)), node);
  }
  for (const Kind kind : forcedPullables) {
    // Reads the first tag without a test, so a forced kind needs at least one. BuildFancyRara also
    // sets the flag that keeps IsRaraDue from adding another box below.
    if (kind->BaseTemplate->ContainsTags.front() == "RaraSpecial")
      boxes.push_back(BuildFancyRara());
    else
      PopulatePullable(boxes.emplace_back(BuildBox(kind->BaseTemplate->PullableName)), node);
  }
  ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::CastsSinceLastGoldShop);
  if (IsRaraDue(*node)) {
    boxes.push_back(BuildFancyRara());
  } else {
    ++Data().CastsSinceLastRara;
  }
  // Has to follow the merchant's turn, because hasRara_ holds back a chest that is merely due.
  MaybeAddMasterChest(*node, boxes);
  return Shuffle(std::move(boxes));
}

bool CatchCalculator::IsRaraDue(const ColumnOccupant& node) const {
  if (hasRara_) return false;
  // Ten casts or fewer never pass this roll, and thirteen or more always do. A node named "Rara"
  // needs no wait, but hasRara_ stops that one too.
  const bool isLongAgo = Data().CastsSinceLastRara > Random::Rules().Range(10, 12);
  return node.WreckName == "Rara" ||
         (isLongAgo && Data().LifetimeCasts > 20 && !LessonGates::IsOnOmnirraPrecipice());
}

auto CatchCalculator::BuildFancyRara() -> Box {
  hasRara_ = true;
  Data().CastsSinceLastRara = 0;
  return BuildBox(RaraSpecialPullable::BoxName);
}

void CatchCalculator::MaybeAddMasterChest(const ColumnOccupant& node, Boxes& boxes) {
  constexpr const char* Since = Counters::PullsSinceLastBoss;
  constexpr const char* Found = Counters::LifetimeBossChestsFound;
  ThePlayer& player = *ThePlayer::Get();
  const bool isOutOfPlace =
      Data().LifetimeCasts <= 14 || LessonGates::IsOnOmnirraPrecipice() || hasRara_ || hasBoss_;
  // Nine pulls or fewer never pass, fourteen or more always do. A player who has never found a
  // chest skips this wait and can be due from cast 15.
  const bool isLongAgo = player.GetSimpleStat(Since) > Random::Rules().Range(9, 13);
  const bool isDue = !isOutOfPlace && (isLongAgo || player.GetSimpleStat(Found) == 0);
  const bool isAnnounced = node.fromWaiter && node.Hint == "Boss";
  if (!isDue && !isAnnounced) return player.IncrementSimpleMaximumStat(Since);

  hasBoss_ = true;
  // An announced chest leaves the wait as it was, neither reset nor counted up, so it doesn't put
  // off the regular one.
  if (!isAnnounced) player.SetSimpleStat(Since, 0);
  player.IncrementSimpleMaximumStat(Found);
  boxes.push_back(BuildMasterChest());
}

// Null for boxes that PopulatePullable never saw, such as merchant boxes, master chests and copies
// of scripted ones. Boxes are found by pointer, not by contents.
auto CatchCalculator::SourceCOV(const Box& box) const -> std::shared_ptr<const ColumnOccupant> {
  const auto source = sources_.find(box);
  return source == sources_.end() ? nullptr : source->second;
}

void CatchCalculator::PopulatePullable(const Box& box, const Node& node) {
  sources_[box] = node;
  ++ThePlayer::Get()->LastFragmentCastNumber;
  const PullableTemplate& kind = *box->GetPullableTemplate().BaseTemplate;
  const int bonus = BonusOfLevel(node->SpeedLevel);
  // The bonus shifts both ends: bounds of 2 and 4 at speed level 1 give Range(4, 7).
  const int rolled = Random::Rules().Range(kind.MinBound + bonus, kind.MaxBound + bonus + 1);
  const bool oneMore = Helpers::Happens(Stat(FilterRequest::ExtraItemChance));
  const int count = Stat(FilterRequest::BonusGuts, rolled) + int(oneMore);

  // A box of beans gets neither rolled nor special items. The count is turned into a size_t here,
  // so it must not be negative.
  if (kind.PullableName == "HomeBox" && Succeeds(FilterRequest::OopsAllCoffeeBeansChance)) {
    box->items.insert(box->items.end(), std::size_t(count), "Coffee Bean");
    return;
  }
  for (int i = 0; i < count; ++i) AddRolledItem(*box, node->RarityModifierLevel);
  specialItems_.AddTo(*box);
}

void CatchCalculator::AddRolledItem(HintedPullable& box, int rarityLevel) {
  constexpr int MostTries = 16, RepetitionRefusedPercent = 89;
  const AugmentedPullableTemplate& kind = box.GetPullableTemplate();
  const LootItemTemplate* item = &kind.RollLootItem();
  // At most fifteen rolls are tested, and if all fail the sixteenth is taken untested. Refusals
  // thus make an item rarer without ruling it out, and a kind with nothing acceptable can't hang
  // the loop.
  for (int tries = 1; tries < MostTries; ++tries) {
    const bool isEgg = item->HasIdentityTag("Egg");
    if (!isEgg || AcceptsEgg(*item, rarityLevel)) {
      // Also beside an egg that isn't rare enough in the end.
      if (isEgg && Succeeds(FilterRequest::EggFocusBonusChance)) SpecialItems::AddFocus(box);
      if (AcceptsRarity(item->Rarity, rarityLevel)) break;
    }
    item = &kind.RollLootItem();
  }

  const auto isRepeated = [&] { return std::ranges::count(RepetitionRetardeds, item) > 0; };
  // The replacement skips the egg and rarity tests and may be the same item again. The next line
  // asks isRepeated afresh, about whichever item is left.
  if (isRepeated() && Helpers::Happens(RepetitionRefusedPercent)) item = &kind.RollLootItem();
  if (item->HasBehaviour("RepetitionRetarded") && !isRepeated()) RepetitionRetardeds.push_back(item);
  if (item->PrimaryTribeTag == "PetToy" && Succeeds(FilterRequest::ToyFoodBonusChance))
    box.AddLootItem(GetRandom(Database::Get()->GetFood(false))->DisplayName);
  box.AddLootItem(item->DisplayName);
}

auto CatchCalculator::GeneratePullablesFromHint(const Boxes& tutorialPullables) -> Boxes {
  Boxes boxes;
  // Copied, so that whatever happens to a caught box leaves the script as it was.
  for (const Box& hinted : tutorialPullables) boxes.push_back(std::make_shared<HintedPullable>(*hinted));
  return boxes;
}

// What the game no longer has is left out, and forgotten.
auto CatchCalculator::GeneratePullablesFromHintedCatch(const HintedCatch& pendingCatch) -> Boxes {
  const Database& database = *Database::Get();
  Boxes boxes;
  for (const Box& hinted : pendingCatch.HintedPullables) {
    if (!database.AugmentedPullables.Has(hinted->PT)) {
      Log::Warning("a caught box is lost: there is no kind \"" + hinted->PT + "\" any more");
      continue;
    }
    // Goes backwards so that forgetting an item doesn't move those still to be looked at. The box
    // is shared with the pending catch, so the item is forgotten there too.
    for (std::size_t i = hinted->items.size(); i-- > 0;) {
      if (database.LootItemTemplates.Has(hinted->items[i])) continue;
      Log::Warning("a caught item is lost: there is no \"" + hinted->items[i] + "\" any more");
      hinted->Forget(i);
    }
    if (IsMerchantBox(*hinted)) Data().CastsSinceLastRara = 0;
    boxes.push_back(hinted);
  }
  return boxes;
}

}  // namespace omnira
