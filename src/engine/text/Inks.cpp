/*
 * Adjusts colours so that they stand out: darker on paper, paler on an outline. Both ways measure
 * a weighted lightness and return a colour that already fits unchanged; adjusted ones come out
 * opaque.
 */
#include "engine/text/Inks.h"

#include <algorithm>

#include "engine/text/StyleSheet.h"

namespace engine::Inks {
namespace {

constexpr float Dark = 0.4f, Bright = 0.64f, White = 0.97f;

float Lightness(Color color) {
  return 0.3f * color.R + 0.59f * color.G + 0.11f * color.B;
}

}  // namespace

bool IsDark(Color color) {
  return Lightness(color) < Dark;
}

Color OnPaper(Color color) {
  static const Color stress = StyleSheet::Get().FindColor("stress").value();
  if (IsDark(color)) return color;
  if (Lightness(color) > White) return stress;
  // Merely dimmed, a pale colour would turn grey.
  const float most = std::max({color.R, color.G, color.B});
  // The strongest part stays and weaker ones shrink: beside 1, a part of 0.5 becomes 0.25. Dark
  // colours have returned above, so `most` isn't zero.
  const auto richer = [most](float part) { return part * part / most; };
  const Color rich{richer(color.R), richer(color.G), richer(color.B), 1};
  const float dimmed = std::min(0.9f, Dark / Lightness(rich));
  return {rich.R * dimmed, rich.G * dimmed, rich.B * dimmed, 1};
}

Color OnOutline(Color color) {
  const float lightness = Lightness(color);
  if (lightness >= Bright) return color;
  // The share of white that lifts the lightness to exactly `Bright`: from 0.4 it is 0.24 / 0.6 =
  // 0.4, and 0.4 + 0.6 * 0.4 = 0.64.
  const float white = (Bright - lightness) / (1 - lightness);
  const auto paler = [white](float part) { return part + (1 - part) * white; };
  return {paler(color.R), paler(color.G), paler(color.B), 1};
}

}  // namespace engine::Inks
