/*
 * Walks the active objects below a widget once and hands down to each its place, alpha, panel and
 * mask window. Button sizes, missing pictures and unreadable texts are judged on the way; whatever
 * is at rest and solid enough is kept in drawing order, as boxes in canvas units. After the walk
 * each kept text is compared with what was kept after it, which lies above, and before it, which
 * lies behind. Each finding is a line with the path of the object and the complaint.
 */
#include <algorithm>
#include <array>
#include <cmath>

#include "ScreenChecks.h"
#include "TextLines.h"
#include "engine/scene/Boxes.h"
#include "engine/text/TextLayout.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ScrollView.h"
#include "engine/world/Pictures.h"
#include "foundation/Texts.h"
#include "shell/juice/Pulse.h"
#include "shell/screens/qzCanvas.h"
#include "upgrades/collection/SuperscrollCard.h"

namespace omnira {
namespace {

// Buttons are measured in their own units, letters after the scale of their place is applied.
constexpr float SmallestButton = 88, SmallestLetters = 24;
constexpr float SmallestSheet = 300;
// What touches by less than this doesn't overlap.
constexpr float Slack = 3;
// Fainter things are shadows, or on their way out.
constexpr float Faint = 0.45f;
// Of a picture without a border this much is taken for solid: few fill their corners.
constexpr float SolidPart = 0.75f;

// One short side is enough: a common part of 200 by 3 is too small, one of 4 by 4 is not.
bool IsTooSmall(const Rect& box) {
  return box.Size().X <= Slack || box.Size().Y <= Slack;
}

// The inner box is shrunk by the slack first, so one from -2 to 102 still fits into 0 to 100.
bool Holds(const Rect& outer, const Rect& inner) {
  const Vec2 slack{Slack, Slack};
  return outer.Contains(inner.Min + slack) && outer.Contains(inner.Max - slack);
}

// What a machine writes where it has no number.
bool IsGarbled(const std::string& text) {
  return std::ranges::any_of(std::array{"NaN", "-214748", "{0}"},
                             [&](const char* sign) { return Contains(text, sign); });
}

// Tags are read, not seen.
bool ShowsTag(const TextLayout& layout) {
  return std::ranges::any_of(
      layout.Characters(), [](const auto& character) { return !character.Image && character.Letter == '<'; });
}

// Goes through a widget from back to front, and then holds what it saw against each other.
class Inspection {
 public:
  explicit Inspection(const SceneObject& widget) : widget_(widget) {
    Scope scope;
    const Rectangle* sheet = Canvas::Above(widget)->Object().Find<Rectangle>();
    const Rectangle* frame = widget.Find<Rectangle>();
    // A widget with a qzCanvas, or with a frame as large as the canvas, fills the screen, and its
    // texts have to stay on the canvas. For others the ground is endless until a panel is met.
    const bool isWhole = widget.Find<qzCanvas>() || (frame && frame->Size() == sheet->Size());
    if (isWhole && !IsMoving(widget)) {
      scope.Place = Affine::At(widget.LocalPosition().Flat(), 0, {1, 1});  // however the screen shakes
      scope.Ground = sheet->Box();
    }
    Look(widget, scope);
    // The walk is over and seen_ doesn't grow any more, so CheckNeighbours can go through it by
    // pointer.
    for (const Seen& seen : seen_)
      if (seen.Text) CheckNeighbours(seen);
  }

  std::vector<std::string> Found;

 private:
  struct Scope {
    Affine Place;  // from the object's own space to canvas units
    float Alpha = 1;
    bool IsMoving = false;
    Rect Ground{{-Endless, -Endless}, {Endless, Endless}};  // the panel that it lies on
    Rect Window = Ground;                                   // what masks leave of it
  };

  // What was kept of one image or label: a single box for an image, one for each line of a text,
  // both already cut to the window of the masks. Text is null for an image.
  struct Seen {
    const SceneObject* Object;
    const Label* Text;
    std::vector<Rect> Parts;
    bool IsSheet = false;  // lies over others on purpose
  };

  // Pulsing alone doesn't count, since Look measures a pulsing object at scale 1. A tween on the
  // CanvasGroup does.
  static bool IsMoving(const SceneObject& object) {
    const auto* group = object.Find<CanvasGroup>();
    return (tween::Running(&object) && !Pulse::IsOn(object)) || (group && tween::Running(group));
  }

