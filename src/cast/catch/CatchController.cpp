/*
 * Puts a catch on the screen, keeps it on record and closes the cast when its boxes are done. A
 * new catch goes from BringHome through the calculator to ShowCatch, which makes the live boxes,
 * counts the prizes and starts the banners and the boxes' arrival; a saved one enters at
 * LoadToDormantCatch and isn't counted again. Both fill PullablesCaught, the list that the other
 * steps work on, and both end in GoHome. The buffs then last until CloseCast, which comes after
 * two seconds or at once through FinishBuffExpiry.
 */
#include "cast/catch/CatchController.h"

#include <algorithm>
#include <cmath>

#include "cast/catch/CatchCalculator.h"
#include "cast/dormant/RobotController.h"
#include "cast/launch/CastButton.h"
#include "cast/launch/CastRules.h"
#include "cast/launch/ComeHome.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "columns/records/ColumnOccupant.h"
#include "engine/input/Input.h"
#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/world/Camera.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/Constants.h"
#include "foundation/Rolls.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/HomecomingLessons.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/BuffIdentifiers.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

struct Prize {
  const char* Text;
  const char* Counter;
};
// For two, three, and four or more nodes on one hook.
constexpr Prize Prizes[] = {{"Double Prizes!", Counters::LifetimeDoublePrizesGets},
                            {"Triple Prizes!", Counters::LifetimeTriplePrizesGets},
                            {"Ultra Prizes!", "LIFETIME-UltraPrizesGets"}};

struct Boost {
  // A pointer to a member, so that one loop in DescribeCatch can read all four levels of a node.
  int ColumnOccupant::* Level;
  const char* Texts[2];  // of levels 1 and 2
};
constexpr Boost Boosts[] = {
    {&ColumnOccupant::ValueLevel, {"Value Boost +50%", "Value Boost 2x!"}},
    {&ColumnOccupant::RarityModifierLevel, {"Rarity Boost!", "Super Rarity Boost!"}},
    {&ColumnOccupant::SpeedLevel, {"Contents Boost!", "Super Contents Boost!"}},
    {&ColumnOccupant::SizeModifierLevel, {"Box Count Boost!", "Super Box Count Boost!"}}};

// What a value node promises holds until the catch is home.
void RegisterValueNode(int valueLevel) {
  // Any other level promises nothing. Level 1 multiplies by 1.5 and level 2 by 2.
  if (valueLevel != 1 && valueLevel != 2) return;
  const bool isPlus = valueLevel == 2;
  BattlefieldFilter::Get()->RegisterBuff({
      .FriendlyName = isPlus ? "Value Node Plus" : "Value Node",
      .BuffIdentifier = isPlus ? "ValueNodePlus" : "ValueNode",
      .ExpiryType = BuffExpiryType::Casts,
      .ExpiryValue = 1,
      .FilterTag = "GenericItemValueMulti",
      .FilterValue = isPlus ? 2 : 1.5f,
  });
}

// Of a catch of two nodes or more.
const Prize& PrizeFor(std::size_t nodes) {
  // Two nodes give index 0, three give 1, and four or seven both give 2. Below two the unsigned
  // subtraction would wrap and pick the last prize, so callers test the size first.
  return Prizes[std::min(nodes - 2, std::size(Prizes) - 1)];
}

void RegisterCatch(const std::vector<std::shared_ptr<ColumnOccupant>>& nodes) {
  ThePlayer& player = *ThePlayer::Get();
  if (nodes.size() > 1) player.IncrementSimpleMaximumStat(PrizeFor(nodes.size()).Counter);
  for (const auto& node : nodes) {
    player.IncrementSimpleMaximumStat(Counters::TrovesPulled);
    player.IncrementSimpleMaximumStat(Counters::Lifetime(node->WreckName + Counters::TrovesPulled));
    RegisterValueNode(node->ValueLevel);
  }
}

}  // namespace

void CatchController::MakeBoxes(const std::vector<std::shared_ptr<HintedPullable>>& boxes) {
  PullablesCaught.clear();
  for (const auto& hinted : boxes) {
    ActivePullable& box = ActivePullable::Create(hinted);
    // Null for a box that wasn't filled from a node, such as a merchant's box or a master chest.
    box.SourceCOV = CatchCalculator::Get()->SourceCOV(hinted);
    PullablesCaught.push_back(&box);
  }
}

void CatchController::ShowCatch(const std::vector<std::shared_ptr<HintedPullable>>& boxes,
                                const std::vector<std::shared_ptr<ColumnOccupant>>& hookedNodes) {
  // Has to come first, because DescribeCatch looks for master chests among the boxes made here.
  MakeBoxes(boxes);
  for (const auto& node : hookedNodes)
    if (node->WreckName == "Jingles") Jukebox::Get()->Play("sleighbells_shake_04");
  if (!hookedNodes.empty()) {
    RegisterCatch(hookedNodes);
    Start(ShowBanners(DescribeCatch(hookedNodes)));
  }
  Start(DoCatchAppear());
}

