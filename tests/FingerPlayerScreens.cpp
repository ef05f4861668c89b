#include <algorithm>
#include <cmath>

#include "FingerPlayer.h"
#include "ScreenChecks.h"
#include "engine/input/Input.h"
#include "engine/ui/Image.h"
#include "engine/world/Pictures.h"
#include "missions/mailbox/MessageTickerMessage.h"
#include "pets/care/ItemButton.h"
#include "pets/care/PetCare.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/island/IslandManager.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/PetTemplate.h"
#include "pets/teams/FavouritePetButton.h"
#include "pets/teams/PetTeams.h"
#include "pets/treehouse/FurnitureGui.h"
#include "pets/treehouse/FurnitureTreePicker.h"
#include "prestige/reset/OmniraCardDisplay.h"
#include "prestige/reset/OmniraGui.h"
#include "state/player/ThePlayer.h"
#include "upgrades/cards/ShopOptionPanel.h"
#include "upgrades/merchant/RaraGui.h"
#include "upgrades/merchant/RaraSlot.h"
#include "upgrades/shop/CurrencyButton.h"
#include "upgrades/shop/SimpleShop.h"

// What the player does on each screen.
namespace omnira {
namespace {

// On this screen, that button is pressed whenever it can be, so often at most; the first that fits wins. When
// none is left, the screen's skill has its turn, and then the screen is left.
struct Habit {
  std::string_view Screen, Button;
  int MostPresses;
};

constexpr Habit Habits[] = {
    {"TutorialUI", "ContinueButton", 99},
    {"YesNoBox", "AffirmButton", 9},
    {"AdCard", "Collect", 9},
    {"AwayGui", "AdClaimButton", 1},
    {"EggHatchAnimator", "PlaceButton", 99},
    {"EggHatchAnimator", "EggButton", 999},
    {"FavouritePetSelectionGui", "SelectButton", 1},
    {"RealtimePrestigeUpAnimator", "TapButton", 9999},
    {"RealtimePrestigeUpAnimator", "CollectRewardButton", 9},
    {"RealtimePrestigeUpAnimator", "ActualCollectRewardButton", 9},
    {"FurnitureGui", "BIPClaim", 19},
    {"FurnitureGui", "BuildButton", 19},
    {"TechnologyGui", "BuyButton", 199},
    {"CheevoGui", "ClaimButton", 29},
    {"PetTeamGui", "ClaimButton", 19},
    {"GetTicketsGui", "UpgradeButton", 1},
    {"QuizUI", "AnswerButton", 1},
    {"Perkflow", "SelectButton", 9},
    {"SingularMapSelector", "AffirmButton", 9},
    {"IdolBlessingGui", "CloseOrProgressButton", 99},
};

// Screens on which the wrong button is worse than none: who has done all there is to do waits.
constexpr std::string_view ScreensThatEndByThemselves[] = {"RealtimePrestigeUpAnimator", "AdCard"};

// Of the merchant's wares, the first that it can pay for.
constexpr RaraOfferRollType Wishes[] = {
    RaraOfferRollType::PetExcelUpgrade, RaraOfferRollType::UpgradeCard, RaraOfferRollType::Egg,
    RaraOfferRollType::Focus,           RaraOfferRollType::Hook,        RaraOfferRollType::Potion};

bool IsOfferToBeginAnew(const MessageBase& letter) {
  return letter.identity == MessageIdentity::ReravPrestige && letter.ActionButtonText != "Hmm";
}

bool WantsAttention(const FurnitureTreePicker& piece) {
  return piece.Status().MyState == FurnitureState::ConstructedNotClaimed ||
         (piece.MiniButtonParent->ActiveSelf() && piece.MiniButton->Picture() == Pictures::Find("TickIcon"));
}

}  // namespace

void FingerPlayer::Use(SceneObject& screen) {
  const Ref<SceneObject> shown = &screen;
  const std::string name = screen.Name;
  if (presses_[name]++ == 0) return Idle(0.8);  // it takes a look first
  if (FollowHabit(screen) || !shown || UseSkill(screen)) return;
  if (std::ranges::count(ScreensThatEndByThemselves, name) == 0)
    TryToLeave(finger_, shown.Get(), presses_[name + "/tries to leave"]++);
  Idle(0.3);
}

bool FingerPlayer::FollowHabit(SceneObject& screen) {
  const Ref<SceneObject> shown = &screen;
  const std::string name = screen.Name;
  return std::ranges::any_of(Habits, [&](const Habit& habit) {
    return habit.Screen == name && shown && TapAtMost(habit.MostPresses, *shown, habit.Button);
  });
}

bool FingerPlayer::UseSkill(SceneObject& screen) {
  using Skill = bool (FingerPlayer::*)(SceneObject&);
  static constexpr std::pair<std::string_view, Skill> Skills[] = {
      {"SimpleShop", &FingerPlayer::Shop},
      {"MessageTickerMessage", &FingerPlayer::ReadLetter},
      {"PetInspectionGui", &FingerPlayer::CareForPet},
      {"PetInteractableSelectionGui", &FingerPlayer::PickTreat},
      {"FurnitureGui", &FingerPlayer::Furnish},
      {"ProfileViewGui", &FingerPlayer::TourHub},
      {"TechnologyGui", &FingerPlayer::GoDownList},
      {"CheevoGui", &FingerPlayer::GoDownList},
      {"PetTeamGui", &FingerPlayer::GoDownList},
      {"RaraGui", &FingerPlayer::Haggle},
      {"OmniraGui", &FingerPlayer::SpendOmniraPoints},
      {"FocusForgeGui", &FingerPlayer::Forge},
  };
  for (const auto& [name, skill] : Skills)
    if (name == screen.Name) return (this->*skill)(screen);
  return false;
}

// The cheaper card first. It stays while cards are being dealt.
bool FingerPlayer::Shop(SceneObject& screen) {
  const SimpleShop& shop = *SimpleShop::Get();
  int& looks = presses_["looks for cards"];
  std::vector<Ref<ShopOptionPanel>> cards;
  for (const Ref<ShopOptionPanel>& card : shop.LiveCards)
    if (card && card->MyTemplate) cards.push_back(card);
  std::ranges::sort(cards, {}, [](const auto& card) { return card->GetCost(); });

  if (TapAtMost(199, screen, "LauncherQualityButton")) return true;
  for (const Ref<ShopOptionPanel>& card : cards) {
    if (!card || !Tap(*card->PurchaseButton)) continue;
    looks = 0;
    Idle(0.35);
    return true;
  }
  const bool isDealing = shop.PendingCards.GetCount() > 0 ||
                         (cards.size() < 2 && shop.DrawDeck.GetCount() + shop.DiscardDeck.GetCount() > 0);
  if (++looks < (isDealing ? 20 : 3)) {
    Idle(0.2);
    return true;
  }
  if (shop.DrawDeck.GetCount() + shop.DiscardDeck.GetCount() == 0 || !TapAtMost(3, screen, "ReshuffleButton"))
    return false;
  looks = 0;
  return true;
}

bool FingerPlayer::ReadLetter(SceneObject& screen) {
  const std::shared_ptr<MessageBase> letter = MessageTickerMessage::Get()->MyDisplayedMessage;
  const bool letsItLie = IsOfferToBeginAnew(*letter) && !WantsNewRun();
  if (!letsItLie) {
    if (TapAtMost(19, screen, "MessageActionButton") || TapAtMost(9, screen, "AffirmButton")) return true;
    if (TapAtMost(9, screen, "NegatoryButton")) return true;
  }
  return TapAtMost(5, screen, "RightButton");
}

bool FingerPlayer::CareForPet(SceneObject& screen) {
  static constexpr std::pair<std::string_view, int> Care[] = {
      {"LevelUpButton", 19}, {"ClaimButton", 9}, {"PetButton", 2},    {"FeedButton", 1},
      {"PlayButton", 1},     {"LimitButton", 9}, {"BuildButton", 150}};
  const PetTemplate* pet = PetInspectionGui::Get()->WatchedPet;
  constexpr int MostTurns = 300;  // a rich player could build droppers for ever
  if (!pet || presses_[screen.Name] > MostTurns) return false;
  // A lesson may keep it here, and ask for more.
  const std::string about = pet->PetName + std::to_string(presses_[screen.Name + "/tries to leave"]);
  for (const auto& [button, mostPresses] : Care)
    if (TapAtMost(mostPresses, screen, button, about)) return true;
  return TapAtMost(int(IslandManager::Get()->LiveActors.Size()) - 1, screen, "NextPetButton");
}

// Something special if it can, else what the pet hasn't tried yet or likes best.
bool FingerPlayer::PickTreat(SceneObject& screen) {
  const PetTemplate& pet = *PetInspectionGui::Get()->WatchedPet;
  const PetStatus& status = *ThePlayer::Get()->SafeGetPetStatus(pet.PetName);
  const auto appeal = [&](const Ref<ItemButton>& item) {
    const int liking = std::max(int(PetCare::KnownAffinity(status, PetAction::Feed, *item->MyLit)),
                                int(PetCare::KnownAffinity(status, PetAction::Play, *item->MyLit)));
    return liking <= int(AffinityLevel::Unknown) ? 100 : liking;
  };
  std::vector<Ref<ItemButton>> items;
  for (ItemButton* item : screen.AllBelow<ItemButton>())
    if (IsPressable(item->TheButton())) items.insert(items.begin(), item);
  std::ranges::stable_sort(items, std::greater{}, appeal);

  presses_[screen.Name + "/tries to leave"] = 0;
  Idle(0.3);
  for (const Ref<ItemButton>& item : items) {
    if (!Tap(item->TheButton())) continue;
    Idle(0.2);
    if (!TapButton(screen, "PlaceButton")) continue;
    Idle(0.4);
    return true;
  }
  return false;
}

bool FingerPlayer::Furnish(SceneObject& screen) {
  for (const Ref<FurnitureTreePicker>& piece : FurnitureGui::Get()->MyPickers) {
    if (!WantsAttention(*piece) || presses_[piece->Piece->BuildingName]++ > 5) continue;
    if (!Tap(*piece->SelectButton))
      Scroll(screen, Input::Pointer().Y > Input::WindowSize().Y / 2 ? -0.3f : 0.3f);
    Idle(0.3);
    return true;
  }
  return false;
}

bool FingerPlayer::TourHub(SceneObject& screen) {
  ThePlayer& player = *ThePlayer::Get();
  if (player.SyncCheevStatus() > 0)
    if (TapAtMost(1, screen, "CheevoButton")) return true;
  if (std::ranges::any_of(PetTeams::Known(), [](auto* team) { return PetTeams::CanClaim(*team); }))
    if (TapAtMost(1, screen, "PetButton")) return true;
  if (player.IsTicketMachineFull() && TapAtMost(1, screen, "TicketButton")) return true;
  for (FavouritePetButton* slot : screen.AllBelow<FavouritePetButton>()) {
    if (slot->SyncedPet || presses_["favourite " + std::to_string(slot->MyIndex)]++ > 0) continue;
    presses_["FavouritePetSelectionGui"] = presses_["FavouritePetSelectionGui/SelectButton/"] = 0;
    if (Tap(slot->TheButton())) Idle(0.3);
    return true;
  }
  if (TapAtMost(1, screen, "QuizButton")) return true;
  if (WantsNewRun() && player.GetOmniras() > 0 && TapAtMost(1, screen, "OmniraNowButton")) return true;
  return TapAtMost(1, screen, "StatButton");
}

// Its habit presses what comes into sight.
bool FingerPlayer::GoDownList(SceneObject& screen) {
  int& isAtEnd = presses_[screen.Name + "/end"];
  if (isAtEnd || (screen.Name == "CheevoGui" && ThePlayer::Get()->SyncCheevStatus() == 0)) return false;
  isAtEnd = !Scroll(screen, 0.55f);
  return true;
}

// The cheapest card lies first, and takes its time to turn over.
bool FingerPlayer::SpendOmniraPoints(SceneObject& screen) {
  const OmniraGui& reset = *OmniraGui::Get();
  const auto& cards = reset.Offer.RolledCards;
  if (!cards.empty() && OmniraOffer::CanBuy(*cards.front()))
    Tap(*reset.displays.front()->PurchaseButton);
  else if (!cards.empty() || presses_[screen.Name] > 100)
    TapButton(screen, "FinishButton");
  Idle(0.3);
  return true;
}

bool FingerPlayer::Haggle(SceneObject& screen) {
  const RaraGui& merchant = *RaraGui::Get();
  if (presses_["offers " + std::to_string(merchant.timesRerolled)]++ == 0) {
    Idle(1.5);
    return true;
  }
  const auto tap = [this](RaraSlot& slot) {
    const bool isTapped = presses_["offers tapped"]++ < 40 && Tap(*slot.PurchaseButton->PurchaseButton);
    Idle(0.6);
    return isTapped;
  };
  if (merchant.InspectingSlot && tap(*merchant.InspectingSlot)) return true;
  if (merchant.RaraSlots.front()->OffersAd() && tap(*merchant.RaraSlots.front())) return true;
  const bool hasPlenty = ThePlayer::Get()->CanAfford(1000, CurrencyType::Ticket);
  if (TapAtMost(hasPlenty ? 15 : 1, merchant.TrackDisplay->Object(), "BuyButton")) return true;
  for (const RaraOfferRollType wish : Wishes) {
    for (const Ref<RaraSlot>& slot : merchant.RaraSlots) {
      if (slot->IsForSale() && slot->Offer->MyRollType == wish && slot->Offer->CanBeTaken() &&
          ThePlayer::Get()->CanAfford(slot->Offer->MyCost, CurrencyType::Ticket) && tap(*slot))
        return true;
    }
  }
  return TapAtMost(9, screen, "CloseButton");
}

}  // namespace omnira
