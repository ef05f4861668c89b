/*
 * Keeps floating words off what is to be read or pressed. For each drawing with something afloat,
 * a `Survey` walks the canvas and gathers, in window pixels, the boxes to keep clear and the
 * floats themselves. Then it places the floats from the newest to the oldest: each keeps its last
 * berth if that is still free, or else looks for the cheapest one nearby. The survey is gone after
 * the call, but berths, flags and corrections are written into each `Floating`, whose own `Shape`
 * applies them.
 */
#include "shell/screens/FloatKeeper.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>
#include <vector>

#include "engine/input/Input.h"
#include "engine/scene/Boxes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/world/Pictures.h"
#include "shell/screens/Floating.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {
namespace {

constexpr float Faint = 0.4f;  // on its way out, or a shadow
constexpr float Margin = 8;    // canvas units
// In window pixels. `FindRoom` puts boxes exactly against the edges of others, so `Meet` and
// `Holds` both forgive this much; without it, rounding errors would turn good places down.
constexpr float Rounding = 0.1f;
constexpr float LongestStep = 200;  // canvas units, while it is read
constexpr float NearestSwoop = 1.25f;
constexpr float LargestPlate = 0.5f;  // of the window: what is larger is the ground of a screen

bool Meet(const Rect& a, const Rect& b) {
  return !IsEmpty(Common(a, Grown(b, -Rounding)));
}

bool Holds(const Rect& outer, const Rect& inner) {
  const Rect room = Grown(outer, Rounding);
  return room.Contains(inner.Min) && room.Contains(inner.Max);
}

// What stands in rows and columns shares most of its edges.
void AddNew(std::vector<float>& edges, float edge) {
  // Each column is tried with each row against everything taken, so leaving out doubles saves much
  // work.
  const auto isSame = [edge](float other) { return std::abs(other - edge) < Rounding / 2; };
  if (std::ranges::none_of(edges, isSame)) edges.push_back(edge);
}

Rect Moved(Vec2 by, const Rect& box) {
  return {box.Min + by, box.Max + by};
}

// Where its words stand in its box.
Rect InkOf(const Label& label) {
  if (label.Text().empty()) return NoBox;
  const Rect box = label.Frame().Box();
  // `room` is what the words leave over: in a box 100 wide, centered words of 60 leave 40 and
  // start at 20. It is negative where they overflow, and they then stick out on the side that
  // their alignment says.
  const Vec2 size = label.Block.PreferredSize(box.Size()), room = box.Size() - size;
  const TextLook& look = label.Block.Look;
  const float left = look.Across == Align::Left ? 0 : look.Across == Align::Center ? 0.5f : 1;
  const float below = look.Upright == VerticalAlign::Bottom   ? 0
                      : look.Upright == VerticalAlign::Middle ? 0.5f
                                                              : 1;
  const Vec2 corner = box.Min + room * Vec2{left, below};
  return {corner, corner + size};
}

}  // namespace

// All that is seen on the canvas just now, in window pixels.
class FloatKeeper::Survey {
 public:
  Survey(const SceneObject& canvas, const DrawScope& scope) {
    pixelsPerUnit_ = 1 / Canvas::Above(canvas)->UnitsPerPixel();
    // Inset by the margin: at 2 pixels per unit, floats stay 16 pixels away from the border.
    window_ = Grown({{}, Input::WindowSize()}, -Margin * pixelsPerUnit_);
    // Begins with the children, since shaping the canvas object itself would lead back into the
    // keeper's own `Shape`.
    for (const auto& child : canvas.Children()) Look(*child, scope);
  }

  // A float seen for the first time moves to the end of `Floating::All()`, however long ago it was
  // activated. That order is then the age, and sorting it downwards lets the newest choose first.
  void PlaceAll() {
    // The last one to appear comes first.
    for (Sight& sight : floats_)
      if (!std::exchange(sight.What->hasAppeared_, true)) Rejoin(*sight.What);
    const auto turn = [](const Sight& sight) {
      return std::ranges::find(Floating::All(), sight.What) - Floating::All().begin();
    };
    std::ranges::sort(floats_, std::greater(), turn);
    for (Sight& sight : floats_) Place(sight);
  }

