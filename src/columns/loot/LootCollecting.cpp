/*
 * Finds the first row of a table whose tag and condition fit an item, and runs one of that row's
 * two functions. A tap goes through Collect, which may start flights, popups or a screen; Keep
 * grants the lasting part with no display. A function that opens a screen hands it the item's end
 * callback, and Collect answers false for such a row. Keep also acts on the item's name and
 * registers it, which Collect leaves to others. Both ways meet in the player's inventory and in
 * the pending catch, whose list of claimed names feeds the combos.
 */
#include "columns/loot/LootCollecting.h"

#include <algorithm>

#include "cast/catch/ActivePullable.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/loot/FoundItem.h"
#include "columns/loot/LootGains.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "columns/wrecks/ReportCard.h"
#include "engine/scene/Log.h"
#include "events/season/shop/EventShopGui.h"
#include "focus/maps/SingularMapSelector.h"
#include "foundation/definitions/Database.h"
#include "missions/mailbox/MessageController.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/treehouse/FurnitureGui.h"
#include "prestige/perks/Perkflow.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/juice/Ephemerals.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"
#include "upgrades/enchantments/TechnologyGui.h"
#include "upgrades/shop/ShopController.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {
namespace {

using Item = ActiveLootItem;
using enum SpecialLootItemNotificationType;

constexpr double FlightSeconds = 8;  // more than any takes

void Vanish(Item& item) {
  item.Object().Destroy();
}

void KeepItem(const FoundItem& found) {
  ThePlayer::Get()->AddInventoryItem(found.Item, 1);
}

void ReceiveCombiner(Item& item) {
  // A batch starts only if the player's side answers true, but the item goes away in either case.
  if (ThePlayer::Get()->ReceiveCombiner()) CombinedLootDisplay::Get()->StartBatch();
  Vanish(item);
}

// From now on it is among the eggs on show: it is seen there alone, and doesn't come back with its box.
void HatchEgg(Item& item) {
  item.LeavePendingCatch();
  // Only the parts are hidden. The item object itself isn't destroyed here, as its end callback is
  // still to be called.
  for (const auto& part : item.Object().Children()) part->SetActive(false);
  EggHatchAnimator::Get()->RollAndShow(*item.BaseTemplate, item.WhenScreenEnds());
}

void KeepEgg(const FoundItem& found) {
  EggHatchAnimator::RollForNextStart(found.Item);
}

// Who quits before choosing finds the chest again.
void ChoosePerk(Item& item) {
  Perkflow::Get()->ShowYourself();
  // Collect has set Handled to false for this kind. Only the pick sets it, and the same callback
  // takes the item out of the pending catch, so closing the game before that changes neither.
  Perkflow::Get()->PickedCallback = {&item, [&item] {
                                       item.Handled = true;
                                       item.LeavePendingCatch();
                                     }};
  Perkflow::Get()->FinishedCallback = item.WhenScreenEnds();
}

void ShowReportCard(Item& item) {
  const WreckTemplate* wreck = item.WreckOfBox();
  // Collect answers false for this kind even without a wreck, so the end callback is run by hand.
  // Otherwise the box would wait for a screen that never opens.
  if (!wreck) return item.WhenScreenEnds()();
  ReportCard::Get()->ShowYourselfYouCoward(Database::Get()->GetWreckByIndex(wreck->WreckID));
  ReportCard::Get()->FinishedCallback = item.WhenScreenEnds();
}

void OpenEventShop(Item& item) {
  EventShopGui::Get()->ShowYourselfYouCoward();
  // The item leaves the pending catch when the gift callback fires, not already when the shop
  // opens.
  EventShopGui::Get()->GiftCallback = {&item, &Item::LeavePendingCatch};
  EventShopGui::Get()->FinishedCallback = item.WhenScreenEnds();
}

void OpenCatalog(Item& item) {
  FurnitureGui::Get()->ShowYourselfYouCoward(LootGains::CatalogOf(*item.BaseTemplate));
  FurnitureGui::Get()->FinishedCallback = item.WhenScreenEnds();
}

void OpenShop(Item& item) {
  SimpleShop::Get()->ShowYourselfYouCoward();
  SimpleShop::Get()->FinishedCallback = item.WhenScreenEnds();
}

void OfferMap(Item& item) {
  SingularMapSelector::Get()->ShowYourself(-1);
  SingularMapSelector::Get()->FinishedCallback = item.WhenScreenEnds();
}

void OpenEnchantments(Item& item) {
  TechnologyGui::Get()->ShowYourselfYouCoward();
  TechnologyGui::Get()->FinishedCallback = item.WhenScreenEnds();
}

// It flies to the shop's button, with or without its gold.
LootItemNotification& FlyToShop(Item& item, bool paysGold, SpecialLootItemNotificationType popup) {
  // The flag is turned round on the way: an item that pays gold passes false here.
  ShopController::Get()->ConsumeMe(item, !paysGold);
  item.DoJuice();
  DestroyAfter(item.Object(), FlightSeconds);
  // The popup is handed back so that callers can still change its text or colours after it has
  // started.
  return *item.PopNotification(1, false, popup);
}

void TakeFocus(Item& item) {
  // The focus is given before the popup is made, because the text depends on how many slots were
  // empty before it came.
  const LootGains::FocusFound focus = LootGains::KeepFocus(*item.BaseTemplate);
  LootItemNotification& popup = FlyToShop(item, true, Normal);
  // With no empty slot the message replaces the name. It returns before SetColorsForRarity, which
  // would write the name back over it. The 50 in the text has to match DustInstead in LootGains.
  if (focus.EmptySlots == 0)
    return popup.Say("<color=red>Inventory Full!</color>\n<size=80%><style=Dust>+50 Dust</style></size>");
  popup.SetColorsForRarity(focus.Rarity);
  // The colours come first, since setting them rewrites the whole label and would drop an appended
  // line. EmptySlots is the count before this focus: 1 means that it took the last slot, 2 that
  // one is left, and from 3 on nothing is added.
  if (focus.EmptySlots == 1) popup.Append("\n<size=70%><color=yellow>All Slots Full!</size></color>");
  if (focus.EmptySlots == 2) popup.Append("\n<size=70%><color=yellow>1 Slot Remaining</size></color>");
}

void KeepFocus(const FoundItem& found) {
  LootGains::KeepFocus(found.Item);
}

void KeepTrinket(const FoundItem& found) {
  ++ThePlayer::Get()->data.TrinketInventory[LootGains::TrinketName(found.Item, found.TrinketLevel)];
  // The new count has to be in the inventory before the filter refreshes its trinkets.
  BattlefieldFilter::Get()->RefreshTrinkets();
}

void TakeTrinket(Item& item) {
  FlyToShop(item, false, Trinket).SetColorsForRarity(RarityClass::Relic);
  KeepTrinket(item.Found());
}

void KeepJingles(const FoundItem& found) {
  // The popup works out its number with the same filter from the same GoldValue, so a change here
  // belongs in LootItemNotification too.
  ThePlayer::Get()->AddJingle(
      BattlefieldFilter::Get()->SimpleFilter(FilterRequest::JingleValue, found.Item.GoldValue));
}

void TakeJingles(Item& item) {
  FlyToShop(item, false, Jingles);
  KeepJingles(item.Found());
}

void RecoverCard(Item& item) {
  const WreckTemplate* wreck = item.WreckOfBox();
  const std::string card = wreck ? LootGains::RecoverCard(*wreck) : "";
  // Question marks stand in when the box has no wreck, or when none of that wreck's cards is
  // waiting for recovery.
  GenericCentralNotification::SelfInstantiateAndGoWithText("Recovered!\n<color=#f79ac0>" +
                                                           (card.empty() ? "???" : card) + "</color>");
  Vanish(item);
}

void KeepCard(const FoundItem& found) {
  if (found.WreckOfBox) LootGains::RecoverCard(*found.WreckOfBox);
}

void KeepAtOnce(Item& item) {
  ThePlayer::Get()->AddInventoryItem(*item.BaseTemplate, 1);
  if (item.BaseTemplate->HasBehaviour("UnlockMailbox")) MessageController::Get()->DoInitialMessageBehaviour();
  item.ShowKept();
}

// The batch is made anew from this list when the game is started again.
void RememberAsClaimed(const Item& item) {
  // Without a box, or with a box that has no hinted reference, there is nothing in the pending
  // catch to note this under.
  if (!item.PullableParent || !item.PullableParent->HintedBackreference) return;
  auto& pendingCatch = ThePlayer::Get()->data.nPendingCatch;
  if (pendingCatch &&
      std::ranges::count(pendingCatch->HintedPullables, item.PullableParent->HintedBackreference)) {
    // One entry for each piece: an item with two copies enters its name three times.
    pendingCatch->ComboItemsClaimedThisCatch.push_back(item.BaseTemplate->DisplayName);
  } else if (item.CopyNumber == 0) {
    Log::Error("Hmm. I have a hinted back reference, but its not in the catch");
  }
}

void JoinCombos(Item& item) {
  RememberAsClaimed(item);
  CombinedLootDisplay::Get()->ConsumeMe(item);
  item.DoJuice();
  item.PopNotification(1, false, Normal);
  DestroyAfter(item.Object(), FlightSeconds);
}

void BankGold(Item& item) {
  FlyToShop(item, true, Normal);
  // The trail is prolonged only by gems, and only while the stat is above zero. Gems that join
  // combos don't come through here.
  const int rainbowSeconds = Stat(FilterRequest::GemRainbowTrail);
  if (item.BaseTemplate->PrimaryTribeTag == "Gem" && rainbowSeconds > 0)
    BattlefieldFilter::Get()->ProlongTrailCollector(rainbowSeconds);
}

// Each call handles one piece. It goes into the inventory whether it flies to the combos or to the
// shop.
void DoNormalCollect(Item& item, bool joinsCombos) {
  joinsCombos ? JoinCombos(item) : BankGold(item);
  ThePlayer::Get()->AddInventoryItem(*item.BaseTemplate, 1);
}

void TakeWithCopies(Item& item) {
  const int copies = LootGains::RollCopies();
  // Decided once, before anything is collected, so that the item and its copies all go the same
  // way.
  const bool joinsCombos = LootGains::JoinsCombos(*item.BaseTemplate, item.IsShiny);
  for (int number = 1; number <= copies; ++number) {
    DoNormalCollect(item.MakeCopy(number), joinsCombos);
    // Only the copies are counted here. The item itself has to be counted by whoever handles the
    // tap.
    LootGains::Count(item.BaseTemplate);
  }
  DoNormalCollect(item, joinsCombos);
}

void KeepWithCopies(const FoundItem& found) {
  const int copies = LootGains::RollCopies(), count = 1 + copies;
  // Keep registers the item itself afterwards, so only the extra ones are counted here. With 2
  // copies that makes 2 counts here and 1 in Keep, while the inventory gets 3 and the claimed list
  // gets the name 3 times.
  for (int number = 1; number <= copies; ++number) LootGains::Count(&found.Item);
  ThePlayer::Get()->AddInventoryItem(found.Item, count);
  auto& pendingCatch = ThePlayer::Get()->data.nPendingCatch;
  if (!pendingCatch || !LootGains::JoinsCombos(found.Item, found.IsShiny)) return;
  auto& ingredients = pendingCatch->ComboItemsClaimedThisCatch;
  ingredients.insert(ingredients.end(), std::size_t(count), found.Item.DisplayName);
}

// One row of the table: how to recognise a kind, what a tap does with it, and what is left of it
// when nothing is shown.
struct Kind {
  std::string_view Tag;  // empty: any
  void (*Collect)(Item&);
  // Becomes both the item's Handled flag and the answer of Collect, so it must be false for each
  // function that passes on WhenScreenEnds.
  bool IsDone;                                // otherwise it opens a screen
  void (*Keep)(const FoundItem&);             // none: nothing of it outlasts the run
  bool (*Holds)(const FoundItem&) = nullptr;  // besides the tag
};

// The first one that fits counts.
constexpr Kind Kinds[] = {
    {"", ReceiveCombiner, true, KeepItem,
     [](const FoundItem& found) { return found.Item.DisplayName == "Combiner"; }},
    {"Egg", HatchEgg, false, KeepEgg},
    {"PerkSpecial", ChoosePerk, false, nullptr},
    {"ReportCardSpecial", ShowReportCard, false, nullptr},
    {"FocusSpecial", TakeFocus, true, KeepFocus},
    {"", TakeTrinket, true, KeepTrinket, [](const FoundItem& found) { return found.TrinketLevel > 0; }},
    {"RecoverySpecial", RecoverCard, true, KeepCard},
    {"EventShopJingles", OpenEventShop, false, nullptr},
    {"", OpenCatalog, false, nullptr,
     [](const FoundItem& found) { return !LootGains::CatalogOf(found.Item).empty(); }},
    {"GoldSpecial", OpenShop, false, nullptr},
    {"MysteryHook", OfferMap, false, nullptr},
    {"ResearchPaperSpecial", OpenEnchantments, false, nullptr,
     [](const FoundItem& found) { return found.WreckOfBox != nullptr; }},
    {"ResearchPaperSpecial", Vanish, true, nullptr},
    {"InstantBank", KeepAtOnce, true, KeepItem},
    {"JingleCurrency", TakeJingles, true, KeepJingles},
    {"", TakeWithCopies, true, KeepWithCopies},
};

// The last row has neither tag nor condition, so the search always finds one and may be
// dereferenced. That row has to stay last, as none behind it could be reached. Order decides
// elsewhere too: a research paper from a box with a wreck opens the enchantments, and one without
// falls through to the next row and vanishes.
const Kind& KindOf(const FoundItem& found) {
  return *std::ranges::find_if(Kinds, [&](const Kind& each) {
    return (each.Tag.empty() || found.Item.HasBehaviour(each.Tag)) && (!each.Holds || each.Holds(found));
  });
}

}  // namespace

bool LootCollecting::Collect(ActiveLootItem& item) {
  const Kind& kind = KindOf(item.Found());
  // Set before the function runs, so that a callback can still change it. Afterwards the item
  // isn't touched any more, since the function may have destroyed it; the row is read from the
  // table instead.
  item.Handled = kind.IsDone;
  kind.Collect(item);
  return kind.IsDone;
}

void LootCollecting::Keep(const FoundItem& found) {
  const Kind& kind = KindOf(found);
  // A kind that leaves nothing behind is neither acted on by name nor counted.
  if (!kind.Keep) return;
  LootGains::ActByName(found.Item);
  kind.Keep(found);
  LootGains::Register(&found.Item);
}

}  // namespace omnira
