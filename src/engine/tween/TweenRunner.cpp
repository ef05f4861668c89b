/*
 * Moves the running tweens on and drops those that are over. Step adds the time passed, MoveTo
 * turns the total into a round and a progress, and ShowRound eases that and hands it to the
 * Change. A sequence is a tween too: its SequenceChange moves the pieces, which stay in the
 * runner's list but are passed over by Step. Callbacks may kill or start tweens midway, so Started
 * and Ended are set before OnStart and OnEnd run.
 */
#include "engine/tween/TweenRunner.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <ranges>
#include <stdexcept>

#include "engine/scene/Guard.h"
#include "engine/scene/Time.h"

namespace engine {

namespace {

// Its progress is the time of all pieces together.
class SequenceChange final : public Change {
 public:
  void Add(std::shared_ptr<RunningTween> tween) {
    // Taken once: a delay or loop set on the piece later doesn't change its span.
    const double length = tween->Length();
    pieces_.push_back({std::move(tween), length_, length_ + length});
    length_ += length;
  }
  // Step passes over pieces, so without this they could stay in the runner's list after their
  // sequence is gone.
  ~SequenceChange() override {
    for (const Piece& piece : pieces_) piece.Tween->Ended = true;
  }
  double Length() const { return length_; }

  void ReadStart() override {}
  void ShareStart(const Change&) override {}
  void Show(float progress) override {
    const double now = progress * length_, before = std::exchange(shown_, now);
    // On the way back, as when a loop starts again, later pieces are undone first, so the earliest
    // writes last where several change one property.
    if (now >= before)
      for (const Piece& piece : pieces_) Play(piece, before, now);
    else
      for (const Piece& piece : std::views::reverse(pieces_)) Play(piece, before, now);
  }

 private:
  struct Piece {
    std::shared_ptr<RunningTween> Tween;
    double Begin, End;
  };
  // With pieces of 1 and 2 seconds, going from 0.5 to 1.5 moves the first to its end at 1 and
  // calls its OnEnd, then moves the second to 0.5.
  static void Play(const Piece& piece, double before, double now) {
    const bool waitsStill = std::max(before, now) < piece.Begin;
    const bool isDone = std::min(before, now) >= piece.End;
    if (waitsStill || isDone || piece.Tween->IsOver()) return;
    const bool ends = now >= piece.End;
    piece.Tween->MoveTo(ends ? piece.Tween->Length() : std::max(now - piece.Begin, 0.0));
    // OnEnd is called without End, so the piece isn't over and can play again in the next round.
    if (ends && !piece.Tween->IsOver()) piece.Tween->OnEnd();
  }

  std::vector<Piece> pieces_;
  double length_ = 0;
  // Lies before the first piece, so one of no length isn't taken for done.
  double shown_ = -1;
};

}  // namespace

double RunningTween::Length() const {
  return Rounds == ForEver ? std::numeric_limits<double>::infinity()
                           : double(Delay) + double(Seconds) * Rounds;
}

// Reads once for all rounds. A swing that begins during another takes over its start, since the
// value it would read is displaced at that moment.
void RunningTween::ReadStart() {
  if (std::exchange(StartIsRead, true)) return;
  const RunningTween* other = Swings == Swing::None ? nullptr : TweenRunner::Get().FindSwing(*this);
  if (other)
    What->ShareStart(*other->What);
  else
    What->ReadStart();
}

void RunningTween::MoveTo(double time) {
  if (!Started) {
    if (time < Delay) return;
    Started = true;
    OnStart();
    // OnStart may have killed the tween or destroyed its target.
    if (IsOver()) return;
    ReadStart();
  }
  const double rounds = Seconds > 0 ? std::max(time - Delay, 0.0) / Seconds : 1;
  const bool isAtEnd = time >= Length();
  // The end belongs to the last round at progress 1, not to one more at 0: 3 rounds of 2 seconds
  // end at 6 in round 2.
  const int round = isAtEnd ? Rounds - 1 : int(rounds);
  // Nobody misses the end of a round.
  if (round > Round) ShowRound(Round, 1);
  Round = round;
  ShowRound(round, isAtEnd ? 1 : float(rounds - round));
  OnStep();
}

void RunningTween::ShowRound(int round, float progress) {
  // Turned round before the ease, so the way back passes through the same values in reverse.
  if (Kind == LoopKind::BackAndForth && round % 2 == 1) progress = 1 - progress;
  const float eased = Line ? Line->At(progress) : Eased(Easing, progress, Overshoot);
  What->Show(Backwards ? 1 - eased : eased);
}

void RunningTween::End() {
  if (IsOver()) return;
  // Set first, so OnEnd finds the tween over and can't end it twice.
  Ended = true;
  OnEnd();
}

void RunningTween::Complete() {
  if (IsOver()) return;
  if (Rounds == ForEver) {
    Ended = true;
    return;
  }
  // Leaves out OnStart. MoveTo then won't read the start either, hence the call here.
  Started = true;
  ReadStart();
  MoveTo(Length());
  End();
}

TweenRunner& TweenRunner::Get() {
  static TweenRunner runner;
  return runner;
}

Tween TweenRunner::Start(Referable* target, std::unique_ptr<Change> change, float seconds, Ease ease,
                         Swing swing) {
  const auto started = std::make_shared<RunningTween>();
  started->Target = target;
  started->What = std::move(change);
  started->Seconds = seconds;
  started->Easing = ease;
  started->Swings = swing;
  tweens_.push_back(started);
  Tween handle;
  handle.tween_ = started;
  return handle;
}

Tween TweenRunner::StartSequence(std::initializer_list<Tween> pieces) {
  auto sequence = std::make_unique<SequenceChange>();
  Referable* target = nullptr;
  for (const Tween& piece : pieces) {
    const auto tween = piece.tween_.lock();
    if (!tween) continue;
    if (tween->Rounds == ForEver) throw std::logic_error("an endless tween can't be a piece of a sequence");
    // With no live piece at all, target stays null and the sequence is over from the beginning.
    if (!target) target = tween->Target.Get();
    tween->IsPiece = true;
    sequence->Add(tween);
  }
  const float seconds = float(sequence->Length());
  return Start(target, std::move(sequence), seconds, Ease::Linear);
}

const RunningTween* TweenRunner::FindSwing(const RunningTween& like) const {
  for (const auto& tween : tweens_)
    if (tween.get() != &like && tween->StartIsRead && !tween->IsOver() && tween->Swings == like.Swings &&
        tween->Target == like.Target)
      return tween.get();
  return nullptr;
}

void TweenRunner::Step() {
  // The count is fixed first, so tweens started by a callback wait for the next step.
  for (std::size_t i = 0, count = tweens_.size(); i < count; ++i) {
    RunningTween& tween = *tweens_[i];
    if (tween.IsPiece || tween.IsOver()) continue;
    const bool isWell = RunGuarded(tween.Target.Get(), [&] {
      tween.Elapsed += tween.InRealTime ? Time::RealDelta() : Time::Delta();
      // The tolerance ends a tween whose summed frame times fall just short of its length.
      const bool isDone = tween.Elapsed + Time::Rounding >= tween.Length();
      tween.MoveTo(isDone ? tween.Length() : tween.Elapsed);
      if (isDone) tween.End();
    });
    if (!isWell) tween.Ended = true;
  }
  // Done after the loop, as erasing within it would shift the indices.
  std::erase_if(tweens_, [](const auto& tween) { return tween->IsOver(); });
}

}  // namespace engine
