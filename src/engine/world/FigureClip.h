#pragma once

#include <string_view>

#include "engine/tween/Curve.h"

namespace engine {

// How a figure stands at one moment.
struct Pose {
  float Rise = 0, Shift = 0;  // in parts of its height
  float Lean = 0;             // degrees about its feet, counter-clockwise
  float Width = 1, Height = 1;
  float Eyes = 1;   // how far they are open
  float Hand = 0;   // how far it is put out to greet
  float Swing = 0;  // of the hand, in degrees
};

// A short movement of a figure: a line of data/look/figures.json.
struct FigureClip {
  float Seconds = 1;
  bool Repeats = false;
  Curve Rise, Shift, Lean, Width, Height, Eyes, Hand, Swing;  // over the part of the time that has passed

  Pose At(float seconds) const;

  // One that doesn't move, and one warning line, where there is none of that name.
  static const FigureClip& Get(std::string_view name);
};

}  // namespace engine
