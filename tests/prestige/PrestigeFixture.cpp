/*
 * Records the save files that play leaves behind, then restarts the program from each recorded
 * set. PlayAndKeepEndings fills endings_ by way of KeepEnding, and StartAfterEachEnding takes them
 * out again, so recording has to come before restarting.
 */
#include "prestige/PrestigeFixture.h"

#include <utility>

#include "engine/scene/Time.h"
#include "engine/store/KeyFiles.h"

namespace omnira {

void PrestigeFixture::PlayAndKeepEndings(double everySeconds, const std::function<bool()>& isOver) {
  const auto keepUntilOver = [&] {
    KeepEnding();
    return isOver();
  };
  for (int intervals = 0; !FramesUntil(keepUntilOver, everySeconds); ++intervals) {
    ASSERT_LT(intervals, 200);
    StayAway(0);
  }
}

void PrestigeFixture::KeepEnding() {
  SaveGameManager::Get()->FinishSaving();
  Saves saves;
  for (const std::string& name : KeyFiles::List("save"))
    saves["save/" + name] = KeyFiles::Load("save/" + name).value();
  // Compares with the newest set alone: saves that stay the same add no entry, but a state that
  // comes back later is kept a second time.
  if (endings_.empty() || endings_.back() != saves) endings_.push_back(std::move(saves));
}

void PrestigeFixture::StartAfterEachEnding(const std::function<void()>& look) {
  KeepEnding();
  const double now = WallClock::Now();
  // The exchange empties endings_ before the first restart, so a later recording begins with
  // nothing from this round.
  for (int number = 0; const Saves& saves : std::exchange(endings_, {})) {
    SCOPED_TRACE("ending " + std::to_string(++number));
    SaveGameManager::Get()->FinishSaving();
    StartAgain();
    WallClock::Fix(now);
    KeyFiles::DeleteFolder("save");
    for (const auto& [path, text] : saves) KeyFiles::Store(path, text);
    Open();
    Frames(2);
    EXPECT_FALSE(qzInputModule::Get()->IsLocked());
    EXPECT_FALSE(Me().FlushPreventer);
    EXPECT_EQ(Time::Scale(), 1);
    look();
  }
}

}  // namespace omnira