 private:
  using Berth = Floating::Berth;

  // What is to be read or pressed, or a plate under some of that.
  struct Taken {
    // Cut to the clip and already grown by the margin.
    Rect Place;
    // Plates may be covered if need be, at a cost; the rest may not.
    bool IsPlate;
  };

  struct Sight {
    Floating* What;
    Affine Parent;     // onto the window
    Rect Ink = NoBox;  // in its own space
    float Alpha = 0;

    // Takes position and rotation as the tweens have them now, but the scale from the caller, so
    // that a place can be sought for the final size while the float still grows.
    Rect At(float scale) const {
      const SceneObject& object = What->Object();
      return Moved(Parent * Affine::At(object.LocalPosition().Flat(), object.LocalRotation(), {scale, scale}),
                   Ink);
    }
  };

  static void Rejoin(Floating& newest) {
    auto& all = Floating::All();
    std::erase(all, &newest);
    all.push_back(&newest);
  }

  // Does to the scope what the drawables of the object do when it is drawn. A `Floating` is left
  // out, because its shift and its hiding are results of the survey and would otherwise be
  // measured back in.
  static void Shape(const SceneObject& object, DrawScope& scope) {
    for (const auto& component : object.Components()) {
      Drawable* drawable = component->AsDrawable();
      if (!drawable || !drawable->Enabled()) continue;
      drawable->Settle();
      if (!dynamic_cast<Floating*>(drawable)) drawable->Shape(scope);
    }
  }

  // The scope is a copy, so what one branch does to it doesn't reach its siblings.
  void Look(const SceneObject& object, DrawScope scope) {
    if (!object.Active() || Floating::IsPassingBy(object)) return;
    Shape(object, scope);
    auto* floating = object.Find<Floating>();
    // Comes before the test for faintness, so that a float which has faded out is still noticed.
    // Nothing inside a float is noted as taken.
    if (floating && floating->Enabled()) return Measure(*floating, scope);
    if (scope.Alpha < Faint) return;

    const auto* image = object.Find<Image>();
    const bool isSeen = image && image->Alpha() >= Faint;
    if (isSeen && Floating::Covers(*image, scope)) {
      const Rect sheet = Moved(scope.ToWindow * object.ToWorld(), image->Frame().Box());
      const Rect cover = Grown(sheet, Margin * pixelsPerUnit_);
      // What was noted earlier lies behind this sheet and is dropped if it is wholly covered.
      // Those boxes have grown by the margin, so the sheet has to grow as well, or a box as large
      // as the sheet would stay.
      std::erase_if(taken_, [&](const Taken& taken) { return Holds(cover, taken.Place); });
    }
    const std::size_t before = taken_.size();
    if (isSeen && object.Find<Button>()) Note(object, image->Frame().Box(), scope);
    const auto* label = object.Find<Label>();
    if (label && label->Alpha() >= Faint) Note(object, InkOf(*label), scope);
    for (const auto& child : object.Children()) Look(*child, scope);

    // Judged after the children, since a frame is a plate only if something to be read or pressed
    // was noted in it.
    const bool hasFrame = isSeen && image->Picture() && image->Picture()->HasBorder();
    if (hasFrame && taken_.size() > before) Note(object, image->Frame().Box(), scope, true);
  }

  void Note(const SceneObject& object, const Rect& box, const DrawScope& scope, bool isPlate = false) {
    Rect place = Moved(scope.ToWindow * object.ToWorld(), box);
    if (scope.Clip) place = Common(place, *scope.Clip);
    const Vec2 size = place.Size(), window = window_.Size();
    // With 1000 by 600 pixels within the margins, the limit is 300000: a plate of 700 by 500 is
    // ground and ignored, one of 600 by 400 counts. The clipped size is what matters.
    const bool isGround = isPlate && size.X * size.Y > LargestPlate * window.X * window.Y;
    if (!IsEmpty(place) && !isGround) taken_.push_back({Grown(place, Margin * pixelsPerUnit_), isPlate});
  }