  void Mind(const SceneObject& part, const std::string& what) { Found.push_back(PathOf(part) + ' ' + what); }

  // Gives the names from the widget down, such as Shop/Card/Price. The part has to be the widget
  // or lie below it, or the recursion would climb past it.
  std::string PathOf(const SceneObject& part) const {
    return &part == &widget_ ? part.Name : PathOf(*part.Parent()) + '/' + part.Name;
  }

  // The scope is a copy, so siblings don't affect each other. The order matters: LookAtImage may
  // make the object's own image the ground, which then holds for its label and its children.
  void Look(const SceneObject& object, Scope scope) {
    for (const auto& component : object.Components())
      if (Drawable* drawable = component->AsDrawable()) drawable->Settle();
    // The widget's own group is left out, so a screen that is half transparent as a whole is
    // judged like an opaque one.
    if (const auto* group = object.Find<CanvasGroup>(); group && &object != &widget_)
      scope.Alpha *= group->Alpha();
    if (object.Find<Button>()) LookAtButton(object, scope);
    if (const auto* image = object.Find<Image>()) LookAtImage(*image, scope);
    if (auto* label = object.Find<Label>()) LookAtLabel(*label, scope);
    // Comes after the object's own image and label, so the mask cuts only what lies below it.
    if (object.Find<Mask>())
      scope.Window = Common(scope.Window, Moved(scope.Place, object.Find<Rectangle>()->Box()));
    // What scrolls may reach beyond the panel, so the ground is endless again. The window of the
    // masks stays.
    if (object.Find<ScrollView>()) scope.Ground = Scope().Ground;

    for (const auto& child : object.Children()) {
      if (!child->Active()) continue;
      Scope inner = scope;
      const Vec2 scale = Pulse::IsOn(*child) ? Vec2{1, 1} : child->LocalScale().Flat();
      inner.Place = scope.Place * Affine::At(child->LocalPosition().Flat(), child->LocalRotation(), scale);
      // A child scaled to nothing counts as moving, and so does everything below a moving one.
      inner.IsMoving |= IsMoving(*child) || scale.X * scale.Y == 0;
      Look(*child, inner);
    }
  }

  void LookAtButton(const SceneObject& button, const Scope& scope) {
    const Vec2 size = button.Find<Rectangle>()->Size();
    if (std::min(size.X, size.Y) < SmallestButton) Mind(button, "is too small");
    const bool looksReady = button.Find<Button>()->Interactable() && scope.Alpha == 1 && !scope.IsMoving;
    // If the widget as a whole lets no press through, its buttons are held back from above, and
    // none of them is blamed.
    if (looksReady && CanvasGroup::LetPress(widget_) && !CanvasGroup::LetPress(button))
      Mind(button, "looks ready and isn't");
  }

  void LookAtImage(const Image& image, Scope& scope) {
    const Picture* picture = image.Picture();
    if (picture == Pictures::Find("SpriteNotFound")) Mind(image.Object(), "has no picture");
    // Returning here leaves the ground as it was, so a faint or moving panel has to hold no text.
    if (scope.IsMoving || scope.Alpha * image.Alpha() < Faint) return;
    if (picture && (Contains(picture->Name, "Glow") || picture->Name == "Rays" || picture->Name == "ListEnd"))
      return;
    Rect box = image.Frame().Box();
    const bool isPanel = !picture || picture->HasBorder() || image.Stretches;
    if (isPanel) {
      scope.Ground = Moved(scope.Place, box);
    } else {
      // The picture keeps its proportions within the box: one of 100 by 50 in a box of 200 by 200
      // has a fit of 2 and shows as 200 by 100, of which the middle 150 by 75 is kept.
      const float fit = std::min(box.Size().X / picture->Size.X, box.Size().Y / picture->Size.Y);
      const Vec2 half = picture->Size * (fit * SolidPart / 2);
      box = {box.Center() - half, box.Center() + half};
    }
    // An image that catches rays covers what is behind it, but a button does so only if it is
    // tall. For a picture without a border the solid part counts: a button that is 380 high
    // measures 285 and is no sheet.
    const bool isSheet =
        image.CatchesRays && (!image.Object().Find<Button>() || box.Size().Y > SmallestSheet);
    seen_.push_back({&image.Object(), nullptr, {Common(Moved(scope.Place, box), scope.Window)}, isSheet});
  }

