/*
 * Runs the lottery in steps that share two lists, the items shown and the indexes rolled among
 * them. InitBreakpoints fills the queue, UpdateForDepth turns passed entries into items,
 * DoRandomnessHint settles the roll and Select sends off the winners. DoReset clears the items but
 * doesn't refill the queue, so a new run starts with InitBreakpoints.
 */
#include "focus/dormant/ChanceShower.h"

#include <algorithm>
#include <numeric>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "foundation/Collections.h"
#include "foundation/definitions/Database.h"
#include "shell/juice/Entrances.h"

namespace omnira {
namespace {

// Dips below zero first, so an item backs away from the sink before it flies there.
const Curve VeryBack{{0, 0}, {0.35f, -0.3f}, {1, 1}};

void FlyInto(Vec3 sink, ChanceShowerItem& item) {
  SceneObject* object = &item.Object();
  tween::PunchScale(object, {1, 1, 1}, 0.4f, 10, 0.1f);
  // With the longest delay the flight ends at 1.1 seconds, just when the shrinking and fading
  // begin.
  tween::MoveTo(object, sink, 1).With(VeryBack).Delay(Random::Looks().Range(0.f, 0.1f));
  tween::ScaleTo(object, 0.5f, 0.1f).With(Ease::InSine).Delay(1.1f);
  tween::FadeTo(item.FadeGroup.Get(), 0, 0.1f).Delay(1.1f);
}

}  // namespace

void ChanceShower::InitBreakpoints() {
  breakpointQueue_ = {{0, nullptr}};
  for (const auto& [id, wreck] : Database::Get()->AugmentedWrecks)
    breakpointQueue_.emplace_back(wreck->BaseWreck->StartDepth, wreck);
  DoReset();
}

void ChanceShower::DoReset() {
  for (const auto& item : std::exchange(BrokepointedItems, {})) item->Object().Destroy();
  // Select switched it off.
  Layout->SetEnabled(true);
}

void ChanceShower::UpdateForDepth(int depth) {
  // A jump in depth can pass several entries: with 0, 10 and 25 waiting, a depth of 30 makes three
  // items. Only the front is looked at, so an entry waits for those before it.
  for (; !breakpointQueue_.empty() && depth >= breakpointQueue_.front().first; breakpointQueue_.pop_front()) {
    auto& item = Layouts::Make<ChanceShowerItem>(&Object());
    Log::Info(item.Object().Name + " -> " + (item.Object().Active() ? "True" : "False"));
    item.SyncTo(breakpointQueue_.front().second);
    item.ShowHook({0.2f, 0.2f, 0.2f}, 0.8f);
    PopUp(item.Object(), 0.1f);
    BrokepointedItems.push_back(&item);
  }
}

Routine ChanceShower::DoRandomnessHint(int rolledSlots, float timeToCycle) {
  double interval = 0.004;
  // The waits grow by a tenth, 0.004, 0.0044, 0.00484 and so on, so the flicker slows down. With
  // no time to cycle, only the final roll is made.
  for (double elapsed = 0; elapsed < timeToCycle; interval *= 1.1) {
    RollRandomHookSet(rolledSlots);
    LightRolled();
    co_await Seconds{interval};
    elapsed += interval + Time::Delta();
  }
  // Forced indexes are taken as they are, without regard to rolledSlots; one that matches no item
  // lights nothing.
  if (ForcedFinalRolls.empty())
    RollRandomHookSet(rolledSlots);
  else
    validRollIndexes_ = ForcedFinalRolls;
  LightRolled();
  co_await Seconds{Random::Looks().Range(0.0, 0.7 * interval)};
}

void ChanceShower::RollRandomHookSet(int rolledSlots) {
  std::vector<int> indexes(BrokepointedItems.size());
  std::iota(indexes.begin(), indexes.end(), 0);
  // Shuffling and then cutting keeps the indexes distinct. Three slots among two items give both.
  validRollIndexes_ = Shuffle(std::move(indexes));
  validRollIndexes_.resize(std::min(validRollIndexes_.size(), std::size_t(rolledSlots)));
}

void ChanceShower::SetTickingHookAtIndex(int index, bool goodTick) {
  BrokepointedItems.at(index)->ShowHook(goodTick ? Color() : Color{0.8f, 0.8f, 0.8f, 0.6f},
                                        goodTick ? 1.2f : 0.8f);
}

ChanceShower::Items ChanceShower::Select(Vec3 selectedSink) {
  // The layout would otherwise go on placing the items that are about to fly.
  Layout->SetEnabled(false);
  StopRoutines();
  // Keeps the flight in this component's own plane.
  selectedSink.Z = Object().Position().Z;
  Items drawn;
  for (int index = 0; const auto& item : BrokepointedItems) {
    if (IsRolled(index++)) {
      FlyInto(selectedSink, *item);
      // Collected in order of appearance, not of the roll: a roll of 4 and 0 returns item 0 first.
      drawn.push_back(item);
    } else {
      tween::FadeTo(item->FadeGroup.Get(), 0, 0.2f).Delay(0.2f);
      item->HookImage->SetColor({0.5f, 0.5f, 0.5f});
    }
  }
  return drawn;
}

bool ChanceShower::IsRolled(int index) const {
  return std::ranges::count(validRollIndexes_, index) > 0;
}

void ChanceShower::LightRolled() {
  for (int index = 0; index < int(BrokepointedItems.size()); ++index)
    SetTickingHookAtIndex(index, IsRolled(index));
}

}  // namespace omnira
