#include <algorithm>

#include "FingerPlayer.h"
#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchController.h"
#include "cast/launch/FourthReeler.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/loot/ItemBubble.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/meter/ColumnOccupantVisualisation.h"
#include "engine/input/Input.h"
#include "engine/ui/Pointer.h"
#include "engine/world/Camera.h"
#include "engine/world/Collider.h"
#include "focus/idol/FocusLeaguePageController.h"
#include "focus/pages/WorldPageManager.h"
#include "missions/mailbox/MessageController.h"
#include "pets/island/CreatureIslandActor.h"
#include "pets/island/IslandManager.h"
#include "pets/treehouse/LiveDropper.h"
#include "pets/treehouse/NextBuildingHhinter.h"
#include "prestige/levels/PrestigeButton.h"
#include "shell/input/FingerTappable.h"
#include "shell/input/InputManager.h"
#include "shell/input/WorldSpaceButton.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

// What the player does while no screen is open: the cast, and the errands between two casts.
namespace omnira {
namespace {

constexpr int CastsOfLessons = 8;  // until then it does what it is shown
constexpr Vec2 LeftOfSea{0.15f, 0.25f}, RightOfSea{0.85f, 0.25f};

GameState State() {
  return InputManager::Get()->CurrentState;
}

// A new biome before a guest before the deepest wreck. What ends the cast without a box comes last.
float Appeal(const ColumnOccupant& node) {
  if (node.SpecialIdentity != ColumnOccupantIdentity::NothingSpecial) return 0;
  return node.GetDepth() + (node.IsMilestone ? 2e5f : node.fromWaiter ? 1e5f : 0);
}

bool IsWorthAPress() {
  const FourthReeler& cast = *FourthReeler::Get();
  if (cast.CurrentPhase != FourthReelerPhase::Outkast) return true;
  float here = -1, ahead = -1;
  for (const auto& block : ColumnObserver::Get()->GoodOccupants) {
    const ColumnOccupant& node = *block->Target;
    if (node.Clutched || node.SpecialIdentity == ColumnOccupantIdentity::Stattaco) continue;
    if (block->IsInRangeOfHookAtYPos(cast.CurrentYValue, 0)) {
      if (node.SpecialIdentity == ColumnOccupantIdentity::Sonar ||
          node.SpecialIdentity == ColumnOccupantIdentity::Recharge)
        return true;
      here = std::max(here, Appeal(node));
    } else if (node.GetDepth() > cast.HookPositionWithinMeterBeforeShenanigans &&
               node.GetDepth() <= float(cast.MeterDistanceTarget)) {
      ahead = std::max(ahead, Appeal(node));
    }
  }
  return here >= std::max(ahead, 0.f);
}

bool IsInSight(const SceneObject& object) {
  const Vec2 place = Camera::Get()->ToWindow(object.Position()), window = Input::WindowSize();
  return object.Active() && place.X > 0 && place.X < window.X && place.Y > 0 && place.Y < window.Y;
}

}  // namespace

void FingerPlayer::PlayCast() {
  if (State() == GameState::OpeningBooty) return OpenCatch();
  const bool isTaught = Time::Scale() < 0.01f;
  if (isTaught || (!letsHookPass_ && IsWorthAPress())) caster_.PressOverCatch();
  finger_.Wait(0.001);
}

// All boxes are set going first, on whatever page; then it goes where the items are.
void FingerPlayer::OpenCatch() {
  const auto boxThat = [](auto holds) -> Ref<ActivePullable> {
    Ref<ActivePullable> elsewhere;
    for (const Ref<ActivePullable>& box : CatchController::Get()->PullablesCaught) {
      if (!box || box->Handled || !holds(*box)) continue;
      if (WorldPageManager::Get()->AmIVisible(*box)) return box;
      elsewhere = box;
    }
    return elsewhere;
  };
  Ref<ActivePullable> box = boxThat([](auto& each) { return !each.StartedTapping && !each.Opened; });
  if (!box) box = boxThat([](auto& each) { return each.Opened; });
  if (box && !WorldPageManager::Get()->AmIVisible(*box)) {
    const bool liesLeft = box->Object().Position().X < WorldPageManager::Get()->ViewedPage().pos.X;
    return liesLeft ? TurnPage(LeftOfSea, RightOfSea) : TurnPage(RightOfSea, LeftOfSea);
  }
  if (box && box->Opened && BattlefieldFilter::Get()->MasterTrailEnabled()) SweepUp(*box);
  if (!FrontScreen()) caster_.TapNextInCatch();
  Idle(0.15);
}

// In one stroke.
void FingerPlayer::SweepUp(const ActivePullable& box) {
  std::vector<Ref<ActiveLootItem>> items = box.Guts;
  std::erase_if(items, [](const auto& item) {
    return !item || item->Handled || !item->AllowsAutoclick() || !IsInSight(item->Object());
  });
  if (items.empty()) return;
  Input::MovePointer(Camera::Get()->ToWindow(items.front()->Object().Position()));
  finger_.Wait(0.001);
  if (Pointer::Over() || !Collider::At(Input::Pointer())) return;
  Input::PressPointer();
  for (const Ref<ActiveLootItem>& item : items) {
    if (item) Input::MovePointer(Camera::Get()->ToWindow(item->Object().Position()));
    finger_.Wait(0.04);
  }
  finger_.Release();
}

void FingerPlayer::TurnPage(Vec2 from, Vec2 to) {
  Swipe(from, to);
  Idle(0.3);
}

void FingerPlayer::RunErrand() {
  if (!hasPlanned_) return PlanErrands();
  if (errands_.empty()) return Throw();
  const auto errand = std::move(errands_.front());
  errands_.pop_front();
  if (!Slips()) errand();
}

void FingerPlayer::PlanErrands() {
  hasPlanned_ = true;
  Idle(SecondsOfRest);

  const auto tap = [this](Button& button) {
    if (Tap(button)) Idle(0.3);
  };
  const auto readMail = [tap] { tap(*MessageController::Get()->MainButton); };
  const auto openHub = [tap] { tap(*PrestigeButton::Get()->TheButton); };
  const auto openShop = [tap] { tap(*InputManager::Get()->ShopButton); };
  const auto buildTreehouse = [this] {
    const NextBuildingHhinter& sign = *NextBuildingHhinter::Get();
    if (IsInSight(sign.TheButton->Object()) &&
        ThePlayer::Get()->CanAfford(sign.SyncedCost, CurrencyType::Gold))
      TapInWorld(sign.TheButton->Object());
  };

  const int casts = ThePlayer::Get()->data.LifetimeCasts;
  const bool isOnItsOwn = casts > CastsOfLessons;
  errands_ = {readMail};
  if (casts > 0) errands_.push_back(openShop);
  if (isOnItsOwn) {
    PlanVisitToIdol();
    errands_.push_back([this] { GatherDrops(); });
    errands_.push_back(buildTreehouse);
    if (casts % 2 == 0) errands_.push_back([this] { VisitPets(); });
  }
  errands_.push_back([this] { Climb(); });
  errands_.push_back([this, openHub, casts, isOnItsOwn] {
    if (isOnItsOwn && (casts % 3 == 0 || (WantsNewRun() && ThePlayer::Get()->GetOmniras() > 0))) openHub();
  });
  errands_.push_back(readMail);
}

// A new level brings new things to buy, which may pay for the next one at once.
void FingerPlayer::Climb() {
  const auto level = [] { return ThePlayer::Get()->data.CurrentAdvancementLevel; };
  const int before = level();
  if (!Tap(*PrestigeButton::Get()->BigIslandLevelupButton)) return;
  Idle(1);
  errands_.push_front([this, level, before] {
    if (level() == before || ThePlayer::Get()->data.LifetimeCasts <= CastsOfLessons) return;
    if (Tap(*InputManager::Get()->ShopButton)) Idle(0.3);
    errands_.push_front([this] { Climb(); });
  });
}

// One of them; the screen leads on to the others.
void FingerPlayer::VisitPets() {
  std::vector<Ref<CreatureIslandActor>> pets;
  for (const auto& [name, actor] : IslandManager::Get()->LiveActors) pets.push_back(actor);
  for (const Ref<CreatureIslandActor>& pet : pets)
    if (pet && !FrontScreen() && IsInSight(pet->Invoker->Object())) TapInWorld(pet->Invoker->Object());
}

void FingerPlayer::GatherDrops() {
  std::vector<Ref<SceneObject>> drops;
  for (LiveDropper* drop : Scenes::AllComponents<LiveDropper>()) drops.push_back(&drop->Object());
  for (ItemBubble* bubble : Scenes::AllComponents<ItemBubble>()) drops.push_back(&bubble->Object());
  for (const Ref<SceneObject>& drop : drops)
    if (drop && !FrontScreen() && IsInSight(*drop)) TapInWorld(*drop);
}

// It ends on the island's page, also where a lesson has led to the idol.
void FingerPlayer::PlanVisitToIdol() {
  const auto idol = [] { return FocusLeaguePageController::Get(); };
  if (ThePlayer::Get()->data.LifetimeCasts % 10 == 0 && idol() && idol()->FocusesButton->Object().Active()) {
    errands_.push_back([this] { TurnPage(LeftOfSea, RightOfSea); });
    errands_.push_back([this, idol] {
      const SceneObject& button = idol()->BlessingButton->Object();
      const ThePlayer& player = *ThePlayer::Get();
      const bool isRich = player.CanAfford(3 * idol()->GetBlessingCost(), CurrencyType::Ticket);
      if (IsInSight(button) && (player.data.IdolCooldown <= 0 || isRich)) TapInWorld(button);
    });
    errands_.push_back([this, idol] {
      if (IsInSight(idol()->FocusesButton->Object())) TapInWorld(idol()->FocusesButton->Object());
    });
  }
  errands_.push_back([this] {
    const WorldPageManager& pages = *WorldPageManager::Get();
    if (pages.currentlyviewingpage + 1 < int(pages.LivePages.size())) TurnPage(RightOfSea, LeftOfSea);
  });
}

// Without a charge the press shortens the wait.
void FingerPlayer::Throw() {
  SceneObject& button = InputManager::Get()->TheCastButton->Object();
  if (!finger_.Reaches(button)) return Idle(0.2);
  Input::PressPointer();
  finger_.Wait(0.001);
  if (State() == GameState::FourthReelerPrestretch) {
    if (whims_.Chance(Carelessness * 5))
      finger_.Wait(whims_.Range(0.1, 4.0));
    else
      caster_.WaitForMark();
    if (SecondsOfReaction > 0) finger_.Wait(whims_.Range(-SecondsOfReaction, SecondsOfReaction));
  }
  finger_.Release();

  if (IsHome()) {
    // A letter may hold the button back.
    if (MessageController::GetNextUnreadIndex() >= 0 && whims_.Chance(0.02)) hasPlanned_ = false;
    return Idle(0.15);
  }
  ++throws_;
  hasPlanned_ = false;
  letsHookPass_ = whims_.Chance(Carelessness * 3);
}

}  // namespace omnira
