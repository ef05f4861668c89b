/*
 * Works the forge screen with the pointer, dragging focuses between places, sockets and wells, and
 * then checks the data behind it: which key holds which focus, the banked dust and the buffs. The
 * object "Slot1" shows what is stored under key 1, and "Slot101" is the heart socket. Tests that
 * drag put their focuses in first and then call Show, which also names the wells. Work dropped on
 * a well finishes some time after the drop, so a test either waits for it or interferes in
 * between.
 */
#include <algorithm>
#include <set>
#include <tuple>

#include "ScreenChecks.h"
#include "focus/IdolFixture.h"
#include "focus/forge/FocusForgeGui.h"
#include "focus/forge/ForgeRules.h"
#include "foundation/Texts.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "shell/input/qzInputModule.h"
#include "state/records/Counters.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

using enum FocusSlot;

class ForgeTest : public IdolFixture {
 protected:
  // Fetched anew at each call, so no test holds on to a screen across a Reopen.
  static FocusForgeGui& Gui() { return *FocusForgeGui::Get(); }
  static const std::string& Description() {
    return SceneObject::FindByName("InspectingItemDescription")->Find<Label>()->Text();
  }

  // Names the wells Well1, Well2 and so on in the order they are found, since the pointer finds
  // its targets by name. A test must come through here before it drags to a well.
  void Show() {
    Gui().ShowYourselfYouCoward();
    for (int i = 0; auto* well : Gui().Object().AllBelow<ForgeOpDropwell>(true))
      well->Object().Name = "Well" + PlainText(++i);
    Seconds(0.5);
  }

  // Waits until the drop has taken effect. Player.Drag alone returns while the work is still
  // pending.
  void Drag(const char* from, const char* to) {
    Player.Drag(from, to);
    Seconds(0.6);
  }
};

TEST_F(ForgeTest, AFocusThatIsFullOfDustPaysWhatItSays) {
  OpenAtLevel(10);
  const auto focus = Put(1, Heart, {1, 1, 1});
  for (RolledFocusMod& mod : focus->RolledMods) {
    // The tag is put back at the end of each pass, so only one modifier at a time is special and
    // the value stays 423, although the earlier modifiers keep their 423 as well.
    const std::string usual = std::exchange(mod.Template.ModFilterTag, "Special-Sacrifice");
    mod.RolledPrimaryValue = 423;
    EXPECT_EQ(FocusInventory::SacrificeValue(*focus), 423);
    mod.Template.ModFilterTag = usual;
  }
}

TEST_F(ForgeTest, FocusesMoveOnlyWhereBothWaysAreAllowed) {
  OpenAtLevel(13);
  const auto heart = Put(1, Heart), soul = Put(2, Soul), action = Put(3, Action),
             lofty = Put(4, Heart, {1, 20});
  Show();
  EXPECT_EQ(Gui().ValidInventorySlots.size(), 10u);

  // EndsAt is the key that must hold Focus after the move. For a refused move that is the key it
  // started from.
  struct Move {
    const char *From, *To, *Why;
    std::shared_ptr<FocusItem> Focus;
    int EndsAt;
  };
  // The rows build on each other, so their order matters. The heart enters socket 101 in the
  // sixth, and the seventh is refused because the soul in Slot2 would have to go into the heart
  // socket. The swap then puts the action focus under 2, and the last row takes the heart out to
  // 8.
  for (const Move& move : {Move{"Slot2", "Slot101", "not its socket", soul, 2},
                           {"Slot4", "Slot101", "the island is too small", lofty, 4},
                           {"Slot3", "Slot103", "a locked socket", action, 3},
                           {"Slot3", "Slot9", "a locked place", action, 3},
                           {"Slot3", "OwnedDustText", "nothing there", action, 3},
                           {"Slot1", "Slot101", "its socket", heart, 101},
                           {"Slot101", "Slot2", "the socket can't take the other", heart, 101},
                           {"Slot2", "Slot3", "a swap", action, 2},
                           {"Slot101", "Slot8", "out again", heart, 8}}) {
    Drag(move.From, move.To);
    EXPECT_EQ(FocusInventory::At(move.EndsAt), move.Focus) << move.Why;
    // The buff has to be there exactly while the socket is filled, after refused moves as well.
    EXPECT_EQ(Data().ActiveBuffs.Has("HeartFocus-1"), FocusInventory::At(101) != nullptr) << move.Why;
    int held = 0;
    // A key can be present with a null focus, so only filled places count. Four means that no move
    // lost or doubled one.
    for (const auto& [key, focus] : Data().FocusInventorySlots) held += focus != nullptr;
    EXPECT_EQ(held, 4) << move.Why;
  }
}

