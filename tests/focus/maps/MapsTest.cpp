/*
 * Covers treasure maps from generation to use: their mods and columns, their effect during a cast,
 * the golden map, and the offer to keep or sell a map. Generation is checked in bulk and then for
 * each modifier of the database. A kept map goes onto the stack in the saved data, and a cast
 * spends one of its charges. The offer tests therefore watch the stack, also across leaving and
 * reopening the game, to see that a map is neither lost nor doubled.
 */
#include <set>

#include "GameFixture.h"
#include "ScreenChecks.h"
#include "Shortcuts.h"
#include "cast/Caster.h"
#include "cast/launch/FourthReeler.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/WreckTemplate.h"
#include "focus/maps/SingularMapSelector.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "session/clock/TimedEventController.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/WayOut.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

namespace Generator = TreasureMapGenerator;

class MapsTest : public GameFixture {
 protected:
  static const AugmentedWreckTemplate& Home() { return *Database::Get()->GetWreckByName("Home"); }
  static SingularMapSelector& Offer() { return *SingularMapSelector::Get(); }

  static std::shared_ptr<TreasureMap> MapWith(const TreasureMapMod& mod) {
    // A count of 0 leaves the map without mods of its own, so the one given is at index 0. The
    // column is held back here and built below, after the mod has been added, because some mods
    // shape it.
    const auto map = Generator::GenerateTreasureMap(Home(), 500, 0, false);
    map->AddMod(mod);
    map->Compile();
    Generator::DoColumnOccupantGenesis(*map);
    return map;
  }

  void Launch() {
    Player.Press("TheCastButton");
    Seconds(0.2);
    // The hook is sent off with a set accuracy, so the outcome does not depend on when the button
    // is released.
    FourthReeler::Get()->RequestExpandOut(RoboCastOptions{.AccuracyToClink = ClinkAccuracy::Good});
    Player.Release();
  }

  void CastInVain() {
    Launch();
    Player.WaitUntil([] { return PlayerActivity::CurrentState() == GameState::ViewingHome; }, "the hook");
    Seconds(3);
  }
};

TEST_F(MapsTest, TenThousandMapsAreSoundAtEveryDistance) {
  Open("cast-ten");
  int rare = 0;
  for (int i = 0; i < 10'000; ++i) {
    ThePlayer::Get()->SetSimpleStat(Counters::LifetimeLastMilestoneWreck, i % 60);
    // Distances run from 1 to about 17,000, while the last milestone wreck goes round from 0 to
    // 59.
    const double distance = 1 + i * 1.7;
    // A count of -1 leaves the number of mods to the generator. Only every tenth map gets its
    // column, which is why the column checks are skipped for the rest.
    const auto map = Generator::GenerateTreasureMap(*Generator::RollRelevantWreck(distance, false), distance,
                                                    -1, i % 10 == 0);
    rare += map->Rarity == RarityClass::Rare;
    std::set<int> groups;
    for (const RolledTreasureMapMod& mod : map->Mods) {
      // The insertion fails if another mod of this map already has the same group.
      ASSERT_TRUE(groups.insert(mod.Template.MutexGroup).second);
      ASSERT_GT(distance, mod.Template.DepthRequired);
      ASSERT_EQ(mod.GetFriendlyText().find_first_of("#$&*"), std::string::npos) << mod.GetFriendlyText();
    }
    ASSERT_GE(int(groups.size()), int(map->Rarity));
    if (i % 10 != 0) continue;
    ASSERT_GE(int(map->MapOccupants.size()), map->TotalCharges + 2);
    ASSERT_TRUE(std::ranges::is_sorted(map->MapOccupants, std::greater(), &ColumnOccupant::HomeDepth));
    // The column is sorted from the deepest down, so the last occupant has the smallest depth and
    // speaks for all of them.
    ASSERT_GT(map->MapOccupants.back()->HomeDepth, 0);
  }
  // About one map in eleven is Rare.
  EXPECT_NEAR(rare, 909, 100);
}

TEST_F(MapsTest, AForcedCountIsExactAsLongAsThereAreMods) {
  Open("cast-ten");
  using enum RarityClass;
  // Two to four mods raise the rarity step by step, but a count of 6 gives Rare and not Epic.
  for (const auto& [count, rarity] : {std::pair{0, Common}, {2, Uncommon}, {3, Rare}, {4, Epic}, {6, Rare}}) {
    const auto map = Generator::GenerateTreasureMap(500, count);
    EXPECT_EQ(int(map->Mods.size()), count);
    EXPECT_EQ(map->Rarity, rarity);
  }
  // The generator has to stop when no mod is left to add, even though more were asked for.
  EXPECT_LT(Generator::GenerateTreasureMap(500, 200)->Mods.size(), 200u);
  Seconds(1.2);

  Give("GemSeekAdditionalWrecksFlat", 50);
  // Holding the map in the loop's own variable keeps it alive while its occupants are visited.
  for (const auto map = Generator::GenerateTreasureMap(500, 0); const auto& node : map->MapOccupants)
    EXPECT_EQ(node->WreckName, "Gem");
}