void CatchController::BringHome(const std::vector<std::shared_ptr<ColumnOccupant>>& hookedNodes) {
  for (const auto& node : hookedNodes) CastRules::CountPull(*node);
  CastButton::Get()->HideCast();
  ShowCatch(CatchCalculator::Get()->GenerateCatch(hookedNodes), hookedNodes);
}

std::vector<std::string> CatchController::DescribeCatch(
    const std::vector<std::shared_ptr<ColumnOccupant>>& nodes) const {
  std::vector<std::string> texts;
  const auto add = [&](const char* text) {
    // A text is shown once, however many nodes or boxes call for it.
    if (std::ranges::find(texts, text) == texts.end()) texts.emplace_back(text);
  };
  for (const auto& box : PullablesCaught)
    if (box->PullableTemplate->BaseTemplate->IsMasterChest()) add("Master Chest Detected!");

  if (nodes.size() > 1) add(PrizeFor(nodes.size()).Text);
  // What the first boxes hold is settled: only their worth can be more.
  const int cast = ThePlayer::Get()->data.LifetimeCasts;
  // A scripted catch is copied as it stands, so boosts of rarity, contents or box count did
  // nothing for it and aren't announced. The answer fits only while LifetimeCasts is what
  // GenerateCatch saw.
  const bool isSettled = ThirdTutorialScheduler::Get()->GetPullablesForCast(cast);
  for (const auto& node : nodes) {
    for (const Boost& boost : Boosts) {
      // Goes through get() because shared_ptr has no ->* operator.
      const int level = node.get()->*boost.Level;
      const bool isTrue = !isSettled || boost.Level == &ColumnOccupant::ValueLevel;
      if (isTrue && (level == 1 || level == 2)) add(boost.Texts[level - 1]);
    }
  }
  return texts;
}

Routine CatchController::ShowBanners(std::vector<std::string> texts) {
  // More texts follow each other faster: a single one waits 0.8 seconds, four wait about 0.41
  // each.
  const double gap = std::pow(0.8, texts.size());
  for (const std::string& text : texts) {
    GenericCentralNotification::SelfInstantiateAndGoWithText(text);
    co_await Seconds{gap};
  }
}

Routine CatchController::DoCatchAppear() {
  if (PullablesCaught.empty()) co_return GoHome();
  // Done before the first wait, so the catch is on record while its boxes are still arriving.
  RememberCatch();
  ArrangeBoxes();
  WorldPageManager::Get()->Repage(PullablesCaught);
  // Walks a copy, because GoHome may clear the list while this waits between two boxes.
  for (const auto& box : std::vector(PullablesCaught)) {
    box->Spawn();
    co_await Seconds{Random::Looks().Range(0.1, 0.3)};
  }
  // A quick finger may have finished the last one by now.
  if (!PullablesCaught.empty()) PlayerActivity::TransitionTo(GameState::OpeningBooty);
}

void CatchController::RememberCatch() {
  HintedCatch pending;
  for (const auto& box : PullablesCaught) {
    box->HintedBackreference->hintedHP = 0;  // until it is hit
    // Shares each box's record instead of copying it, so later changes to the box are part of the
    // pending catch too.
    pending.HintedPullables.push_back(box->HintedBackreference);
  }
  ThePlayer& player = *ThePlayer::Get();
  player.data.nPendingCatch = std::move(pending);
  // Dropped before the same Flush that stores the catch, so the two aren't saved side by side.
  player.data.UnfinishedCast.reset();
  player.Flush();
}

void CatchController::ArrangeBoxes() {
  for (int i = 0; i < int(PullablesCaught.size()); ++i) {
    ActivePullable& box = *PullablesCaught[i];
    // Must equal the box's place in PullablesCaught, since SweeperCheck finds neighbours by it.
    box.XIndex = i;
    box.QuickSetX();
    box.Object().Name = "Box" + std::to_string(i);
  }
}

