#include "columns/loot/LootCollecting.h"

#include <algorithm>

#include "cast/catch/ActivePullable.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "columns/loot/ActiveLootItem.h"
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

void ReceiveCombiner(Item& item) {
  ThePlayer::Get()->ReceiveCombiner();
  Vanish(item);
}

// From now on it is among the eggs on show: it is seen there alone, and doesn't come back with its box.
void HatchEgg(Item& item) {
  item.LeavePendingCatch();
  for (const auto& part : item.Object().Children()) part->SetActive(false);
  EggHatchAnimator::Get()->RollAndShow(*item.BaseTemplate, item.WhenScreenEnds());
}

// Who quits before choosing finds the chest again.
void ChoosePerk(Item& item) {
  Perkflow::Get()->ShowYourself();
  Perkflow::Get()->PickedCallback = {&item, [&item] {
                                       item.Handled = true;
                                       item.LeavePendingCatch();
                                     }};
  Perkflow::Get()->FinishedCallback = item.WhenScreenEnds();
}

void ShowReportCard(Item& item) {
  const WreckTemplate* wreck = item.WreckOfBox();
  if (!wreck) return item.WhenScreenEnds()();
  ReportCard::Get()->ShowYourselfYouCoward(Database::Get()->GetWreckByIndex(wreck->WreckID));
  ReportCard::Get()->FinishedCallback = item.WhenScreenEnds();
}

void OpenEventShop(Item& item) {
  EventShopGui::Get()->ShowYourselfYouCoward();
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
  if (!item.WreckOfBox()) return item.WhenScreenEnds()();
  TechnologyGui::Get()->ShowYourselfYouCoward();
  TechnologyGui::Get()->FinishedCallback = item.WhenScreenEnds();
}

// It flies to the shop's button, with or without its gold.
LootItemNotification& FlyToShop(Item& item, bool paysGold, SpecialLootItemNotificationType popup) {
  ShopController::Get()->ConsumeMe(item, !paysGold);
  item.DoJuice();
  DestroyAfter(item.Object(), FlightSeconds);
  return *item.PopNotification(1, false, popup);
}

void TakeFocus(Item& item) {
  const LootGains::FocusFound focus = LootGains::KeepFocus(*item.BaseTemplate);
  LootItemNotification& popup = FlyToShop(item, true, Normal);
  if (focus.EmptySlots == 0)
    return popup.Say("<color=red>Inventory Full!</color>\n<size=80%><style=Dust>+50 Dust</style></size>");
  popup.SetColorsForRarity(focus.Rarity);
  if (focus.EmptySlots == 1) popup.Append("\n<size=70%><color=yellow>All Slots Full!</size></color>");
  if (focus.EmptySlots == 2) popup.Append("\n<size=70%><color=yellow>1 Slot Remaining</size></color>");
}

void TakeTrinket(Item& item) {
  FlyToShop(item, false, Trinket).SetColorsForRarity(RarityClass::Relic);
  ++ThePlayer::Get()->data.TrinketInventory[item.GetTrinketName()];
  BattlefieldFilter::Get()->RefreshTrinkets();
}

void TakeJingles(Item& item) {
  FlyToShop(item, false, Jingles);
  ThePlayer::Get()->data.OwnedJingle +=
      BattlefieldFilter::Get()->SimpleFilter(FilterRequest::JingleValue, item.BaseTemplate->GoldValue);
}

void RecoverCard(Item& item) {
  const WreckTemplate* wreck = item.WreckOfBox();
  const std::string card = wreck ? LootGains::RecoverCard(*wreck) : "";
  GenericCentralNotification::SelfInstantiateAndGoWithText("Recovered!\n<color=#f79ac0>" +
                                                           (card.empty() ? "???" : card) + "</color>");
  Vanish(item);
}

void KeepAtOnce(Item& item) {
  ThePlayer::Get()->AddInventoryItem(item);
  if (item.BaseTemplate->HasBehaviour("UnlockMailbox")) MessageController::Get()->DoInitialMessageBehaviour();
  item.ShowKept();
}

// The batch is made anew from this list when the game is started again.
void RememberAsClaimed(const Item& item) {
  if (!item.PullableParent || !item.PullableParent->HintedBackreference) return;
  auto& pendingCatch = ThePlayer::Get()->data.nPendingCatch;
  if (pendingCatch &&
      std::ranges::count(pendingCatch->HintedPullables, item.PullableParent->HintedBackreference)) {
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
  const int rainbowSeconds = Stat(FilterRequest::GemRainbowTrail);
  if (item.BaseTemplate->PrimaryTribeTag == "Gem" && rainbowSeconds > 0)
    BattlefieldFilter::Get()->ProlongTrailCollector(rainbowSeconds);
}

void DoNormalCollect(Item& item, bool joinsCombos) {
  joinsCombos ? JoinCombos(item) : BankGold(item);
  ThePlayer::Get()->AddInventoryItem(item);
}

void TakeWithCopies(Item& item) {
  const int copies = LootGains::RollCopies();
  const bool joinsCombos = LootGains::JoinsCombos(*item.BaseTemplate, item.IsShiny);
  for (int number = 1; number <= copies; ++number) DoNormalCollect(item.MakeCopy(number), joinsCombos);
  DoNormalCollect(item, joinsCombos);
}

struct Kind {
  std::string_view Tag;  // empty: any
  void (*Collect)(Item&);
  bool IsDone;                           // otherwise it opens a screen
  bool (*Holds)(const Item&) = nullptr;  // besides the tag
};

// The first one that fits counts.
constexpr Kind Kinds[] = {
    {"", ReceiveCombiner, true,
     [](const Item& item) { return item.BaseTemplate->DisplayName == "Combiner"; }},
    {"Egg", HatchEgg, false},
    {"PerkSpecial", ChoosePerk, false},
    {"ReportCardSpecial", ShowReportCard, false},
    {"FocusSpecial", TakeFocus, true},
    {"", TakeTrinket, true, [](const Item& item) { return item.TrinketLevel > 0; }},
    {"RecoverySpecial", RecoverCard, true},
    {"EventShopJingles", OpenEventShop, false},
    {"", OpenCatalog, false,
     [](const Item& item) { return !LootGains::CatalogOf(*item.BaseTemplate).empty(); }},
    {"GoldSpecial", OpenShop, false},
    {"MysteryHook", OfferMap, false},
    {"ResearchPaperSpecial", OpenEnchantments, false,
     [](const Item& item) { return bool(item.PullableParent); }},
    {"ResearchPaperSpecial", Vanish, true},
    {"InstantBank", KeepAtOnce, true},
    {"JingleCurrency", TakeJingles, true},
    {"", TakeWithCopies, true},
};

}  // namespace

bool LootCollecting::Collect(ActiveLootItem& item) {
  const Kind& kind = *std::ranges::find_if(Kinds, [&](const Kind& each) {
    return (each.Tag.empty() || item.BaseTemplate->HasBehaviour(each.Tag)) &&
           (!each.Holds || each.Holds(item));
  });
  item.Handled = kind.IsDone;
  kind.Collect(item);
  return kind.IsDone;
}

}  // namespace omnira
