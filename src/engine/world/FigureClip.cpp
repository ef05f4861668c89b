/*
 * Reads the clips of all figures from a JSON file on first use and tells the pose at a moment of
 * one. ClipLine takes the values as written and turns each list into a curve; At then samples
 * every curve at the same part of the clip's time.
 */
#include "engine/world/FigureClip.h"

#include <cmath>
#include <map>

#include "engine/scene/Log.h"
#include "engine/store/Folders.h"
#include "engine/store/Json.h"
#include "engine/store/ReadFile.h"

namespace engine {
namespace {

// As it is written, with values that lie evenly over its time.
struct ClipLine {
  using Values = std::vector<float>;

  float Seconds = 1;
  bool Repeats = false;
  // Together these are a figure at rest, with its hand at size 0.
  Values Rise{0}, Shift{0}, Lean{0}, Width{1}, Height{1}, Eyes{1}, Hand{0}, Swing{0};

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("seconds", self.Seconds);
    visit("repeats", self.Repeats);
    visit("rise", self.Rise);
    visit("shift", self.Shift);
    visit("lean", self.Lean);
    visit("width", self.Width);
    visit("height", self.Height);
    visit("eyes", self.Eyes);
    visit("hand", self.Hand);
    visit("swing", self.Swing);
  }

  FigureClip ToClip() const {
    const auto curve = Curve::Even;
    // The order must match the members of FigureClip: the curves are passed by position, so two
    // swapped ones would still compile.
    return {Seconds,      Repeats,       curve(Rise), curve(Shift), curve(Lean),
            curve(Width), curve(Height), curve(Eyes), curve(Hand),  curve(Swing)};
  }
};

using Clips = std::map<std::string, FigureClip, std::less<>>;

Clips ReadClips() {
  Clips clips;
  const std::string text = ReadFile(Folders::Data() + "/look/figures.json");
  for (const auto& [name, line] : FromJson<std::map<std::string, ClipLine>>(text)) {
    clips.emplace(name, line.ToClip());
  }
  return clips;
}

}  // namespace

const FigureClip& FigureClip::Get(std::string_view name) {
  // A map doesn't move its entries when others are added, so figures can keep pointers to them.
  static Clips clips = ReadClips();
  const auto found = clips.find(name);
  if (found != clips.end()) return found->second;
  Log::Warning("No figure knows how to \"" + std::string(name) + '"');
  // An unknown name is stored as a clip at rest, so the warning comes once for each.
  return clips.emplace(name, ClipLine().ToClip()).first->second;
}

Pose FigureClip::At(float seconds) const {
  // A repeating clip of 2 seconds is at 0.5 after 5 seconds. Without repeating, a time past the
  // end gives more than 1.
  const float part = (Repeats ? std::fmod(seconds, Seconds) : seconds) / Seconds;
  return {Rise.At(part),   Shift.At(part), Lean.At(part), Width.At(part),
          Height.At(part), Eyes.At(part),  Hand.At(part), Swing.At(part)};
}

}  // namespace engine
