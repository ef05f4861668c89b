#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace engine {

// What a program's options and tests may fix; everything else comes from the clock.
struct FrameOptions {
  std::optional<std::uint64_t> RulesSeed, LooksSeed;
  std::optional<double> WallClock;     // starts there and moves with the frames alone
  std::optional<double> FrameSeconds;  // each frame's length, whatever was measured
};

// The running engine: one at a time. Whoever owns the window calls `Step` once for every frame to be seen;
// tests call it by hand. Ending it frees all objects, routines and tweens.
class FrameLoop {
 public:
  using Work = std::function<void()>;

  explicit FrameLoop(const FrameOptions& options = {});
  ~FrameLoop();
  FrameLoop(const FrameLoop&) = delete;
  FrameLoop& operator=(const FrameLoop&) = delete;
  static FrameLoop& Get();

  // Where other parts of the engine take their turn: before the steps, after the late steps, and last.
  std::vector<Work> Input, Late, Draw;

  // One frame, `realSeconds` after the one before. Does nothing in the background or after the end.
  void Step(double realSeconds);

  void ToBackground();
  void ToForeground();
  bool InBackground() const { return inBackground_; }

  // Ends the program when the running frame is over, at once outside of one.
  void Quit(int exitCode = 0);
  // None while the program runs.
  std::optional<int> ExitCode() const { return exitCode_; }
  // Why a scene couldn't start, if that has ended the program.
  const std::string& Refusal() const { return refusal_; }

 private:
  void NoticeAbsence(double frameSeconds);
  void RunFrame(double realSeconds);
  void LoadRequestedScene();
  void SkipGap();
  void End();

  FrameOptions options_;
  double frameBegan_ = 0;  // by the clock on the wall
  bool afterGap_ = true;
  bool inFrame_ = false;
  bool inBackground_ = false;
  std::optional<int> requestedExit_, exitCode_;
  std::string refusal_;
};

}  // namespace engine
