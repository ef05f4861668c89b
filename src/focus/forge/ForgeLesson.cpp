/*
 * Runs the first lesson as a chain of routines around activeGhost_, which names the one focus that
 * may be dragged and the one target it may be dropped on. Stage1Tute leads to HintNextMove, which
 * sets a ghost for one unidentified starting focus after another; then ExplainSockets and
 * HintHeart teach the move into a socket, and Finish ends it. GhostCheck has to be called after a
 * move to carry the lesson on. Messages already read are passed over, so an interrupted lesson can
 * be taken up again.
 */
#include "focus/forge/ForgeLesson.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/ui/Pointer.h"
#include "focus/forge/FocusForgeGui.h"
#include "focus/idol/FocusLeaguePageController.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/records/Lessons.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Entrances.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// They lie in the first places of the inventory.
constexpr int StartingFocuses = 3;

void Teach(const TutorialBase& lesson) {
  TutorialUI::Get()->ShowFreshMessage(lesson, true);
}

bool HasRead(std::string_view lesson) {
  return ThePlayer::Get()->HasViewedTutorial(lesson);
}

FocusForgeGui& TheForge() {
  return *FocusForgeGui::Get();
}

}  // namespace

bool ForgeLesson::LetsDrag(const ForgeInventorySlot& slot) const {
  return !activeGhost_ || activeGhost_->Focus == slot.ObservedItem;
}

// Compares the scene object's address, so callers must pass the object of the well or slot itself.
bool ForgeLesson::LetsDropOn(const SceneObject& wellOrSlot) const {
  return !activeGhost_ || activeGhost_->Target == &wellOrSlot;
}

Routine ForgeLesson::Stage1Tute() {
  FocusLeaguePageController::Get()->StopPointing();
  // Lives in the routine, so presses stay blocked through the wait, until the routine returns.
  const PressBlock block = qzInputModule::Get()->BlockPresses();
  co_await Seconds{0.5};
  if (HasRead("Idol2")) co_return TutorialHintIdentify();
  Teach({"Idol2",
         {{.MessageText = "You can slot <i>Focuses</i> into the idol to gain benefits"},
          {.MessageText = "Looks like you already have some <i>Focuses</i>"},
          {.MessageText = "Let's <i>Identify</i> them to see what they do",
           .OnDisappearAction = {this, &ForgeLesson::TutorialHintIdentify}}}});
}

// One after the other is identified. Who left the game in between has done some of it.
void ForgeLesson::HintNextMove(float initialDelay) {
  const auto places = TheForge().ValidInventorySlots | std::views::take(StartingFocuses);
  // If the first is identified and the other two aren't, the second is next. Each of these places
  // must hold a focus, as it is read without a check; the lesson keeps them there by allowing no
  // drop but the ghost's.
  const auto next =
      std::ranges::find_if(places, [](const auto& slot) { return !slot->ObservedItem->IsIdentified; });
  if (next == places.end()) {
    Start(ExplainSockets());
    return;
  }
  // Aims at the first well, so Identify has to be the first operation offered for an unidentified
  // focus.
  const Ghost ghost{(*next)->ObservedItem, &TheForge().Anvil->ForgeDropwells.front()->Object(), true};
  Start(DoGhost(*next, ghost, initialDelay));
}

Routine ForgeLesson::ExplainSockets() {
  const PressBlock block = qzInputModule::Get()->BlockPresses();
  co_await Seconds{1};
  if (HasRead("Idol4")) co_return HintHeart();
  Teach({"Idol4",
         {{.MessageText = "You can drag a matching Focus onto the idol..."},
          {.MessageText = "...to activate its benefits!",
           .OnDisappearAction = {this, &ForgeLesson::HintHeart}}}});
}

void ForgeLesson::HintHeart() {
  const Ref<ForgeInventorySlot> source = TheForge().ValidInventorySlots.front();
  Start(DoGhost(source, {source->ObservedItem, &TheForge().HeartSlot().Object(), false}, 0.5f));
}

Routine ForgeLesson::DoGhost(Ref<ForgeInventorySlot> source, Ghost ghost, float initialDelay) {
  // Set before the wait, so the limits on dragging and dropping hold before the ghost is seen.
  activeGhost_ = ghost;
  const Ref<SceneObject> picture = &GhostImage->Object();
  GhostImage->SetPicture(ghost.Focus->GetBaseSpriteName());
  GhostImage->SetAlpha(0);
  picture->SetActive(true);
  co_await Seconds{initialDelay + 0.5};
  // Runs until StopGhost stops the routine. In each round of 1.6 seconds the ghost glides for 1
  // second, lingers, and fades out from 1.3 to 1.4.
  while (true) {
    // A tap lets the wells fade; the ghost would glide to nowhere.
    if (ghost.GlidesToWell && !Pointer::Held()) TheForge().Anvil->SyncForgeToFocus(ghost.Focus);
    picture->SetPosition(source->Object().Position());
    FadeIn(*GhostImage, 0.3f, 0.6f);
    tween::MoveTo(picture.Get(), ghost.Target->Position(), 1);
    tween::FadeTo(GhostImage.Get(), 0, 0.1f).Delay(1.3f);
    co_await Seconds{1.6};
  }
}

void ForgeLesson::GhostCheck() {
  if (!activeGhost_) return;
  if (!activeGhost_->GlidesToWell) {
    // Any other result leaves the ghost gliding until its focus lies in the heart slot.
    if (TheForge().HeartSlot().ObservedItem == activeGhost_->Focus) Finish();
    return;
  }
  // Has to come before HintNextMove, since it stops all routines and would end the new one too. If
  // the focus is still unidentified, HintNextMove picks it again.
  StopGhost();
  HintNextMove(1);
}

// Leaves activeGhost_ set, so the limits hold between two ghosts as well; only Finish lifts them.
void ForgeLesson::StopGhost() {
  StopRoutines();
  tween::Kill(GhostImage.Get());
  tween::Kill(&GhostImage->Object());
  GhostImage->Object().SetActive(false);
}

void ForgeLesson::Finish() {
  StopGhost();
  activeGhost_.reset();
  doBlessingOnDismiss_ = true;
  Teach({Lessons::ForgeExplain, {{.MessageText = "Keep launching to find more!"}}});
}

void ForgeLesson::GoOnOutside() {
  // Reads and clears the flag in one, so closing the forge again doesn't repeat the blessings.
  if (!std::exchange(doBlessingOnDismiss_, false)) return;
  Log::Info("blessing dismiss");
  AfterEvenIfHidden(1, [block = qzInputModule::Get()->BlockPresses()] {
    FocusLeaguePageController::Get()->ExplainBlessings();
  });
}

}  // namespace omnira
