/*
 * Draws the scene with a blank painter, then walks the main canvas and notes boxes in window
 * pixels: the lines of floating texts, and the texts and buttons that lie still. When the walk is
 * done, each floating line is held against the edge of the window and against whatever doesn't
 * belong to the same float. The findings are gathered in a set, so equal ones appear once and in
 * sorted order.
 */
#include <algorithm>
#include <set>

#include "BlankPainter.h"
#include "ScreenChecks.h"
#include "TextLines.h"
#include "engine/input/Input.h"
#include "engine/scene/Boxes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/world/SceneDrawer.h"
#include "shell/screens/Bossman.h"
#include "shell/screens/Floating.h"

namespace omnira {
namespace {

constexpr float Faint = 0.5f;
constexpr float Slack = 4;  // pixels

// What is drawn on the main canvas: the words of each float, and what is to be read or pressed below them.
class Water {
 public:
  Water() {
    const SceneObject& canvas = Bossman::Get()->MainCanvas().Object();
    Look(canvas, {}, nullptr);
    for (const Word& word : words_)
      if (word.Float) Check(word);
  }

  std::set<std::string> Found;

 private:
  struct Word {
    // Null for what lies still.
    const SceneObject* Float;
    const SceneObject* Object;
    Rect Place;

    std::string Text() const {
      const auto* label = Object->Find<Label>();
      return label ? " \"" + label->Text() + '"' : "";
    }
  };

  void Look(const SceneObject& object, DrawScope scope, const SceneObject* afloat) {
    if (!object.Active() || &object == Bossman::Get()->Screens->StackedCanvas.Get()) return;
    if (!afloat && Floating::IsPassingBy(object)) return;
    // Shaping may change the scope, which then holds for this object and its children. It is a
    // copy, so siblings keep theirs.
    for (const auto& component : object.Components()) {
      Drawable* drawable = component->AsDrawable();
      if (drawable && drawable->Enabled()) drawable->Shape(scope);
    }
    // Ends the whole branch: children of something this faint aren't looked at either.
    if (scope.Alpha < Faint) return;
    const auto* floating = object.Find<Floating>();
    if (floating && floating->Enabled()) afloat = &object;
    const Affine toWindow = scope.ToWindow * object.ToWorld();
    const auto* image = object.Find<Image>();
    if (!afloat && image && Floating::Covers(*image, scope)) {
      // A covering image hides what was noted before it, so still words that lie wholly behind it
      // are forgotten. Floating words stay, and so do those that stick out by more than the slack.
      const Rect sheet = Grown(Moved(toWindow, image->Frame().Box()), Slack);
      std::erase_if(words_, [&](const Word& word) {
        return !word.Float && sheet.Contains(word.Place.Min) && sheet.Contains(word.Place.Max);
      });
    }
    if (auto* label = object.Find<Label>(); label && label->Alpha() >= Faint) {
      label->Block.Box = label->Frame().Box();
      const TextLayout layout(label->Text(), label->Block.Look, label->Block.Box.Size());
      for (const Rect& line : LinesOf(layout, label->Block))
        Note({afloat, &object, Moved(toWindow, line)}, scope);
    }
    if (!afloat && object.Find<Button>() && image && image->Alpha() >= Faint)
      Note({nullptr, &object, Moved(toWindow, image->Frame().Box())}, scope);
    for (const auto& child : object.Children()) Look(*child, scope, afloat);
  }

  // Only what the clip leaves is kept, and nothing at all if that vanishes once the slack is taken
  // off.
  void Note(Word word, const DrawScope& scope) {
    if (scope.Clip) word.Place = Common(word.Place, *scope.Clip);
    if (!IsEmpty(Grown(word.Place, -Slack))) words_.push_back(std::move(word));
  }

  // Lines of the same float may overlap. Where two floats meet, each is reported over the other,
  // because both get their own check.
  void Check(const Word& word) {
    const Rect window = Grown({{}, Input::WindowSize()}, Slack);
    if (!window.Contains(word.Place.Min) || !window.Contains(word.Place.Max))
      Found.insert(word.Float->Name + " floats out of the window:" + word.Text());
    for (const Word& other : words_)
      if (other.Float != word.Float && !IsEmpty(Grown(Common(word.Place, other.Place), -Slack / 2)))
        Found.insert(word.Float->Name + " floats over " + other.Object->Name + ':' + word.Text() +
                     other.Text());
  }

  std::vector<Word> words_;
};

}  // namespace

std::vector<std::string> FindStrayFloats() {
  const auto isAfloat = [](const Ref<Floating>& each) { return each && each->ActiveAndEnabled(); };
  // Water uses Bossman without asking for it, so this comes first. It also saves the drawing while
  // nothing is afloat.
  if (!Bossman::Get() || std::ranges::none_of(Floating::All(), isAfloat)) return {};
  BlankPainter painter;
  SceneDrawer::Draw(painter);
  const std::set<std::string> found = Water().Found;
  return {found.begin(), found.end()};
}

}  // namespace omnira
