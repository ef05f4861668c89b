/*
 * Turns one line of a layout into components and settings on a widget. AddKind looks the line's
 * kind up in AllKinds and adds the components it stands for; ApplyWords goes through the remaining
 * words, looks them up in AllWords and lets their functions take the arguments they need from the
 * same Words. The components have to be there before the words, since many words ask for one
 * through Its and fail without it. Helpers throw Unfit, which doesn't know the line; ApplyWords
 * turns it into a LayoutError that does.
 */
#include "engine/ui/LayoutWords.h"

#include <algorithm>
#include <charconv>
#include <optional>
#include <span>

#include "engine/text/StyleSheet.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutFile.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/world/Particles.h"
#include "engine/world/Pictures.h"

namespace engine {
namespace {

// No text of the game is smaller.
constexpr float SmallestLetters = 24;
// Wider and higher than any window that holds a canvas.
constexpr float BeyondWindow = 4000;

struct Unfit {
  std::string Why;
};

// The words of a line, taken one after the other.
class Words {
 public:
  // Keeps a view, not a copy: the line's words have to outlive it and the references that Take and
  // Text give out.
  explicit Words(std::span<const LayoutWord> words) : rest_(words) {}

  bool Empty() const { return rest_.empty(); }
  const LayoutWord& Take() {
    if (rest_.empty()) throw Unfit{"something is missing at the end"};
    const LayoutWord& word = rest_.front();
    rest_ = rest_.subspan(1);
    return word;
  }
  const std::string& Text() { return Take().Text; }
  float Number() {
    const std::string& text = Text();
    if (const auto number = Read(text)) return *number;
    throw Unfit{'"' + text + "\" is not a number"};
  }
  // What follows if it is a number.
  std::optional<float> MaybeNumber() {
    // Looks at the next word without taking it, so one that isn't a number stays for ApplyWords to
    // read as the next setting.
    const auto number = rest_.empty() ? std::nullopt : Read(rest_.front().Text);
    if (number) Take();
    return number;
  }
  Vec2 Pair() {
    const float x = Number();
    return {x, Number()};
  }
  // One number counts for both.
  Vec2 MaybePair() {
    // With `20 30` the pair is 20 and 30, with `20` it is 20 twice, and with no number 0 twice.
    const float x = MaybeNumber().value_or(0);
    return {x, MaybeNumber().value_or(x)};
  }
  engine::Color Color() {
    const std::string& name = Text();
    if (const auto color = StyleSheet::Get().FindColor(name)) return *color;
    throw Unfit{"there is no colour \"" + name + '"'};
  }
  template <class Value, std::size_t Count>
  Value OneOf(const std::pair<std::string_view, Value> (&choices)[Count]) {
    const std::string& name = Text();
    const auto found = std::ranges::find(choices, name, &std::pair<std::string_view, Value>::first);
    if (found != std::end(choices)) return found->second;
    throw Unfit{'"' + name + "\" is none of the choices"};
  }

 private:
  static std::optional<float> Read(const std::string& text) {
    float number = 0;
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    // The number has to fill the whole word: `12px` stops at the p and is refused, and so is `+5`,
    // since from_chars takes no plus sign.
    return error == std::errc() && stop == end ? std::optional(number) : std::nullopt;
  }

