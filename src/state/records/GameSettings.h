/*
 * Holds the display, sound, language and help choices with the values used before anything is
 * stored, and lists them by name for a visitor.
 */
#pragma once

#include <string>

namespace omnira {

// What belongs to the device instead of the save.
struct GameSettings {
  int PreferredWidth = 0;
  int PreferredHeight = 0;
  bool PreferredFullscreen = true;
  float MusicVol = 1;
  float SoundVol = 1;
  float DroneVol = 1;  // the waves
  bool TutorialsEnabled = true;
  bool CommentaryMode = false;
  // A word that stands for no choice yet, so code that looks up a language has to expect it.
  std::string Language = "Unset";
  int HintState = 1;
  float ShakeMagnitude = 1;

  // `Self` may be const or not, so one list serves reading and writing. A setting without a line
  // here is not visited and keeps its default.
  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("PreferredWidth", self.PreferredWidth);
    visit("PreferredHeight", self.PreferredHeight);
    visit("PreferredFullscreen", self.PreferredFullscreen);
    visit("MusicVol", self.MusicVol);
    visit("SoundVol", self.SoundVol);
    visit("DroneVol", self.DroneVol);
    visit("TutorialsEnabled", self.TutorialsEnabled);
    visit("CommentaryMode", self.CommentaryMode);
    visit("Language", self.Language);
    visit("HintState", self.HintState);
    visit("ShakeMagnitude", self.ShakeMagnitude);
  }
};

}  // namespace omnira
