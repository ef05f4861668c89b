#pragma once

#include <cmath>

namespace engine {

inline constexpr float Pi = 3.14159265f;
inline constexpr float DegreesPerRadian = 180 / Pi;

struct Vec2 {
  float X = 0, Y = 0;

  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.X + b.X, a.Y + b.Y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.X - b.X, a.Y - b.Y}; }
  friend Vec2 operator*(Vec2 a, float factor) { return {a.X * factor, a.Y * factor}; }
  friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.X * b.X, a.Y * b.Y}; }
  friend bool operator==(Vec2, Vec2) = default;
  float Length() const { return std::hypot(X, Y); }
};

// A place in a scene. Z only says what is nearer to the camera: smaller is nearer.
struct Vec3 {
  float X = 0, Y = 0, Z = 0;

  Vec3() = default;
  Vec3(float x, float y, float z = 0) : X(x), Y(y), Z(z) {}
  Vec3(Vec2 flat, float z = 0) : X(flat.X), Y(flat.Y), Z(z) {}
  Vec2 Flat() const { return {X, Y}; }

  friend Vec3 operator+(Vec3 a, Vec3 b) { return {a.X + b.X, a.Y + b.Y, a.Z + b.Z}; }
  friend Vec3 operator-(Vec3 a, Vec3 b) { return {a.X - b.X, a.Y - b.Y, a.Z - b.Z}; }
  friend Vec3 operator*(Vec3 a, float factor) { return {a.X * factor, a.Y * factor, a.Z * factor}; }
  friend bool operator==(Vec3, Vec3) = default;
  float Length() const { return std::sqrt(X * X + Y * Y + Z * Z); }
};

// Channels from 0 to 1, not multiplied by alpha.
struct Color {
  float R = 1, G = 1, B = 1, A = 1;

  Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }
  friend Color operator*(Color a, Color b) { return {a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A}; }
  friend bool operator==(Color, Color) = default;

  // 0xRRGGBB, opaque.
  static constexpr Color Hex(unsigned rgb) {
    return {float((rgb >> 16) & 255) / 255, float((rgb >> 8) & 255) / 255, float(rgb & 255) / 255, 1};
  }
};

// From `a` (progress 0) to `b` (1), both exact; beyond them it goes straight on.
inline float Lerp(float a, float b, float progress) {
  return std::lerp(a, b, progress);
}
inline Vec2 Lerp(Vec2 a, Vec2 b, float progress) {
  return {Lerp(a.X, b.X, progress), Lerp(a.Y, b.Y, progress)};
}
inline Vec3 Lerp(Vec3 a, Vec3 b, float progress) {
  return {Lerp(a.X, b.X, progress), Lerp(a.Y, b.Y, progress), Lerp(a.Z, b.Z, progress)};
}
inline Color Lerp(Color a, Color b, float progress) {
  return {Lerp(a.R, b.R, progress), Lerp(a.G, b.G, progress), Lerp(a.B, b.B, progress),
          Lerp(a.A, b.A, progress)};
}

// Y grows upwards: `Min` is the lower left corner.
struct Rect {
  Vec2 Min, Max;

  Vec2 Size() const { return Max - Min; }
  Vec2 Center() const { return (Min + Max) * 0.5f; }
  bool Contains(Vec2 p) const { return p.X >= Min.X && p.X <= Max.X && p.Y >= Min.Y && p.Y <= Max.Y; }
  friend bool operator==(Rect, Rect) = default;
};

// Turns, scales and moves flat points: x' = A*x + C*y + X, y' = B*x + D*y + Y.
struct Affine {
  float A = 1, B = 0, C = 0, D = 1, X = 0, Y = 0;

  // Scales first, then turns counter-clockwise, then moves.
  static Affine At(Vec2 place, float degrees, Vec2 scale);

  Vec2 Apply(Vec2 p) const { return {A * p.X + C * p.Y + X, B * p.X + D * p.Y + Y}; }
  Vec2 ApplyTurn(Vec2 p) const { return {A * p.X + C * p.Y, B * p.X + D * p.Y}; }
  // First `inner`, then this one.
  Affine operator*(const Affine& inner) const {
    const Vec2 x = ApplyTurn({inner.A, inner.B}), y = ApplyTurn({inner.C, inner.D});
    const Vec2 origin = Apply({inner.X, inner.Y});
    return {x.X, x.Y, y.X, y.Y, origin.X, origin.Y};
  }
  // A flattened one (scale 0) answers a transform to its own origin.
  Affine Inverse() const;
};

}  // namespace engine
