// Petting, feeding and playing, and the levels that they lead to.
#include <algorithm>
#include <functional>
#include <utility>

#include "columns/combos/CombinedLootDisplay.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/scene/Random.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Particles.h"
#include "foundation/Affinity.h"
#include "pets/care/AdvancedFoodAndToyController.h"
#include "pets/care/CareButton.h"
#include "pets/care/GeneratorPanel.h"
#include "pets/care/PetCare.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/care/PetInteractableSelectionGui.h"
#include "pets/island/PetView.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/input/InputManager.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Pulse.h"
#include "shell/juice/Shaker.h"
#include "shell/screens/qzCanvasManager.h"
#include "shell/widgets/MultilevelProgressBar.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

constexpr PetAction AllActions[] = {PetAction::Pet, PetAction::Feed, PetAction::Play};
// A little longer than ShowTreat, which takes one second, so the treat has vanished before it
// takes effect.
constexpr double TreatSeconds = 1.2;

// It rises to the pet, grows, and is gone.
void ShowTreat(const LootItemTemplate& item, SceneObject& place) {
  SceneObject& treat = Layouts::Make("PetTreat", &place);
  auto* look = treat.Find<Image>();
  look->SetPicture(item.SpriteName);
  FadeIn(*look, 0.05f);
  // Growing and shrinking take half a second each. The move lasts for both together, so its end is
  // the time to destroy the treat.
  tween::ScaleTo(&treat, 3, 0.5f);
  tween::ScaleTo(&treat, 0, 0.5f).Delay(0.5f);
  tween::MoveLocalYTo(&treat, 0, 1).OnEnd({&treat, &SceneObject::Destroy});
}

// Above all screens, so that it flies on when this one closes.
void FlyToIslandButton(const LootItemTemplate& item, Vec3 from, float delay, std::function<void()> arrive) {
  SceneObject& icon = Layouts::Make("BonusItem", qzCanvasManager::Get()->EphemeralOverlayParent.Get());
  icon.Find<Image>()->SetPicture(item.SpriteName);
  icon.SetPosition(from);
  // Scaled to nothing at first, so the icon can't be seen while it waits out its delay.
  icon.SetLocalScale(0);
  tween::ScaleTo(&icon, 1, 0.2f).With(Ease::OutSine).Delay(delay);
  // The icon is destroyed 0.9 seconds after the delay, and the flight below ends after 0.75.
  // Arrival therefore comes while the icon still exists; keep that order when changing either
  // time.
  tween::ScaleTo(&icon, 0, 0.2f).With(Ease::InSine).Delay(delay + 0.7f).OnEnd({&icon, &SceneObject::Destroy});

  Random& random = Random::Looks();
  // A detour of up to two units each way lets several icons spread out before they meet at the
  // button.
  const Vec3 path[] = {from + Vec3{random.Range(-2.0f, 2.0f), random.Range(-2.0f, 2.0f)},
                       InputManager::Get()->PrestigeButton->Object().Position()};
  tween::MoveAlong(&icon, path, 0.75f)
      .With(CombinedLootDisplay::ItemEaseCurve)
      .Delay(delay)
      .OnEnd({&icon, std::move(arrive)});
}

GainKind KindOf(PetAction action) {
  // Meant for Feed and Play only: Pet would come out as a toy.
  return action == PetAction::Feed ? GainKind::Food : GainKind::Toy;
}

bool IsTreatUnderWay(const PetTemplate& pet, PetAction action) {
  // What is owed lives in the player's data and not in this screen, so a treat served before the
  // screen closed still counts. Kind and pet are compared, but not the item: a pet can have one
  // food and one toy coming at the same time.
  return std::ranges::any_of(ThePlayer::Get()->data.OwedGains, [&](const auto& owed) {
    return owed->Kind == KindOf(action) && owed->Pet == pet.PetName;
  });
}

}  // namespace

CareButton& PetInspectionGui::ButtonFor(PetAction action) const {
  if (action == PetAction::Pet) return *PetButton;
  return action == PetAction::Feed ? *FeedButton : *PlayButton;
}

void PetInspectionGui::UpdateLockVisibility() {
  for (const PetAction action : AllActions) {
    ButtonFor(action).SyncTo(*WatchedPet, action);
    // Checked after SyncTo, so that a treat on its way has the last word on the button.
    if (IsTreatUnderWay(*WatchedPet, action)) ButtonFor(action).TheButton->SetInteractable(false);
  }
}

