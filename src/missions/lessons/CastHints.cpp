#include "missions/lessons/CastHints.h"

#include <utility>

#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchController.h"
#include "cast/launch/FourthReeler.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/meter/ColumnObserver.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "session/input/InputManager.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

const PlayerData& Data() {
  return ThePlayer::Get()->data;
}

// What the hook can still catch on its way out.
SceneObject* FindBandAhead() {
  constexpr float HighestWithCaption = 850;  // on the meter
  const FourthReeler& cast = *FourthReeler::Get();
  if (PlayerActivity::CurrentState() != GameState::FourthReelerExpanding) return nullptr;
  for (const auto& node : ColumnObserver::Get()->GoodOccupants) {
    const float place = node->MeterPosition(), hook = cast.CurrentYValue;
    if (place > hook || node->IsInRangeOfHookAtYPos(hook, 0))
      return place < HighestWithCaption ? &node->Object() : nullptr;
  }
  return nullptr;
}

// Of a new player's boxes and their items. Whoever has taken an item knows how.
SceneObject* FindFirstToTap() {
  if (!Data().Inventory.Empty()) return nullptr;
  SceneObject* untouched = nullptr;
  bool isOneTapped = false;
  for (const Ref<ActivePullable>& box : CatchController::Get()->PullablesCaught) {
    if (!box) continue;
    for (const Ref<ActiveLootItem>& item : box->Guts)
      if (item && !item->Handled) return &item->Object();
    isOneTapped |= box->Stage() >= PullableStage::StartedTapping;
    if (!untouched) untouched = &box->Object();
  }
  return isOneTapped ? nullptr : untouched;
}

// The first boxes would wait for ever, and so would what comes out of them.
void HintAtWhatWaits() {
  TutorialAreaHighligher& arrow = *TutorialAreaHighligher::Get();
  if (SceneObject* band = LessonGates::IsFirstCatchAlone() ? FindBandAhead() : nullptr)
    arrow.Hint(*band, "3.", "Catch it here");
  if (Data().LifetimeCasts != 1 || PlayerActivity::CurrentState() != GameState::OpeningBooty) return;
  if (SceneObject* next = FindFirstToTap()) arrow.Hint(*next, "4.", "Tap it");
}

// All the others look alive meanwhile, and do nothing.
void HintAtOnlyButton() {
  SceneObject* only = qzInputModule::Get()->OnlyButton();
  if (only && PlayerActivity::CurrentState() == GameState::ViewingHome)
    TutorialAreaHighligher::Get()->HintRing(*only);
}

}  // namespace

void CastHints::OnStep() {
  KeepScreensOutOfTaughtFlight();
  if (qzCanvasManager::Get()->IsLive()) return;
  if (!LessonGates::KillTutorials()) HintAtWhatWaits();
  HintAtOnlyButton();
}

// A lesson stops the time in these flights until the cast button is pressed: no screen may get in its way.
void CastHints::KeepScreensOutOfTaughtFlight() {
  const InputManager& input = *InputManager::Get();
  const bool isTaughtFlight = PlayerActivity::CurrentState() == GameState::FourthReelerExpanding &&
                              ((!LessonGates::KillTutorials() && Data().LifetimeCasts <= 2) ||
                               LessonGates::ShouldShowSonarTutorial());
  if (std::exchange(isInTaughtFlight_, isTaughtFlight) == isTaughtFlight) return;
  qzInputModule& presses = *qzInputModule::Get();
  SceneObject& button = input.TheCastButton->Object();
  if (isTaughtFlight && !presses.TutorialExclusiveButton) presses.SetTutorialExclusive(button, false, false);
  if (!isTaughtFlight) presses.ReleaseTutorialExclusiveOf(button);
}

}  // namespace omnira
