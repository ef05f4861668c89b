/*
 * Turn comes here when no screen is open. At home RunErrand first plans, then takes one errand
 * from errands_ in each turn, and throws when none is left; a throw that succeeds clears
 * hasPlanned_, so the next homecoming plans anew. Errands that open a screen may put a follow-up
 * at the front of the queue, which waits until Turn has dealt with that screen. During a cast
 * PlayCast weighs the blocks on the meter, and afterwards OpenCatch empties the boxes.
 */
#include <algorithm>

#include "FingerPlayer.h"
#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchController.h"
#include "cast/catch/Trailer.h"
#include "cast/launch/FourthReeler.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/loot/ItemBubble.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/meter/ColumnOccupantVisualisation.h"
#include "engine/input/Input.h"
#include "engine/ui/Pointer.h"
#include "engine/world/Camera.h"
#include "engine/world/Collider.h"
#include "engine/world/Pictures.h"
#include "engine/world/Trail.h"
#include "focus/idol/FocusLeaguePageController.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/Texts.h"
#include "missions/mailbox/MessageController.h"
#include "pets/island/CreatureIslandActor.h"
#include "pets/island/IslandManager.h"
#include "pets/treehouse/LiveDropper.h"
#include "pets/treehouse/NextBuildingHhinter.h"
#include "prestige/levels/PrestigeButton.h"
#include "session/input/InputManager.h"
#include "shell/input/FingerTappable.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/WorldSpaceButton.h"

