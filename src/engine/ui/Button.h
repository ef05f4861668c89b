#pragma once

#include "engine/scene/Callback.h"
#include "engine/tween/Tween.h"
#include "engine/world/Drawable.h"

namespace engine {

struct Picture;

// What can be pressed. The graphics of its own widget catch the finger. It sinks under it by itself; whoever
// derives from it may move it otherwise.
class Button : public Drawable {
 public:
  Event<> Clicked, Pressed, Released, Entered, Exited;
  bool Sinks = true;
  // Shown by its image while it can't be pressed; without one it pales.
  const Picture* OffPicture = nullptr;

  // Its own say; a group above may hold it back as well.
  virtual bool Interactable() const { return interactable_; }
  virtual void SetInteractable(bool interactable);

  void OnCreated() override;
  void OnDeactivated() override;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerEnter(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  void Shape(DrawScope& scope) override;

 protected:
  bool CanBePressed() const;

 private:
  void ShowWhetherOff();
  void SinkTo(float depth);
  void LetGo();

  bool interactable_ = true;
  bool held_ = false;
  float depth_ = 0;  // 1 while it is held down
  Tween sinking_;
};

}  // namespace engine