void CatchController::LoadToDormantCatch(const HintedCatch& pendingCatch) {
  MakeBoxes(CatchCalculator::GeneratePullablesFromHintedCatch(pendingCatch));
  ArrangeBoxes();
  float opensAfter = 0;
  for (const auto& box : PullablesCaught) {
    box->InstantSpawn();
    if (box->Stage() == PullableStage::Broken) {
      // The delay adds up over the broken boxes, which open after 0.1, 0.2, 0.3 seconds and so on.
      box->OpenAfter(opensAfter += 0.1f);
    } else if (box->HintedBackreference->didBeginTouch) {
      box->StartPeriodicFromDormant();
    }
  }
  WorldPageManager::Get()->Repage(PullablesCaught);
  if (!pendingCatch.ComboItemsClaimedThisCatch.empty()) {
    CombinedLootDisplay& combos = *CombinedLootDisplay::Get();
    combos.StartBatch();
    for (const std::string& name : pendingCatch.ComboItemsClaimedThisCatch) {
      if (const LootItemTemplate* const* item = Database::Get()->LootItemTemplates.Find(name))
        combos.AddLootItem(**item);
      else
        Log::Warning("the combos lose \"" + name + "\", which no longer exists");
    }
  }
  CastButton::Get()->HideCast();
  if (PullablesCaught.empty()) GoHome();
}

void CatchController::NotifyBoxComplete(ActivePullable& box, bool forceReseek) {
  ThePlayer::Get()->Flush();
  // A reference that has become null counts as finished, so a vanished box can't keep the catch
  // open.
  const auto isUnfinished = [](const Ref<ActivePullable>& each) { return each && !each->IsFinished(); };
  if (std::ranges::any_of(PullablesCaught, isUnfinished))
    return WorldPageManager::Get()->PeriRepage(box, forceReseek);
  GoHome();
}

void CatchController::GoHome() {
  PullablesCaught.clear();
  WorldPageManager::Get()->Repage({});
  SlightlyDelayedBuffExpiry(true);
  ComeHome(false);
}

void CatchController::SweeperCheck(ActivePullable& box) {
  const int chance = BattlefieldFilter::Get()->SimpleFilter(FilterRequest::SweeperChance, 0);
  for (int sweeps = Helpers::RollTimes(chance); sweeps > 0; --sweeps) {
    for (const int neighbour : {box.XIndex - 1, box.XIndex + 1}) {
      // A box at either end has only one neighbour. The size is read afresh each time, so if a hit
      // ends the catch and empties the list, the remaining sweeps find nobody.
      if (neighbour < 0 || neighbour >= int(PullablesCaught.size())) continue;
      if (const auto swept = PullablesCaught[neighbour]) swept->DoSingleHit(1);
    }
  }
}

Vec3 CatchController::GetCameraPositionForXIndex(int furthestUnfinishedXIndex) {
  constexpr float FirstBoxX = 4.2f, BoxSpacing = 1.92f, Margin = 1.6f;
  const Vec2 window = Input::WindowSize();
  const float halfWidth = Camera::Get()->Size() * window.X / window.Y;
  // Puts the right edge of the view Margin beyond the box. For index 3, a camera size of 5 and a
  // 16:9 window, half the width is 8.89 and X is 4.2 + 5.76 + 1.6 - 8.89 = 2.67.
  return {FirstBoxX + BoxSpacing * float(furthestUnfinishedXIndex) + Margin - halfWidth,
          Constants::YCameraHeight, Constants::CameraZ};
}

void CatchController::ForceFinishPendingPullables() {
  if (PlayerActivity::CurrentState() != GameState::OpeningBooty) return;
  // A copy here too, since finishing the last box can lead to GoHome, which clears the list.
  for (const auto& box : std::vector(PullablesCaught)) {
    if (!box || box->IsOpen() || box->IsMerchantBox()) continue;
    constexpr int Many = 99;  // not in a single touch
    box->CurrentHitPoints = 0;
    box->TotalTouches = Many;
    box->DoPostHitCalculations();
  }
}

void CatchController::SlightlyDelayedBuffExpiry(bool checkReminder) {
  const auto* reminder = ThePlayer::Get()->data.ActiveBuffs.Find(BuffIdentifiers::GoldenReminder);
  // Noted now, because a buff that counts casts may be gone once the cast is closed.
  if (checkReminder && reminder && (*reminder)->ExpiryType == BuffExpiryType::Casts)
    HomecomingLessons::Get()->GoldenReminderFlag = true;
  // Marks the cast as home but not yet closed; CloseCast takes the mark away after the wait.
  ThePlayer::Get()->data.UnfinishedCast.emplace().Stage = CastStage::Home;
  buffExpiry_ = Start(ExpireBuffs());
}

Routine CatchController::ExpireBuffs() {
  co_await Seconds{2};
  CloseCast();
}

void CatchController::FinishBuffExpiry() {
  // With no wait running there is nothing left to close, and CloseCast would report the same cast
  // twice.
  if (!buffExpiry_.Running()) return;
  // Stopped first, so that the waiting routine can't close the cast a second time.
  buffExpiry_.Stop();
  CloseCast();
}

void CatchController::CloseCast() {
  ThePlayer::Get()->data.UnfinishedCast.reset();
  BattlefieldFilter::Get()->NotifyCastLifecycleComplete();
  RobotController::Get()->NotifyCastComplete();
}

}  // namespace omnira
