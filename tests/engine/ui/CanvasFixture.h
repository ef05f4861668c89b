/*
 * Gives tests a sheet to put widgets on, and a finger to move, press and lift. Each of these
 * gestures sets the input and then runs one frame, so its effects can be checked right after the
 * call.
 */
#pragma once

#include "engine/EngineFixture.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"

namespace engine {

// A canvas in a window of the same size, and a finger. Places are canvas units from the middle.
class CanvasFixture : public EngineFixture {
 protected:
  static constexpr Vec2 CanvasSize{888, 1579};

  CanvasFixture() { Input::ResizeWindow(CanvasSize); }

  static SceneObject& AddWidget(std::string name, Rect box, SceneObject* parent) {
    SceneObject& object = SceneObject::Create(std::move(name), parent);
    auto& rectangle = object.Add<Rectangle>();
    // A box from (0, 0) to (100, 50) becomes a size of 100 by 50 around (50, 25).
    rectangle.SetSize(box.Size());
    rectangle.SetAnchoredPosition(box.Center());
    return object;
  }
  SceneObject& AddWidget(std::string name, Rect box) { return AddWidget(std::move(name), box, &Sheet); }

  void MoveTo(Vec2 place) {
    // Place (0, 0) becomes pixel (444, 789.5). This fits only while the window has the canvas's
    // size; a test that resizes it has to work out its own pixels.
    Input::MovePointer(place + CanvasSize * 0.5f);
    Frames(1);
  }
  void PressAt(Vec2 place) {
    Input::MovePointer(place + CanvasSize * 0.5f);
    Input::PressPointer();
    Frames(1);
  }
  void Lift() {
    Input::ReleasePointer();
    Frames(1);
  }
  void TapAt(Vec2 place) {
    PressAt(place);
    Lift();
  }

  SceneObject& Sheet = Canvas::Create("Sheet", CanvasSize).Object();
};

}  // namespace engine
