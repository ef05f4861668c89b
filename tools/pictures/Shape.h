#pragma once

#include <string>
#include <vector>

#include "Image.h"

// A drawn shape that fills a box of its own. Lengths are in pixels of the picture.
struct Shape {
  enum class Kind { Plain, Panel, Circle, Ring, Star, Polygon, Line };

  Kind Form = Kind::Panel;
  std::vector<engine::Vec2> Points;  // of a polygon or line, from -1 to 1 across the box, Y upwards
  bool Bends = false;                // smoothly through the points
  float Corner = 0;                  // radius
  float Thickness = 0;               // of a ring or line
  int Rays = 5;                      // of a star
  float Waist = 0.5f;                // how far a star's inner corners stand out, from 0 to 1
  float Softness = 0;                // the edge fades inwards over this length; 0 is a sharp one
  float RimWidth = 0;
  engine::Color Rim;
  std::vector<engine::Color> Fill;  // from top to bottom

  void Fit(engine::Vec2 halfSize);
  // The colour at a place seen from the middle of the box, Y upwards.
  Pixel At(engine::Vec2 place) const;

 private:
  float Distance(engine::Vec2 place) const;  // to the edge, negative inside
  engine::Color FillAt(float height) const;

  engine::Vec2 half_;
  std::vector<engine::Vec2> corners_;
};

// The outline of "arrow", "tick" and their like. None for a name that isn't one.
const Shape* FindNamedShape(const std::string& name);