TEST_F(MapsTest, EveryModShapesItsColumnOrItsCast) {
  Open("cast-ten");
  for (const auto& [name, mod] : Database::Get()->TreasureMapModLookup) {
    SCOPED_TRACE(name);
    const auto map = MapWith(*mod);
    const auto nodesWhere = [&](auto holds) { return std::ranges::count_if(map->MapOccupants, holds); };
    const std::string& genesis = mod->GenesisPrimaryTag;
    const float value = map->Mods[0].RolledGenesisPrimaryValue;
    if (Contains(genesis, "DEFERRED"))
      EXPECT_EQ(nodesWhere([&](const auto& node) { return node->DeferredTags.Has(genesis); }), 1);
    // The tag begins with the name of the wreck it adds, as GemSeekAdditionalWrecksFlat does with
    // Gem. The column must hold exactly as many of them as were rolled.
    if (Contains(genesis, "Seek"))
      EXPECT_EQ(nodesWhere([&](const auto& node) { return genesis.starts_with(node->WreckName); }), value);
    if (Contains(genesis, "BonusWrecks"))
      EXPECT_GE(map->MapOccupants.size(), std::size_t(map->TotalCharges + 2 + int(value)));
    // Mods with a genesis tag work while the column is built, through a buff that has to be gone
    // afterwards. They have no effect on the cast to look for.
    if (!genesis.empty()) {
      EXPECT_FALSE(Data().ActiveBuffs.Has(name + "GenPri")) << "the next map is not to inherit it";
      continue;
    }

    const auto sum = [&] { return BattlefieldFilter::Get()->GetComputed(mod->PrimaryTag, false); };
    // The sum before the cast is subtracted later, so effects that come from the save do not
    // count.
    const double before = sum();
    // With a single charge left, this cast uses the map up and the stack must be empty afterwards.
    map->ChargesRemaining = 1;
    ThePlayer::Get()->PushHook(map);
    PlayerActivity::TransitionTo(GameState::FourthReelerPrestretch);
    FourthReeler::Get()->RequestPrestetch();
    FourthReeler::Get()->RequestExpandOut(RoboCastOptions{.AccuracyToClink = ClinkAccuracy::Good});
    Frames(2);
    EXPECT_NEAR(sum() - before, map->Mods[0].RolledPrimaryValue, 0.001);
    EXPECT_TRUE(Data().MapStack.empty());
    // Ends the effects of this cast by hand. Otherwise they would still count in the sum taken for
    // the next mod.
    BattlefieldFilter::Get()->NotifyCastLifecycleComplete();
  }
}

TEST_F(MapsTest, TheGoldenMapForgivesMissesUntilItWasHookedOnce) {
  Open("before-reset");
  ThePlayer::Get()->DebugForceNoTutorials = true;
  // The golden hook is made due at once. When it arrives, the next one is set for half past nine.
  Data().NextGoldenHookTime = DateTime::Now();
  Data().UpgradeStatus.Set("Shower", UpgradeStatus::Purchased);
  Seconds(0.5);
  ASSERT_EQ(Data().MapStack.size(), 1u);
  EXPECT_EQ(Data().NextGoldenHookTime, DateTime::Now().NextAt(9, 30));
  EXPECT_EQ(Data().MapStack[0]->Mods.size(), 6u);
  Seconds(0.5);
  EXPECT_TRUE(Bossman::Get()->FlasherCanvas->Child("ShopOptionPanel")) << "its card presents it";

  // Two misses in a row leave the golden map on the stack.
  for (int miss = 0; miss < 2; ++miss) {
    CastInVain();
    ASSERT_EQ(Data().MapStack.size(), 1u);
  }
  Caster(Loop()).Cast();
  EXPECT_EQ(ThePlayer::Get()->GetSimpleStat(Counters::LifetimeGoldenMapPulls), 1);
  EXPECT_TRUE(std::ranges::none_of(Data().MapStack, &TreasureMap::IsGoldenSpecial));

  Data().MapStack.clear();  // one may have been in a box
  Seconds(3);
  // A golden map has been pulled by now, so this one is lost with the first miss.
  TimedEventController::Get()->ForceGoldenHook();
  CastInVain();
  EXPECT_TRUE(Data().MapStack.empty());
}

TEST_F(MapsTest, TheFirstMapCanOnlyBeKeptAndLaterOnesSellOnce) {
  Open("cast-ten");
  Data().LifetimeCasts = 2;
  int finished = 0;
  const auto offer = [&] {
    Offer().ShowYourself(-1);
    // The callback is set after the offer is shown, and it counts how often an offer was
    // concluded.
    Offer().FinishedCallback = {&Offer(), [&] { ++finished; }};
    Seconds(0.5);
    Player.Strike(Key::Escape);
  };
  offer();
  // The first map cannot be refused: the button is barred, and neither Escape nor a tap on it
  // closes the offer.
  EXPECT_TRUE(Offer().NegatoryButton->Object().Get<WayOut>().IsBarred());
  Player.Tap(Offer().NegatoryButton->Object());
  Seconds(0.7);
  Player.Tap(Offer().AffirmButton->Object());
  ASSERT_EQ(Data().MapStack.size(), 1u);
  EXPECT_EQ(Data().MapStack[0]->FriendlyName, "Lucky Gem Map Heavy");
  EXPECT_FALSE(qzInputModule::Get()->IsLocked());

  offer();
  const double gold = Data().BankedGold;
  // Three clicks without a frame between them, of which only the first may count. The gold is paid
  // once, no map is added, and the callback has run once for each of the two offers.
  Offer().NegatoryClick();
  Offer().NegatoryClick();
  Offer().AffirmClick();
  EXPECT_DOUBLE_EQ(Data().BankedGold, gold + Offer().MyValue);
  EXPECT_EQ(Data().MapStack.size(), 1u);
  EXPECT_EQ(finished, 2);
}