  std::span<const LayoutWord> rest_;
};

// For words that make sense just with a component that is already there; a missing one is an error
// in the layout, not something to add.
template <class T>
T& Its(SceneObject& widget) {
  if (T* found = widget.Find<T>()) return *found;
  throw Unfit{"it doesn't fit this kind of widget"};
}

// Keeps a component that is already there, along with its settings.
template <class T>
T& Given(SceneObject& widget) {
  T* found = widget.Find<T>();
  return found ? *found : widget.Add<T>();
}

Label& TextOf(SceneObject& widget) {
  if (auto* label = widget.FindBelow<Label>(true)) return *label;
  throw Unfit{"there is no text in it"};
}

void SetText(SceneObject& widget, const std::string& text) {
  if (auto* field = widget.Find<InputField>()) {
    field->Hint = text;
  } else {
    TextOf(widget).SetText(text);
  }
}

Rectangle& Frame(SceneObject& widget) {
  return Its<Rectangle>(widget);
}

// Sets one axis and writes the other back as it was, so `left` and `top` can stand in one line in
// either order.
void AnchorX(SceneObject& widget, float min, float max) {
  Frame(widget).SetAnchors({min, Frame(widget).AnchorMin().Y}, {max, Frame(widget).AnchorMax().Y});
}
void AnchorY(SceneObject& widget, float min, float max) {
  Frame(widget).SetAnchors({Frame(widget).AnchorMin().X, min}, {Frame(widget).AnchorMax().X, max});
}
// Beyond adds to the span between the anchors. With both anchors at one place it is the width
// itself; stretched, it is the difference to the parent's.
void SetWidth(SceneObject& widget, float width) {
  Frame(widget).SetBeyond({width, Frame(widget).Beyond().Y});
}
void SetHeight(SceneObject& widget, float height) {
  Frame(widget).SetBeyond({Frame(widget).Beyond().X, height});
}
void Stretch(SceneObject& widget, Vec2 margin) {
  Frame(widget).SetAnchors({0, 0}, {1, 1});
  // A margin counts at both sides: 10 takes 20 off, and the -4000 of `beyond` adds 8000.
  Frame(widget).SetBeyond(margin * -2);
}

// With a margin at the left and one at the right; one number counts for both.
void StretchAcross(SceneObject& widget, Words& words) {
  const auto [left, right] = words.MaybePair();
  const float pivot = Frame(widget).Pivot().X;
  AnchorX(widget, 0, 1);
  SetWidth(widget, -left - right);
  // Moves the pivot to make up for uneven margins: with 20 left, 60 right and a pivot of 0.5 the
  // width is -80 and the position 20 * 0.5 - 60 * 0.5 = -20. The pivot is read here, so a `pivot`
  // word has to stand before `wide` to count.
  Frame(widget).SetAnchoredPosition({left * (1 - pivot) - right * pivot, Frame(widget).AnchoredPosition().Y});
}
// The same from below.
void StretchUpright(SceneObject& widget, Words& words) {
  const auto [bottom, top] = words.MaybePair();
  const float pivot = Frame(widget).Pivot().Y;
  AnchorY(widget, 0, 1);
  SetHeight(widget, -bottom - top);
  Frame(widget).SetAnchoredPosition({Frame(widget).AnchoredPosition().X, bottom * (1 - pivot) - top * pivot});
}

constexpr std::pair<std::string_view, engine::Fill> FillWays[] = {
    {"right", Fill::Right}, {"left", Fill::Left},       {"up", Fill::Up},
    {"down", Fill::Down},   {"round", Fill::Clockwise}, {"back", Fill::CounterClockwise}};

void AlignTo(SceneObject& widget, Words& words) {
  // Marks the axis that a side leaves alone; real values lie between 0 and 1.
  constexpr float Same = -1;
  constexpr std::pair<std::string_view, Vec2> Sides[] = {{"left", {0, Same}},      {"center", {0.5f, Same}},
                                                         {"right", {1, Same}},     {"bottom", {Same, 0}},
                                                         {"middle", {Same, 0.5f}}, {"top", {Same, 1}}};
  const Vec2 side = words.OneOf(Sides);
  if (auto* group = widget.Find<LayoutGroup>()) {
    (side.X != Same ? group->Align.X : group->Align.Y) = side.X != Same ? side.X : side.Y;
    return;
  }
  TextLook& look = TextOf(widget).Block.Look;
  // Left, center and right are 0, 0.5 and 1 and become 0, 1 and 2, so the values of Align have to
  // keep this order.
  if (side.X != Same) look.Across = Align(int(side.X * 2));
  // Counted from the top: top gives 0, middle 1 and bottom 2.
  if (side.Y != Same) look.Upright = VerticalAlign(int(2 - side.Y * 2));
}

void FitTo(SceneObject& widget, Words& words) {
  constexpr std::pair<std::string_view, Vec2> Ways[] = {{"width", {1, 0}}, {"height", {0, 1}}};
  const Vec2 way = words.OneOf(Ways);
  // Works for a group and a label, which both have these two fields. It switches one axis on and
  // leaves the other, so `fits width fits height` sets both.
  const auto fit = [&](auto& content) { (way.X != 0 ? content.FitsWidth : content.FitsHeight) = true; };
  if (auto* group = widget.Find<LayoutGroup>()) return fit(*group);
  fit(Its<Label>(widget));
}

void SetSpacing(SceneObject& widget, Words& words) {
  const Vec2 spacing = words.MaybePair();
  if (auto* list = widget.Find<ListView>()) {
    list->Spacing = spacing;
  } else {
    Its<LayoutGroup>(widget).Spacing = spacing;
  }
}

void SetColumns(SceneObject& widget, Words& words) {
  const int columns = int(words.Number());
  if (auto* list = widget.Find<ListView>()) {
    list->Columns = columns;
  } else {
    Its<LayoutGroup>(widget).Columns = columns;
  }
}

void SetColors(SceneObject& widget, Words& words) {
  auto& toggle = Its<Toggle>(widget);
  toggle.OffColor = words.Color();
  toggle.OnColor = words.Color();
}

void SetCell(SceneObject& widget, Words& words) {
  const std::string& name = words.Text();
  // Checked while the line is applied, so a wrong name fails with its place in the file and not
  // when the first cell is made.
  if (!Layouts::Has(name)) throw Unfit{"there is no template \"" + name + '"'};
  // Captures a copy of the name, as the line it came from may be gone when a cell is made.
  Its<ListView>(widget).MakeCell = [name](SceneObject& parent) -> SceneObject& {
    return Layouts::Make(name, &parent);
  };
}

struct Word {
  std::string_view Name;
  void (*Apply)(SceneObject& widget, Words& words);
};

// A function takes its arguments from Words, and the next word is read from where it stopped. They
// run in the order written, so where two set the same thing the later one wins: `left right` ends
// at the right.
constexpr Word AllWords[] = {
    // Place
    {"at", [](SceneObject& w, Words& words) { Frame(w).SetAnchoredPosition(words.Pair()); }},
    {"size", [](SceneObject& w, Words& words) { Frame(w).SetBeyond(words.Pair()); }},
    {"width", [](SceneObject& w, Words& words) { SetWidth(w, words.Number()); }},
    {"height", [](SceneObject& w, Words& words) { SetHeight(w, words.Number()); }},
    {"left", [](SceneObject& w, Words&) { AnchorX(w, 0, 0); }},
    {"right", [](SceneObject& w, Words&) { AnchorX(w, 1, 1); }},
    {"bottom", [](SceneObject& w, Words&) { AnchorY(w, 0, 0); }},
    {"top", [](SceneObject& w, Words&) { AnchorY(w, 1, 1); }},
    {"center", [](SceneObject& w, Words&) { Frame(w).SetAnchors({0.5f, 0.5f}); }},
    {"wide", StretchAcross},
    {"tall", StretchUpright},
    {"fill", [](SceneObject& w, Words& words) { Stretch(w, words.MaybePair()); }},
    {"beyond", [](SceneObject& w, Words&) { Stretch(w, {-BeyondWindow, -BeyondWindow}); }},
    {"pivot", [](SceneObject& w, Words& words) { Frame(w).SetPivot(words.Pair()); }},
    {"turn", [](SceneObject& w, Words& words) { w.SetLocalRotation(words.Number()); }},
    {"scale", [](SceneObject& w, Words& words) { w.SetLocalScale(words.Number()); }},
    // Looks
    {"picture", [](SceneObject& w, Words& words) { Its<Image>(w).SetPicture(words.Text()); }},
    {"color", [](SceneObject& w, Words& words) { Its<Graphic>(w).SetColor(words.Color()); }},
    {"alpha", [](SceneObject& w, Words& words) { Its<Graphic>(w).SetAlpha(words.Number()); }},
    {"stretch", [](SceneObject& w, Words&) { Its<Image>(w).Stretches = true; }},
    {"fills", [](SceneObject& w, Words& words) { Its<Image>(w).Fills = words.OneOf(FillWays); }},
    {"group", [](SceneObject& w, Words&) { Given<CanvasGroup>(w); }},
    {"mask", [](SceneObject& w, Words&) { Given<Mask>(w); }},
    {"particles", [](SceneObject& w, Words& words) { Particles::AddTo(w, words.Text()); }},
    // Text
    {"letters", [](SceneObject& w, Words& words) { TextOf(w).Block.Look.Size = words.Number(); }},
    {"smallest", [](SceneObject& w, Words& words) { TextOf(w).Block.Look.SmallestSize = words.Number(); }},
    {"linespacing", [](SceneObject& w, Words& words) { TextOf(w).Block.Look.LineSpacing = words.Number(); }},
    {"font", [](SceneObject& w, Words& words) { TextOf(w).Block.Look.Font = words.Text(); }},
    {"ink", [](SceneObject& w, Words& words) { TextOf(w).SetColor(words.Color()); }},
    {"oneline", [](SceneObject& w, Words&) { TextOf(w).Block.Look.Wrap = false; }},
    {"align", AlignTo},
    // Values
    {"value", [](SceneObject& w, Words& words) { Its<Slider>(w).SetValue(words.Number()); }},
    {"on", [](SceneObject& w, Words&) { Its<Toggle>(w).SetOn(true); }},
    {"colors", SetColors},
    // What is below
    {"columns", SetColumns},
    {"spacing", SetSpacing},
    {"padding", [](SceneObject& w, Words& words) { Its<LayoutGroup>(w).Padding = words.MaybePair(); }},
    {"fits", FitTo},
    {"cell", SetCell},
    // The finger
    {"catches", [](SceneObject& w, Words&) { Its<Graphic>(w).CatchesRays = true; }},
    {"offpicture",
     [](SceneObject& w, Words& words) { Its<Button>(w).OffPicture = &Pictures::Get(words.Text()); }},
    {"off", [](SceneObject& w, Words&) { Its<Button>(w).SetInteractable(false); }},
};

void AddGroup(SceneObject& widget, int columns) {
  Given<LayoutGroup>(widget).Columns = columns;
}

void AddScroll(SceneObject& widget) {
  auto& ground = Given<Image>(widget);
  // Alpha 0 draws nothing, but Graphic::Catches doesn't ask for alpha, so the finger is caught
  // between the items as well.
  ground.SetAlpha(0);
  ground.CatchesRays = true;
  Given<Mask>(widget);
  Given<ScrollView>(widget);
}

void AddList(SceneObject& widget) {
  AddScroll(widget);
  Given<ListView>(widget);
  // Hangs at the top of the list, as wide as it and with its pivot at the upper edge, so that
  // added height goes downwards. It starts with no height.
  auto& content = SceneObject::Create("Content", &widget).Add<Rectangle>();
  content.SetAnchors({0, 1}, {1, 1});
  content.SetPivot({0.5f, 1});
  content.SetBeyond({0, 0});
}

template <class T>
void AddPressed(SceneObject& widget) {
  // Set here since an InputField doesn't see to it as a Button does in OnCreated.
  Given<Image>(widget).CatchesRays = true;
  Given<T>(widget);
}

void AddText(SceneObject& widget) {
  auto& label = Given<Label>(widget);
  label.Block.Look.SmallestSize = SmallestLetters;
  label.SetColor(*StyleSheet::Get().FindColor("ink"));
}

constexpr std::pair<std::string_view, void (*)(SceneObject&)> AllKinds[] = {
    {"box", [](SceneObject&) {}},
    {"image", [](SceneObject& w) { Given<Image>(w); }},
    {"text", AddText},
    {"button", AddPressed<Button>},
    {"toggle", AddPressed<Toggle>},
    {"typed", AddPressed<InputField>},
    {"slider", [](SceneObject& w) { Given<Image>(w), Given<Slider>(w); }},
    {"row", [](SceneObject& w) { AddGroup(w, 0); }},
    {"column", [](SceneObject& w) { AddGroup(w, 1); }},
    {"scroll", AddScroll},
    {"list", AddList},
};

}  // namespace

void AddKind(SceneObject& widget, const LayoutLine& line) {
  using Kind = std::pair<std::string_view, void (*)(SceneObject&)>;
  const auto kind = std::ranges::find(AllKinds, line.Kind, &Kind::first);
  if (kind == std::end(AllKinds)) throw LayoutError(line, "there is no widget \"" + line.Kind + '"');
  kind->second(widget);
}

void ApplyWords(SceneObject& widget, const LayoutLine& line) {
  Words words(line.Words);
  while (!words.Empty()) {
    const LayoutWord& next = words.Take();
    try {
      // A quoted word is a text just in this place; one behind a word such as `picture` is taken
      // as its argument before it comes here.
      if (next.IsQuoted) {
        SetText(widget, next.Text);
        continue;
      }
      const auto word = std::ranges::find(AllWords, next.Text, &Word::Name);
      if (word == std::end(AllWords)) throw Unfit{"nobody knows this word"};
      word->Apply(widget, words);
    } catch (const Unfit& unfit) {
      // Gives for instance `MessageBox.screen:7: "at": "x" is not a number`. The words before it
      // have already been applied.
      throw LayoutError(line, '"' + next.Text + "\": " + unfit.Why);
    }
  }
}

}  // namespace engine