// What the player does while no screen is open: the cast, and the errands between two casts.
namespace omnira {
namespace {

constexpr int ThrowsOfLessons = 8, LevelsOfLessons = 3;  // until then it does what it is shown
constexpr Vec2 LeftOfSea{0.15f, 0.25f}, RightOfSea{0.85f, 0.25f};

GameState State() {
  return PlayerActivity::CurrentState();
}

// Not what hangs on the hook already, nor a bonus that is had by passing it.
bool CanBeHooked(const ColumnOccupantVisualisation& block) {
  return block.NodeTopper->Object().Active() && block.NodeTopper->Alpha() > 0.5f;
}

// The biome's sign in black.
bool IsNewBiome(const ColumnOccupantVisualisation& block) {
  return block.LogoImage->Color().R < 0.5f;
}

// How far up the meter this cast can get: a meter 1000 high with an OutOfRangeHinter of 300 gives
// 700, and without the hinter the whole 1000.
float FarthestOnMeter() {
  SceneObject& meter = ColumnObserver::Get()->Object();
  const SceneObject* beyond = Eyes::Find(*meter.Child("MeterChrome"), "OutOfRangeHinter");
  return meter.Find<Rectangle>()->Size().Y - (beyond ? beyond->Find<Rectangle>()->Size().Y : 0);
}

bool HasItemsLyingAbout(const ActivePullable& box) {
  return std::ranges::any_of(box.Guts, [](const auto& item) { return item && !item->Handled; });
}

bool HasMail() {
  return Eyes::Find(MessageController::Get()->Object(), "NotificationDot");
}

// By the pips below the cast button.
bool IsOnLastPage() {
  const auto pips = Eyes::FindAll(WorldPageManager::Get()->Object(), "PagePip");
  // No pips means there is nowhere to turn to, which counts as the last page.
  return pips.empty() || pips.back()->Find<Image>()->Alpha() == 1;
}

}  // namespace

// A new biome before a guest before the deepest wreck. What ends the cast without a box comes last.
bool FingerPlayer::IsWorthAPress() {
  const FourthReeler& cast = *FourthReeler::Get();
  // In the other states of a cast there is nothing to weigh, so a press is right at once.
  if (PlayerActivity::CurrentState() != GameState::FourthReelerExpanding) return true;
  const float farthest = FarthestOnMeter();
  // -1 means nothing found. It lies below the 0 of a bonus, so a bonus within reach can still win
  // when nothing better lies ahead.
  float here = -1, ahead = -1;
  std::erase_if(guests_, [](const auto& block) { return !block || !block->Object().Active(); });
  for (const auto& block : ColumnObserver::Get()->GoodOccupants) {
    if (!CanBeHooked(*block)) continue;
    // A guest is known by its size while it jumps. It is remembered here, so it still counts as
    // one at a smaller size.
    if (block->Object().LocalScale().X > 1.6f) guests_.push_back(block);
    const std::string& sign = block->LogoImage->Picture()->Name;
    const bool isWreck = !block->LogoBacker->Object().Active();
    const float place = block->MeterPosition();
    const bool isGuest = sign == "BiomeIcon_Jingles" || std::ranges::any_of(guests_, [&](const auto& guest) {
                           return guest == block.Get();
                         });
    // For a wreck at 300 this gives 300, for a guest there 100300 and for a new biome 200300, so
    // depth decides between equals alone. That holds while places stay below 100000. A guest with
    // a new biome ranks as the biome.
    const float appeal = !isWreck ? 0 : place + (IsNewBiome(*block) ? 2e5f : isGuest ? 1e5f : 0);
    if (block->IsInRangeOfHookAtYPos(cast.CurrentYValue, 0)) {
      // These two are taken as soon as they are in reach, whatever lies ahead.
      if (sign == "SonarIcon" || sign == "EnergyIcon") return true;
      here = std::max(here, appeal);
    } else if (place > cast.CurrentYValue && place <= farthest) {
      ahead = std::max(ahead, appeal);
    }
  }
  // With 300 in reach and 500 ahead it waits; with equal appeal it presses now. With nothing in
  // reach, -1 can't win against 0.
  return here >= std::max(ahead, 0.f);
}

void FingerPlayer::PlayCast() {
  if (State() == GameState::OpeningBooty) return OpenCatch();
  // Time that all but stands still means a lesson waits for the press, so it presses even in a
  // cast that was to let the hook pass.
  const bool isTaught = Time::Scale() < 0.01f;
  if (isTaught || (!letsHookPass_ && IsWorthAPress())) caster_.PressOverCatch();
  finger_.Wait(0.001);
}

// All boxes are set going first, on whatever page; then it goes where the items are.
void FingerPlayer::OpenCatch() {
  // Prefers a box on the page in view, since turning costs a turn. Otherwise it answers the last
  // match on another page, or null.
  const auto boxThat = [](auto holds) -> Ref<ActivePullable> {
    Ref<ActivePullable> elsewhere;
    for (const Ref<ActivePullable>& box : CatchController::Get()->PullablesCaught) {
      if (!box || box->IsFinished() || !holds(*box)) continue;
      if (WorldPageManager::Get()->AmIVisible(*box)) return box;
      elsewhere = box;
    }
    return elsewhere;
  };
  Ref<ActivePullable> box = boxThat([](auto& each) { return Eyes::IsUntouched(each.Object()); });
  if (!box) box = boxThat(HasItemsLyingAbout);
  if (box && !WorldPageManager::Get()->AmIVisible(*box)) {
    // For a box to the left the finger goes from left to right, drawing that page in. The turn
    // ends there, and the next one chooses again.
    const bool liesLeft = box->Object().Position().X < WorldPageManager::Get()->ViewedPage().pos.X;
    return liesLeft ? TurnPage(LeftOfSea, RightOfSea) : TurnPage(RightOfSea, LeftOfSea);
  }
  if (!box || !SweepUp(*box)) caster_.TapNextInCatch();
  Idle(0.15);
}

// In one stroke, if the first item gives the finger a trail.
bool FingerPlayer::SweepUp(const ActivePullable& box) {
  // A copy, because sweeping runs frames in which the box may change its own list. The Refs tell
  // which items have gone meanwhile.
  std::vector<Ref<ActiveLootItem>> items = box.Guts;
  std::erase_if(items,
                [](const auto& item) { return !item || item->Handled || !Eyes::IsInWindow(item->Object()); });
  if (items.empty()) return false;
  Input::MovePointer(Camera::Get()->ToWindow(items.front()->Object().Position()));
  finger_.Wait(0.001);
  // All the checks come before the press, so an answer of false means nothing was touched and
  // OpenCatch may tap in its own way.
  if (Pointer::Over() || !Collider::At(Input::Pointer())) return false;
  if (!Collider::At(Input::Pointer())->Object().Find<ActiveLootItem>()) return false;
  Input::PressPointer();
  finger_.Wait(0.001);
  for (const Ref<ActiveLootItem>& item : items) {
    // Without a trail, dragging would collect nothing, so the stroke stays a tap on the first
    // item. The release below is needed either way.
    if (!Trailer::Get()->Object().FindBelow<Trail>()) break;
    if (item) Input::MovePointer(Camera::Get()->ToWindow(item->Object().Position()));
    finger_.Wait(0.04);
  }
  finger_.Release();
  return true;
}

void FingerPlayer::TurnPage(Vec2 from, Vec2 to) {
  Swipe(from, to);
  Idle(0.3);
}

void FingerPlayer::RunErrand() {
  if (!hasPlanned_) return PlanErrands();
  if (errands_.empty()) return Throw();
  // Taken off the queue before it runs, because an errand may push its follow-up to the front.
  const auto errand = std::move(errands_.front());
  errands_.pop_front();
  // On a slip the errand is already off the queue, so it stays undone until the next plan.
  if (!Slips()) errand();
}

void FingerPlayer::PlanErrands() {
  hasPlanned_ = true;
  Idle(SecondsOfRest);

  // The errands run long after this method has returned, so they hold copies of these helpers, not
  // references.
  const auto tap = [this](Button& button) {
    if (Tap(button)) Idle(0.3);
  };
  const auto readMail = [this, tap] {
    // secondsAtLevel_ is never below 0, so with SecondsOfPatience left at 0 the mailbox is opened
    // at each homecoming.
    if (HasMail() || WantsNewRun() || seeksHiddenGuest_) tap(*MessageController::Get()->MainButton);
  };
  const auto openShop = [tap] { tap(*InputManager::Get()->ShopButton); };
  const auto openSeason = [this] {
    if (TapButton(PrestigeButton::Get()->Object(), "SupplementalEventButton")) Idle(0.3);
  };
  const auto buildTreehouse = [this] {
    // The sign takes a tap just while it shows "BuildSign"; with another picture there is nothing
    // to build now.
    SceneObject& sign = NextBuildingHhinter::Get()->TheButton->Object();
    if (Eyes::IsInWindow(sign) && Eyes::PictureOn(sign, sign.Name) == "BuildSign") TapInWorld(sign);
  };

  errands_ = {readMail, openShop};
  if (IsOnItsOwn()) {
    PlanVisitToIdol();
    errands_.push_back([this] { GatherDrops(); });
    errands_.push_back(buildTreehouse);
    // Season and pets alternate: 9 throws lead to the season, 10 to the pets.
    if (throws_ % 2 == 1) errands_.push_back(openSeason);
    if (throws_ % 2 == 0) errands_.push_back([this] { VisitPets(); });
  }
  errands_.push_back([this] { Climb(); });
  // Decided when its turn comes, not while planning, because Climb may have changed the level and
  // its clock by then.
  errands_.push_back([this] {
    if (IsOnItsOwn() && (throws_ % 3 == 0 || WantsNewRun())) VisitHub();
  });
  errands_.push_back(readMail);
}

bool FingerPlayer::IsOnItsOwn() const {
  // Free from the ninth throw or from level 4, whichever comes first. The throws are those of this
  // player object, while the level is read from the screen, so a resumed game may be free at once.
  return throws_ > ThrowsOfLessons || level_ > LevelsOfLessons;
}

// A new level brings new things to buy, which may pay for the next one at once.
void FingerPlayer::Climb() {
  const int before = level_;
  if (!Tap(*PrestigeButton::Get()->BigIslandLevelupButton)) return;
  Idle(1);
  // level_ is brought up to date by NoteLevel after the turn, so the comparison has to wait for
  // another errand. If the level rose from 5 to 6, it shops and then climbs again; if it stayed,
  // the chain ends.
  errands_.push_front([this, before] {
    if (level_ == before || !IsOnItsOwn()) return;
    if (Tap(*InputManager::Get()->ShopButton)) Idle(0.3);
    errands_.push_front([this] { Climb(); });
  });
}

// Collecting achievements closes the hub. It comes back for the rest when the tickets are counted.
void FingerPlayer::VisitHub() {
  hasTouredHub_ = false;
  if (!Tap(*PrestigeButton::Get()->TheButton)) return;
  Idle(0.3);
  // Runs once the hub and what it led to are closed. If hasTouredHub_ is still false, it opens the
  // hub one more time and leaves it at that.
  errands_.push_front([this] {
    if (hasTouredHub_) return;
    Idle(2);
    if (Tap(*PrestigeButton::Get()->TheButton)) Idle(0.3);
  });
}

// One of them; the screen leads on to the others.
void FingerPlayer::VisitPets() {
  // Copied before the first tap, since taps run frames in which LiveActors may change.
  std::vector<Ref<CreatureIslandActor>> pets;
  for (const auto& [name, actor] : IslandManager::Get()->LiveActors) pets.push_back(actor);
  for (const Ref<CreatureIslandActor>& pet : pets)
    if (pet && !FrontScreen() && Eyes::IsInWindow(pet->Invoker->Object())) TapInWorld(pet->Invoker->Object());
}

void FingerPlayer::GatherDrops() {
  std::vector<Ref<SceneObject>> drops;
  for (LiveDropper* drop : Scenes::AllComponents<LiveDropper>()) drops.push_back(&drop->Object());
  for (ItemBubble* bubble : Scenes::AllComponents<ItemBubble>()) drops.push_back(&bubble->Object());
  // As soon as a tap has opened a screen, the other drops are left for a later visit.
  for (const Ref<SceneObject>& drop : drops)
    if (drop && !FrontScreen() && Eyes::IsInWindow(*drop)) TapInWorld(*drop);
}

// It ends on the island's page, also where a lesson has led to the idol.
void FingerPlayer::PlanVisitToIdol() {
  // At every tenth throw. The three steps are separate errands, so a screen that the blessing
  // opens is dealt with before the focuses are tapped.
  if (throws_ % 10 == 0) {
    errands_.push_back([this] { TurnPage(LeftOfSea, RightOfSea); });
    errands_.push_back([this] { SeekBlessing(); });
    errands_.push_back([this] {
      const auto idol = FocusLeaguePageController::Get();
      if (idol && Eyes::IsInWindow(idol->FocusesButton->Object())) TapInWorld(idol->FocusesButton->Object());
    });
  }
  errands_.push_back([this] {
    if (!IsOnLastPage()) TurnPage(RightOfSea, LeftOfSea);
  });
}

// "Seek Blessing", and unless it is free "71:59:00 / 250".
void FingerPlayer::SeekBlessing() {
  const auto idol = FocusLeaguePageController::Get();
  if (!idol || !Eyes::IsInWindow(idol->BlessingButton->Object())) return;
  const std::string words = Eyes::Words(idol->BlessingButton->Object());
  // Cut from the slash on, or the clock before it would be read as the price: "71:59:00 / 250"
  // gives 250, and words without a slash give 0.
  const double price = Contains(words, "/") ? Eyes::Amount(words.substr(words.find('/'))) : 0;
  // It spends no more than a third of its tickets: 250 needs 750 of them, and 749 are too few.
  if (3 * price > tickets_) return;
  // Taken off from memory, so the next decision doesn't count on tickets already spent.
  tickets_ -= price;
  TapInWorld(idol->BlessingButton->Object());
}

// Without a charge the press shortens the wait.
void FingerPlayer::Throw() {
  SceneObject& button = InputManager::Get()->TheCastButton->Object();
  if (!finger_.Reaches(button)) return Idle(0.2);
  // Presses where the pointer stands, so nothing may move it after Reaches.
  Input::PressPointer();
  finger_.Wait(0.001);
  // This state shows that the press has begun a throw; otherwise it is let go at once.
  if (State() == GameState::FourthReelerPrestretch) {
    // At a Carelessness of 0.1 half of the throws are held for a random time instead of up to the
    // mark.
    if (whims_.Chance(Carelessness * 5))
      finger_.Wait(whims_.Range(0.1, 4.0));
    else
      caster_.WaitForMark();
    if (SecondsOfReaction > 0) finger_.Wait(whims_.Range(-SecondsOfReaction, SecondsOfReaction));
  }
  finger_.Release();

  // Still at home, so no cast began. It isn't counted as a throw, and the wait in PlayUntil runs
  // on.
  if (IsHome()) {
    // A letter may hold the button back.
    if (HasMail() && whims_.Chance(0.02)) hasPlanned_ = false;
    return Idle(0.15);
  }
  ++throws_;
  hasPlanned_ = false;
  // Settled once for the whole cast: at a Carelessness of 0.1, three casts in ten go by without a
  // press of its own choice.
  letsHookPass_ = whims_.Chance(Carelessness * 3);
}

}  // namespace omnira
