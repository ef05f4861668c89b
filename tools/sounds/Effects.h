#pragma once

#include "Score.h"
#include "Signal.h"

float FromDecibels(float decibels);

// Keeps what the settings' `low`, `high` and `band` let through; they may glide from the first sample to the
// last.
void Filter(std::span<float> samples, const Settings& settings);

// Adds the echoes of a small room that ring for so long. The sound grows by them.
void AddRoom(Stereo& sound, float amount, float seconds);

// Takes away what is too deep to be heard.
void RemoveRumble(Stereo& sound);

// How loud the loudest fifth of a second is to the ear, in decibels.
float Loudness(const Stereo& sound);
