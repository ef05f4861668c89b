/*
 * Adds up playing time, frame costs and progress from two sides. The frame loop calls EndFrame,
 * which charges each frame to the run and the screen that Note set last. Note runs between turns,
 * reads the player's record, opens a new run after a reset and keeps the maxima of the current
 * one. Both share frameBegan_, where zero means that the next frame isn't timed.
 */
#include "whole/Chronicle.h"

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <malloc.h>

#include "FingerPlayer.h"
#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchController.h"
#include "session/input/InputManager.h"
#include "shell/input/PlayerActivity.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

double ThreadSeconds() {
  timespec now{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

std::size_t CountObjects(const SceneObject::Siblings& siblings) {
  std::size_t count = siblings.size();
  for (const auto& object : siblings) count += CountObjects(object->Children());
  return count;
}

// One tap each, and then they take their time.
bool AreBoxesOpening() {
  return std::ranges::any_of(CatchController::Get()->PullablesCaught, [](const Ref<ActivePullable>& box) {
    return box && box->Stage() == PullableStage::StartedTapping;
  });
}

}  // namespace

// The callback holds a bare this, so the chronicle must live as long as the loop may call it.
void Chronicle::Watch(FrameLoop& loop) {
  loop.Draw.push_back([this] { EndFrame(); });
  LookAway();
}

void Chronicle::EndFrame() {
  Runs.back().Seconds += Time::RealDelta();
  Screens[screen_] += Time::RealDelta();
  if (InputManager::Get()) NoteCatch();
  const double took = ThreadSeconds() - frameBegan_;
  // A load within this frame leaves at most one delta since then, and could otherwise stand as the
  // slowest frame.
  const bool followsLoad = Time::SinceSceneLoad() <= Time::Delta() + Time::Rounding;
  const bool isTimed = frameBegan_ > 0 && !followsLoad;
  Frames += isTimed;
  FramesOverLimit += isTimed && took > FrameLimitSeconds;
  if (isTimed && took > SlowestFrameSeconds) {
    SlowestFrameSeconds = took;
    SlowestFrame = FingerPlayer::Describe();
  }
  // Read anew, so that describing the slowest frame isn't charged to the next one.
  frameBegan_ = ThreadSeconds();
}

void Chronicle::NoteCatch() {
  // Only the end of the catch clears the count. A screen in between merely pauses it.
  if (PlayerActivity::CurrentState() != GameState::OpeningBooty) {
    watched_ = 0;
    return;
  }
  if (screen_ != "(casting)" || !AreBoxesOpening()) return;
  Run& run = Runs.back();
  run.WatchedSeconds += Time::RealDelta();
  run.LongestWatchedSeconds = std::max(run.LongestWatchedSeconds, watched_ += Time::RealDelta());
}

void Chronicle::Note() {
  if (!InputManager::Get()) return;
  const ThePlayer& player = *ThePlayer::Get();
  const SceneObject* screen = FingerPlayer::FrontScreen();
  screen_ = screen ? screen->Name : FingerPlayer::IsHome() ? "(at home)" : "(casting)";
  Done.Note(screen_);

  const int casts = player.data.LifetimeCasts, level = player.data.CurrentAdvancementLevel;
  // Runs starts with one entry, so the first reset makes this 1 >= 1. The count may rise while the
  // old level still stands, hence a new run waits until the level falls, say from 12 to 1.
  if (player.GetOmniras() >= int(Runs.size())) {
    if (level >= Runs.back().Level) return;  // the reset's show
    Runs.emplace_back();
    castsBefore_ = casts;
    lastNews_ = 0;
  }
  Run& run = Runs.back();
  const int biome = player.GetSimpleStat(Counters::BestBiomePulledThisOmnira);
  // Comes before lastNews_ moves, so that the wait ending here counts: news at 100 and then at 400
  // seconds gives 300.
  run.LongestWaitSeconds = std::max(run.LongestWaitSeconds, run.Seconds - lastNews_);
  if (level > run.Level || biome > run.DeepestBiome) lastNews_ = run.Seconds;
  run.Level = std::max(run.Level, level);
  run.DeepestBiome = std::max(run.DeepestBiome, biome);
  // run.Casts is still that of the last note, so the whole tree is walked only after a throw.
  if (run.Casts != casts - castsBefore_)
    run.MostObjects = std::max(run.MostObjects, CountObjects(Scenes::Roots()));
  run.Casts = casts - castsBefore_;
  if (run.Objects == 0) {
    run.Objects = CountObjects(Scenes::Roots());
    run.HeapBytes = mallinfo2().uordblks + mallinfo2().hblkhd;
  }
  // Keeps the counting above out of the next frame's time, but leaves an untimed frame untimed.
  if (frameBegan_ > 0) frameBegan_ = ThreadSeconds();
}

double Chronicle::Seconds() const {
  double seconds = 0;
  for (const Run& run : Runs) seconds += run.Seconds;
  return seconds;
}

std::string Chronicle::Table() const {
  std::string table;
  for (int number = 0; const Run& run : Runs) {
    char line[300];
    std::snprintf(line, sizeof line,
                  "run %2d: %5.1f minutes, %3d casts, level %2d, biome %2d, longest wait %4.1f minutes"
                  " (watched boxes for %.1f minutes, %.0f seconds at most;"
                  " began with %.1f MB and %zu objects, at most %zu)\n",
                  ++number, run.Seconds / 60, run.Casts, run.Level, run.DeepestBiome,
                  run.LongestWaitSeconds / 60, run.WatchedSeconds / 60, run.LongestWatchedSeconds,
                  double(run.HeapBytes) / 1e6, run.Objects, run.MostObjects);
    table += line;
  }
  return table;
}

}  // namespace omnira
