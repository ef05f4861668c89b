/*
 * Puts chosen boxes on the screen and opens, fills and empties them without a finger. Show comes
 * first, as the rest works on boxes that are already there. Open then gives a box its items, and
 * Collect reports them to it one by one.
 */
#include "cast/CatchFixture.h"

#include "cast/CastButton.h"
#include "cast/CatchCalculator.h"
#include "columns/ActiveLootItem.h"
#include "foundation/Database.h"
#include "shell/InputManager.h"
#include "state/BattlefieldFilter.h"

namespace omnira {

void CatchFixture::Show(std::vector<HintedPullable> boxes) {
  HintedCatch hinted;
  for (HintedPullable& box : boxes)
    hinted.HintedPullables.push_back(std::make_shared<HintedPullable>(std::move(box)));
  CastButton::Get()->HideCast();
  CatchController::Get()->ShowCatch(CatchCalculator::Get()->GeneratePullablesFromHintedCatch(hinted));
  // A failed ASSERT leaves this function alone; the test that called it runs on.
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
  Seconds(0.3);
}

void CatchFixture::Give(std::string_view statTag, double value) {
  BattlefieldFilter::Get()->RegisterPersistentEffect("test", statTag, value);
}

GameState CatchFixture::State() {
  return InputManager::Get()->CurrentState;
}

void CatchFixture::Open(ActivePullable& box) {
  // Copied before the box opens, so gut i below is matched with the name that stood at i
  // beforehand.
  const std::vector<std::string> items = box.ContainedItems;
  box.CurrentHitPoints = 0;
  box.DoPostHitCalculations();
  ASSERT_TRUE(FramesUntil([&] { return box.Guts.size() == items.size(); }));
  for (std::size_t i = 0; i < items.size(); ++i)
    box.Guts[i]->BaseTemplate = &Database::Get()->GetLootItemByName(items[i]);
}

void CatchFixture::Collect(ActivePullable& box, int gut) {
  ActiveLootItem& item = *box.Guts.at(gut);
  // A gut without a template takes the box's first hinted item, so that list mustn't be empty
  // here.
  if (!item.BaseTemplate)
    item.BaseTemplate = &Database::Get()->GetLootItemByName(box.HintedBackreference->items.front());
  item.Handled = true;
  box.NotifyCollected(item, false);
}

void CatchFixture::CollectAll(ActivePullable& box) {
  for (int i = 0; i < int(box.Guts.size()); ++i) Collect(box, i);
}

std::vector<std::string> CatchFixture::Released(const ActivePullable& box) {
  std::vector<std::string> names;
  for (const auto& gut : box.Guts) names.push_back(gut->BaseTemplate->DisplayName);
  return names;
}

}  // namespace omnira
