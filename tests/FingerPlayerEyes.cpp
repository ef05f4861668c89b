/*
 * Reads the scene tree as a player would see it, so the code that plays can choose by what is
 * shown. Searches walk down from an object by name and keep what passes the visibility test; the
 * picture, word and amount readers build on those searches. Amounts are parsed back out of
 * displayed text, with units worked out by asking the number formatter itself. No state is kept
 * between calls, so each answer holds only for the moment it was asked.
 */
#include "FingerPlayerEyes.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdlib>

#include "engine/input/Input.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/world/Camera.h"
#include "engine/world/Caption.h"
#include "engine/world/Collider.h"
#include "engine/world/Pictures.h"
#include "engine/world/Sprite.h"
#include "foundation/NumberTexts.h"

namespace omnira::Eyes {
namespace {

// Applied to each alpha by itself, not to their product: two nested groups at 0.2 still count as
// seen.
constexpr float FaintestAlpha = 0.05f;

// Parents come before their children. An inactive object hides its whole branch, but below a faded
// one the search goes on, as a child may still be seen.
void Collect(SceneObject& object, std::string_view name, std::vector<Ref<SceneObject>>& found) {
  if (!object.Active()) return;
  if (object.Name == name && Sees(object)) found.push_back(&object);
  for (const auto& child : object.Children()) Collect(*child, name, found);
}

// The flag is cleared only after the append, so the closing bracket is dropped too: "<b>Buy</b>"
// gives "Buy".
std::string WithoutTags(std::string_view text) {
  std::string words;
  for (bool isInTag = false; const char letter : text) {
    if (letter == '<') isInTag = true;
    if (!isInTag) words += letter;
    if (letter == '>') isInTag = false;
  }
  return words;
}

// What the letters behind a number stand for.
double SizeOfUnit(const std::string& letters) {
  constexpr int HighestPower = 96;
  if (letters.empty()) return 1;
  // Tries each thousandfold step until the formatter ends its sample in the same letters. If 25000
  // is written "25k", "k" yields 1000. Unknown letters, such as a word right behind the number,
  // count as 1.
  for (int power = 3; power <= HighestPower; power += 3) {
    const std::string sample = Helpers::StringFormatBigNumber(25 * std::pow(10, power));
    if (sample.substr(sample.find_last_of("0123456789") + 1) == letters) return std::pow(10, power);
  }
  return 1;
}

}  // namespace

bool Sees(const SceneObject& object) {
  if (!object.Active()) return false;
  const auto* graphic = object.Find<Graphic>();
  if (graphic && graphic->Alpha() < FaintestAlpha && !object.Find<Button>()) return false;
  for (const SceneObject* at = &object; at; at = at->Parent()) {
    const auto* group = at->Find<CanvasGroup>();
    if (group && group->Alpha() < FaintestAlpha) return false;
    // This group's own alpha has been checked by now; only those above it are skipped.
    if (group && group->IgnoresGroupsAbove) break;
  }
  return true;
}

SceneObject* Find(SceneObject& below, std::string_view name) {
  const auto found = FindAll(below, name);
  return found.empty() ? nullptr : found.front().Get();
}

std::vector<Ref<SceneObject>> FindAll(SceneObject& below, std::string_view name) {
  std::vector<Ref<SceneObject>> found;
  Collect(below, name, found);
  return found;
}

bool IsStirring(const SceneObject& object) {
  // Steps 0 to 2: the object, its parent and its grandparent.
  constexpr int Holders = 2;
  const SceneObject* at = &object;
  for (int step = 0; at && step <= Holders; ++step, at = at->Parent())
    if (tween::Running(at)) return true;
  const SceneObject* holder = object.Parent();
  return holder && std::ranges::any_of(holder->Children(),
                                       [](const auto& beside) { return tween::Running(beside.get()); });
}

bool IsInWindow(const SceneObject& object) {
  const Vec2 place = Camera::Get()->ToWindow(object.Position()), window = Input::WindowSize();
  return object.Active() && place.X > 0 && place.X < window.X && place.Y > 0 && place.Y < window.Y;
}

bool IsPressable(const Button& button) {
  return button.Interactable() && CanvasGroup::LetPress(button.Object()) && Sees(button.Object());
}

std::vector<Ref<Button>> PressableBelow(const SceneObject& widget) {
  std::vector<Ref<Button>> buttons;
  for (Button* button : widget.AllBelow<Button>())
    if (IsPressable(*button)) buttons.push_back(button);
  return buttons;
}

std::string PictureOn(SceneObject& below, std::string_view name) {
  const SceneObject* object = Find(below, name);
  if (!object) return {};
  const auto* image = object->Find<Image>();
  const auto* sprite = object->Find<Sprite>();
  const Picture* picture = image ? image->Picture() : sprite ? sprite->Picture() : nullptr;
  return picture ? picture->Name : "";
}

// All labels come before all captions, one text per line, so the order needn't match the screen.
std::string Words(const SceneObject& object) {
  std::string words;
  const auto read = [&words](const auto& texts) {
    for (const auto* text : texts)
      if (Sees(text->Object())) words += (words.empty() ? "" : "\n") + WithoutTags(text->Text());
  };
  read(object.AllBelow<Label>());
  read(object.AllBelow<Caption>());
  return words;
}

std::string WordsOn(SceneObject& below, std::string_view name) {
  const SceneObject* object = Find(below, name);
  return object ? Words(*object) : "";
}

double Amount(std::string_view words) {
  const std::size_t first = words.find_first_of("0123456789");
  if (first == words.npos) return 0;
  // strtod needs a terminated string, which a view doesn't promise. "Buy 12.35k" leaves "12.35k":
  // 12.35 times the size of "k".
  const std::string rest(words.substr(first));
  char* end = nullptr;
  const double number = std::strtod(rest.c_str(), &end);
  std::string letters;
  while (std::isalpha(static_cast<unsigned char>(*end))) letters += *end++;
  return number * SizeOfUnit(letters);
}

// Also 0 when nothing of that name is seen, so a missing price compares as free.
double AmountOn(SceneObject& below, std::string_view name) {
  return Amount(WordsOn(below, name));
}

// The box must have a collider, and a visible "BoxSprite" must have a sprite. Without a visible
// picture, the collider alone decides.
bool IsUntouched(SceneObject& box) {
  const SceneObject* picture = Find(box, "BoxSprite");
  const bool isYellow = picture && picture->Find<Sprite>()->Color().B < 0.9f;
  return box.Find<Collider>()->Enabled() && !isYellow;
}

}  // namespace omnira::Eyes
