#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/frame/FrameLoop.h"
#include "engine/input/Input.h"

namespace engine {

class SceneObject;

// Plays without a window, in place of a player. Each frame is a sixtieth of a second long and follows the
// last one at once. What it touches is named as in the scene, or by a path where several share a name:
// "Settings/Close". It waits until that is there and can be reached. Whatever doesn't come about within a
// minute throws a sentence.
class StandIn {
 public:
  explicit StandIn(FrameLoop& loop) : loop_(loop) {}

  // The first active one of that name or path, none if there is none.
  static SceneObject* Find(std::string_view name);

  void Wait(double seconds);
  void WaitUntil(const std::function<bool()>& holds, std::string_view what);
  void WaitForScene(std::string_view name);

  void Press(std::string_view name);
  // Takes the finger there, pressed or not.
  void MoveTo(std::string_view name);
  void Release();
  void Tap(std::string_view name);
  // Where it is seen now, whatever lies over it.
  void Tap(const SceneObject& object);
  // Takes the finger there for a frame, and answers whether a press would meet it.
  bool Reaches(SceneObject& object);
  void Drag(std::string_view name, std::string_view target);
  void Strike(Key key);
  void Type(std::string_view text);

  // The game waits in the background meanwhile. Ends after the first frame back.
  void StayAway(double seconds);

 private:
  void Frame();

  FrameLoop& loop_;
};

}  // namespace engine
