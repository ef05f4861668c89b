/*
 * Decides what a collected item does. Dispatch looks for the first row of a table that fits the
 * item's tags and state, and calls the method named there. Rows marked Done finish at once;
 * Deferred ones open a screen and leave WhenScreenEnds with it, which later counts the item, tells
 * its box and destroys it. Until then Handled stays false, unless LeavePendingCatch sets it
 * earlier, and the box goes on waiting.
 */
#include <algorithm>

#include "cast/catch/ActivePullable.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "columns/wrecks/ReportCard.h"
#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "events/season/shop/EventShopGui.h"
#include "focus/idol/FocusGenerator.h"
#include "focus/maps/SingularMapSelector.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/treehouse/FurnitureGui.h"
#include "prestige/perks/Perkflow.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "upgrades/enchantments/TechnologyGui.h"
#include "upgrades/shop/ShopController.h"
#include "upgrades/shop/SimpleShop.h"

// What a tap does to each kind of item.
namespace omnira {
namespace {

constexpr std::string_view CatalogTag = "Catalog_";

// Empty for what is no catalogue.
std::string CatalogOf(const LootItemTemplate& item) {
  // The first tag that fits gives the name: "Catalog_Oak" becomes "Oak". A tag with nothing
  // besides the marker yields an empty name and so passes for no catalogue.
  for (const std::string& tag : item.SpecialBehaviourTags)
    if (Contains(tag, CatalogTag)) return ReplaceAll(tag, CatalogTag, "");
  return {};
}

// The longer none was a Relic, the likelier the next one is.
bool RollsOverdueRelic() {
  constexpr std::string_view Counter = "LIFETIME-FocusCatchesSinceLastUnique";
  ThePlayer& player = *ThePlayer::Get();
  const int catches = player.GetSimpleStat(Counter);
  Log::Info("blp is" + std::to_string(catches));
  // The count is compared before this catch is added. With 25 or fewer no roll can be below it,
  // from 26 on some are, and at 41 the Relic is certain. It then starts again from 0.
  const bool isRelic = Random::Rules().Range(25, 40) < catches;
  isRelic ? player.SetSimpleStat(Counter, 0) : player.IncrementSimpleMaximumStat(Counter);
  return isRelic;
}

}  // namespace

// The order of the rows is part of the rules. A focus that is also a trinket is treated as a
// focus, because that row comes first. A research paper with a box opens a screen, and only one
// without a box falls through to Vanish.
ActiveLootItem::Collection ActiveLootItem::Dispatch() {
  using Item = ActiveLootItem;
  using enum Collection;
  struct Row {
    // An empty tag fits any item, which leaves the decision to Holds.
    std::string_view Tag;
    void (Item::*Collect)();
    Collection Is;
    bool (*Holds)(const Item&) = nullptr;  // besides the tag
  };
  // The first row that fits counts.
  static constexpr Row Rows[] = {
      {"", &Item::ReceiveCombiner, Done,
       [](const Item& item) { return item.BaseTemplate->DisplayName == "Combiner"; }},
      {"Egg", &Item::HatchEgg, Deferred},
      {"PerkSpecial", &Item::ChoosePerk, Deferred},
      {"ReportCardSpecial", &Item::ShowReportCard, Deferred},
      {"FocusSpecial", &Item::CollectFocus, Done},
      {"", &Item::CollectTrinket, Done, [](const Item& item) { return item.TrinketLevel > 0; }},
      {"RecoverySpecial", &Item::RecoverCard, Done},
      {"EventShopJingles", &Item::OpenEventShop, Deferred},
      {"", &Item::OpenCatalog, Deferred,
       [](const Item& item) { return !CatalogOf(*item.BaseTemplate).empty(); }},
      {"GoldSpecial", &Item::OpenShop, Deferred},
      {"MysteryHook", &Item::OfferMap, Deferred},
      {"ResearchPaperSpecial", &Item::OpenEnchantments, Deferred,
       [](const Item& item) { return bool(item.PullableParent); }},
      {"ResearchPaperSpecial", &Item::Vanish, Done},
      {"InstantBank", &Item::BankAtOnce, Done},
      {"JingleCurrency", &Item::CollectJingles, Done},
      {"", &Item::CollectWithCopies, Done},
  };
  // The last row has neither tag nor condition, so something is found for whatever item comes and
  // the result can be dereferenced. That row must stay last.
  const Row& row = *std::ranges::find_if(Rows, [&](const Row& each) {
    return (each.Tag.empty() || BaseTemplate->HasBehaviour(each.Tag)) && (!each.Holds || each.Holds(*this));
  });
  // Set before the method runs, since the method may finish the item itself: ShowReportCard
  // without a wreck calls the end callback directly, and its Handled = true would otherwise be
  // overwritten with false.
  Handled = row.Is == Done;
  (this->*row.Collect)();
  // Read from the static table, not from the item, which may have been told to destroy itself by
  // now.
  return row.Is;
}

// One whose screen is left with the game comes back, and counts then.
void ActiveLootItem::Count() {
  if (std::exchange(isCounted_, true)) return;
  GainTickets();
  const auto count = [](const std::string& name) { ThePlayer::Get()->IncrementSimpleMaximumStat(name); };
  count(Counters::ItemsCollected);
  count(Counters::LifetimeItemsCollected);
  // Fragments and messages go no further than the two general counters.
  if (!BaseTemplate) return;
  // Rarities above Rare have no counter of their own here.
  if (GetRarity() <= RarityClass::Rare) count(NameOf(GetRarity()) + Counters::ItemsCollected);
  if (const std::string& tribe = BaseTemplate->PrimaryTribeTag; !tribe.empty()) {
    count(tribe + Counters::ItemsCollected);
    count(Counters::Lifetime(tribe + Counters::ItemsCollected));
  }
  count(Counters::Lifetime(BaseTemplate->DisplayName + Counters::Collected));
  if (!CatalogOf(*BaseTemplate).empty()) count(Counters::LifetimeCatalogsFound);
}

// Where there is no screen to open, callers run it on the spot with WhenScreenEnds()(), so the
// item is still counted and its box doesn't wait in vain.
Callback<> ActiveLootItem::WhenScreenEnds() {
  return {this, [this] {
            Handled = true;
            Count();
            TellBox();
            Object().Destroy();
          }};
}

// What its screen gives can't be had again by starting the game anew.
void ActiveLootItem::LeavePendingCatch() {
  // The item itself lives on until its screen ends; only the box is done with it.
  Handled = true;
  Count();
  if (PullableParent) PullableParent->NotifyCollected(*this, true);
}

const WreckTemplate* ActiveLootItem::WreckOfBox() const {
  if (!PullableParent) return nullptr;
  const auto* wreck =
      Database::Get()->GetWreckByName(PullableParent->PullableTemplate->BaseTemplate->PrimaryTag);
  return wreck ? wreck->BaseWreck : nullptr;
}

void ActiveLootItem::ReceiveCombiner() {
  ThePlayer::Get()->ReceiveCombiner();
  Vanish();
}

// From now on it is among the eggs on show.
void ActiveLootItem::HatchEgg() {
  Count();  // the egg doesn't come back with its box
  // Unlike LeavePendingCatch this leaves Handled false, so the box keeps waiting until the
  // hatching has been shown.
  if (PullableParent) PullableParent->NotifyCollected(*this, true);
  EggHatchAnimator::Get()->RollAndShow(*BaseTemplate, WhenScreenEnds());
}

// Who quits before choosing finds the chest again.
void ActiveLootItem::ChoosePerk() {
  Perkflow::Get()->ShowYourself();
  // Picking settles the matter and counts the item. When the screen finishes, Count is reached
  // again and does nothing, and the item is destroyed.
  Perkflow::Get()->PickedCallback = {this, &ActiveLootItem::LeavePendingCatch};
  Perkflow::Get()->FinishedCallback = WhenScreenEnds();
}

// An item without a box, or from one whose tag names no wreck, has no report to show and is
// finished at once.
void ActiveLootItem::ShowReportCard() {
  const WreckTemplate* wreck = WreckOfBox();
  if (!wreck) return WhenScreenEnds()();
  ReportCard::Get()->ShowYourselfYouCoward(Database::Get()->GetWreckByIndex(wreck->WreckID));
  ReportCard::Get()->FinishedCallback = WhenScreenEnds();
}

void ActiveLootItem::OpenEventShop() {
  EventShopGui::Get()->ShowYourselfYouCoward();
  EventShopGui::Get()->FinishedCallback = WhenScreenEnds();
}

void ActiveLootItem::OpenCatalog() {
  // Dispatch picks this method only if the name isn't empty.
  FurnitureGui::Get()->ShowYourselfYouCoward(CatalogOf(*BaseTemplate));
  FurnitureGui::Get()->FinishedCallback = WhenScreenEnds();
}

void ActiveLootItem::OpenShop() {
  SimpleShop::Get()->ShowYourselfYouCoward();
  SimpleShop::Get()->FinishedCallback = WhenScreenEnds();
}

void ActiveLootItem::OfferMap() {
  SingularMapSelector::Get()->ShowYourself(-1);
  SingularMapSelector::Get()->FinishedCallback = WhenScreenEnds();
}

// Dispatch has made sure of a box, but its tag may still name no wreck. The wreck is only checked,
// not passed on.
void ActiveLootItem::OpenEnchantments() {
  const WreckTemplate* wreck = WreckOfBox();
  if (!wreck) return WhenScreenEnds()();
  TechnologyGui::Get()->ShowYourselfYouCoward();
  TechnologyGui::Get()->FinishedCallback = WhenScreenEnds();
}

// The item stays alive for eight more seconds, as its popup is still to be placed by its position.
// The Relic roll is made whether or not there is a free slot.
void ActiveLootItem::CollectFocus() {
  // The popup below has this number written into its text; change both together.
  constexpr int DustInstead = 50;
  const auto focus = FocusGenerator::GenerateNewFocusItemFromLootItem(*BaseTemplate);
  if (RollsOverdueRelic()) focus->RarityAndHenceInferredModCount = RarityClass::Relic;
  ShopController::Get()->ConsumeMe(*this, false);
  DoJuice();
  DestroyLater(8);

  ThePlayer& player = *ThePlayer::Get();
  LootItemNotification& popup = *PopNotification(1, false, SpecialLootItemNotificationType::Normal);
  // Counted before the new focus is stored. So 1 means that it takes the last slot, and 2 that one
  // remains afterwards, as the two messages say.
  const int emptySlots = player.GetEmptySlotCount();
  if (emptySlots == 0) {
    popup.Say("<color=red>Inventory Full!</color>\n<size=80%><style=Dust>+50 Dust</style></size>");
    player.data.BankedDust += DustInstead;
    return;
  }
  popup.SetColorsForRarity(focus->RarityAndHenceInferredModCount);
  if (emptySlots == 1) popup.Append("\n<size=70%><color=yellow>All Slots Full!</size></color>");
  if (emptySlots == 2) popup.Append("\n<size=70%><color=yellow>1 Slot Remaining</size></color>");
  // At least one slot is free here, as a full inventory has returned above.
  player.data.FocusInventorySlots.Set(player.GetEmptySlotForIncomingFocus(), focus);
  player.Flush();
}

}  // namespace omnira
