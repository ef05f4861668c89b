/*
 * Runs a combo batch from the first collected item to its payout. Items reach LiveItems through
 * AddLootItem, and the next late step scans them and rebuilds the rows. DoBatchFinish turns the
 * result into promised gains, and a routine then moves the panel, lets everything fly out and
 * pays. GoDormant clears the batch and opens the next one with items that came meanwhile. The
 * stage goes from Open to Owed to FlyingOut and decides where new items go.
 */
#include "columns/combos/CombinedLootDisplay.h"

#include <algorithm>
#include <span>
#include <utility>

#include "columns/loot/ActiveLootItem.h"
#include "columns/loot/HomeFlight.h"
#include "engine/scene/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Rectangle.h"
#include "engine/world/Camera.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/Helpers.h"
#include "foundation/Transforms.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/records/Lessons.h"
#include "session/input/InputManager.h"
#include "shell/bus/EventPublisher.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/CameraController.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

constexpr float HomeY = 390;
constexpr int RowsBesideBoxes = 5;
constexpr float RoomyZoom = Helpers::HomeOrthoSize * 1.3f;

void Disappear(Graphic& part) {
  tween::FadeTo(&part, 0, 0.1f);
}

// Of very many kinds the last ones, which pay gold, share a row.
std::size_t CountRowsAlone(std::span<const ComboBatch::Made> combos) {
  constexpr std::size_t MostRows = 24;
  if (combos.size() <= MostRows) return combos.size();
  // Relies on the scan's order, with lump sums last. Of 30 combos with gold from index 10 on, 23
  // stand alone and 7 share a row; with gold from 26 on, 26 stand alone. Without gold none share.
  const auto gold = std::ranges::find(combos, ComboTemplate::LumpSum,
                                      [](const ComboBatch::Made& each) { return each.Combo->ComboType; });
  return std::max(MostRows - 1, std::size_t(gold - combos.begin()));
}

}  // namespace

void CombinedLootDisplay::StartBatch() {
  if (InBatch) return Log::Warning("Asked to start batch but in a batch");
  InBatch = true;
  // A fresh saved list, which AddLootItem dereferences, so a batch must be started before an item
  // is added.
  ThePlayer::Get()->data.CurrentCombiner.emplace();
  Panel->SetActive(true);
  Panel->SetLocalScale(1);
  Panel->Get<Rectangle>().SetAnchoredPosition({0, HomeY});
  FadeIn(*BackgroundImage, 0.2f);
  FadeIn(*TreasureHeader, 0.2f);
  BackgroundImage->Object().SetLocalScale(1);
  BackgroundImage->Frame().SetSize({700, 1});
  // The row of singles stays at the front for the whole batch. JigTheRecipes counts on it when it
  // takes the combo rows from the second on.
  LiveCGDs.emplace_back(&Layouts::Make<ComboGroupDisplay>(Panel.Get()));
  LiveCGDs.front()->YouAreSingle();
  FadeIn(*LiveCGDs.front()->RowBack, 0.2f);
  // Has the next late step lay out the panel even if no item has arrived yet.
  hasNewItems_ = true;
}

void CombinedLootDisplay::ConsumeMe(ActiveLootItem& item) {
  if (!InBatch) StartBatch();
  item.LeaveWorld();
  tween::FadeTo(item.IconRenderer.Get(), 0, 0.1f).Delay(0.2f);
  tween::MoveTo(&item.Object(), {0, 4}, 0.3f)
      .With(Ease::InBack)
      .OnEnd({this, &CombinedLootDisplay::PunchPanel});
  // Drops arrivals that were already paid, so the list holds only what DoBatchFinish may still
  // have to hurry.
  std::erase_if(arrivals_, [](const PendingGains::Gain& arrival) { return arrival.IsPaid(); });
  // The item counts once this promise is paid. It captures the template and not the flying item,
  // so it doesn't depend on that object.
  arrivals_.push_back(
      PendingGains::Get()->Promise([record = item.BaseTemplate] { Get()->AddLootItem(*record); }));
  // Paid after 0.2 seconds or by DoBatchFinish, whichever is sooner. The other may still call Pay,
  // so a second Pay must do nothing.
  AfterEvenIfHidden(0.2, [arrival = arrivals_.back()] { arrival.Pay(); });
}

