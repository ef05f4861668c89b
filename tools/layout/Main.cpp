/*
 * Builds one named layout on a canvas of fixed size, lets a single frame pass without any time,
 * and paints the scene in software into a PNG. Errors are printed and end the program with 1.
 */
#include <iostream>

#include "engine/input/Input.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/text/StyleSheet.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/ListView.h"
#include "engine/world/SceneDrawer.h"

// Draws a layout of data/screens as it stands there: NAME FILE.png
int main(int count, char** words) try {
  if (count != 3) throw std::runtime_error("say the name of a layout and a file for the picture");
  engine::FrameLoop loop;
  constexpr engine::Vec2 CanvasSize{888, 1579};
  engine::Input::ResizeWindow(CanvasSize);
  engine::Layouts::Make(words[1], &engine::Canvas::Create("Canvas", CanvasSize).Object());
  constexpr int SomeEntries = 20;
  // Lists are filled before the frame is stepped, so that their entries are there when it is laid
  // out and drawn.
  for (engine::ListView* list : engine::Scenes::AllComponents<engine::ListView>()) list->Reload(SomeEntries);
  loop.Step(0);
  engine::SoftPainter painter(int(CanvasSize.X), int(CanvasSize.Y));
  painter.Clear(*engine::StyleSheet::Get().FindColor("sea"));
  engine::SceneDrawer::Draw(painter);
  painter.SavePng(words[2]);
  return 0;
} catch (const std::exception& error) {
  std::cerr << error.what() << '\n';
  return 1;
}
