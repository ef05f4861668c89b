/*
 * Offers one freshly rolled map to keep or to sell for gold. ShowYourself opens the screen and
 * rolls; AffirmClick or NegatoryClick then settles it, and both end in Finish, which saves, closes
 * and calls back. Two flags hold this together: awaitsAnswer_ lets just the first answer through,
 * and isCounted_ keeps one map from being counted twice. KeepForWhoLeaves can put the map on the
 * stack before an answer, so both answers must cope with finding it there.
 */
#include "focus/maps/SingularMapSelector.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "cast/launch/CastButton.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "foundation/NumberTexts.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "session/input/InputManager.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/ScreenStack.h"
#include "shell/widgets/OverchargeController.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

struct Heights {
  std::size_t FromMods;
  float Panel, Card;
};

// Ordered from many mods to few, as RollUp takes the first row whose FromMods is reached: 2 mods
// fall through to the last row, a panel of 800 and a card of 490.
constexpr Heights HeightsByMods[] = {{5, 1250, 886}, {4, 1150, 750}, {3, 920, 620}, {1, 800, 490}};
constexpr float PanelWidth = 720, CardWidth = 762;
constexpr int ItemsThatAMapIsWorth = 6;

void ShowTopMap() {
  CastButton::Get()->CheckYourself();
  WreckColumnProvider::Get()->SyncUp();
}

}  // namespace

void SingularMapSelector::ShowYourself(int maxModCount) {
  ScreenStack::Open(*this);
  awaitsAnswer_ = true;
  RollUp(maxModCount);
}

void SingularMapSelector::KeepForWhoLeaves() {
  // awaitsAnswer_ stays set, so the player can still sell; TakeOffStack then removes the map
  // again.
  PutOnStack();
  ThePlayer::Get()->Flush();
}

void SingularMapSelector::RollUp(int maxModCount) {
  Roll(maxModCount);
  for (const Heights& heights : HeightsByMods) {
    if (TheOption->MyMap->Mods.size() < heights.FromMods) continue;
    Object().Get<Rectangle>().SetSize({PanelWidth, heights.Panel});
    return TheOption->SetSize({CardWidth, heights.Card});
  }
}

void SingularMapSelector::Roll(int maxModCount) {
  isCounted_ = false;
  const bool isFirst = ThePlayer::Get()->GetSimpleStat(Counters::LifetimeMapsFound) == 0;
  if (!isFirst || LessonGates::KillTutorials()) {
    const double distance = LastingLauncherDistance();
    TheOption->SyncToMap(TreasureMapGenerator::GenerateTreasureMap(distance, maxModCount));
  } else {
    TheOption->SyncToMap(TreasureMapGenerator::GenerateMyFirstMap());
    qzInputModule::Get()->SetTutorialExclusive(AffirmButton->Object(), true, true);
  }
  MyValue = Database::Get()->RollItemsForHeadwreckAndGetValue(ItemsThatAMapIsWorth, true);
  NegatoryText->SetText("Sell\n<size=80%><style=Gold> +" + Helpers::StringFormatBigNumber(MyValue));
}

// By the answer: who leaves before it may find the map in its box again.
void SingularMapSelector::CountMap() {
  if (!std::exchange(isCounted_, true))
    ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::LifetimeMapsFound);
}

void SingularMapSelector::AffirmClick() {
  if (!std::exchange(awaitsAnswer_, false)) return;
  PutOnStack();
  Jukebox::Get()->Play("smooth_button_click04");
  Finish();
  Log::Info("settings inactive");
}

void SingularMapSelector::NegatoryClick() {
  if (!std::exchange(awaitsAnswer_, false)) return;
  Jukebox::Get()->Play("smooth_button_click05");
  CountMap();
  // A map put there by KeepForWhoLeaves has to go, or it would be both sold and owned.
  TakeOffStack();
  ThePlayer::Get()->AddBankedGold(MyValue, false);
  InputManager::Get()->PunchShopButton();
  Finish();
}

double SingularMapSelector::EvaluateMap(const TreasureMap& map) {
  // A start depth of 1000 gives a whole number from about 400 to 600.
  return std::floor(Random::Rules().Range(0.4, 0.6) * map.GetMapType()->BaseWreck->StartDepth);
}

void SingularMapSelector::PutOnStack() {
  CountMap();
  ThePlayer& player = *ThePlayer::Get();
  // Compares pointers, so only this very map counts as present, not another with equal values; it
  // is there already after KeepForWhoLeaves.
  if (std::ranges::count(player.data.MapStack, TheOption->MyMap) > 0) return;
  player.PushHook(TheOption->MyMap);
  ShowTopMap();
}

void SingularMapSelector::TakeOffStack() {
  if (std::erase(ThePlayer::Get()->data.MapStack, TheOption->MyMap) == 0) return;
  OverchargeController::Get()->SyncUp(false);
  ShowTopMap();
}

void SingularMapSelector::Finish() {
  ThePlayer::Get()->Flush();
  // The first map may have been answered without its button.
  qzInputModule::Get()->ReleaseTutorialExclusiveOf(AffirmButton->Object());
  ScreenStack::Close(*this);
  // The callback is taken out before it runs, so one that opens the screen anew and sets another
  // does not lose it.
  std::exchange(FinishedCallback, {})();
}

}  // namespace omnira