void PetInspectionGui::PetInspectionGui_CooldownComplete(const std::shared_ptr<TimedEvent>& cooldown) {
  for (const PetAction action : AllActions) {
    CareButton& button = ButtonFor(action);
    // It has to be the very same cooldown object, so one that belongs to another pet or to
    // something else enables nothing here.
    if (button.Cooldown->WatchedCooldown == cooldown) return button.TheButton->SetInteractable(true);
  }
}

void PetInspectionGui::PetClick() {
  // Petting involves no item whose liking could be rolled, so it counts as Good each time.
  PetCare::AddLove(*WatchedPet, BattlefieldFilter::Get()->AdvancedFilterLoveGainedForPetAction(
                                    *WatchedPet, PetAction::Pet, AffinityLevel::Good));
  PetCare::StartCooldown(*WatchedPet, PetAction::Pet);
  ShowJoy();
}

void PetInspectionGui::MultiAction(PetAction action) {
  Jukebox::Get()->Play("click_organic_nav_24");
  ResetModifierListPosition();
  PetInteractableSelectionGui& picker = *PetInteractableSelectionGui::Get();
  picker.MyPendingPet = WatchedPet;
  picker.ShowYourselfYouCoward(action == PetAction::Feed ? PetInteractableGuiModeType::Feed
                                                         : PetInteractableGuiModeType::Toy);
}

void PetInspectionGui::Serve(PetAction action, const LootItemTemplate& item) {
  // One treat of a kind at a time: a second food for this pet is refused until the first has been
  // paid.
  if (!WatchedPet || IsTreatUnderWay(*WatchedPet, action)) return;
  ThePlayer::Get()->IncrementSimpleMaximumStat(action == PetAction::Feed ? Counters::LifetimePetFeedActions
                                                                         : Counters::LifetimePetPlayActions);
  ButtonFor(action).TheButton->SetInteractable(false);
  ShowTreat(item, *Treats);
  // Kind and pet are what IsTreatUnderWay matches, and the name is what CountUnserved looks for.
  // The callback holds the promise and nothing of the screen, so it can pay after the player has
  // gone elsewhere.
  const auto arrival = PendingGains::Get()->Promise(
      {.Kind = KindOf(action), .Name = item.DisplayName, .Pet = WatchedPet->PetName});
  AfterEvenIfHidden(TreatSeconds, [arrival] { arrival.Pay(); });
}

int PetInspectionGui::CountUnserved(const LootItemTemplate& item) const {
  int count = ThePlayer::Get()->GetInventoryCount(item);
  // Only gains with a pet are treats; bonus items are promised without one and take nothing off.
  // Each match subtracts one, so five in the inventory with two on their way leave three.
  for (const auto& owed : ThePlayer::Get()->data.OwedGains)
    count -= !owed->Pet.empty() && owed->Name == item.DisplayName;
  return count;
}

void PetInspectionGui::Deliver(const PetTemplate& pet, PetAction action, const LootItemTemplate& item) {
  PetStatus& status = *ThePlayer::Get()->SafeGetPetStatus(pet.PetName);
  // The liking is settled before the branch, so a pet that nobody watches gets to know the item as
  // well.
  const PetCare::Treat treat{&pet, action, &item, PetCare::GetOrGenerateAffinity(status, action, item)};
  if (WatchedPet != &pet) return PetCare::GiveUnwatched(treat);
  PetCare::GiveWatched(treat);
  // A special item tells what it did instead of how well it was liked.
  DoAffinityPopup(AdvancedFoodAndToyController::IsSpecial(*treat.Item)
                      ? AdvancedFoodAndToyController::GetConsumeStringFor(*treat.Item)
                      : Helpers::GetDecoratedLoveLevel(treat.Affinity));
  ShowJoy();
}

void PetInspectionGui::ShowJoy() {
  Jukebox::Get()->Play("click_organic_nav_24");
  // Locks and love are read from the status here, so callers change it before they call.
  UpdateLockVisibility();
  FollowLove();
  Pet->Buddy()->PlayHappyEyes();
  JoyParticles->Emit(10);
}

void PetInspectionGui::DoAffinityPopup(std::string_view text) {
  SceneObject& popup = Layouts::Make("AffinityPopup", Treats.Get());
  auto* words = popup.Find<Label>();
  words->SetText(std::string(text));
  popup.SetLocalScale({1, 0, 1});
  // The words start to go at 1.6 seconds and need 0.2 to fade, which is over before the rise ends
  // at 2 and destroys the popup.
  Glimpse(*words, {.In = 0.1f, .GoesAt = 1.6f, .Out = 0.2f});
  tween::ScaleTo(&popup, 1, 1.2f).With(Ease::OutBack);
  tween::MoveLocalYTo(&popup, 150, 2).OnEnd({&popup, &SceneObject::Destroy});
}

