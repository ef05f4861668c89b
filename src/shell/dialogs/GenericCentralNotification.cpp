/*
 * Puts a short text in the middle of the screen and stacks the earlier ones above it. The room is
 * made before the new notice exists, so that it is not shifted itself. Notices then sees to its
 * timing and its end.
 */
#include "shell/dialogs/GenericCentralNotification.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "shell/dialogs/Notices.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/Bossman.h"

namespace omnira {

namespace {

// Only written line breaks count: none gives 84, one gives 168.
float HeightOf(const std::string& text) {
  constexpr float LineHeight = 84;
  return LineHeight * float(std::ranges::count(text, '\n') + 1);
}

// What was said a moment ago calms down and moves up, at once: of two that touch, the older one goes.
void MakeRoomFor(const std::string& text) {
  // Half the new text, as positions are centres. One line gives 42; an earlier single line then
  // sits at 84 and raises top to 126.
  float top = HeightOf(text) / 2;
  const SceneObject& canvas = *Bossman::Get()->FlasherCanvas;
  for (const auto* earlier : canvas.AllBelow<GenericCentralNotification>() | std::views::reverse) {
    const float height = HeightOf(earlier->TheText->Text());
    SceneObject& notice = earlier->Object();
    // A swell still running would overwrite the scale set next.
    tween::Kill(&notice);
    notice.SetLocalScale(1);
    notice.SetLocalPosition({0, top + height / 2});
    top += height;
  }
}

}  // namespace

GenericCentralNotification& GenericCentralNotification::SelfInstantiateAndGoWithText(
    std::string txt, float timeMod, float bonusDisplayTimeMod) {
  MakeRoomFor(txt);
  auto& notice = Layouts::Make<GenericCentralNotification>(Bossman::Get()->FlasherCanvas.Get());
  notice.TheText->SetText(std::move(txt));
  constexpr float FadeSeconds = 0.2f;
  // With timeMod 1 and bonusDisplayTimeMod 2 this is 1 second, followed by a fade of 0.4.
  Notices::ShowBriefly(notice, timeMod * 0.8f + (bonusDisplayTimeMod - 1) * FadeSeconds,
                       bonusDisplayTimeMod * FadeSeconds);
  Jukebox::Get()->PlayCentralNotificationAscendant();
  return notice;
}

}  // namespace omnira
