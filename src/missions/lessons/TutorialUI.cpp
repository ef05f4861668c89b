#include "missions/lessons/TutorialUI.h"

#include "columns/combos/CombinedLootDisplay.h"
#include "engine/tween/Tween.h"
#include "foundation/Decoration.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/qzCanvas.h"
#include "shell/screens/qzCanvasEffects.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void TutorialUI::ShowFreshMessage(const TutorialBase& message, bool autoTutorialExclusive) {
  if (autoTutorialExclusive) {
    qzInputModule::Get()->SetTutorialExclusive(ContinueButton->Object(), false, true);
  }
  Object().SetActive(true);
  auto& canvas = Object().Get<qzCanvas>();
  canvas.UseDarkenBlocker = false;  // it has a darkness of its own
  canvas.KeepsHud = true;
  qzCanvasManager::Get()->ManageCanvas(*this, false);
  Object().Get<qzCanvasEffects>().Unstack();  // it may have waited under another screen

  SceneObject& window = FadeGroup->Object();
  tween::Kill(&window);
  // It keeps off what it speaks of: combos lie above the middle, pets and their house below.
  window.SetLocalPosition({0, CombinedLootDisplay::Get()->ShowsPanel() ? -100.f : 160.f});
  FadeIn(*DarkBG, 0.1f, 0.6f).Delay(0.1f).RealTime();
  FadeIn(*FadeGroup, 0.1f).Delay(0.1f).RealTime();
  window.SetLocalScale(0.1f);
  tween::ScaleTo(&window, 1, 0.5f).With(Ease::OutBack).RealTime();

  currentMessage_ = message;
  currentPage_ = 0;
  ProgressMessage();
}

void TutorialUI::ProgressMessage() {
  const TutorialMessage page = currentMessage_.TutorialStrings[currentPage_];
  Jukebox::Get()->PlayWithVariantPitch("mod-paper_art_crumple_02", 0.1f);
  MessageText->SetText(Helpers::OutlineStyles(page.MessageText));
  HelperImage->Object().SetActive(!page.HelperSpriteName.empty());
  if (!page.HelperSpriteName.empty()) HelperImage->SetPicture(page.HelperSpriteName);
  // A finger that is still busy with a box or with the last page must not turn this one unread.
  constexpr float ShortestLookSeconds = 0.25f;
  FadeGroup->CatchesRays = false;
  tween::Wait(FadeGroup.Get(), ShortestLookSeconds).RealTime().OnEnd({this, [this] {
                                                                        FadeGroup->CatchesRays = true;
                                                                      }});
  page.OnAppearAction();
}

void TutorialUI::ClickedyClack() {
  const std::string id = currentMessage_.ID;
  const bool isLastPage = currentPage_ + 1 == currentMessage_.TutorialStrings.size();
  const Callback<> leave = currentMessage_.TutorialStrings[currentPage_].OnDisappearAction;
  leave();
  if (isLastPage) {
    ThePlayer::Get()->SetTutorialViewed(id);
    ThePlayer::Get()->Flush();  // or it would be told again after a crash
  }
  if (currentMessage_.ID != id) return;  // it showed another message
  if (!isLastPage) {
    ++currentPage_;
    ProgressMessage();
    tween::PunchScale(&FadeGroup->Object(), {0.2f, 0.2f}, 0.1f).RealTime();
  } else {
    Jukebox::Get()->Play("click_organic_nav_24");
    CloseWindow();
  }
}

void TutorialUI::ForceClose() {
  ThePlayer::Get()->SetTutorialViewed(currentMessage_.ID);
  CloseWindow();
}

void TutorialUI::CloseWindow() {
  qzCanvasManager::Get()->UnmanageCanvas(*this);
  // Leaving the last page may have moved the lock on.
  qzInputModule::Get()->ReleaseTutorialExclusiveOf(ContinueButton->Object());

  FadeGroup->Object().SetActive(false);
  tween::FadeTo(DarkBG.Get(), 0, 0.1f).RealTime().OnEnd({this, [this] { Object().SetActive(false); }});
}

}  // namespace omnira
