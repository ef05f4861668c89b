/*
 * Keeps a row of camera positions and moves the camera between them. The order in LivePages is the
 * order from left to right: one page for each active mechanic, the island, then the pages of
 * boxes. currentlyviewingpage is an index into that row, so code that adds or removes pages has to
 * correct it before ViewedPage is used again. Moves to another page set the index first, then send
 * the camera there and refresh the pips.
 */
#include "focus/pages/WorldPageManager.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <ranges>
#include <string>
#include <utility>

#include "cast/catch/ActivePullable.h"
#include "cast/launch/CastButton.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "engine/scene/Log.h"
#include "engine/tween/Ease.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/CameraController.h"

namespace omnira {
namespace {

constexpr float SeekSeconds = 0.2f;

// An empty reference counts as finished, so callers can pass lists with gaps.
bool IsUnfinished(const Ref<ActivePullable>& box) {
  return box && !box->IsFinished();
}

bool Shows(const WorldPage& page, const ActivePullable& box) {
  return std::ranges::any_of(page.Contents, [&](const auto& shown) { return shown == &box; });
}

}  // namespace

// With two mechanics the pages stand at -14 and -7 and the island at 0, which gives the island
// index 2. Without boxes the island is the last page and so the one gone to.
void WorldPageManager::Repage(const std::vector<Ref<ActivePullable>>& boxes) {
  constexpr float MechanicPagesApart = 7;
  LivePages.clear();
  for (int i = int(LeagueMechanicManager::GetActiveMechanics().size()); i > 0; --i) {
    LivePages.emplace_back().pos.X = -MechanicPagesApart * float(i);
  }
  LivePages.emplace_back();
  AddBoxPages(boxes);
  currentlyviewingpage = int(LivePages.size()) - 1;
  Seek(SeekSeconds);
  UpdatePageDisplay();
}

// From the last box on, each page takes the next one that has none yet into its middle, or to its right.
void WorldPageManager::AddBoxPages(const std::vector<Ref<ActivePullable>>& boxes) {
  constexpr float BoxPageHeight = 1.4f;
  // Keeps all boxes for looking up neighbours, while remaining holds only those without a page.
  // For boxes 0 to 3 the first round shows 2, 3 and 1. The second has only 0 left, puts it in the
  // middle and shows 1 again to its right. Of two boxes with the same XIndex the later one counts.
  std::map<int, Ref<ActivePullable>> all;
  for (const auto& box : boxes | std::views::filter(IsUnfinished)) all[box->XIndex] = box;

  const auto firstBoxPage = LivePages.size();
  for (auto remaining = all; !remaining.empty();) {
    const int last = remaining.rbegin()->first;
    const int middle = remaining.contains(last - 1) ? last - 1 : last;
    WorldPage page;
    page.pos = {all[middle]->Object().Position().X, BoxPageHeight, Constants::CameraZ};
    for (const int index : {middle, middle + 1, middle - 1}) {
      if (const auto box = all.find(index); box != all.end()) page.Contents.push_back(box->second);
      remaining.erase(index);
    }
    // Pages are made from right to left, so each goes in front of the box pages made before it.
    LivePages.insert(LivePages.begin() + std::ptrdiff_t(firstBoxPage), std::move(page));
  }
}

// Goes backwards, so an erased page doesn't shift those still to be checked, and stops before the
// island, whose page has no boxes and would otherwise go too. The departing box is left out by
// name, whether or not it counts as finished yet.
void WorldPageManager::PeriRepage(ActivePullable& departing, bool forceReseek) {
  const auto isLeft = [&](const auto& box) { return IsUnfinished(box) && box != &departing; };
  bool isViewedGone = false;
  for (int i = int(LivePages.size()) - 1; i > GetIslandPageIndex(); --i) {
    if (std::ranges::any_of(LivePages[i].Contents, isLeft)) continue;
    LivePages.erase(LivePages.begin() + i);
    if (i == currentlyviewingpage) isViewedGone = true;
    // The viewed page moves one place down when one to its left goes: from index 4 to 3 when page
    // 3 is erased.
    if (i < currentlyviewingpage) --currentlyviewingpage;
  }
  if (isViewedGone) currentlyviewingpage = int(LivePages.size()) - 1;
  UpdatePageDisplay();
  // Before Seek, which reads the position and zoom that this sets.
  if (forceReseek) PageDimensionsNeedChangingForPullable(departing);
  if (forceReseek || isViewedGone) Seek(SeekSeconds);
}

// Works out zoom and height from the home values each time, so a page also shrinks back once its
// boxes need less. The neediest box on a page decides. Neighbouring pages can share the box, so
// the search doesn't stop at the first.
void WorldPageManager::PageDimensionsNeedChangingForPullable(const ActivePullable& box) {
  constexpr int MostCombosBesideBoxes = 5;
  constexpr float ZoomWithMoreCombos = 1.3f;
  const bool hasManyCombos = int(CombinedLootDisplay::Get()->LiveCGDs.size()) > MostCombosBesideBoxes;
  for (WorldPage& page : LivePages) {
    if (!Shows(page, box)) continue;
    page.ZoomLevelRequired = Helpers::HomeOrthoSize * (hasManyCombos ? ZoomWithMoreCombos : 1);
    page.pos.Y = Constants::YCameraHeight;
    for (const auto& each : page.Contents) {
      if (!each) continue;
      page.ZoomLevelRequired = std::max(page.ZoomLevelRequired, each->DueToGutsMyDesiredOrtho);
      page.pos.Y = std::max(page.pos.Y, each->DueToGutsMyDesiredYPosIs);
    }
  }
}

// The world follows the finger, so a swipe to the left moves the camera right. The offset is added
// to the page's own position and so doesn't pile up from call to call. On the first page, a swipe
// of 0.5 to the right gives 0.6 * 0.75, a pull of 0.45 that leads nowhere.
void WorldPageManager::DragsOccuring(float scaledChange) {
  const bool isToTheRight = scaledChange < 0;
  const bool leadsOn = isToTheRight ? CanMoveWorldRight() : CanMoveWorldLeft();
  const float way = Eased(leadsOn ? Ease::OutSine : Ease::OutQuad, std::abs(scaledChange));
  const float farthest = leadsOn ? 1 : 0.6f;
  const Vec3 offset{(isToTheRight ? farthest : -farthest) * way, 0};
  CameraController::Get()->StandAt(ViewedPage().pos + offset);
}

// It takes more than half of the scale to turn the page; exactly 0.5 falls back. The two
// conditions need opposite signs, so one swipe turns at most one page.
void WorldPageManager::CompleteDrag(float scaledChange) {
  constexpr float SettleSeconds = 0.05f;
  const int before = currentlyviewingpage;
  if (scaledChange < -0.5f && CanMoveWorldRight()) ++currentlyviewingpage;
  if (scaledChange > 0.5f && CanMoveWorldLeft()) --currentlyviewingpage;
  Seek(currentlyviewingpage == before ? SettleSeconds : SeekSeconds);
  UpdatePageDisplay();
  LeadBackToBoxes(before);
}

// With boxes still closed, the cast button shows the way to them from where none is seen.
void WorldPageManager::LeadBackToBoxes(int pageBefore) {
  if (PlayerActivity::CurrentState() != GameState::OpeningBooty) return;
  if (currentlyviewingpage <= GetIslandPageIndex()) {
    CastButton::Get()->ShowCast();
  } else if (pageBefore <= GetIslandPageIndex()) {
    // Only on coming from the island's side: going from one page of boxes to another leaves the
    // button as it is.
    CastButton::Get()->HideCast();
  }
}

bool WorldPageManager::AmIVisible(const ActivePullable& box) const {
  return Shows(ViewedPage(), box);
}

void WorldPageManager::SeekToIdol() {
  // With no active mechanic, page 0 is the island itself.
  currentlyviewingpage = 0;
  Seek(SeekSeconds);
  UpdatePageDisplay();
}

void WorldPageManager::SeekToIsland() {
  // The old page is kept because LeadBackToBoxes has to know where the player came from.
  const int before = std::exchange(currentlyviewingpage, GetIslandPageIndex());
  Seek(SeekSeconds);
  UpdatePageDisplay();
  LeadBackToBoxes(before);
}

void WorldPageManager::OnStep() {
  if (DeveloperKeys::Pressed(Key::Left)) StepBy(-1);
  if (DeveloperKeys::Pressed(Key::Right)) StepBy(1);
}

void WorldPageManager::StepBy(int pages) {
  const int before = currentlyviewingpage;
  // Steps beyond either end stay on the first or last page.
  currentlyviewingpage = std::clamp(before + pages, 0, int(LivePages.size()) - 1);
  Log::Info("going from " + std::to_string(before) + "to " + std::to_string(currentlyviewingpage));
  Seek(SeekSeconds);
  UpdatePageDisplay();
}

// Counts the mechanics as they are now, while LivePages holds those of the last Repage. When their
// number changes, Repage has to follow, or the index points at another page.
int WorldPageManager::GetIslandPageIndex() const {
  return int(LeagueMechanicManager::GetActiveMechanics().size());
}

void WorldPageManager::Seek(float seconds) {
  CameraController::Get()->GoToCustomView(ViewedPage().pos, seconds);
  CameraController::Get()->GoCustomSize(ViewedPage().ZoomLevelRequired, SeekSeconds);
}

void WorldPageManager::UpdatePageDisplay() {
  constexpr float Faint = 0.25f;
  // Runs over the pips and not the pages, so pages beyond the last pip simply have none.
  for (int i = 0; i < int(PagePips.size()); ++i) {
    PagePips[i]->Object().SetActive(i < int(LivePages.size()));
    PagePips[i]->SetAlpha(i == currentlyviewingpage ? 1 : Faint);
  }
}

}  // namespace omnira