TEST_F(ForgeTest, WhatIsTakenOutOfTheIdolAfterAResetGoesBackIn) {
  OpenAtLevel(12);
  // The modifier needs level 17, which is above the present island's 12 but within the best ever
  // reached, 18. That record is what lets the focus back in.
  ThePlayer::Get()->SetSimpleStat(Counters::LifetimeBestIslandLevelReached, 18);
  const auto lofty = Put(101, Heart, {1, 17});
  Show();
  for (const auto& [from, to, endsAt] : {std::tuple{"Slot101", "Slot8", 8}, {"Slot8", "Slot101", 101}}) {
    Drag(from, to);
    EXPECT_EQ(FocusInventory::At(endsAt), lofty);
    EXPECT_FALSE(IsThere("LevelReq"));
  }
}

TEST_F(ForgeTest, EveryPadlockCanBeOpened) {
  constexpr char MorePlaces[] = "FocusInventorySlotsFlat";
  OpenAtLevel(10);
  // Shows the screen again before counting, so the padlocks reflect what was given since the last
  // count. Sockets are left out.
  const auto lockedPlaces = [this] {
    Show();
    return std::ranges::count_if(Gui().Object().AllBelow<ForgeInventorySlot>(), [](const auto* slot) {
      return !slot->Socket && slot->Object().Child("LockParent")->ActiveSelf();
    });
  };
  EXPECT_GT(lockedPlaces(), 0);
  Data().FocusInventoryBonusSlotCount = 8;  // no blessing gives more
  // Adds up what the upgrades, by their first rank, and the cards can give. If this sum falls
  // short of the places on the screen, some padlock stays shut and the last check fails.
  double fromCards = 0;
  for (const auto& [name, card] : Database::Get()->UpgradeTemplates)
    if (card->Rank1Token == MorePlaces) fromCards += card->Ranks.front().RankTokenValue;
  for (const auto& [name, card] : Database::Get()->OmniraCardLookup)
    if (card->CardFilterTag == MorePlaces) fromCards += card->CardFilterValue;
  Give(MorePlaces, fromCards);
  EXPECT_EQ(lockedPlaces(), 0);
}

TEST_F(ForgeTest, WellsTakeTheirDustAndRefuseWhoIsTooPoorOrTooEarly) {
  OpenAtLevel(12);
  const auto focus = Put(1, Heart);
  // Enough for one Twist at 20 but not for two: the first leaves 10, and the second is refused.
  Data().BankedDust = 30;
  Show();
  Drag("Slot1", "Well1");
  EXPECT_EQ(focus->Instability, 4);
  EXPECT_EQ(Data().BankedDust, 10);

  Player.Press("Slot1");
  Player.MoveTo("Well1");
  EXPECT_TRUE(Contains(Description(), "<color=#F99>20") && Contains(Description(), "Stable"))
      << Description();
  Player.Release();
  Seconds(0.5);
  // With plenty of dust, only the island level, 12 where 14 is asked, can be the reason for the
  // refusal.
  Data().BankedDust = 1000;
  Player.Press("Slot1");
  Player.MoveTo("Well2");
  EXPECT_TRUE(Contains(Description(), "Island Level 14"));
  Player.Release();
  Seconds(0.5);
  EXPECT_EQ(focus->Instability, 4);
  EXPECT_EQ(Data().BankedDust, 1000);

  const int gain = FocusInventory::SacrificeValue(*focus);
  Drag("Slot1", "Well3");
  EXPECT_EQ(Data().BankedDust, 1000 + gain);
  EXPECT_FALSE(FocusInventory::At(1));
  EXPECT_FALSE(qzInputModule::Get()->IsLocked());
}

TEST_F(ForgeTest, AShatteredFocusTakesItsDustAndItsBuffsAlong) {
  OpenAtLevel(12);
  Put(101, Heart)->Instability = 200;
  // Exactly the price of the Twist, so the balance ends at 0 even though the focus is lost.
  Data().BankedDust = 20;
  Show();
  Drag("Slot101", "Well1");
  EXPECT_TRUE(Contains(Description(), "Shattered!"));
  EXPECT_FALSE(FocusInventory::At(101) || Data().ActiveBuffs.Has("HeartFocus-1"));
  EXPECT_EQ(Data().BankedDust, 0);
}

TEST_F(ForgeTest, WhatWasDroppedIsDoneToThatFocusWhateverFollows) {
  OpenAtLevel(12);
  const auto focus = Put(1, Heart), other = Put(2, Heart);
  Data().BankedDust = 100;
  Show();
  // Doesn't wait, so the next line picks up the other focus while the work on the first is still
  // pending. The work must stay with the focus that was dropped.
  Player.Drag("Slot1", "Well1");
  Gui().NotifyFingerDown(*Gui().ValidInventorySlots[1]);
  Seconds(0.6);
  EXPECT_EQ(focus->Instability, 4);
  EXPECT_EQ(other->Instability, 0);
  EXPECT_EQ(Gui().CurrentlyActiveItem, other);

  Player.Drag("Slot1", "Well1");
  Player.Strike(Key::Escape);
  Seconds(0.6);
  EXPECT_EQ(focus->Instability, 8);

  Show();
  Player.Drag("Slot1", "Well1");
  Reopen();
  // Read through the inventory again, as the focus held from before may not be the one in place
  // after Reopen. Three Twists make 3 x 4 = 12 instability and cost 3 x 20 = 60 of the 100 dust.
  EXPECT_EQ(FocusInventory::At(1)->Instability, 12);
  EXPECT_EQ(Data().BankedDust, 40);
}

