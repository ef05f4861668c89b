/*
 * Opens a box and sends out what it holds, one thing at a time, as a pile above it. The routine
 * first counts the opening and makes room in the view, then moves each thing from the contained
 * lists into Guts, and lastly collects them by itself if the player's stats allow that for this
 * tribe. Each collected item is struck from the pending catch, and the box finishes when nothing
 * is unreleased and everything in Guts is handled. Opened and Handled keep a second call from
 * repeating either end of this.
 */
#include <algorithm>
#include <utility>

#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchController.h"
#include "cast/catch/PullableLook.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "engine/tween/Tween.h"
#include "engine/world/Camera.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/definitions/Database.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/juice/CameraController.h"
#include "shell/juice/Ephemerals.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

// The items of a box stand one above the other; many stand closer, by turns to the left and to the right.
struct Pile {
  // Top is the height of the next item, Gap the drop to the one after it and Aside its sideways
  // shift.
  float Top, Gap, Aside;
};

// From a box at height -1, 3 items stand straight at 2, 1 and 0. Six would reach 5, so they start
// at 2.5 with gaps of 4 / 5 = 0.8 and end at -1.5.
Pile PileUp(float boxHeight, int items) {
  constexpr float Highest = 2.5f, RoomForMany = 4;
  const float top = boxHeight + float(items);
  if (top <= Highest) return {top, 1, 0};
  return {Highest, RoomForMany / float(items - 1), 0.45f};
}

}  // namespace

void ActivePullable::OpenAfter(float seconds) {
  AfterEvenIfHidden(seconds, [this] { Start(SpawnGuts()); });
}

Routine ActivePullable::SpawnGuts() {
  if (Opened) {
    Log::Info("some race has occursed between auto gut spawning and manual. bugging out");
    co_return;
  }
  // Set before the first wait, so a second routine started meanwhile stops at the check above.
  Opened = true;
  if (!wasOpenedBefore_) CountOpening();
  look_->Burst();
  ShakeCamera(0.3f, 0.2f);
  MaybeCheerForCoffeeBeans();
  // This and the cheer look at what is still inside, so both must run before the first release.
  MakeRoomForGuts();

  const bool isBeneathThePlayer =
      WreckHint && ThePlayer::Get()->GetAdvancementLevel().AdvancementLevel > WreckHint->BaseWreck->WreckID;
  const Vec3 place = Object().Position();
  // Measured once, since the number of unreleased things shrinks with each round of the loop.
  Pile pile = PileUp(place.Y, CountUnreleased());
  for (; CountUnreleased() > 0; pile.Top -= pile.Gap, pile.Aside = -pile.Aside) {
    ReleaseItem({place.X + pile.Aside, pile.Top});
    // At advancement level 5, a box from wreck 4 lets out ten items in about 0.1 seconds instead
    // of 1.
    co_await Seconds{isBeneathThePlayer ? 0.01 : 0.1};
  }
  // An empty box has no item that could report its collection, so it must finish itself.
  if (Guts.empty()) co_return Finish(false);
  if (IsAutocollected()) co_await CollectGuts();
}

// Something must be left inside: with both lists empty the message is used without a check. Each
// branch takes out what it hands over, which is what ends the loop in SpawnGuts.
void ActivePullable::MoveNextInto(ActiveLootItem& gut) {
  if (!ContainedItems.empty()) {
    gut.SyncToTemplate(Database::Get()->GetLootItemByName(ContainedItems.front()), LootItemSource::FromBox);
    ContainedItems.erase(ContainedItems.begin());
  } else if (!ContainedFragments.empty()) {
    gut.SyncToFragment(*ContainedFragments.front());
    ContainedFragments.erase(ContainedFragments.begin());
  } else {
    gut.SyncToMessage(*std::exchange(ContainedMessage, nullptr));
  }
}

// There is no wait between leaving the contained list and joining Guts, so NotifyCollected can't
// find the box empty while an item is between the two.
void ActivePullable::ReleaseItem(Vec3 place) {
  ActiveLootItem& gut = ActiveLootItem::Create(nullptr);
  MoveNextInto(gut);
  gut.ActivateRarityParticles();
  gut.PullableParent = this;
  gut.Object().SetPosition(Object().Position());
  tween::MoveTo(&gut.Object(), place, 0.3f).With(Ease::OutBack);
  Guts.push_back(&gut);
}

void ActivePullable::CountOpening() {
  HintedBackreference->didBeginTouch = true;  // also where a neighbour's touch did it
  ThePlayer& player = *ThePlayer::Get();
  const auto count = [&](const std::string& counter) {
    player.IncrementSimpleMaximumStat(counter);
    player.IncrementSimpleMaximumStat(Counters::Lifetime(counter));
  };
  const std::string& tribe = PullableTemplate->BaseTemplate->PrimaryTag;
  if (TotalTouches == 1) count(tribe + Counters::BoxesOpenedInSingleTouch);
  count(tribe + Counters::BoxesOpened);
  count(Counters::BoxesOpened);
  // Comes after the counting, so that what was cached before the counters changed isn't kept.
  BattlefieldFilter::Get()->InvalidateTechMultiCache();
}

