/*
 * Draws a sheet on which each row shows one figure clip or particle effect at eight moments. The
 * names come from the data files, filtered by a pattern; for each, main hands Sheet::AddRow a
 * function that puts the thing on a new canvas. AddRow steps the frame loop and draws the scene
 * through a CellPainter, which moves it to its cell of the one large picture. That picture is
 * saved once all rows are done.
 */
#include <fstream>
#include <functional>
#include <iostream>
#include <nlohmann/json.hpp>
#include <regex>

#include "engine/frame/FrameLoop.h"
#include "engine/input/Input.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/store/Folders.h"
#include "engine/text/StyleSheet.h"
#include "engine/text/TextBlock.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/world/Figure.h"
#include "engine/world/FigureClip.h"
#include "engine/world/ParticleEffect.h"
#include "engine/world/Particles.h"
#include "engine/world/SceneDrawer.h"

using namespace engine;

namespace {

constexpr int Moments = 8, FramesBetween = 12;
// Cell and canvas have the same shape, as 190 / 600 and 228 / 720 are both about 0.317, so a
// canvas fills its cell without being stretched.
constexpr Vec2 Cell{190, 228};
constexpr Vec2 CanvasSize = {600, 720};  // seen in one cell
constexpr float FigureHeight = 480, EffectSeconds = 2;

// Puts all that is drawn into another place of the sheet.
class CellPainter : public Painter {
 public:
  CellPainter(Painter& sheet, Vec2 corner) : sheet_(sheet), corner_(corner) {}
  // Gives the size of a cell, not of the sheet, so that the scene is laid out as if the cell were
  // the whole window.
  Vec2 WindowSize() const override { return Cell; }
  void Draw(int page, Blend blend, std::span<const Vertex> vertices,
            std::span<const std::uint16_t> corners) override {
    // The vertices may not be changed where they are, so a copy is moved.
    std::vector<Vertex> moved(vertices.begin(), vertices.end());
    for (Vertex& vertex : moved) vertex.Place = vertex.Place + corner_;
    sheet_.Draw(page, blend, moved, corners);
  }
  void SetClip(std::optional<Rect>) override {}

 private:
  Painter& sheet_;
  Vec2 corner_;
};

// The names keep the order of the file, thanks to ordered_json. The pattern may match anywhere in
// a name, and an empty one matches them all.
std::vector<std::string> NamesIn(const std::string& file, const std::regex& pattern) {
  std::ifstream stream(Folders::Data() + "/look/" + file);
  const auto lines = nlohmann::ordered_json::parse(stream);
  std::vector<std::string> names;
  for (const auto& [name, value] : lines.items())
    if (std::regex_search(name, pattern)) names.push_back(name);
  return names;
}

class Sheet {
 public:
  explicit Sheet(int rows) : rows_(rows), painter_(int(Cell.X * Moments), int(Cell.Y) * rows) {
    Input::ResizeWindow(Cell);
    loop_.Step(0);
    painter_.Clear(*StyleSheet::Get().FindColor("sea"));
  }

  // Draws moments of what `make` puts on the canvas, spread over the seconds.
  void AddRow(const std::string& name, float seconds, const std::function<void(SceneObject&)>& make) {
    SceneObject& canvas = Canvas::Create("Canvas", CanvasSize).Object();
    make(canvas);
    // Rows are filled from the highest Y down to 0: of three rows the first lies at 456, the last
    // at 0. AddRow must therefore not be called more often than the number of rows given at the
    // start.
    const Vec2 corner{0, Cell.Y * float(--rows_)};
    for (int moment = 0; moment < Moments; ++moment) {
      // Time passes in small steps, so that motion and particles develop as they would in play.
      // For two seconds a step is 2 / 8 / 12, about 0.021, and the pictures show 0.25, 0.5 and so
      // on up to 2 seconds.
      for (int frame = 0; frame < FramesBetween; ++frame) loop_.Step(seconds / Moments / FramesBetween);
      CellPainter cell(painter_, corner + Vec2{Cell.X * float(moment), 0});
      SceneDrawer::Draw(cell);
    }
    canvas.Destroy();
    // One more step without time after the canvas is destroyed, so that it is gone before the next
    // row is made.
    loop_.Step(0);
    TextBlock title;
    title.Text = name;
    title.Box = {{8, Cell.Y - 30}, {Cell.X * Moments, Cell.Y}};
    title.Look.Size = 20;
    title.Draw(painter_, {Affine::At(corner, 0, {1, 1})});
  }
  void Save(const char* path) { painter_.SavePng(path); }

 private:
  FrameLoop loop_;
  int rows_;
  SoftPainter painter_;
};

}  // namespace

// Draws moments of every clip and of all particles whose name fits: FILE.png [PATTERN] [PICTURE]
int main(int count, char** words) try {
  if (count < 2) throw std::runtime_error("say a file for the picture");
  const std::regex pattern(count > 2 ? words[2] : "");
  const std::string picture = count > 3 ? words[3] : "Pet_Cattenball";
  const std::vector<std::string> clips = NamesIn("figures.json", pattern),
                                 effects = NamesIn("particles.json", pattern);
  Sheet sheet(int(clips.size() + effects.size()));
  for (const std::string& clip : clips) {
    sheet.AddRow(clip, FigureClip::Get(clip).Seconds, [&](SceneObject& canvas) {
      auto& figure = Figure::Create("Figure", picture, &canvas);
      figure.Object().SetLocalPosition({0, -320});
      // Scaled by the figure's own height, so that it comes out 480 units high on the canvas.
      figure.Object().SetLocalScale(FigureHeight / Figure::Height);
      figure.Play(clip);
    });
  }
  for (const std::string& effect : effects) {
    sheet.AddRow(effect, EffectSeconds, [&](SceneObject& canvas) {
      auto& particles = Particles::Create(effect, &canvas);
      // An effect with neither a rate nor a burst would show nothing by itself, so it is given
      // thirty particles.
      if (particles.Rate + float(particles.Burst) == 0) particles.Emit(30);
      // Only effects that stay behind are moved, from (-150, -100) to (150, 100) during the row,
      // since their trail shows only in motion.
      if (!ParticleEffect::Get(effect).StaysBehind) return;
      particles.Object().SetLocalPosition({-150, -100});
      tween::MoveLocalBy(&particles.Object(), {300, 200}, EffectSeconds);
    });
  }
  sheet.Save(words[1]);
  return 0;
} catch (const std::exception& error) {
  std::cerr << error.what() << '\n';
  return 1;
}
