/*
 * Brings the new scene out of white and, after an Omnira reset, parades what the player still
 * owns. OnFirstRun tells the kinds of start apart by their markers; a reset also moves the camera
 * home and registers a buff. UpgradeCelebratorRoutine wraps Parade, which sends upgrade cards,
 * Omnira cards and pets one after the other through FancyClaim. That shortens itemSeconds_ and
 * raises fancyPitch_ for the next item, so the order of the calls sets the pace.
 */
#include "prestige/reset/FromOmniraAnimator.h"

#include <utility>
#include <vector>

#include "engine/scene/Log.h"
#include "engine/ui/Layouts.h"
#include "foundation/Constants.h"
#include "foundation/Texts.h"
#include "pets/island/PetView.h"
#include "prestige/reset/OmniraCardDisplay.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/CameraController.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/Bossman.h"
#include "shell/start/Markers.h"
#include "state/player/FindOwned.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/Stat.h"
#include "upgrades/cards/ShopOptionPanel.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

constexpr float SpeedUpFactor = 0.97f;
// Only the stay is waited for, so the next item comes in while the last one is still flying off.
constexpr float StayShare = 0.4f, FlightShare = 0.6f;  // of an item's time

// Purchased cards of other types than Standard, without the ticket drops. A stored name that has
// no template is skipped.
std::vector<const UpgradeTemplate*> KeptCards() {
  std::vector<const UpgradeTemplate*> cards;
  for (const auto& [name, status] : ThePlayer::Get()->data.UpgradeStatus) {
    if (status != UpgradeStatus::Purchased || Contains(name, "Ticket Drop")) continue;
    const UpgradeTemplate* card = FindOwned(Database::Get()->UpgradeTemplates, name);
    if (card && card->UpgradeCardType != CardType::Standard) cards.push_back(card);
  }
  return cards;
}

std::vector<const OmniraCardTemplate*> OwnedOmniraCards() {
  std::vector<const OmniraCardTemplate*> cards;
  for (const auto& [name, isOwned] : ThePlayer::Get()->data.OmniraUpgradeStatus)
    if (const auto* card = isOwned ? FindOwned(Database::Get()->OmniraCardLookup, name) : nullptr)
      cards.push_back(card);
  return cards;
}

SceneObject* Overlay() {
  return Bossman::Get()->FlasherCanvas.Get();
}

}  // namespace

void FromOmniraAnimator::OnFirstRun() {
  Log::Info("cz takeofftoken!");
  if (Markers::Take(Markers::FromTakeoffToken)) {
    Log::Info("takeofftoken!");
    return ComeOutOfWhite(0.5f);
  }
  // The start of the scene has taken it already; by its name it is found until the frame ends.
  if (!SceneObject::FindByName(Markers::FromOmniraToken)) return Object().SetActive(false);

  ComeOutOfWhite(4);
  CameraController::Get()->StandAt({0, 4, 0});
  CameraController::Get()->GoToCustomView(Constants::HomePosition, 5).With(Ease::OutBack);
  CheckOmniraBuffs();
  Start(UpgradeCelebratorRoutine());
}

void FromOmniraAnimator::OnStep() {
  if (!DeveloperKeys::Pressed(Key{'l'})) return;
  // Two parades at once would both shorten itemSeconds_, so the running one is stopped first.
  StopRoutines();
  Start(UpgradeCelebratorRoutine());
}

void FromOmniraAnimator::ComeOutOfWhite(float seconds) {
  Darkener->Object().SetActive(true);
  Darkener->SetColor({});
  // Switching the cover off at the end is also the sign that UpgradeCelebratorRoutine waits for.
  tween::FadeTo(Darkener.Get(), 0, seconds).OnEnd({this, [this] { Darkener->Object().SetActive(false); }});
}

void FromOmniraAnimator::CheckOmniraBuffs() {
  const int minutes = Stat(FilterRequest::OverchargerOmniraBuffEnabled);
  // Zero minutes means no buff. Otherwise each minute counts as 61: 5 minutes give an ExpiryValue
  // of 305.
  if (minutes <= 0) return;
  BattlefieldFilter::Get()->RegisterBuff({.IsVisibleBuff = true,
                                          .FriendlyName = "Omnira Charge",
                                          .BuffSpriteName = "Treasure_LightningBolt",
                                          .BuffIdentifier = "OmniraCharge",
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = 61.0f * float(minutes),
                                          .FilterTag = "OverchargerFreeChanceFlat",
                                          .FilterValue = 101});
}

Routine FromOmniraAnimator::UpgradeCelebratorRoutine() {
  fancyPitch_ = 1.1f;
  itemSeconds_ = 1;
  PressBlock block = qzInputModule::Get()->BlockPresses();
  // On its own, so that the block is lifted however it ends.
  co_await Start(Parade());
  // Presses work again as soon as the parade is over, but the object stays on until the white is
  // gone. An empty parade lasts about 1.6 seconds, well within the 4 of the fade.
  block.reset();
  while (Darkener->Object().ActiveSelf()) co_await NextFrame{};
  Object().SetActive(false);
}

Routine FromOmniraAnimator::Parade() {
  co_await Seconds{1};
  for (const UpgradeTemplate* card : KeptCards()) {
    auto& view = Layouts::Make<ShopOptionPanel>(Overlay());
    view.ShowWithoutButton(*card);
    co_await FancyClaim(&view.Object(), 1);
  }
  for (const OmniraCardTemplate* card : OwnedOmniraCards()) {
    auto& view = Layouts::Make<OmniraCardDisplay>(Overlay());
    view.SyncTo(*card);
    view.HideButton();
    co_await FancyClaim(&view.Object(), 0.8f);
  }
  for (const std::string& name : ThePlayer::Get()->GetPetDiscoveredNames()) {
    if (!FindOwned(Database::Get()->PetLookup, name)) continue;
    SceneObject& view = Layouts::Make("ParadingPab", Overlay());
    view.Get<PetView>().Show(name).PlayWave();
    co_await FancyClaim(&view, 1);
  }
  // FancyClaim has already shortened itemSeconds_ for an item that won't come; the division undoes
  // it. After a single item 0.97 / 0.97 gives back 1, so the wait is its flight of 0.6 seconds.
  co_await Seconds{FlightShare * itemSeconds_ / SpeedUpFactor};  // of the last one
}

Routine FromOmniraAnimator::FancyClaim(Ref<SceneObject> item, float scaleModifier) {
  // For a first item of 1 second: it grows for 0.2, stays until 0.4, then shrinks and flies for
  // 0.6. The growing ends before the shrinking starts, so the two scalings don't fight.
  const float seconds = itemSeconds_, stay = StayShare * seconds, flight = FlightShare * seconds;
  item->SetLocalPosition({0, 120});
  item->SetLocalScale(0.6f * scaleModifier);
  tween::ScaleTo(item.Get(), 1.2f * scaleModifier, 0.2f * seconds).With(Ease::OutBack);
  auto* group = &item->Get<CanvasGroup>();
  group->CatchesRays = false;
  Glimpse(*group, {.In = 0.2f * seconds, .GoesAt = stay, .Out = flight});
  tween::ScaleTo(item.Get(), 0.6f * scaleModifier, flight).Delay(stay);
  tween::MoveLocalTo(item.Get(), {-300, -700}, flight).Delay(stay);
  DestroyAfter(*item, 2 * seconds);
  co_await Seconds{stay};

  Jukebox::Get()->PlayWithPitch("smoke_whoosh_30-trunc", 1, fancyPitch_);
  fancyPitch_ += 0.01f;
  itemSeconds_ *= SpeedUpFactor;
}

}  // namespace omnira