  void Measure(Floating& floating, const DrawScope& scope) {
    const SceneObject& object = floating.Object();
    // The matrix stops at the parent, because `At` adds the float's own position, rotation and
    // scale.
    Sight sight{&floating, scope.ToWindow * object.Parent()->ToWorld()};
    if (const auto* plate = object.Find<Image>()) {
      sight.Ink = plate->Frame().Box();
      sight.Alpha = scope.Alpha * plate->Alpha();
    }
    Measure(sight, object, {}, scope);
    // Once none of its parts shows, its state is reset, so that it counts as new when it shows
    // again.
    if (sight.Alpha == 0) return floating.GoUnder();
    if (!IsEmpty(sight.Ink)) floats_.push_back(sight);
  }

  // Widens the ink by the labels of this object and all active ones below. `place` leads from this
  // object into the float's space, and the alpha ends up as that of the clearest part.
  void Measure(Sight& sight, const SceneObject& object, const Affine& place, const DrawScope& scope) {
    if (const auto* label = object.Find<Label>()) {
      sight.Ink = Around(sight.Ink, Moved(place, InkOf(*label)));
      sight.Alpha = std::max(sight.Alpha, scope.Alpha * label->Alpha());
    }
    for (const auto& child : object.Children()) {
      if (!child->Active()) continue;
      DrawScope inner = scope;
      Shape(*child, inner);
      const Affine at =
          Affine::At(child->LocalPosition().Flat(), child->LocalRotation(), child->LocalScale().Flat());
      Measure(sight, *child, place * at, inner);
    }
  }

  void Place(Sight& sight) {
    Floating& floating = *sight.What;
    // Such floats don't join `newer_` either, so they keep no room from older ones. A replaced one
    // stays so until `GoUnder`.
    if (floating.isReplaced_ || floating.MakesWay()) return;
    Berth& berth = floating.berth_;
    const Rect last = Moved(berth.Aside * pixelsPerUnit_, sight.At(berth.Share * floating.FullScale));
    // A berth that is still free is kept even if a nearer one has opened, so that words don't
    // wander while they are read.
    if (!floating.hasBerth_ || !IsFree(last, berth.IsOffPlates)) {
      const std::optional<Berth> found = FindBerth(sight);
      // Nobody looks for it where it wasn't.
      const bool isLost = found && floating.hasBerth_ && (found->Aside - berth.Aside).Length() > LongestStep;
      floating.hasBerth_ = found.has_value();
      floating.isReplaced_ = isLost;
      // Without a berth it is hidden but tries again at the next survey, while a lost one doesn't.
      if (!found || isLost) return;
      berth = *found;
    }
    const Rect place = Moved(berth.Aside * pixelsPerUnit_, sight.At(berth.Share * floating.FullScale));
    floating.isReplaced_ = MeetsNewer(place);
    // Covers both the final place and the present one, so that older floats stay clear of the
    // whole way between.
    if (!floating.isReplaced_) newer_.push_back(Around(place, Correct(sight)));
  }

  bool MeetsNewer(const Rect& place) const {
    return std::ranges::any_of(newer_, [&](const Rect& one) { return Meet(place, one); });
  }

  // It may swoop in from somewhat nearer, where there is room for that. Answers the place that it takes now.
  Rect Correct(const Sight& sight) const {
    Floating& floating = *sight.What;
    const auto& [offset, usual, isOffPlates] = floating.berth_;
    const Vec2 aside = offset * pixelsPerUnit_;
    const float scale = floating.Object().LocalScale().X, last = usual * floating.FullScale;
    // At a scale of 3 and a final one of 1, the share starts at 1.25 / 3, so it is drawn at 1.25.
    // The loop below then takes off 5% at a time until it fits or has reached its final size.
    float share = scale > last ? std::min(usual, NearestSwoop * last / scale) : usual;
    const auto place = [&] { return Moved(aside, sight.At(share * scale)); };
    while (share * scale > last && (!IsFree(place(), isOffPlates) || MeetsNewer(place()))) share *= 0.95f;
    const Vec2 pivot = sight.Parent.Apply(floating.Object().LocalPosition().Flat());
    // Shrinks around the float's own origin and then shifts: with the origin at 100, a share of
    // 0.8 and 10 aside, 100 goes to 110 and 150 to 150.
    floating.correction_ = Affine::At(pivot * (1 - share) + aside, 0, {share, share});
    return place();
  }

