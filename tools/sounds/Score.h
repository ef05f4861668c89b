#pragma once

#include <filesystem>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

// Says where the score is wrong: "wood.score:12: ...".
struct ScoreError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// A value that may move while a note sounds, through points at equal distances: "400>2000>600".
struct Glide {
  std::vector<float> Points;

  Glide(float value = 0) : Points{value} {}
  float operator()(float share) const;
  operator float() const { return Points.front(); }
};

// What a line of a score says about its voice. Frequencies are hertz, pitches semitones.
struct Settings {
  Glide At, Step = 1, Over;                     // beats
  Glide Hold, Strum, Human, Attack, Fade = -1;  // seconds
  Glide Repeat = 1, Times, Spread, Ring = 1, Level, Pan;
  Glide Tune, Slide;
  Glide Low, High, Band, Sharp = 0.7f;
  std::string Say;
};

struct Note {
  std::vector<float> Keys;  // of a piano, 69 is the A of 440 hertz; none is a rest
  double Steps = 1;
  float Loudness = 1;
};

struct Layer {
  std::string Voice;
  Settings Set;
  std::vector<Note> Notes;
};

struct Part {
  std::string Name;
  std::vector<Layer> Layers;
};

struct Sound {
  std::string Name;
  double Tempo = 60;
  std::optional<double> Loop;  // beats; 0 is as long as its notes
  float Room = 0, RoomSeconds = 0.8f, Level = 0;
  std::vector<Part> Parts;
  std::vector<std::string> Form;
};

// Reads all sounds of a file; data/sound/README.md describes what stands in one.
std::vector<Sound> ReadScore(const std::filesystem::path& file);
