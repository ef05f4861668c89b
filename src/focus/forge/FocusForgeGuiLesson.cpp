/*
 * Leads the player through the first forge visit with messages and a ghost that shows the next
 * drag. Stage1Tute starts it, HintNextMove points at the starting focuses one by one until they
 * are identified, and ExplainSockets then points at the first socket. GhostCheck moves the lesson
 * on after a drop. activeGhost_ holds the expected move and limits what may be dragged and where,
 * until FinishLesson clears it.
 */
#include <algorithm>
#include <ranges>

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
  // The block must be lifted here, or the player couldn't tap the message away.
  qzInputModule::Get()->SetFullBlock(false);
  TutorialUI::Get()->ShowFreshMessage(lesson, true);
}

bool HasRead(std::string_view lesson) {
  return ThePlayer::Get()->HasViewedTutorial(lesson);
}

}  // namespace

bool FocusForgeGui::LessonLetsDrag(const ForgeInventorySlot& slot) const {
  // Without a ghost each drag is free; with one, just its focus may move.
  return !activeGhost_ || activeGhost_->Focus == slot.ObservedItem;
}

bool FocusForgeGui::LessonLetsDropOn(const SceneObject& wellOrSlot) const {
  return !activeGhost_ || activeGhost_->Target == &wellOrSlot;
}

Routine FocusForgeGui::Stage1Tute() {
  FocusLeaguePageController::Get()->StopPointing();
  // Holds input during the pause, so nothing can be dragged before the first hint.
  qzInputModule::Get()->SetFullBlock(true);
  co_await Seconds{0.5};
  // Who has read the message goes straight on to the hint, and the block is lifted here because
  // Teach isn't called.
  if (HasRead("Idol2")) {
    qzInputModule::Get()->SetFullBlock(false);
    co_return TutorialHintIdentify();
  }
  Teach({"Idol2",
         {{.MessageText = "You can slot <i>Focuses</i> into the idol to gain benefits"},
          {.MessageText = "Looks like you already have some <i>Focuses</i>"},
          {.MessageText = "Lets <i>Identify</i> them to see what they do",
           .OnDisappearAction = {this, &FocusForgeGui::TutorialHintIdentify}}}});
}

// One after the other is identified. Who left the game in between has done some of it.
void FocusForgeGui::HintNextMove(float initialDelay) {
  // Relies on the inventory places standing before the sockets in the list, and on the first three
  // holding a focus.
  const auto places = ValidInventorySlots | std::views::take(StartingFocuses);
  const auto next =
      std::ranges::find_if(places, [](const auto& slot) { return !slot->ObservedItem->IsIdentified; });
  if (next == places.end()) {
    Start(ExplainSockets());
    return;
  }
  const Ghost ghost{(*next)->ObservedItem, &ForgeDropwells.front()->Object(), true};
  Start(DoGhost(*next, ghost, initialDelay));
}

Routine FocusForgeGui::ExplainSockets() {
  qzInputModule::Get()->SetFullBlock(true);
  co_await Seconds{1};
  // Captures just `this`, as it may run when the message closes, after this routine has ended.
  const auto hintHeart = [this] {
    const Ref<ForgeInventorySlot> source = ValidInventorySlots.front();
    Start(DoGhost(source, {source->ObservedItem, &sockets_.front()->Object(), false}, 0.5f));
  };
  if (HasRead("Idol4")) {
    qzInputModule::Get()->SetFullBlock(false);
    co_return hintHeart();
  }
  Teach({"Idol4",
         {{.MessageText = "You can drag a matching Focus onto the idol..."},
          {.MessageText = "...to activate it's benefits!", .OnDisappearAction = {this, hintHeart}}}});
}

// Takes its arguments by value, because the routine outlives the locals of its callers. It loops
// until StopGhost ends it.
Routine FocusForgeGui::DoGhost(Ref<ForgeInventorySlot> source, Ghost ghost, float initialDelay) {
  activeGhost_ = ghost;
  const Ref<SceneObject> picture = &GhostImage->Object();
  GhostImage->SetPicture(ghost.Focus->GetBaseSpriteName());
  // Keeps the picture unseen through the initial delay.
  GhostImage->SetAlpha(0);
  picture->SetActive(true);
  co_await Seconds{initialDelay + 0.5};
  while (true) {
    // A tap lets the wells fade; the ghost would glide to nowhere.
    if (ghost.GlidesToWell && !Pointer::Held()) SyncForgeToFocus(ghost.Focus);
    picture->SetPosition(source->Object().Position());
    FadeIn(*GhostImage, 0.3f, 0.6f);
    tween::MoveTo(picture.Get(), ghost.Target->Position(), 1);
    // The glide takes 1 and the fade ends at 1.4, so the ghost is gone before the next round at
    // 1.6.
    tween::FadeTo(GhostImage.Get(), 0, 0.1f).Delay(1.3f);
    co_await Seconds{1.6};
  }
}

void FocusForgeGui::GhostCheck() {
  if (!activeGhost_) return;
  if (!activeGhost_->GlidesToWell) {
    // A drop elsewhere changes nothing: the ghost goes on until the first socket holds its focus.
    if (sockets_.front()->ObservedItem == activeGhost_->Focus) FinishLesson();
    return;
  }
  StopGhost();
  // Searches again from the first place, so a focus that is still unidentified is pointed at once
  // more.
  HintNextMove(1);
}

void FocusForgeGui::StopGhost() {
  // The routine ends before its tweens, or it could start new ones. activeGhost_ stays, so the
  // limits hold between two hints.
  StopRoutines();
  tween::Kill(GhostImage.Get());
  tween::Kill(&GhostImage->Object());
  GhostImage->Object().SetActive(false);
}

void FocusForgeGui::FinishLesson() {
  StopGhost();
  // Lifts the limits on dragging and dropping.
  activeGhost_.reset();
  doBlessingOnDismiss_ = true;
  Teach({Lessons::ForgeExplain, {{.MessageText = "Keep launching to find more!"}}});
}

}  // namespace omnira