void CombinedLootDisplay::PunchPanel() {
  if (stage_ == Stage::Open) tween::PunchScale(Panel.Get(), {0.1f, 0.1f}, 0.1f);
}

void CombinedLootDisplay::AddLootItem(const LootItemTemplate& item) {
  // The batch has been counted by now, so an item added to LiveItems would vanish unpaid with it.
  // GoDormant feeds the queue into the next batch.
  if (stage_ != Stage::Open) {
    nextItems_.push_back(&item);
    return;
  }
  if (!InBatch) StartBatch();
  // Kept twice: this list is what ComboBatch::PaySaved pays from, while LiveItems is what gets
  // scanned.
  ThePlayer::Get()->data.CurrentCombiner->CurrentItems.push_back(item);
  LiveItems.push_back(&item);
  hasNewItems_ = true;
}

// Matches and lays out together what has come in this frame. A combo that is still there keeps its row.
void CombinedLootDisplay::JigTheRecipes() {
  // Several items in a frame cost one scan, and calls with nothing new return at once.
  if (!std::exchange(hasNewItems_, false)) return;
  made_ = ComboBatch::DoScan(LiveItems);
  made_.RegisterDiscoveries();
  std::vector<Ref<ComboGroupDisplay>> before(LiveCGDs.begin() + 1, LiveCGDs.end());
  LiveCGDs.resize(1);
  LiveCGDs.front()->TakeNew(made_);
  const std::span<const ComboBatch::Made> combos = made_.Combos;
  const std::size_t rows = CountRowsAlone(combos);
  for (const ComboBatch::Made& each : combos.first(rows)) {
    LiveCGDs.push_back(TakeRowFor(*each.Combo, before));
    LiveCGDs.back()->TakeGroup(each);
  }
  if (rows < combos.size()) {
    LiveCGDs.emplace_back(&Layouts::Make<ComboGroupDisplay>(Panel.Get()));
    LiveCGDs.back()->TakeRest(combos.subspan(rows));
  }
  // What is left in the list are rows whose combo no longer comes out of the scan.
  for (const auto& row : before) row->Object().Destroy();
  ArrangeRows();
}

Ref<ComboGroupDisplay> CombinedLootDisplay::TakeRowFor(const ComboTemplate& combo,
                                                       std::vector<Ref<ComboGroupDisplay>>& from) {
  const auto old = std::ranges::find(from, &combo, [](const auto& row) { return row->ComboIdentity; });
  if (old == from.end()) return &Layouts::Make<ComboGroupDisplay>(Panel.Get());
  const Ref<ComboGroupDisplay> row = *old;
  // Taken out once matched, because a combo made twice has two rows and each must be reused just
  // once.
  from.erase(old);
  return row;
}

// The scan has found the best combos first.
void CombinedLootDisplay::ArrangeRows() {
  const int rows = int(LiveCGDs.size());
  for (int i = 0; i < rows; ++i) {
    LiveCGDs[i]->SetDisplayIndex(i, rows);
    // Each row in turn becomes the last child, which leaves the children in the order of LiveCGDs.
    LiveCGDs[i]->Object().SetSiblingIndex(int(Panel->Children().size()) - 1);
  }
  SetAnchoredY(TreasureHeader->Frame(), rows > 1 ? 170 : 150);
  if (rows > 1 && !CombosHeader->Object().Active()) FadeIn(*CombosHeader, 0.2f);
  if (rows == 1) CombosHeader->Object().SetActive(false);
  DoBackerScaleForComboCount();
  if (rows > RowsBesideBoxes) ZoomHomeView(RoomyZoom);
}

// No larger than its rows: the items of a tall box stand right below.
void CombinedLootDisplay::DoBackerScaleForComboCount() {
  constexpr float Top = 232, Margin = 18;
  float bottom = Top;
  for (const auto& row : LiveCGDs) bottom = std::min(bottom, row->Bottom());
  // With the lowest row ending at -60 the height is 232 + 60 + 18 = 310.
  tween::SizeTo(&BackgroundImage->Frame(), {700, Top - bottom + Margin}, 0.2f);
}

