#pragma once

#include <cstddef>
#include <map>
#include <string>
#include <vector>

#include "engine/frame/FrameLoop.h"
#include "foundation/Prelude.h"
#include "whole/Deeds.h"

namespace omnira {

// Looks over a player's shoulder for a whole game, and notes how each run went and what the frames cost. Time
// is time played: an absence isn't in it.
class Chronicle {
 public:
  struct Run {
    double Seconds = 0;
    int Casts = 0, Level = 0, DeepestBiome = 0;
    double LongestWaitSeconds = 0;           // for a level or a biome
    double WatchedSeconds = 0;               // while boxes were opening
    double LongestWatchedSeconds = 0;        // of one catch
    std::size_t Objects = 0, HeapBytes = 0;  // as it began
    std::size_t MostObjects = 0;             // at any throw
  };

  std::vector<Run> Runs{1};
  // Of this thread's time. The player's own thinking is in it; scene loads and absences aren't.
  double SlowestFrameSeconds = 0;
  std::string SlowestFrame;
  static constexpr double FrameLimitSeconds = 0.008;
  int Frames = 0, FramesOverLimit = 0;
  // Seconds in front of each screen.
  std::map<std::string, double> Screens;
  Deeds Done;

  // After each start of the program.
  void Watch(FrameLoop& loop);
  // Between two turns.
  void Note();
  // The next frame isn't timed.
  void LookAway() { frameBegan_ = 0; }

  double Seconds() const;
  // A line for each run.
  std::string Table() const;

 private:
  void EndFrame();
  void NoteCatch();

  double frameBegan_ = 0;  // thread seconds
  double lastNews_ = 0;    // seconds of this run
  double watched_ = 0;     // seconds of this catch
  int castsBefore_ = 0;
  std::string screen_;
};

}  // namespace omnira