  void LookAtLabel(Label& label, const Scope& scope) {
    const SceneObject& object = label.Object();
    const std::string text = '"' + label.Text() + '"';
    // Both the layout and LinesOf measure against this box, so it has to be that of the present
    // frame.
    label.Block.Box = label.Frame().Box();
    const TextLayout layout(label.Text(), label.Block.Look, label.Block.Box.Size());
    if (!layout.StaysInBox()) Mind(object, "has no room for " + text);
    if (IsGarbled(label.Text())) Mind(object, "can't be read: " + text);
    if (ShowsTag(layout)) Mind(object, "shows a tag of " + text);
    // Room, garble and tags are checked for every label. Letter size, panel and neighbours only
    // count for one that is at rest and clearly seen.
    if (scope.IsMoving || scope.Alpha * label.Alpha() < Faint) return;

    // A card in a list is a miniature of one that was read in full size.
    const float scale = object.FindAbove<SuperscrollCard>() ? 1 : std::hypot(scope.Place.A, scope.Place.B);
    // At a scale of 0.8, letters of 28 come out as 22 and are too small, while 30 make 24 and
    // pass. One complaint per label is enough.
    for (const TextLayout::Placed& character : layout.Characters()) {
      const int size = int(std::round(character.Size * scale));
      if (character.Letter <= ' ' || float(size) >= SmallestLetters) continue;
      Mind(object, "has letters of " + std::to_string(size) + " in " + text);
      break;
    }

    if (object.LocalScale().X > 1) return;  // swollen while it counts
    Seen seen{&object, &label};
    for (const Rect& line : LinesOf(layout, label.Block)) seen.Parts.push_back(Moved(scope.Place, line));
    // Whole lines are held against the panel. Cutting them to the window first would hide how far
    // they stick out.
    if (!std::ranges::all_of(seen.Parts, [&](const Rect& line) { return Holds(scope.Ground, line); }))
      Mind(object, "leaves its panel with " + text);
    for (Rect& line : seen.Parts) line = Common(line, scope.Window);
    seen_.push_back(std::move(seen));
  }

  static bool Meet(const Seen& a, const Seen& b) {
    for (const Rect& part : a.Parts)
      for (const Rect& other : b.Parts)
        if (!IsTooSmall(Common(part, other))) return true;
    return false;
  }

  // Nothing lies over a text but a whole sheet.
  void CheckNeighbours(const Seen& text) {
    // A sheet anywhere above the text ends the check before a neighbour is blamed, even if that
    // neighbour comes earlier in the list, since the sheet lies over both.
    for (const Seen* later = &text + 1; later != seen_.data() + seen_.size(); ++later)
      if (later->IsSheet && Meet(text, *later)) return;
    for (const Seen* later = &text + 1; later != seen_.data() + seen_.size(); ++later)
      if (Meet(text, *later))
        return Mind(*text.Object,
                    "lies under " + PathOf(*later->Object) + " with \"" + text.Text->Text() + '"');
    // Only an outlined one is read across the edge of a picture, unless that is the filling of its bar.
    if (!text.Text->Block.Look.Font.empty()) return;
    // The comparison uses the value before the decrement, so the body begins with the entry just
    // before the text and ends with the first one. The nearest picture that the text meets decides
    // alone.
    for (const Seen* earlier = &text; earlier-- != seen_.data();) {
      if (earlier->Text || earlier->Object->Name == "Bar" || !Meet(text, *earlier)) continue;
      // A line that the window cut to almost nothing counts as lying on the picture, as there is
      // nothing left to read.
      const auto isOn = [&](const Rect& line) {
        return IsTooSmall(line) || Holds(earlier->Parts.front(), line);
      };
      if (text.Object->IsBelow(*earlier->Object) || std::ranges::all_of(text.Parts, isOn)) return;
      return Mind(*text.Object,
                  "runs into " + PathOf(*earlier->Object) + " with \"" + text.Text->Text() + '"');
    }
  }

  const SceneObject& widget_;
  // In drawing order, which CheckNeighbours relies on: a later entry lies above an earlier one.
  std::vector<Seen> seen_;
};

}  // namespace

std::vector<std::string> FindBlemishes(const SceneObject& widget) {
  return widget.Active() ? Inspection(widget).Found : std::vector<std::string>();
}

}  // namespace omnira
