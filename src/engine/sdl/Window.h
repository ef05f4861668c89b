#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/frame/FrameLoop.h"
#include "engine/scene/Geometry.h"
#include "engine/sdl/CardPainter.h"
#include "engine/sdl/SoftPainter.h"

struct SDL_Window;
union SDL_Event;

namespace engine {

struct WindowOptions {
  std::string Title;
  std::string Icon = {};             // the name of a picture
  Vec2 Size = {750, 1334};           // smaller where the display is
  Color Ground = {0, 0, 0, 1};       // behind everything
  bool WithoutGraphicsCard = false;  // draws by itself, as it also does where there is no card
  std::function<void(Painter&)> DrawScene;
};

// The game's window: shows the frames, hands on what the player does, and stops the loop while nothing of it
// can be seen.
class Window {
 public:
  // Throws a sentence for the player where there is no display.
  explicit Window(WindowOptions options);
  ~Window();
  Window(const Window&) = delete;
  Window& operator=(const Window&) = delete;

  // In a small window of its own, where there is a display. Waits until it was read.
  static void Tell(const std::string& title, const std::string& sentence);

  // Answers the program's exit code.
  int Run(FrameLoop& loop);

 private:
  void ShowIcon();
  void TakeSize();
  void Draw();
  void DrawByItself();
  void HandleEvents(FrameLoop& loop);
  void Handle(const SDL_Event& event, FrameLoop& loop);
  void HandleKey(const SDL_Event& event);
  void FollowKeyboard();
  Vec2 ToPixels(int x, int y) const;

  WindowOptions options_;
  std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> window_;
  std::unique_ptr<SDL_Renderer, void (*)(SDL_Renderer*)> card_;
  std::optional<CardPainter> cardPainter_;
  std::optional<SoftPainter> softPainter_;
};

}  // namespace engine
