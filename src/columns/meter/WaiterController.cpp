/*
 * Runs the row of waiters, from the roll that creates one to the node it becomes. The player's
 * data holds the definitions and CurrentWaiters their icons; Show and DoWaiterConsume keep the two
 * in step. Hook movement counts the metres down. A waiter that reaches 0 enters the column at once
 * if there is way enough left, or else stays ready until a later cast begins.
 */
#include "columns/meter/WaiterController.h"

#include <algorithm>
#include <utility>

#include "cast/launch/FourthReeler.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/tween/Tween.h"
#include "foundation/Rolls.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/juice/Fricter.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"

namespace omnira {

namespace {

// The more waiters there are, the better and the further away is the next one.
struct Slot {
  int Uncommon, Rare, Epic;  // weights
  float DistanceFactor;
  int SonarThreshold;  // for a roll of 100, less with every cast without a sonar
};
// The row is chosen by how many waiters are already held, so the first entry is for an empty row.
constexpr Slot Slots[WaiterController::MostWaiters] = {
    {75, 20, 4, 1.5f, 98}, {40, 55, 4, 3.5f, 104}, {0, 80, 20, 5.5f, 108}};

// A reference to the player's own list: changes made through it are changes to the player's data.
std::vector<std::shared_ptr<WaiterDefinition>>& Waiters() {
  return ThePlayer::Get()->data.WaiterDefinitions;
}

WaiterType RollType(RarityClass rarity) {
  using enum WaiterType;
  if (rarity == RarityClass::Epic)
    return Helpers::QuickRatioChart<WaiterType>({{50, FossilBox}, {25, Boss}, {25, Rara}});
  const bool isRare = rarity == RarityClass::Rare;
  return Helpers::QuickRatioChart<WaiterType>({{isRare ? 25 : 75, CoinBox}, {isRare ? 75 : 25, GemBox}});
}

float DistanceFactor(RarityClass rarity) {
  return rarity == RarityClass::Epic ? 1.75f : rarity == RarityClass::Rare ? 1.25f : 1;
}

}  // namespace

void WaiterController::OnCreated() {
  // One more than the row holds, because a consumed waiter leaves the lists at once while its icon
  // is still flying to the meter.
  icons_.Open(FadeGroup->Object(), MostWaiters + 1);
  FadeGroup->SetAlpha(0);
}

void WaiterController::LoadExistingWaiters() {
  for (const auto& waiter : Waiters()) Show(waiter);
}

void WaiterController::OnStep() {
  if (DeveloperKeys::Pressed(Key{'j'})) RollNewWaiterAndAdd();
}

void WaiterController::PreCastBegan() {
  if (WaiterEligible) tween::FadeTo(FadeGroup.Get(), 1, 0.1f);
}

WaiterDisplay* WaiterController::GetReadyWaiter() const {
  for (const auto& display : CurrentWaiters)
    if (display->SyncedDef->Ready) return display.Get();
  return nullptr;
}

void WaiterController::CastBegan() {
  if (!WaiterEligible) return;
  WaiterDisplay* ready = GetReadyWaiter();
  // Set anew for each eligible cast. If a waiter is used at the start, those that get ready in
  // flight have to wait for a later cast.
  doneWaiterThisCast_ = ready != nullptr;
  if (!doneWaiterThisCast_) return;
  DoWaiterConsume(*ready);
  ThePlayer::Get()->Flush();
}

void WaiterController::CastFinished() {
  tween::FadeTo(FadeGroup.Get(), 0, 0.1f);
}

void WaiterController::NotifyHookMovement(double metres) {
  if (!WaiterEligible) return;
  // Walks over a copy, since DoWaiterConsume erases from CurrentWaiters and would break the loop.
  for (const Ref<WaiterDisplay>& display : std::vector(CurrentWaiters)) {
    WaiterDefinition& waiter = *display->SyncedDef;
    if (waiter.Ready) continue;
    waiter.MetersRemaining = std::max(waiter.MetersRemaining - metres, 0.);
    // Comparing with 0 is exact here because of the clamp above: 30 metres left and 50 travelled
    // gives 0, not -20.
    waiter.Ready = waiter.MetersRemaining == 0;
    if (!waiter.Ready)
      display->UpdateMeters();
    else if (ShouldSpawnColumnOccupantNow())
      DoWaiterConsume(*display);
    else
      display->ShowReady();
  }
}

// Whether enough of the way is left for the hook to meet it.
bool WaiterController::ShouldSpawnColumnOccupantNow() const {
  const auto target = float(FourthReeler::Get()->MeterDistanceTarget);
  // At 1 the target would be at the far end of the window; it has to lie well beyond. With a
  // window from 0 to 200 metres that means deeper than 260.
  return !doneWaiterThisCast_ &&
         ColumnObserver::Get()->GetLinearPercentageProgressForCurrentDepthStats(target) > 1.3f;
}

void WaiterController::DoWaiterConsume(WaiterDisplay& display) {
  Jukebox::Get()->Play("Sonar");
  Fricter::Get()->RequestFriction(WaiterConsumeCurve, 2.4f, JuicePriority::CriticallyImportant);
  // The node is made while the definition is at hand; then the waiter leaves both lists and the
  // others close the gap.
  const auto node = WreckColumn::GenerateFromWaiter(*display.SyncedDef);
  std::erase(Waiters(), display.SyncedDef);
  std::erase(CurrentWaiters, &display);
  for (int i = 0; const auto& other : CurrentWaiters) other->MoveHome(i++);

  // The icon moves in the space of its row, so the meter's place is converted into that space.
  const Affine toRow = display.Object().Parent()->ToWorld().Inverse();
  const float meterX = toRow.Apply(ColumnObserver::Get()->Object().Position().Flat()).X;
  // The depth is asked for only on arrival, because the window goes on moving during the flight.
  display.FlyToMeter(meterX, {this, [node, icon = Ref(&display)] {
                                const float depth = ColumnObserver::Get()->GetDepthForWaiterSprite(*icon);
                                WreckColumnProvider::Get()->MainWreckColumn->Receive(node, depth);
                              }});
}

bool WaiterController::ShouldSpawnSonar() const {
  const ThePlayer& player = *ThePlayer::Get();
  const auto held = int(Waiters().size());
  // Also keeps `held` inside the table used below.
  if (!WaiterEligible || held >= MostWaiters) return false;
  if (BattlefieldFilter::Get()->SimpleFilter(FilterRequest::ScannerEnabled, 0) == 0) return false;
  if (player.GetOmniras() == 0 && player.data.LifetimeCasts > 48) return false;
  constexpr int MostCastsWithout = 15;
  const int casts = player.GetSimpleStat(Counters::CastsSinceLastSonar);
  // The roll is for no sonar. With an empty row and 10 casts without one, 98 - 10 leaves 88 in 100
  // for none. With two waiters held, 108 rules a sonar out up to 8 casts. From the 16th cast on it
  // is certain.
  return casts > MostCastsWithout || !Helpers::Happens(Slots[held].SonarThreshold - casts);
}

void WaiterController::RollNewWaiterAndAdd() {
  if (Waiters().size() >= MostWaiters) return;
  const Slot& slot = Slots[Waiters().size()];
  const auto waiter = std::make_shared<WaiterDefinition>();
  waiter->Rarity = Helpers::QuickRatioChart<RarityClass>({{slot.Uncommon, RarityClass::Uncommon},
                                                          {slot.Rare, RarityClass::Rare},
                                                          {slot.Epic, RarityClass::Epic}});
  waiter->MyType = RollType(waiter->Rarity);
  // After a launcher distance of 1000, a rare waiter in an empty row gets 1000 * 1.25 * 1.5 = 1875
  // metres, give or take a fifth.
  waiter->MetersRemaining = LastingLauncherDistance() * Random::Rules().Range(0.8f, 1.2f) *
                            DistanceFactor(waiter->Rarity) * slot.DistanceFactor;
  Waiters().push_back(waiter);
  Show(waiter).Appear();
}

WaiterDisplay& WaiterController::Show(std::shared_ptr<WaiterDefinition> waiter) {
  WaiterDisplay& display = icons_.Take();
  // The size before the push is the new icon's index in the row, the same count that MoveHome is
  // given.
  display.SyncToDefinition(std::move(waiter), int(CurrentWaiters.size()));
  CurrentWaiters.push_back(&display);
  return display;
}

}  // namespace omnira
