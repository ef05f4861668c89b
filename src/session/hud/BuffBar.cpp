/*
 * Keeps a pair of tiles for each buff on show, a picture in one column and its words in the other,
 * stored under the buff's identifier. Events of BattlefieldFilter add, refresh and remove the
 * pairs. OnStep brings the remaining times up to date every few seconds, fades the whole bar when
 * it is in the way, and folds the words when they alone are. A change in the number of pairs or in
 * the spacing must be followed by Arrange, which fits both columns to their height.
 */
#include "session/hud/BuffBar.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "columns/combos/CombinedLootDisplay.h"
#include "engine/scene/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Rectangle.h"
#include "engine/world/Camera.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/Constants.h"
#include "missions/lessons/LessonGates.h"
#include "pets/records/IslandElement.h"
#include "shell/input/PlayerActivity.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

// The buffs that a scene starts with are no news.
constexpr double SecondsOfStartUp = 0.1, SecondsNamed = 4;

// Also while the boxes of a catch come up, until the camera goes to them.
bool IsHouseInView() {
  constexpr float UntilHouseIsPast = 4;
  return std::abs(Camera::Get()->Object().Position().X - Constants::HomePosition.X) < UntilHouseIsPast;
}

}  // namespace

void BuffBar::OnCreated() {
  BattlefieldFilter& stats = *BattlefieldFilter::Get();
  // Without a replaced buff the new one is registered as an addition.
  stats.BuffRegistered.Add({this, [this](const std::shared_ptr<Buff>& buff, const Buff* replaced) {
                              replaced ? PotentiallyReplace(buff, *replaced) : PotentiallyRegister(buff);
                            }});
  stats.BuffEnded.Add({this, &BuffBar::PotentiallyUnregisterBuff});
}

void BuffBar::PotentiallyRegister(const std::shared_ptr<Buff>& buff) {
  // Settles the scale before the first tile is made, should a buff arrive ahead of OnFirstRun.
  InitIfRequired();
  if (ShowAllBuffs || buff->IsVisibleBuff) {
    Tiles* tiles = runningBuffs_.Find(buff->BuffIdentifier);
    if (!tiles) {
      // The picture goes first and the words second; the rest of the class relies on that order
      // through front and back.
      tiles = &runningBuffs_.Set(buff->BuffIdentifier, Tiles{MakeTile(*Icons), ReplicateNew()});
      Arrange();
      if (Time::SinceSceneLoad() > SecondsOfStartUp) namedUntil_ = Time::SinceSceneLoad() + SecondsNamed;
    }
    // Reached for a known identifier as well, so registering again refreshes the existing pair.
    // PotentiallyReplace depends on this.
    for (const auto& tile : *tiles) tile->SyncToBuff(buff);
    SyncTick();
  }
  // Waits for the moment when exactly two buffs are shown and the lesson gate is open, and happens
  // once in the life of the bar.
  if (doneTutorialPing_ || runningBuffs_.Size() != 2 || !LessonGates::IsComboCast()) return;
  doneTutorialPing_ = true;
  DoBuffyPinch();
}

void BuffBar::DoBuffyPinch() {
  for (const auto& [identifier, tiles] : runningBuffs_) {
    for (const auto& tile : tiles) tween::PunchScale(&tile->Object(), {5, 3, 3}, 1.2f);
  }
}

void BuffBar::PotentiallyReplace(const std::shared_ptr<Buff>& newBuff, const Buff& oldBuff) {
  // If the old buff had no tiles, the new one gets none here either.
  if (runningBuffs_.Has(oldBuff.BuffIdentifier)) PotentiallyRegister(newBuff);
  SyncTick();
}

void BuffBar::PotentiallyUnregisterBuff(const Buff& buff) {
  if (!ShowAllBuffs && !buff.IsVisibleBuff) return;
  const Tiles* tiles = runningBuffs_.Find(buff.BuffIdentifier);
  if (!tiles) {
    return Log::Info("Buffbar here, been told to unregister a buff i dont even have: " + buff.BuffIdentifier);
  }
  tiles->front()->Object().Destroy();
  // Must come before Remove, because KillCompanion finds the words through the same entry.
  KillCompanion(buff.BuffIdentifier);
  runningBuffs_.Remove(buff.BuffIdentifier);
  Arrange();
}