// Many combos need more room than the pages of the home view have.
void CombinedLootDisplay::ZoomHomeView(float size) {
  // A page with contents keeps a larger zoom of its own; an empty one takes the size as given.
  for (WorldPage& page : WorldPageManager::Get()->LivePages)
    page.ZoomLevelRequired = page.Contents.empty() ? size : std::max(size, page.ZoomLevelRequired);
  if (Camera::Get()->Size() != size) CameraController::Get()->GoCustomSize(size, 0.1f);
}

void CombinedLootDisplay::DoBatchFinish(bool force) {
  if (!InBatch) return Log::Error("Asked to complete batch but I wasnt in one");
  // The boxes are gone, and nothing else remembers the batch.
  for (const PendingGains::Gain& arrival : std::exchange(arrivals_, {})) arrival.Pay();
  // The batch is already being paid. The arrivals paid above have gone to the queue for the next
  // one.
  if (stage_ != Stage::Open) return;
  // Before the lesson check, so that a batch held back still shows its last items.
  JigTheRecipes();
  if (!force && LessonGates::ShouldWaitOnTutorialBatchFinish()) return;
  OweBatch();
  hiding_ = Start(DoPreBFDelay());
}

// Counted and owed in one step, so that no save holds one without the other.
void CombinedLootDisplay::OweBatch() {
  // Makes sure that made_ covers every item in LiveItems before the saved list is cleared.
  JigTheRecipes();
  stage_ = Stage::Owed;
  // These items are now covered by promised gains; left here, PaySaved would pay them again.
  ThePlayer::Get()->data.CurrentCombiner->CurrentItems.clear();
  // One gain for the singles, then one for each entry in Combos, in the order of the rows. FlyOut
  // hands them out by that order.
  for (const OwedGain& gain : made_.PayOut()) payments_.push_back(PendingGains::Get()->Promise(gain));
  // HideAll pays this as its last step, which is what closes the batch.
  show_ = PendingGains::Get()->Promise([] { Get()->GoDormant(); });
  made_.Count();
}

Routine CombinedLootDisplay::DoPreBFDelay() {
  co_await Seconds{0.4};  // the last item may still be flying in
  CompleteBatch();
}

void CombinedLootDisplay::CompleteBatch() {
  if (!InBatch) return Log::Error("Asked to complete batch but I wasnt in one");
  // Replaces the handle of the delay that led here, so GoDormant stops the routine that is
  // current.
  hiding_ = Start(HideAll());
}

// Takes about 2.4 seconds from here to the closing of the batch.
Routine CombinedLootDisplay::HideAll() {
  co_await Seconds{2.0 / 15};
  tween::MoveAnchoredTo(&Panel->Get<Rectangle>(), {0, 250}, 1).With(Ease::InOutSine);
  co_await Seconds{0.25};
  for (const auto& row : LiveCGDs) row->StopParticles();
  co_await Seconds{0.25};

  // Noted half a second into the panel's move, a third of a second before FlyOut compares them
  // with where things are then. The order, a row's items and then its value, must match FlyOut's.
  // New items can't disturb the rows in between, since they are queued.
  std::vector<Vec3> places;
  for (const auto& row : LiveCGDs) {
    for (const auto& item : row->ItemsInCombo) places.push_back(item->Object().Position());
    places.push_back(row->ComboValueText->Object().Position());
  }
  tween::ScaleTo(Panel.Get(), 0.8f, 1).With(Ease::OutBack);
  co_await Seconds{1.0 / 6};
  Jukebox::Get()->Play("smoke_whoosh_16");
  co_await Seconds{1.0 / 6};
  FlyOut(places);
  co_await Seconds{0.7};
  ShowUpgradesLesson();
  co_await Seconds{0.75};
  show_.Pay();
}

