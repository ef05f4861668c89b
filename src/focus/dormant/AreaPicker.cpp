/*
 * Runs one pick from deal to choice. DoIt lays out the cards and starts a Deal routine for each,
 * which draws an area when its card turns over. AreaCardClick stops the dealing, stores the chosen
 * area with its charges in the player's data and fades the screen out.
 */
#include "focus/dormant/AreaPicker.h"

#include <utility>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/tween/Tween.h"
#include "foundation/Collections.h"
#include "foundation/definitions/Database.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

constexpr int ChargesOfAnArea = 5;
constexpr float TurnSeconds = 0.2f;

std::vector<TargetAreaTemplate> AllAreas() {
  return {{"Pirate", "Ice", "Shiver Me Shoals"},  {"Museum", "Candy", "Toffee Gallery"},
          {"Home", "Pirate", "Doorstep Cove"},    {"Ice", "Candy", "Sorbet Sound"},
          {"Magic", "Forest", "Whispering Kelp"}, {"Coin", "Gem", "Glitter Trench"}};
}

}  // namespace

void AreaPicker::DoIt() {
  // The flag falls only when the closing fade has ended, so a call during that fade does nothing.
  if (std::exchange(IsVisible, true)) return;
  Object().SetActive(true);
  Object().Get<qzCanvas>().UseDarkenBlocker = false;  // it has a darkness of its own
  qzCanvasManager::Get()->ManageCanvas(*this, false);
  FadeIn(*BackgroundDarkener, 0.3f, 0.5f);
  SelectText->SetAlpha(1);
  PopUp(*Table, 0.5f);

  // Starting empty makes the first draw shuffle all six areas, so the cards of one deal differ.
  undealtAreas_.clear();
  const Database& database = *Database::Get();
  auto providers =
      Shuffle<const PetTemplate*>({&database.GetPetByName("Egghog"), &database.GetPetByName("Macool")});
  // Added after the shuffle, so the card without a pet is always the first and only the two pets
  // change places.
  providers.insert(providers.begin(), nullptr);
  for (std::size_t i = 0; i < AreaCards.size(); ++i) {
    AreaCards[i]->Object().SetActive(i < providers.size());
    // The cards start to turn after 0.4, 0.65 and 0.9 seconds.
    if (i < providers.size()) Start(Deal(AreaCards[i], providers[i], 0.4f + 0.25f * float(i)));
  }
}

void AreaPicker::AreaCardClick(AreaCard& card) {
  // A click can come before the last card is dealt. Its Deal would otherwise go on to show the
  // face at full alpha and enable the button again.
  StopRoutines();
  // Copied before the card is faded and hidden.
  PocketCopyOf(card);
  for (const auto& each : AreaCards) {
    each->MainButton->SetInteractable(false);
    tween::FadeTo(each->Group.Get(), 0, TurnSeconds);
  }
  card.Object().SetActive(false);
  tween::FadeTo(SelectText.Get(), 0, TurnSeconds);

  ThePlayer::Get()->data.ActiveArea = card.SyncedTarget;
  ThePlayer::Get()->data.AreaChargesRemaining = ChargesOfAnArea;
  qzCanvasManager::Get()->UnmanageCanvas(*this);
  tween::FadeTo(BackgroundDarkener.Get(), 0, 0.22f).OnEnd({this, [this] {
                                                             IsVisible = false;
                                                             Object().SetActive(false);
                                                           }});
}

bool AreaPicker::IsEligibleForAreaPick() {
  // Reaching exactly the depth where "Ice" starts is enough.
  return LastingLauncherDistance() >= float(Database::Get()->GetWreckByName("Ice")->BaseWreck->StartDepth);
}

TargetAreaTemplate AreaPicker::StatefulRollTargetArea() {
  if (undealtAreas_.empty()) undealtAreas_ = Shuffle(AllAreas());
  const TargetAreaTemplate area = undealtAreas_.back();
  undealtAreas_.pop_back();
  return area;
}

Routine AreaPicker::Deal(Ref<AreaCard> card, const PetTemplate* provider, float delay) {
  tween::Kill(&card->Object());
  card->Object().SetLocalScale(1);
  card->SyncToBackShow();
  tween::ScaleTo(&card->Object(), {0, 1, 1}, TurnSeconds).With(Ease::OutSine).Delay(delay);
  // By now the card is scaled to zero width, so its contents change unseen before it opens again.
  // For the first card that is after 0.6 seconds.
  co_await Seconds{delay + TurnSeconds};
  card->SyncToActualShow(StatefulRollTargetArea(), provider);
  tween::ScaleTo(&card->Object(), 1, TurnSeconds).With(Ease::InSine);
}

void AreaPicker::PocketCopyOf(const AreaCard& card) {
  constexpr float FlightSeconds = 0.8f;
  // The overlay parent lets the copy finish its flight of 0.8 seconds, though this screen is
  // switched off after 0.22.
  SceneObject& copy = CopyInPlace(card.Object(), *qzCanvasManager::Get()->EphemeralOverlayParent);
  copy.SetLocalScale({1, 1.2f, 1});
  tween::JumpLocalTo(&copy, {180, -400}, 400, 1, FlightSeconds);
  tween::ScaleTo(&copy, {0.2f, 0.01f, 0.1f}, FlightSeconds).With(Ease::InBack);
  tween::FadeTo(&copy.Get<CanvasGroup>(), 0, FlightSeconds).With(Ease::InQuad);
  DestroyAfter(copy, 1);
}

}  // namespace omnira
