#pragma once

#include <string>

#include "engine/scene/Callback.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"

namespace engine {

// One line that the player types. A press on it opens the keyboard, a press beside it ends the typing.
class InputField final : public Component {
 public:
  Widget<Label> Line{this, "Line"};
  std::string Hint;            // shown while nothing is typed
  Event<std::string> Entered;  // not when the player takes it back

  const std::string& Text() const { return text_; }
  void SetText(std::string text);

  void OnCreated() override { Show(); }
  void OnDeactivated() override;
  void OnStep() override;
  void OnPointerClick(PointerEvent& event) override;

 private:
  void Finish(bool keep);
  void Show();

  std::string text_;
  bool typing_ = false;
};

}  // namespace engine
