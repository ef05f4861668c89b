#include "ScreenChecks.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/world/Pictures.h"
#include "shell/input/qzInputModule.h"

namespace omnira {
namespace {

constexpr float SmallestButton = 88;

std::string PathOf(const Component& part, const SceneObject& root) {
  std::string path = part.Object().Name;
  for (const SceneObject* at = &part.Object(); at != &root && at->Parent();) {
    at = at->Parent();
    path = at->Name + "/" + path;
  }
  return path;
}

bool IsPressable(const Button& button) {
  return button.Object().Active() && button.Interactable() && CanvasGroup::LetPress(button.Object());
}

}  // namespace

std::vector<std::string> FindBlemishes(const SceneObject& widget) {
  std::vector<std::string> found;
  for (Label* label : widget.AllBelow<Label>()) {
    label->Settle();
    label->Block.Box = label->Frame().Box();
    if (label->Block.Overflows())
      found.push_back(PathOf(*label, widget) + " has no room for \"" + label->Text() + '"');
  }
  for (const Button* button : widget.AllBelow<Button>()) {
    const Vec2 size = button->Object().Find<Rectangle>()->Size();
    if (std::min(size.X, size.Y) < SmallestButton) found.push_back(PathOf(*button, widget) + " is too small");
  }
  for (const Image* image : widget.AllBelow<Image>()) {
    if (image->Picture() == Pictures::Find("SpriteNotFound"))
      found.push_back(PathOf(*image, widget) + " has no picture");
  }
  return found;
}

void TryToLeave(StandIn& player, const SceneObject* screen, int turn) {
  if (const Ref<SceneObject> only = qzInputModule::Get()->OnlyButton()) return player.Tap(*only);
  if (!screen) return;
  std::vector<Ref<Button>> buttons;
  for (Button* button : screen->AllBelow<Button>())
    if (IsPressable(*button)) buttons.push_back(button);
  if (buttons.empty()) return;

  const auto close =
      std::ranges::find(buttons, "CloseButton", [](auto& each) { return each->Object().Name; });
  const bool triesClose = close != buttons.end() && turn % 2 == 0;
  const Ref<Button> chosen = triesClose ? *close : buttons[std::size_t(turn / 2) % buttons.size()];
  if (player.Reaches(chosen->Object())) player.Tap(chosen->Object());
}

}  // namespace omnira
