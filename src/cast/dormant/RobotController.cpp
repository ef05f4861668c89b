/*
 * Plays the game by itself, switched on and off by developer keys. TargetRoutine casts and
 * presses, PullAndOpen opens the boxes and CollectItemsRobot empties them, the first two starting
 * their successor. The round repeats only when NotifyCastComplete is called, which leads through
 * DelayedRepeat back to TargetRoutine. All of them share the pace of the game's time: they raise
 * it to hurry through waits, so whoever stops them must set it back.
 */
#include "cast/dormant/RobotController.h"

#include <algorithm>
#include <memory>
#include <utility>
#include <vector>

#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchController.h"
#include "cast/launch/FourthReeler.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/wrecks/ReportCard.h"
#include "columns/wrecks/WreckColumn.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Log.h"
#include "events/season/shop/EventShopGui.h"
#include "focus/maps/SingularMapSelector.h"
#include "foundation/Texts.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/treehouse/FurnitureGui.h"
#include "prestige/perks/Perkflow.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/Fricter.h"
#include "state/stats/Stat.h"
#include "upgrades/merchant/RaraGui.h"

namespace omnira {
namespace {

// A milestone is in reach by its AscentTarget, yet depths are compared by HomeDepth. On a tie the
// later node wins: with a reach of 100 and depths 40, 80, 80 and 120, it is the second 80. Null if
// none is in reach.
std::shared_ptr<ColumnOccupant> DeepestNodeInReach() {
  const float reach = LauncherDistance();
  std::shared_ptr<ColumnOccupant> deepest;
  for (const auto& node : WreckColumnProvider::Get()->ActiveWreckColumn->LiveOccupants) {
    const bool isInReach = (node->IsMilestone ? node->AscentTarget : node->HomeDepth) < reach;
    if (isInReach && (!deepest || node->HomeDepth >= deepest->HomeDepth)) deepest = node;
  }
  return deepest;
}

// Null while the node has no block among the observer's; TargetRoutine then runs time faster.
const ColumnOccupantVisualisation* BlockOf(const ColumnOccupant& node) {
  for (const auto& block : ColumnObserver::Get()->GoodOccupants)
    if (block->Target.get() == &node) return block.Get();
  return nullptr;
}

// A box that is gone counts as done. So does a merchant's, which PullAndOpen leaves untapped:
// waiting for it to open would hold up the round.
bool HasReleasedAll(const Ref<ActivePullable>& box) {
  return !box || box->IsMerchantBox() || (box->IsOpen() && box->CountUnreleased() == 0);
}

// The shop or the pet that a node has opened, and whatever else came up meanwhile.
void AskScreensToClose() {
  const auto& screens = qzCanvasManager::Get()->CanvasStack;
  // Goes on only while each request takes exactly one screen off the stack. With three open, a
  // first close that leaves two leads to the next; a screen that refuses leaves three and ends the
  // loop, which could otherwise run forever.
  for (std::size_t open = screens.size(); open > 0 && screens.size() == open; --open)
    screens.back()->MaybeEscapeClose();
}

}  // namespace

void RobotController::OnStep() {
  if (DeveloperKeys::Pressed(Key{'5'})) {
    RobotActive = true;
    Start(TargetRoutine());
  }
  if (DeveloperKeys::Pressed(Key{'6'})) {
    RobotActive = false;
    StopRoutines();
    Fricter::Get()->CancelFriction();
    // A stopped routine can no longer restore the pace itself.
    Time::SetPace(1);
  }
}

void RobotController::NotifyCastComplete() {
  if (!RobotActive) return;
  AskScreensToClose();
  // Ends what is left of the last round, so that two rounds never run side by side.
  StopRoutines();
  Start(DelayedRepeat());
}

Routine RobotController::DelayedRepeat() {
  Log::Info("b");
  Time::SetPace(1);
  // Real seconds, so the pause lasts as long at any pace. Screens are asked again afterwards, as
  // one may have come up meanwhile.
  co_await RealSeconds{1};
  AskScreensToClose();
  Start(TargetRoutine());
}

// Counts real time, so a higher pace gives the game more time to play out but does not shorten the
// wait. The pace is set anew in each frame, in case other code changes it, and is left that way at
// the end: callers who want 1 must set it.
Routine RobotController::UnscaledWait(float timeToWait, float timeScale) {
  for (float waited = 0; waited < timeToWait; waited += Time::RealDelta()) {
    Time::SetPace(timeScale);
    co_await NextFrame{};
  }
  Log::Info("wait finished");
}

Routine RobotController::TargetRoutine() {
  constexpr float MostLead = 20;  // on the meter
  const Ref<FourthReeler> reeler = FourthReeler::Get();
  reeler->RequestPrestetch();
  co_await Seconds{0.1};
  reeler->RequestExpandOut(RoboCastOptions{});
  const std::shared_ptr<ColumnOccupant> target = DeepestNodeInReach();
  if (!target) co_return;

  Log::Info("aiming for " + target->WreckName);
  for (float lastGap = 0;;) {
    const ColumnOccupantVisualisation* block = BlockOf(*target);
    // Fast while the target has no block, slower once it has one, so that the hook moves less
    // between two frames and the press can be timed.
    Time::SetPace(block ? 3 : 10);
    if (block) {
      // The press counts a frame later: it may come as much too early as the hook gains in one.
      const float gap = block->MeterPosition() - reeler->CurrentYValue;
      // The lead is what the gap has shrunk by since the last frame: from 50 to 38 gives 12, from
      // 50 to 20 is cut to 20, and a growing gap gives 0. On the first pass lastGap is 0, so a
      // block still ahead gets no lead.
      const float lead = std::clamp(std::exchange(lastGap, gap) - gap, 0.f, MostLead);
      if (block->IsInRangeOfHookAtYPos(reeler->CurrentYValue, int(lead))) break;
    }
    // Checked after the chance to press: if the cast has ended without one, the routine gives up.
    if (!PlayerActivity::IsCasting()) co_return Log::Info("fail to catch..");
    co_await NextFrame{};
  }
  reeler->NotifyCatchAttempt();
  Start(PullAndOpen());
}

Routine RobotController::PullAndOpen() {
  Log::Info("waiting for ret");
  while (PlayerActivity::CurrentState() != GameState::OpeningBooty) {
    Time::SetPace(10);
    co_await NextFrame{};
  }
  co_await Seconds{0.05};
  // A copy, so that changes to the controller's list during the waits and taps cannot upset the
  // loops below. Three boxes add a wait of 0.15 seconds.
  const std::vector<Ref<ActivePullable>> boxes = CatchController::Get()->PullablesCaught;
  co_await Seconds{0.05 * double(boxes.size())};

  Log::Info("opening");
  for (const auto& box : boxes) {
    if (!box || box->IsMerchantBox()) continue;
    // Set before the tap, so that it already holds while the box handles it.
    box->RoboControl = true;
    box->Tappable_OnTap();
  }
  // At least one frame passes before the first check, and the pace is renewed until the last box
  // has let go of its contents.
  do {
    Time::SetPace(25);
    co_await NextFrame{};
  } while (!std::ranges::all_of(boxes, HasReleasedAll));
  Time::SetPace(1);
  Start(CollectItemsRobot());
}

Routine RobotController::CollectItemsRobot() {
  Log::Info("robo collect items");
  co_await UnscaledWait(0.2f);
  const std::vector<Ref<ActivePullable>> boxes = CatchController::Get()->PullablesCaught;
  for (const auto& box : boxes) {
    if (box && box->IsMerchantBox()) co_await RadoziRobot(box);
    // Checked again after the merchant's routine, during whose waits the box may have gone.
    if (!box) continue;
    // Copied for the same reason as the boxes: collecting may change the list while the loop
    // waits.
    const std::vector<Ref<ActiveLootItem>> items = box->Guts;
    for (const auto& item : items) {
      if (item && !item->Handled) co_await Collect(item);
      co_await Seconds{0.02};
    }
  }
}

// Chooses by display name, or by tag for eggs; an item without a record has an empty name and gets
// the plain tap at the end. Awaiting the chosen routine keeps the next item from being tapped
// while this one's screen is still being dealt with. The Ref is passed by value, so the routine
// keeps its own across its waits.
Routine RobotController::Collect(Ref<ActiveLootItem> item) {
  const LootItemTemplate* record = item->BaseTemplate;
  const std::string name = record ? record->DisplayName : "";
  if (name == "ReportCardSpecial") co_return co_await ReportCardRobot(item);
  if (name == "PerkSpecial") co_return co_await PerkRobot(item);
  if (name == "Mystery Hook") co_return co_await TreasureMapRobot(item);
  if (record && record->HasIdentityTag("Egg")) co_return co_await EggRobot(item);
  if (Contains(name, "Jingles Shoppe")) co_return co_await JinglesShoppeRobot(item);
  if (Contains(name, "Catalog")) co_return co_await CatalogRobot(item);
  item->tappable->Tap();
}

Routine RobotController::ReportCardRobot(Ref<ActiveLootItem> item) {
  item->Tappable_OnTap();
  // Gives the card time to come up before it is asked to close.
  co_await UnscaledWait(2);
  ReportCard::Get()->CloseRequest();
  co_await UnscaledWait(0.5f);
  Time::SetPace(1);
}

Routine RobotController::PerkRobot(Ref<ActiveLootItem> item) {
  item->Tappable_OnTap();
  co_await UnscaledWait(2);
  // Takes the first option, so there must be at least one by the end of the wait above.
  Perkflow::Get()->OptionSelected(*Perkflow::Get()->Options.at(0));
  co_await UnscaledWait(2);
  Perkflow::Get()->CloseRequest();
  co_await UnscaledWait(1);
  Time::SetPace(1);
}

Routine RobotController::TreasureMapRobot(Ref<ActiveLootItem> item) {
  Log::Info("tmr");
  item->Tappable_OnTap();
  co_await UnscaledWait(1);
  SingularMapSelector::Get()->NegatoryClick();
  co_await UnscaledWait(0.5f);
  Time::SetPace(1);
}

Routine RobotController::EggRobot(Ref<ActiveLootItem> item) {
  item->Tappable_OnTap();
  co_await UnscaledWait(0.2f);
  // Set by hand before QuickHooray, so the robot need not wait for the progress to grow.
  // PlaceClick follows after another half second.
  EggHatchAnimator::Get()->CurrentProgress = 101;
  EggHatchAnimator::Get()->QuickHooray();
  co_await UnscaledWait(0.5f);
  EggHatchAnimator::Get()->PlaceClick();
  co_await UnscaledWait(0.3f);
}

// Opens and closes at once without buying. Should the screen stay up, AskScreensToClose tries
// again when the cast is complete.
Routine RobotController::JinglesShoppeRobot(Ref<ActiveLootItem> item) {
  item->Tappable_OnTap();
  co_await UnscaledWait(0.2f);
  EventShopGui::Get()->CloseRequest();
}

Routine RobotController::CatalogRobot(Ref<ActiveLootItem> item) {
  item->Tappable_OnTap();
  co_await UnscaledWait(0.2f);
  FurnitureGui::Get()->CloseClick();
}

Routine RobotController::RadoziRobot(Ref<ActivePullable> box) {
  box->Tappable_OnTap();
  co_await UnscaledWait(1.5f);
  // Has to come before CloseRequest, which would otherwise meet a merchant with rerolls left.
  RaraGui::Get()->timesRerolled = 99;  // with none left she lets the player go
  RaraGui::Get()->CloseRequest();
  co_await UnscaledWait(0.5f);
  Time::SetPace(1);
}

}  // namespace omnira