TEST_F(ForgeTest, ADragThatIsCutShortChangesNothing) {
  OpenAtLevel(12);
  const auto focus = Put(1, Heart);
  Show();
  // Each one strikes while the focus is held over Well3, the sacrifice, so a drop that still
  // counted would destroy it. The fourth closes and reopens the screen before the release, and the
  // last leaves it closed.
  const std::function<void()> interruptions[] = {[this] { StayAway(5); }, Input::ReleaseAll,
                                                 [] { Input::MovePointer({-300, -300}); },
                                                 [this] {
                                                   Player.Strike(Key::Escape);
                                                   Seconds(0.5);
                                                   Show();
                                                 },
                                                 [this] { Player.Strike(Key::Escape); }};
  for (const auto& interrupt : interruptions) {
    Player.Press("Slot1");
    Player.MoveTo("Well3");
    interrupt();
    Frames(2);
    Player.Release();
    Seconds(0.6);
    // Stops the test on failure, since later rounds pick up the same focus from Slot1.
    ASSERT_EQ(FocusInventory::At(1), focus);
    EXPECT_EQ(Gui().ValidInventorySlots[0]->Fronter->Frame().AnchoredPosition(), Vec2());
    if (!FocusForgeGui::IsShown()) Show();
  }
  // An ordinary drag must still work after all the interruptions.
  Drag("Slot1", "Slot2");
  EXPECT_EQ(FocusInventory::At(2), focus);
}

TEST_F(ForgeTest, AHastyHandLosesAndDoublesNothing) {
  OpenAtLevel(26);
  constexpr int Focuses = 8, Moves = 300;
  // Keys 1 to 8 give two focuses for each of the four slots. They differ in nothing else, so the
  // worth of the first stands for all.
  for (int key = 1; key <= Focuses; ++key) Put(key, std::array{Heart, Action, Soul, Mind}[key % 4]);
  const int worth = FocusInventory::SacrificeValue(*FocusInventory::At(1));
  Data().BankedDust = 0;

  // The fixed seed gives the same choices in every run.
  Random hand(7);
  const auto anyOf = [&](const auto& things) {
    return things[hand.Range(0, int(things.size()))]->Object().Name;
  };
  for (int move = 0; move < Moves; ++move) {
    // Escape or Reopen can leave the screen closed, and the slots below are needed open.
    if (!qzCanvasManager::Get()->IsLive()) {
      Give("ForgeDiscountPercent", -1e4);  // nothing but a sacrifice can be afforded
      Show();
    }
    Player.MoveTo(anyOf(Gui().ValidInventorySlots));
    Input::PressPointer();
    Frames(hand.Range(1, 3));
    const auto wells = Gui().Anvil->ShownDropwells();
    // The wells may be an empty list, which anyOf can't choose from, so that is checked first.
    Player.MoveTo(!wells.empty() && hand.Chance(0.15) ? anyOf(wells) : anyOf(Gui().ValidInventorySlots));
    if (hand.Chance(0.05)) Player.Strike(Key::Escape);
    if (hand.Chance(0.02)) StayAway(1);
    Player.Release();
    if (hand.Chance(0.02)) Reopen();
    Frames(hand.Range(1, 8));
  }
  Seconds(0.5);
  std::set<const FocusItem*> held;
  for (const auto& [key, focus] : Data().FocusInventorySlots) {
    if (!focus) continue;
    // The insertion fails if two places hold the same focus, which would mean it was doubled.
    EXPECT_TRUE(held.insert(focus.get()).second);
  }
  // Each focus that is gone must have been paid for once: with 5 of 8 still held, the dust is 3
  // times the worth.
  EXPECT_EQ(Data().BankedDust, (Focuses - int(held.size())) * worth);
  EXPECT_FALSE(qzInputModule::Get()->IsLocked());
}

TEST_F(ForgeTest, TheInspectorHasRoomForEveryFocus) {
  OpenAtLevel(10);
  Show();
  for (int i = 0; i < 200; ++i) {
    const auto focus =
        FocusGenerator::GenerateNewFocusItem(40, i % 2 ? RarityClass::Epic : RarityClass::Relic);
    // Works on the focus directly, without an inventory key or a price, so none of the 200 has to
    // be stored.
    Forge::Perform(ForgeOperation::Identify, *focus);
    Gui().SyncInspectorToFocus(focus);
    Gui().Anvil->SyncForgeToFocus(focus);
    ASSERT_EQ(FindBlemishes(Gui().Object()), std::vector<std::string>());
  }
}

}  // namespace
}  // namespace omnira