  // Rather a bit smaller, or on a plate beside what stands there, than far away.
  std::optional<Berth> FindBerth(const Sight& sight) const {
    // A share of 0.8 costs 80 units. Full size 150 units away thus loses to the smaller one 40
    // away, which costs 120.
    constexpr float ShrinkCost = 400, PlateCost = 250;  // canvas units
    std::optional<Berth> best;
    float lowest = Endless;
    for (const float share : {1.f, 0.8f}) {
      const Rect box = sight.At(share * sight.What->FullScale);
      for (const bool isOffPlates : {true, false}) {
        const float extra = (1 - share) * ShrinkCost + (isOffPlates ? 0 : PlateCost);
        // Distance only adds to the cost, so this choice can't win any more and the search is
        // spared.
        if (extra >= lowest) continue;
        const std::optional<Vec2> aside = FindRoom(box, isOffPlates);
        const float cost = aside ? aside->Length() / pixelsPerUnit_ + extra : Endless;
        // `aside` holds a value here, since a failed search costs `Endless` and is never lower.
        if (cost < lowest) best = Berth{*aside * (1 / pixelsPerUnit_), share, isOffPlates};
        lowest = std::min(lowest, cost);
      }
    }
    return best;
  }

  bool IsFree(const Rect& box, bool isOffPlates) const {
    return Holds(window_, box) && std::ranges::none_of(taken_, [&](const Taken& taken) {
             return (isOffPlates || !taken.IsPlate) && Meet(box, taken.Place);
           });
  }

  // How far it is to the nearest free place.
  std::optional<Vec2> FindRoom(const Rect& box, bool isOffPlates) const {
    // The farthest corner at which the box still fits; if that lies before the window's own
    // corner, the box is too large for any place.
    const Vec2 size = box.Size(), last = window_.Max - size;
    if (last.X < window_.Min.X || last.Y < window_.Min.Y) return std::nullopt;
    // The nearest corner within the window, from which distances are measured.
    const Vec2 wanted{std::clamp(box.Min.X, window_.Min.X, last.X),
                      std::clamp(box.Min.Y, window_.Min.Y, last.Y)};
    // The nearest free place is either the wanted one or flush against something in at least one
    // direction, so these edges are all that need trying. For a box 50 wide, something from 100 to
    // 180 gives the columns 50 and 180.
    std::vector<float> columns{wanted.X}, rows{wanted.Y};
    for (const Taken& taken : taken_) {
      if (taken.IsPlate && !isOffPlates) continue;
      for (const float x : {taken.Place.Min.X - size.X, taken.Place.Max.X})
        AddNew(columns, std::clamp(x, window_.Min.X, last.X));
      for (const float y : {taken.Place.Min.Y - size.Y, taken.Place.Max.Y})
        AddNew(rows, std::clamp(y, window_.Min.Y, last.Y));
    }
    std::optional<Vec2> nearest;
    for (const float x : columns) {
      for (const float y : rows) {
        const Vec2 corner{x, y};
        // The cheap test comes first, as `IsFree` goes through everything taken.
        if (nearest && (corner - wanted).Length() >= (*nearest - wanted).Length()) continue;
        if (IsFree({corner, corner + size}, isOffPlates)) nearest = corner;
      }
    }
    if (!nearest) return std::nullopt;
    // Measured from the box itself and not from `wanted`, so that the way back into the window is
    // included.
    return *nearest - box.Min;
  }

  float pixelsPerUnit_ = 1;
  Rect window_;
  std::vector<Taken> taken_;
  // The room of the floats placed so far in this survey, all newer than the one whose turn it is.
  std::vector<Rect> newer_;
  std::vector<Sight> floats_;
};

void FloatKeeper::Shape(DrawScope& scope) {
  const auto isAfloat = [](const Ref<Floating>& each) { return each && each->ActiveAndEnabled(); };
  if (scope.ForFinger || std::ranges::none_of(Floating::All(), isAfloat)) return;
  Survey(Object(), scope).PlaceAll();
}

}  // namespace omnira