TEST_F(MapsTest, WhoLeavesDuringTheOfferOfAPieceOfFurnitureHasTheMapOnce) {
  Open("before-reset");
  // With one map already found this is no longer the first offer, so it can be refused.
  ThePlayer::Get()->SetSimpleStat(Counters::LifetimeMapsFound, 1);
  const auto offerAndLeave = [this] {
    Offer().ShowYourself(2);
    // Prepares for a player who does not return. Anyone who comes back still gets to answer:
    // refusing leaves no map, and accepting gives one, not two.
    Offer().KeepForWhoLeaves();
    StayAway(5);
    Seconds(0.5);
  };
  offerAndLeave();
  Player.Tap(Offer().NegatoryButton->Object());
  EXPECT_TRUE(Data().MapStack.empty());
  offerAndLeave();
  Player.Tap(Offer().AffirmButton->Object());
  EXPECT_EQ(Data().MapStack.size(), 1u);

  Offer().ShowYourself(2);
  Offer().KeepForWhoLeaves();
  // Quitting without an answer keeps the map, which makes it the second on the stack.
  Reopen();
  EXPECT_EQ(Data().MapStack.size(), 2u);
}

TEST_F(MapsTest, WhoQuitsDuringTheOfferOfABoxFindsItInTheBoxAgain) {
  Open("before-reset");
  const int found = ThePlayer::Get()->GetSimpleStat("LIFETIME-Mystery HookCollected");
  Data().nPendingCatch = HintedCatch{.HintedPullables = {std::make_shared<HintedPullable>(
                                         HintedPullable{"HomeBox", {"Mystery Hook"}, {}, 0, true})}};
  ThePlayer::Get()->SetSimpleStat(Counters::LifetimeMapsFound, 0);
  // The first round ends by quitting with the offer open, so the second must find the same item in
  // the box. The second round leaves the offer open for the answer below.
  for (int start = 0; start < 2; ++start) {
    Reopen();
    ASSERT_TRUE(Data().MapStack.empty());
    Seconds(2);
    Player.Tap(*SceneObject::FindByName("LootItem"));
    ASSERT_TRUE(SingularMapSelector::IsShown());
    EXPECT_EQ(Offer().TheOption->MyMap->FriendlyName, "Lucky Gem Map Heavy") << "still the first one";
  }
  Seconds(0.5);
  Player.Tap("SingularMapSelector/AffirmButton");
  Reopen();
  EXPECT_EQ(Data().MapStack.size(), 1u);
  EXPECT_FALSE(Data().nPendingCatch);
  // The item was opened twice but counts as collected once.
  EXPECT_EQ(ThePlayer::Get()->GetSimpleStat("LIFETIME-Mystery HookCollected"), found + 1);
}

TEST_F(MapsTest, AMapThatWasKeptLeadsTheNextCast) {
  Open("before-reset");
  ThePlayer::Get()->SetSimpleStat(Counters::LifetimeMapsFound, 1);
  Offer().ShowYourself(3);
  Seconds(0.5);
  Player.Tap(Offer().AffirmButton->Object());
  Seconds(0.5);
  const auto map = Offer().TheOption->MyMap;
  const int charges = Data().PowerCharges;
  CastInVain();
  // The cast is paid for by the map and not by the player's own power charges.
  EXPECT_EQ(map->ChargesRemaining, map->TotalCharges - 1);
  EXPECT_GE(Data().PowerCharges, charges);
}

TEST_F(MapsTest, TheCardHasRoomForEveryModAndWreck) {
  Open("late-game");
  Offer().ShowYourself(2);
  for (const auto& [name, mod] : Database::Get()->TreasureMapModLookup) {
    // The same card is filled again and again, so anything left over from the previous map would
    // show as well.
    Offer().TheOption->SyncToMap(MapWith(*mod));
    EXPECT_EQ(FindBlemishes(Offer().Object()), std::vector<std::string>());
  }
  for (const auto& [id, wreck] : Database::Get()->AugmentedWrecks) {
    const auto map = Generator::GenerateTreasureMap(*wreck, 500, 0, true);
    Offer().TheOption->SyncToMap(map);
    EXPECT_EQ(FindBlemishes(Offer().Object()), std::vector<std::string>());
    // A wreck without pullables has nothing to roll, so only the others are tried.
    if (!wreck->BaseWreck->AllPullables.empty()) EXPECT_NO_THROW(map->RollPullable());
  }
}

}  // namespace
}  // namespace omnira