void PetInspectionGui::FollowLove() {
  // Only love above the last target moves the bar, so repeated calls don't restart it. After a
  // target of 120, another 120 does nothing and 150 starts a boost.
  if (status_->CurrentLove <= boostTarget_) return;
  boostTarget_ = status_->CurrentLove;
  LoveProgressBar->BoostAnimation(boostTarget_);
}

void PetInspectionGui::CheckAwaitingLevelUp() {
  SceneObject& levelUp = LevelUpButton->Object();
  // The visible button marks that the level has been offered, so sound, punch and shake come once.
  // OfferCare hides it again.
  if (!LoveProgressBar->AwaitingUserLevelUp || levelUp.ActiveSelf()) return;
  Jukebox::Get()->Play("Vibrant_Game__Ding_Touch_1");
  tween::PunchScale(Sheet.Get(), {0.1f, 0.1f}, 0.1f);
  ShakeCamera(0.2f, 0.1f);
  Actions->SetActive(false);
  levelUp.SetActive(true);
  Pulse{.Peak = 1.1f}.Start(*LevelUpPulse);
}

void PetInspectionGui::OfferCare() {
  Pulse::Stop(*LevelUpPulse);
  LevelUpButton->Object().SetActive(false);
  Actions->SetActive(true);
  UpdateLockVisibility();
}

void PetInspectionGui::DoLevelUp() {
  // Without this a second click could raise the level twice.
  if (!LoveProgressBar->AwaitingUserLevelUp) return;
  // The level is raised first, because the bar, the locks and the details that follow all show the
  // new state.
  PetCare::RaiseLevel(*WatchedPet);
  LoveProgressBar->WrapGreenlit(status_->CurrentLove);
  OfferCare();
  SyncDetails();

  ResetModifierListPosition();
  SceneObject& list = ModifierList->Object();
  tween::JumpLocalTo(&list, list.LocalPosition(), 24, 1, 0.4f);
  Pet->Buddy()->PlayJoggle();
  Jukebox::Get()->Play("qzPowerup");
  GenerateLevelupBonusItems(0, 0);
}

void PetInspectionGui::DoGeneratorPrestigeItems(bool primary) {
  // These are added to what a level gives. The chosen generator yields two items more, and 99
  // fewer leaves none of the other unless a level gave over 99.
  constexpr int More = 2, None = -99;
  GenerateLevelupBonusItems(primary ? More : None, primary ? None : More);
}

void PetInspectionGui::GenerateLevelupBonusItems(int primaryMassage, int secondaryMassage) {
  float delay = 0;
  for (const auto* item : PetCare::RollBonusItems(*WatchedPet, primaryMassage, secondaryMassage)) {
    // Each item is promised before its icon sets out, and paid when the icon arrives.
    const auto gain =
        PendingGains::Get()->Promise({.Kind = GainKind::Item, .Name = item->DisplayName, .Amount = 1});
    FlyToIslandButton(*item, Treats->Position(), delay, [item, gain] {
      InputManager::Get()->PunchShopButton();
      // Paid before the screen is told, so that the generators are shown with the item already
      // counted.
      gain.Pay();
      Get()->ShowBonusItem(*item);
    });
    // The delays add up to a stream: with ten items, the last sets out 0.09 to 0.18 seconds after
    // the first.
    delay += Random::Looks().Range(0.01f, 0.02f);
  }
}

void PetInspectionGui::ShowBonusItem(const LootItemTemplate& item) {
  // The icons fly above all screens and can land after this one has closed.
  if (!WatchedPet) return;
  SyncGenerator();
  PunchGenerator(item);
}

void PetInspectionGui::PunchGenerator(const LootItemTemplate& item) {
  for (RequirementDisplay* display :
       {SecondGeneratorPanel->SecondReqDisplay.Get(), SecondGeneratorPanel->FirstReqDisplay.Get(),
        FirstGeneratorPanel->SecondReqDisplay.Get(), FirstGeneratorPanel->FirstReqDisplay.Get()}) {
    // The displays are tried from the last to the first, and hidden ones are passed over. If
    // several want the item, only the first match is punched.
    if (display->TargetItem != &item || !display->Object().Active()) continue;
    tween::PunchScale(&display->Object(), {0.3f, 0.3f}, 0.4f);
    return;
  }
}

}  // namespace omnira