void BuffBar::SwitchToSmallScale() {
  buffScale_ = 0.85f;
  spacing_ = -25;
  for (LayoutGroup* column : {Icons.Get(), Companion.Get()}) {
    auto& frame = column->Object().Get<Rectangle>();
    const Vec2 place{30, -300};
    // A frame at -100 with a height of 900 moves down by 200 and shrinks to 700.
    const float down = frame.AnchoredPosition().Y - place.Y;
    frame.SetSize(frame.Size() - Vec2{0, down});  // it still ends above the buttons
    frame.SetAnchoredPosition(place);
  }
  Arrange();
  for (const auto& [identifier, tiles] : runningBuffs_) {
    for (const auto& tile : tiles) tile->Object().SetLocalScale(buffScale_);
  }
}

void BuffBar::OnStep() {
  constexpr double SecondsBetweenSyncs = 5;
  if (Time::SinceSceneLoad() > lastSyncTime_ + SecondsBetweenSyncs) SyncTick();
  const bool wasHidden = std::exchange(isHidden_, IsInTheWay());
  // Started on a change alone, or each frame would begin the fade anew.
  if (isHidden_ != wasHidden) tween::FadeTo(Group.Get(), isHidden_ ? 0 : 1, 0.2f);
  const bool folded = AreNamesInTheWay();
  for (const auto& [identifier, tiles] : runningBuffs_) tiles.back()->SetFolded(folded);
}

bool BuffBar::NamesNewBuff() const {
  return Time::SinceSceneLoad() < namedUntil_;
}

bool BuffBar::AreNamesInTheWay() const {
  if (WorldPageManager::Get()->IsAtIdol()) return true;
  // The one that offers the next part of the house. The small tiles begin lower.
  const std::size_t mostAboveSign = buffScale_ < 1 ? 2 : 3;
  const bool reachesHouse = runningBuffs_.Size() > mostAboveSign ||
                            ThePlayer::Get()->GetIslandElementAvailable(int(IslandElement::Loft));
  return IsHouseInView() && !NamesNewBuff() && reachesHouse;
}

bool BuffBar::IsInTheWay() const {
  constexpr std::size_t MostAboveBoxes = 7;
  if (CombinedLootDisplay::Get()->ShowsPanel()) return true;
  return !IsHouseInView() && runningBuffs_.Size() > MostAboveBoxes;
}

void BuffBar::InitIfRequired() {
  if (inited_) return;
  inited_ = true;
  // The level is looked at once. When it reaches 10 later on, SwitchToSmallScale has to be called
  // from outside.
  if (ThePlayer::Get()->GetBestIslandLevelReached() >= 10) SwitchToSmallScale();
}

void BuffBar::SyncTick() {
  lastSyncTime_ = Time::SinceSceneLoad();
  for (const auto& [identifier, tiles] : runningBuffs_) {
    for (const auto& tile : tiles) tile->UpdateTimeValue();
  }
}

// However many there are, they end above the buttons.
void BuffBar::Arrange() {
  constexpr float TileHeight = 100;
  // Counts the gaps between tiles. Taking at least two tiles keeps the divisor below from being 0.
  const auto others = float(std::max<std::size_t>(runningBuffs_.Size(), 2) - 1);
  for (LayoutGroup* column : {Icons.Get(), Companion.Get()}) {
    const float room = column->Object().Get<Rectangle>().Size().Y - TileHeight;
    // A column 900 high leaves 800 for the tiles after the first. Eleven tiles get 800 / 10 - 100
    // = -20 and overlap more than the usual -10; with five there would be 100 to spare, so -10
    // stays.
    column->Spacing.Y = std::min(spacing_, room / others - TileHeight);
    column->Rearrange();
  }
}

Ref<BuffViz> BuffBar::MakeTile(LayoutGroup& column) {
  auto& tile = Layouts::Make<BuffViz>(&column.Object());
  // The column decides the kind of tile: words in Companion, a picture elsewhere.
  tile.SetMode(&column == Companion.Get());
  tile.Object().SetLocalScale(buffScale_);
  return &tile;
}

Ref<BuffViz> BuffBar::ReplicateNew() {
  return MakeTile(*Companion);
}

void BuffBar::KillCompanion(const std::string& identifier) {
  runningBuffs_.At(identifier).back()->Object().Destroy();
}

}  // namespace omnira
