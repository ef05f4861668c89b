/*
 * Takes the tests through a catch: Show turns hinted boxes into live ones and waits for the game
 * to present them, Break forces one open, and CollectAll taps whatever came out.
 */
#include "cast/catch/CatchFixture.h"

#include "cast/catch/CatchCalculator.h"
#include "cast/launch/CastButton.h"
#include "columns/loot/ActiveLootItem.h"
#include "shell/input/PlayerActivity.h"

namespace omnira {

void CatchFixture::Show(std::vector<HintedPullable> boxes) {
  HintedCatch hinted;
  for (HintedPullable& box : boxes)
    hinted.HintedPullables.push_back(std::make_shared<HintedPullable>(std::move(box)));
  CastButton::Get()->HideCast();
  CatchController::Get()->ShowCatch(CatchCalculator::GeneratePullablesFromHintedCatch(hinted));
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
  Seconds(0.3);
}

GameState CatchFixture::State() {
  return PlayerActivity::CurrentState();
}

void CatchFixture::Break(ActivePullable& box) {
  // Counted before the break, which is over only when Guts holds as many items as the box
  // contained.
  const std::size_t items = box.ContainedItems.size();
  box.CurrentHitPoints = 0;
  box.DoPostHitCalculations();
  ASSERT_TRUE(FramesUntil([&] { return box.Guts.size() == items; }));
}

void CatchFixture::CollectAll(ActivePullable& box) {
  for (const auto& item : box.Guts) item->Tappable_OnTap();
}

}  // namespace omnira
