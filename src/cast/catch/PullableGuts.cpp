/*
 * Empties a caught box into a pile of loot above it, one item after another. The routine first
 * looks at the full box, to cheer and to widen the view, and then takes the contents away piece by
 * piece, so both of those steps must come before the first release. Released items are listed in
 * the box's Guts, which the last step walks through to tap them for the player. A box that
 * released nothing is finished at once.
 */
#include "cast/catch/PullableGuts.h"

#include <algorithm>
#include <string_view>
#include <utility>
#include <vector>

#include "cast/catch/ActivePullable.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/tween/Tween.h"
#include "engine/world/Camera.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/definitions/Database.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/juice/CameraController.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

// From the top down: one above the other, and many closer together, by turns to the right and to the left.
std::vector<Vec3> PileUp(Vec3 box, int items) {
  // With the box at height -2, four items lie at 2, 1, 0 and -1. Nine would reach 7, so they start
  // at 2.5 instead and lie 4 / 8 = 0.5 apart down to -1.5, alternating 0.45 to either side.
  constexpr float Highest = 2.5f, RoomForMany = 4;
  const float top = box.Y + float(items);
  const bool areMany = top > Highest;
  const float gap = areMany ? RoomForMany / float(items - 1) : 1;
  float aside = areMany ? 0.45f : 0;
  std::vector<Vec3> places;
  for (int i = 0; i < items; ++i, aside = -aside)
    places.push_back({box.X + aside, std::min(top, Highest) - gap * float(i)});
  return places;
}

bool AreAutocollected(const PullableTemplate& kind) {
  constexpr std::pair<std::string_view, FilterRequest> Tribes[] = {
      {"Coin", FilterRequest::CoinAutoclick},
      {"Gem", FilterRequest::GemAutoclick},
      {"Fossil", FilterRequest::FossilAutoclick}};
  return std::ranges::any_of(
      Tribes, [&](const auto& tribe) { return tribe.first == kind.PrimaryTag && Stat(tribe.second) != 0; });
}

}  // namespace

ActivePullable& PullableGuts::Box() const {
  return Object().Get<ActivePullable>();
}

Routine PullableGuts::SpawnGuts() {
  ActivePullable& box = Box();
  MaybeCheerForCoffeeBeans();
  MakeRoom();
  const AugmentedWreckTemplate* wreck = box.WreckHint;
  // Boxes of a wreck whose ID is below the player's level give their items ten times as fast.
  const bool isBeneathThePlayer =
      wreck && ThePlayer::Get()->GetAdvancementLevel().AdvancementLevel > wreck->BaseWreck->WreckID;
  // The places are worked out once, before the loop, because each release takes something out of
  // the box.
  for (const Vec3 place : PileUp(Object().Position(), box.CountUnreleased())) {
    ReleaseItem(place);
    co_await Seconds{isBeneathThePlayer ? 0.01 : 0.1};
  }
  if (box.Guts.empty()) co_return box.Finish(false);
  if (!box.RoboControl && AreAutocollected(*box.PullableTemplate->BaseTemplate)) co_await CollectGuts();
}

void PullableGuts::ReleaseItem(Vec3 place) const {
  ActiveLootItem& gut = ActiveLootItem::Create(nullptr);
  MoveNextInto(gut, Box());
  gut.ActivateRarityParticles();
  gut.PullableParent = &Box();
  gut.Object().SetPosition(Object().Position());
  tween::MoveTo(&gut.Object(), place, 0.3f).With(Ease::OutBack);
  Box().Guts.push_back(&gut);
}

void PullableGuts::MoveNextInto(ActiveLootItem& gut, ActivePullable& box) {
  if (!box.ContainedItems.empty()) {
    HintedPullable& saved = *box.HintedBackreference;
    // Items leave from the front, so the difference in size is the index of the next one in the
    // saved record: 5 saved and 3 left gives place 2. The look is stored only when the record has
    // none for that place yet, which keeps looks in step with items.
    const std::size_t place = saved.items.size() - box.ContainedItems.size();
    gut.SyncToTemplate(Database::Get()->GetLootItemByName(box.ContainedItems.front()),
                       LootItemSource::FromBox, saved.LookOf(place));
    if (place == saved.looks.size()) saved.looks.push_back(gut.Look());
    box.ContainedItems.erase(box.ContainedItems.begin());
  } else if (!box.ContainedFragments.empty()) {
    gut.SyncToFragment(*box.ContainedFragments.front());
    box.ContainedFragments.erase(box.ContainedFragments.begin());
  } else {
    // The message comes last and is taken out as it is shown. It is dereferenced unchecked, so a
    // call needs something in the box that is still unreleased.
    gut.SyncToMessage(*std::exchange(box.ContainedMessage, nullptr));
  }
}

void PullableGuts::MaybeCheerForCoffeeBeans() const {
  const auto& items = Box().ContainedItems;
  // Counts only if there are at least two beans and no other item beside them.
  const auto beans = std::ranges::count(items, "Coffee Bean");
  if (beans > 1 && beans == std::ssize(items))
    GenericCentralNotification::SelfInstantiateAndGoWithText("Oops, All Coffee Beans");
}

// Many items reach higher than the view.
void PullableGuts::MakeRoom() const {
  constexpr struct {
    int Items;
    float Zoom, Height;
  } Rooms[] = {{8, 1.4f, 2.4f}, {6, 1.3f, 2}};
  ActivePullable& box = Box();
  // The largest room stands first and the first match wins: 8 or more items get zoom 1.4, 6 or 7
  // get 1.3, and fewer leave the camera alone.
  const auto room =
      std::ranges::find_if(Rooms, [&](const auto& each) { return box.CountUnreleased() >= each.Items; });
  if (room == std::end(Rooms)) return;
  // The current camera size is the lower bound, so a view that is already wider is not narrowed.
  box.DueToGutsMyDesiredOrtho = std::max(Camera::Get()->Size(), Helpers::HomeOrthoSize * room->Zoom);
  box.DueToGutsMyDesiredYPosIs = Constants::YCameraHeight * room->Height;
  WorldPageManager& pages = *WorldPageManager::Get();
  pages.PageDimensionsNeedChangingForPullable(box);
  if (!pages.AmIVisible(box)) return;
  CameraController::Get()->GoCustomSize(pages.ViewedPage().ZoomLevelRequired, 0.3f);
  CameraController::Get()->GoToCustomView(pages.ViewedPage().pos, 0.1f);
}

Routine PullableGuts::CollectGuts() {
  const auto letTap = [](const ActiveLootItem& gut, bool may) {
    if (auto* collider = gut.Object().Find<Collider>()) collider->SetEnabled(may);
  };
  // Works on a copy of the list, since the routine pauses between taps. For the same reason each
  // item is tested again when its turn comes: it may be gone or handled by then. Colliders are off
  // meanwhile, and come back on only for items that may not be tapped automatically.
  const auto guts = Box().Guts;
  for (const auto& gut : guts)
    if (gut) letTap(*gut, false);
  co_await Seconds{0.2};
  for (const auto& gut : guts) {
    if (!gut || gut->Handled) continue;
    if (gut->AllowsAutoclick()) {
      gut->Tappable_OnTap();
      co_await Seconds{0.1};
    } else {
      letTap(*gut, true);
    }
  }
}

}  // namespace omnira