void ActivePullable::MaybeCheerForCoffeeBeans() const {
  const auto beans = std::ranges::count(ContainedItems, "Coffee Bean");
  // Three beans alone cheer; a single bean, or two beans beside a coin, don't.
  if (beans > 1 && beans == std::ssize(ContainedItems))
    GenericCentralNotification::SelfInstantiateAndGoWithText("Oops, All Coffee Beans");
}

// Many items reach higher than the view.
void ActivePullable::MakeRoomForGuts() {
  // The larger number must stand first, because the first match wins: 9 items get a zoom of 1.4, 7
  // get 1.3 and 5 change nothing.
  constexpr struct {
    int Items;
    float Zoom, Height;
  } Rooms[] = {{8, 1.4f, 2.4f}, {6, 1.3f, 2}};
  const auto room =
      std::ranges::find_if(Rooms, [&](const auto& each) { return CountUnreleased() >= each.Items; });
  if (room == std::end(Rooms)) return;
  // A camera that already shows more isn't brought closer.
  DueToGutsMyDesiredOrtho = std::max(Camera::Get()->Size(), Helpers::HomeOrthoSize * room->Zoom);
  DueToGutsMyDesiredYPosIs = Constants::YCameraHeight * room->Height;
  WorldPageManager& pages = *WorldPageManager::Get();
  // The page must take in the new wishes before the camera reads its zoom and position below. A
  // box out of sight still changes its page but doesn't move the camera.
  pages.PageDimensionsNeedChangingForPullable(*this);
  if (!pages.AmIVisible(*this)) return;
  CameraController::Get()->GoCustomSize(pages.ViewedPage().ZoomLevelRequired, 0.3f);
  CameraController::Get()->GoToCustomView(pages.ViewedPage().pos, 0.1f);
}

bool ActivePullable::IsAutocollected() const {
  constexpr std::pair<std::string_view, FilterRequest> Tribes[] = {
      {"Coin", FilterRequest::CoinAutoclick},
      {"Gem", FilterRequest::GemAutoclick},
      {"Fossil", FilterRequest::FossilAutoclick}};
  const auto tribe = std::ranges::find(Tribes, PullableTemplate->BaseTemplate->PrimaryTag,
                                       &std::pair<std::string_view, FilterRequest>::first);
  // Items of a box opened by luck are left to the player, whatever the stats say.
  return !RoboControl && tribe != std::end(Tribes) && Stat(tribe->second) != 0;
}

// Taps are blocked first, so the player and the routine don't reach for the same item. Those that
// can't be collected automatically become tappable again in their turn. Guts mustn't grow during
// the waits, as the loop is still walking it; SpawnGuts calls this only after the last release.
Routine ActivePullable::CollectGuts() {
  const auto letTap = [](const ActiveLootItem& gut, bool may) {
    if (auto* collider = gut.Object().Find<Collider>()) collider->SetEnabled(may);
  };
  for (const auto& gut : Guts)
    if (gut) letTap(*gut, false);
  co_await Seconds{0.2};
  for (const auto& gut : Guts) {
    // Checked again for each item, as it may have been handled or destroyed during a wait.
    if (!gut || gut->Handled) continue;
    if (gut->AllowsAutoclick()) {
      gut->Tappable_OnTap();
      co_await Seconds{0.1};
    } else {
      letTap(*gut, true);
    }
  }
}

void ActivePullable::BlowUp() {
  // An opening that is still scheduled will then stop at its first check and release nothing.
  Opened = true;
  collider_->SetEnabled(false);
  look_->GoUpInSmoke();
  ShakeCamera(0.4f, 0.3f);
  Finish(false);
}

void ActivePullable::OpenByLuck() {
  RoboControl = true;
  // SpawnGuts doesn't touch the collider, so it is turned off here.
  collider_->SetEnabled(false);
  look_->ShowLuck();
  Start(SpawnGuts());
}

void ActivePullable::NotifyCollected(ActiveLootItem& item, bool onlyMarkAsDirtyDontProcessCollection) {
  if (std::exchange(item.IsInPendingCatch, false)) ForgetItem(item.BaseTemplate->DisplayName);
  const auto isHandled = [](const Ref<ActiveLootItem>& gut) { return !gut || gut->Handled; };
  // While the pile is still coming out, all the items so far may be handled already, and the box
  // must not finish then.
  if (onlyMarkAsDirtyDontProcessCollection || CountUnreleased() > 0) return;
  if (std::ranges::all_of(Guts, isHandled)) Finish(false);
}

void ActivePullable::ForgetItem(std::string_view displayName) {
  auto& items = HintedBackreference->items;
  // Only one entry of that name goes: of two equal items, the other is still remembered.
  if (const auto item = std::ranges::find(items, displayName); item != items.end()) items.erase(item);
  if (items.empty()) ForgetInPendingCatch();
}

bool ActivePullable::ForgetInPendingCatch() {
  auto& pending = ThePlayer::Get()->data.nPendingCatch;
  return pending && std::erase(pending->HintedPullables, HintedBackreference) > 0;
}

void ActivePullable::Finish(bool forceReseek) {
  // The flag is set before the controller is told, so a repeated call does nothing.
  if (std::exchange(Handled, true)) return;
  ForgetInPendingCatch();
  CatchController::Get()->NotifyBoxComplete(*this, forceReseek);
  DestroyBox(1);
}

void ActivePullable::DestroyBox(float afterTime) {
  DestroyAfter(Object(), afterTime);
}

}  // namespace omnira