// Everything swings out against the way it has come since it stood at these places. What a row makes is paid
// when its value arrives.
void CombinedLootDisplay::FlyOut(const std::vector<Vec3>& places) {
  // From here ShowsPanel is false.
  stage_ = Stage::FlyingOut;
  Disappear(*BackgroundImage);
  Disappear(*TreasureHeader);
  Disappear(*CombosHeader);
  tween::ScaleTo(&BackgroundImage->Object(), 2, 0.4f);
  ShakeCamera(0.2f, 0.3f);

  const InputManager& buttons = *InputManager::Get();
  const Vec3 shop = buttons.ShopButton->Object().Position();
  const Vec3 level = buttons.PrestigeButton->Object().Position();
  auto place = places.begin();
  auto payment = payments_.begin();
  const auto fly = [&](auto& look, Vec3 home) {
    SceneObject& object = look.Object();
    // The curve ends at 0.4, so the flight starts from a scale of 1.6.
    object.SetLocalScale(4 * ItemScaleCurve.At(1));
    // The earlier place minus the present one points back along the panel's move. Each call uses
    // up one place.
    return FlyHome(object, look, *place++ - object.Position(), home);
  };
  for (const auto& row : LiveCGDs) {
    for (const auto& item : row->ItemsInCombo)
      fly(*item->MyImage, shop).OnEnd({InputManager::Get().Get(), &InputManager::PunchShopButton});
    // The last row takes all payments that remain, as it may stand for many combos. With 30 combos
    // and 23 alone there are 25 rows and 31 payments, and the last row gets 7.
    const auto next = row == LiveCGDs.back() ? payments_.end() : std::next(payment);
    // The gains are copied into the callback, because GoDormant empties payments_.
    fly(*row->ComboValueText, level).OnEnd({this, [gains = std::vector(payment, next)] {
                                              InputManager::Get()->PunchShopButton();
                                              for (const PendingGains::Gain& gain : gains) gain.Pay();
                                            }});
    payment = next;
    Disappear(*row->RowBack);
    Disappear(*row->ComboName);
  }
}

// After the very first cast: where the gold can be spent. Play never shows it: combos come later.
void CombinedLootDisplay::ShowUpgradesLesson() {
  const ThePlayer& player = *ThePlayer::Get();
  if (LessonGates::KillTutorials() || player.data.LifetimeCasts != 1 ||
      player.HasViewedTutorial(Lessons::SpendOnUpgrades))
    return;
  TutorialUI::Get()->ShowFreshMessage(
      {.ID = Lessons::SpendOnUpgrades,
       .TutorialStrings = {{.MessageText = "Great!"},
                           {.MessageText = "We can spend some of our money on Upgrades",
                            .OnDisappearAction = {this, &CombinedLootDisplay::PointAtShop}}}},
      true);
}

// Runs when the second message goes away, and points until the shop is opened.
void CombinedLootDisplay::PointAtShop() {
  TutorialAreaHighligher& ring = *TutorialAreaHighligher::Get();
  ring.Object().SetPosition(InputManager::Get()->ShopButton->Object().Position());
  ring.HighlightTap();
  EventPublisher::Get()->ShopOpened.Add({this, &CombinedLootDisplay::StopPointing});
}

void CombinedLootDisplay::StopPointing() {
  // Unsubscribes first, so later visits to the shop don't stop a ring that something else has lit.
  EventPublisher::Get()->ShopOpened.Remove(this);
  TutorialAreaHighligher::Get()->GracefulStop();
}

void CombinedLootDisplay::GoDormant() {
  hiding_.Stop();
  // Pays values that haven't arrived yet. Those that have were paid in FlyOut.
  for (const PendingGains::Gain& payment : payments_) payment.Pay();
  const bool isHome = PlayerActivity::CurrentState() == GameState::ViewingHome;
  // Undoes the zoom from ArrangeRows, under the same row count. Away from home the camera is left
  // alone.
  if (isHome && LiveCGDs.size() > RowsBesideBoxes) ZoomHomeView(Helpers::HomeOrthoSize);
  for (const auto& row : LiveCGDs) row->Object().Destroy();
  CombosHeader->Object().SetActive(false);
  Panel->SetActive(false);
  // Resets only the LiveBatch part: the stage is Open again, while nextItems_ survives. The rows
  // must be destroyed before this, as it drops the references to them.
  static_cast<LiveBatch&>(*this) = {};
  ThePlayer::Get()->Flush();

  if (nextItems_.empty()) return;
  // The queue is emptied first, and with the stage Open the items start a new batch instead of
  // queuing again.
  for (const LootItemTemplate* item : std::exchange(nextItems_, {})) AddLootItem(*item);
  // At home the new batch is finished right away; otherwise it stays open for a later
  // DoBatchFinish.
  if (isHome) DoBatchFinish(false);
}

}  // namespace omnira
