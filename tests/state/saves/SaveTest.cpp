/*
 * Covers which save a start goes on with, when and how the game is written, and what is mended or
 * brought up to date on reading. SaveOf and KeyFiles::Store put files in place, Begin and
 * BeginAgain make the game choose among them, and the cast count, different for rival saves, tells
 * which was chosen. SeveralSaveTest adds whole sessions under a clock set by the test, since the
 * order of saves must hold even when their dates don't. Errors a start should log are announced
 * before it with ExpectError.
 */
#include <cerrno>
#include <optional>
#include <set>
#include <utility>

#include "FullDisk.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Time.h"
#include "engine/store/FileWriter.h"
#include "engine/store/Json.h"
#include "engine/store/KeyFiles.h"
#include "foundation/Guid.h"
#include "missions/records/MessageBase.h"
#include "missions/records/MotdGrant.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/records/PetStatus.h"
#include "state/PlayerFixture.h"
#include "state/records/MaybePlayerData.h"
#include "state/saves/ReceivedSave.h"

namespace omnira {

namespace {

const std::string SomeID = "0f8fad5b-d9cb-469f-a165-70867728950e";

// As earlier versions wrote it.
std::string SaveOf(int casts, double instant, int version = 8, const std::string& id = NewGuid()) {
  // The default id is made anew at each call, so two saves written without one belong to different
  // games.
  PlayerData player;
  player.id = id;
  player.LifetimeCasts = casts;
  player.LastSaveTime = DateTime(instant);
  player.SerializationVersion = version;
  return ToJson(player);
}

}  // namespace

class SaveTest : public PlayerFixture {
 protected:
  static std::set<std::string> Files() {
    const auto names = KeyFiles::List("save");
    return {names.begin(), names.end()};
  }
  static PlayerData OnDisk(const std::string& id) {
    // A missing file makes value() throw, which fails the test at once.
    return FromJson<PlayerData>(KeyFiles::Load("save/" + id + ".sav").value());
  }
};

TEST_F(SaveTest, TheNewestReadableSaveGoesOn) {
  // The newest two are passed over: d is of version 2, and e doesn't end in .sav. Of the rest b
  // and c share the instant 300, and c goes on.
  KeyFiles::Store("save/a.sav", SaveOf(1, 100));
  KeyFiles::Store("save/b.sav", SaveOf(2, 300));
  KeyFiles::Store("save/c-Focus-9-islandLevelBackup.sav", SaveOf(3, 300));
  KeyFiles::Store("save/d.sav", SaveOf(4, 900, 2));
  KeyFiles::Store("save/e.EndOfAscension1", SaveOf(5, 900));
  Begin();
  EXPECT_EQ(Data().LifetimeCasts, 3);

  // This one shares the instant 300 as well. A version above the game's own is accepted, and its
  // number isn't lowered to 8.
  KeyFiles::Store("save/g.sav", SaveOf(6, 300, 9));
  BeginAgain();
  EXPECT_EQ(Data().LifetimeCasts, 6);
  EXPECT_EQ(Data().SerializationVersion, 9);
}

// Earlier versions knew copies and replaced games by the names of their files.
TEST_F(SaveTest, SavesOfEarlierVersionsAreToldApartAsThen) {
  const std::string ended = NewGuid(), played = NewGuid();
  const auto pathOf = [](const std::string& id) { return "save/" + id + ".sav"; };
  const auto copyOf = [](const std::string& id) { return "save/" + id + "-Focus-9-islandLevelBackup.sav"; };
  // By date alone the order would be 2, 1, 3, 4. The expected one is 4, 3, 1: a game's own file
  // comes before its copy even at 200 against 800, and a game listed in retired.txt comes after
  // both, although it was saved at 900.
  KeyFiles::Store(pathOf(ended), SaveOf(1, 900, 8, ended));
  KeyFiles::Store(copyOf(ended), SaveOf(2, 950));
  KeyFiles::Store(copyOf(played), SaveOf(3, 800));
  KeyFiles::Store(pathOf(played), SaveOf(4, 200, 8, played));
  KeyFiles::Store("settings/retired.txt", ended + ".sav\n");

  // Each round removes the file that has just won, so the next round shows which was second in
  // line.
  for (const auto& [casts, gone] : {std::pair{4, pathOf(played)}, {3, copyOf(played)}, {1, pathOf(ended)}}) {
    Restart();
    OpenSaves();
    SceneObject::Create("Saves").Add<SaveGameManager>();
    EXPECT_EQ(Saves().GetLatestSave(".sav")->LifetimeCasts, casts);
    KeyFiles::Delete(gone);
  }
}

class SeveralSaveTest : public SaveTest {
 protected:
  // Somebody plays, saves and quits, by a clock that may be wrong.
  void Play(int casts, double instant) {
    // The start comes first, so the session continues whichever save was chosen. FinishSaving
    // waits for the file, which tests read or replace right afterwards.
    BeginAgain();
    WallClock::Fix(instant);
    Data().LifetimeCasts = casts;
    Player().ForceFlush(false);
    Saves().FinishSaving();
  }
  // This follows the live game: after BeginAgainWith or a start with another save it names another
  // file.
  std::string Path() const { return "save/" + Data().id + ".sav"; }
  // As when the island rises.
  void KeepSpare(const std::string& level) {
    // The spare gets an id of its own inside, while its file name begins with the id of the game
    // it was taken from. That name is what ties the two together.
    PlayerData spare = Data();
    spare.id = NewGuid();
    Saves().SaveCopy(Data().id + "-Focus-" + level + "-islandLevelBackup.sav", ToJson(spare));
  }
  int CastsOfNextStart() {
    BeginAgain();
    return Data().LifetimeCasts;
  }
};

TEST_F(SeveralSaveTest, NoCopyReplacesTheGameThatIsPlayed) {
  Play(10, 1000);
  // This copy has the same id inside as the game and differs from it by file name and age. The
  // session after it is dated 100, far before the 1000 of the copy, and has to win all the same.
  KeyFiles::Store("save/my copy.sav", KeyFiles::Load(Path()).value());
  KeepSpare("2");
  Play(20, 100);
  EXPECT_EQ(CastsOfNextStart(), 20) << "the clock was behind";
}

// Earlier versions drop the numbers, and know nothing of those in the copies.
TEST_F(SeveralSaveTest, WhatAnEarlierVersionPlayedOnIsNoOlderThanTheCopies) {
  // Replacing the game and playing on gives the copies below numbers of different height. One copy
  // alone might be beaten by chance.
  Play(10, 900);
  PlayerData next;
  next.LifetimeCasts = 20;
  Scenes::Register("PregameScene", [] {});
  EXPECT_TRUE(Saves().BeginAgainWith(next));
  Play(20, 1000);
  for (const char* copy : {"save/a first copy.sav", "save/the first copy.sav"})
    KeyFiles::Store(copy, KeyFiles::Load(Path()).value());
  for (const int casts : {25, 30}) Play(casts, 1000);
  KeyFiles::Store("save/my copy.sav", KeyFiles::Load(Path()).value());
  KeepSpare("2");
  Play(40, 1100);
  // The file is written as an earlier version would, without numbers, over the save of 40. It has
  // to come before copies that do have numbers.
  KeyFiles::Store(Path(), SaveOf(50, 1050, 8, Data().id));
  EXPECT_EQ(CastsOfNextStart(), 50);
  // The numbering must also resume above those of the copies, or this session, dated 100, would
  // lose to them at the next start.
  Play(60, 100);
  EXPECT_EQ(CastsOfNextStart(), 60);
}

TEST_F(SeveralSaveTest, ASpareOneStepsInForADamagedSaveAndIsTheGameFromThenOn) {
  Play(10, 2000);
  KeepSpare("2");
  // The second spare is the later one, though its clock says 1000 and that of the first says 2000.
  // When the game's own file can't be read, 20 has to go on and not 10.
  Play(20, 1000);
  KeepSpare("3");
  KeyFiles::Store(Path(), "{");
  ExpectError("L - Unable to load save " + Data().id);
  ExpectError("the text ends early");
  EXPECT_EQ(CastsOfNextStart(), 20);
  // From here the spare is the game. Even a session dated 500 comes before the older spare dated
  // 2000.
  Play(30, 500);
  EXPECT_EQ(CastsOfNextStart(), 30);
}

TEST_F(SeveralSaveTest, AnOldSaveThatIsPutBackGoesOnBeforeSpareOnes) {
  Play(10, 1000);
  const std::string old = KeyFiles::Load(Path()).value();
  Play(20, 2000);
  KeepSpare("2");
  // The spare is further on, by date and by casts. The file with the game's own name still goes
  // first, so a player can return to an old save by putting it back.
  KeyFiles::Store(Path(), old);
  EXPECT_EQ(CastsOfNextStart(), 10);
}

// A service that keeps the folder the same on two computers puts the other game beside it.
TEST_F(SeveralSaveTest, OfOneGameThatWasPlayedTwiceTheOneWithItsNameGoesOn) {
  Play(10, 1000);
  // Both computers start from this state. The other one then saves three times and this one once,
  // so the other game is ahead by number of saves while this one is later by date.
  const std::string shared = KeyFiles::Load(Path()).value();
  for (const int casts : {11, 12, 13}) Play(casts, 1100);
  const std::string ofTheOther = KeyFiles::Load(Path()).value();
  KeyFiles::Store(Path(), shared);
  Play(40, 2000);
  KeyFiles::Store("save/" + Data().id + ".sync-conflict.sav", ofTheOther);
  // The second start shows that the first has not disturbed the choice.
  for (int start = 0; start < 2; ++start) EXPECT_EQ(CastsOfNextStart(), 40);

  // Exchanging the file names exchanges the games: what counts is which file bears the id, not
  // what is written in it.
  KeyFiles::Rename(Path(), "save/mine.sav");
  KeyFiles::Rename("save/" + Data().id + ".sync-conflict.sav", Path());
  EXPECT_EQ(CastsOfNextStart(), 13) << "the player wants the other one";
  KeyFiles::Delete(Path());
  EXPECT_EQ(CastsOfNextStart(), 40) << "it is all that is left";
}

TEST_F(SeveralSaveTest, OneOfAnotherDeviceIsFoundWhenItIsNewer) {
  Play(10, 1000);
  // A foreign save dated 900 is older than the game's 1000, so 10 goes on. One dated 2000 is newer
  // and takes over with 50.
  for (const auto& [casts, instant] : {std::pair{40, 900}, {50, 2000}}) {
    KeyFiles::Store("save/" + NewGuid() + ".sav", SaveOf(casts, instant));
    EXPECT_EQ(CastsOfNextStart(), instant < 1000 ? 10 : casts);
  }
}

TEST_F(SeveralSaveTest, AGameThatTookOverStaysWhateverTheClockSays) {
  KeyFiles::Store("save/" + NewGuid() + ".sav", SaveOf(1, 900));
  Play(10, 1000);
  PlayerData next;
  next.LifetimeCasts = 20;
  Scenes::Register("PregameScene", [] {});
  // The new game is saved at 500, earlier than both files already there, so dates alone would
  // bring back one of the others.
  WallClock::Fix(500);
  EXPECT_TRUE(Saves().BeginAgainWith(next));
  EXPECT_TRUE(Player().FlushPreventer);
  EXPECT_EQ(CastsOfNextStart(), 20);

  // The same with a player begun by the marker: its save, dated 100, is the oldest of them all.
  WallClock::Fix(100);
  SceneObject::Create("ForceFreshFlag");
  Player().Init();
  Data().LifetimeCasts = 3;
  // With `true` a game of 3 casts would not be written, since those saves wait for the tenth cast.
  Player().ForceFlush(false);
  EXPECT_EQ(CastsOfNextStart(), 3);
}

// Where there is no way back, the next run begins unsaved.
TEST_F(SeveralSaveTest, OneThatTheDiskRefusesGoesOnWhereItMust) {
  Play(10, 1000);
  Scenes::Register("Next", [] {});
  // The optional lets the disk recover in the middle of the test, when reset() ends the FullDisk.
  std::optional<FullDisk> disk(std::in_place);
  PlayerData next;
  next.LifetimeCasts = 20;
  // BeginAgainWith gives up when the write fails, and the old game goes on with saving allowed.
  // MoveOnWith changes over regardless, so the 20 casts exist in memory alone until the disk has
  // room.
  EXPECT_FALSE(Saves().BeginAgainWith(next, "Next"));
  EXPECT_FALSE(Player().FlushPreventer);
  Saves().MoveOnWith(next, "Next");
  EXPECT_TRUE(Player().FlushPreventer);
  Player().Init();
  EXPECT_EQ(Data().LifetimeCasts, 20);
  EXPECT_EQ(Saves().TakeNewsOfDisk(), false);

  disk.reset();
  Player().ForceFlush(false);
  EXPECT_EQ(CastsOfNextStart(), 20);
}

TEST_F(SaveTest, ADamagedSaveIsPutAsideAndTheOneBeforeGoesOn) {
  // The cut save is the newer of the two, so the start meets it first and has to fall back on the
  // other.
  const std::string damaged = SaveOf(2, 200).substr(0, 2000);
  KeyFiles::Store("save/old.sav", SaveOf(1, 100));
  KeyFiles::Store("save/new.sav", damaged);
  ExpectError("L - Unable to load save new.sav");
  ExpectError("the text ends early");
  Begin();
  EXPECT_EQ(Data().LifetimeCasts, 1);
  EXPECT_EQ(Saves().UnreadableSaves, std::vector<std::string>{"new.sav"});
  // The text is kept unchanged under a name that no longer ends in .sav. Later starts pass it
  // over, and it isn't lost.
  EXPECT_EQ(KeyFiles::Load("save/new.sav.damaged"), damaged);
  EXPECT_EQ(Files(), (std::set<std::string>{"old.sav", "new.sav.damaged"}));
}

TEST_F(SaveTest, AnObjectOfSomethingElseIsNoSave) {
  KeyFiles::Store("save/a.sav", R"({"MusicVol": 1})");
  ExpectError("L - Unable to load save a.sav");
  ExpectError("no save of a game");
  Begin();
  EXPECT_FALSE(Data().PlayerHardpoints.empty());
  // Id and version alone don't make a save. With LifetimeCasts added, the same text is accepted.
  EXPECT_FALSE(ReadReceivedSave(R"({"id": "a", "SerializationVersion": 8})"));
  EXPECT_TRUE(ReadReceivedSave(R"({"id": "a", "SerializationVersion": 8, "LifetimeCasts": 1})"));
}

TEST_F(SaveTest, ASaveCutOffAnywhereIsNoSave) {
  const std::string text = SaveOf(1, 100);
  // This runs up to the length without the closing brace, so even a save lacking its last
  // character is refused.
  for (std::size_t length = 1; length < text.size(); ++length)
    ASSERT_THROW(SaveGameManager::ReadSave(text.substr(0, length)), BadJson) << length;
}

TEST_F(SaveTest, TheBeginningOfASaveTellsWhatTheWholeDoesOrNothing) {
  const std::string text =
      R"({"id":"a","LastSaveTime":"2020-01-01T00:00:00Z","SerializationVersion":12,"LifetimeCasts":1})";
  int told = 0;
  // A prefix either throws or gives the right version. A text cut within the 12 must not be read
  // as version 1. The count of successes makes sure that refusing everything doesn't pass.
  for (std::size_t length = 0; length < text.size(); ++length) try {
      EXPECT_EQ(SaveStamp::Read("", text.substr(0, length)).SerializationVersion, 12) << length;
      ++told;
    } catch (const BadJson&) {
    }
  EXPECT_GT(told, 0);
}

// Each is longer than what is read of it at first.
TEST_F(SaveTest, LongSavesAreToldApartWhereverTheirMembersStand) {
  PlayerData player;
  for (int combo = 0; combo < 3000; ++combo) player.ComboInventory.Set("Combo " + std::to_string(combo), 1);
  // The newest of these is written second, so neither the first nor the last file written is the
  // right answer.
  for (const int casts : {1, 3, 2}) {
    player.id = NewGuid();
    player.LifetimeCasts = casts;
    player.LastSaveTime = DateTime(100 * casts);
    KeyFiles::Store("save/" + player.id + ".sav", ToJson(player));
  }
  player.id = NewGuid();
  player.ComboInventory = {};
  player.LastSaveTime = DateTime(900);
  for (int item = 0; item < 3000; ++item) player.Inventory.Set("Item " + std::to_string(item), 1);
  const std::string whole = ToJson(player);
  // The newest save, dated 900, lacks just its closing brace. Its beginning looks sound, and the
  // damage shows when the whole is read; then the one dated 300, with 3 casts, has to follow.
  KeyFiles::Store("save/" + player.id + ".sav", whole.substr(0, whole.size() - 1));
  ExpectError("L - Unable to load save " + player.id);
  ExpectError("the text ends early");
  Begin();
  EXPECT_EQ(Data().LifetimeCasts, 3);
}

TEST_F(SaveTest, NothingFromOutsideNamesAPath) {
  // The id becomes part of a file name. A plain one and one with a suffix are kept, while one that
  // climbs out of the folder and an empty one are replaced. In the league "../Focus" the path is
  // dropped and the name stays.
  const struct {
    std::string ID;
    bool Kept;
  } ids[] = {{SomeID, true}, {SomeID + "-ss", true}, {"../../" + SomeID, false}, {"", false}};
  for (const auto& [id, kept] : ids) {
    PlayerData player;
    player.id = id;
    player.League = "../Focus";
    const PlayerData read = SaveGameManager::ReadSave(ToJson(player));
    EXPECT_EQ(read.id == id, kept) << id;
    EXPECT_EQ(read.League, "Focus");
  }
}

TEST_F(SaveTest, AFrameSavesOnceAndTheNextStartGoesOnThere) {
  Begin();
  // Ten casts are the least with which a frame saves.
  Data().LifetimeCasts = 10;
  Frames(1);
  const double savedAt = Data().LastSaveTime.Instant();
  Frames(1);
  // The save time serves as the sign of a save: the second frame had nothing to write and left it
  // alone.
  EXPECT_EQ(Data().LastSaveTime.Instant(), savedAt);

  Player().AddBankedGold(500, false);
  Player().Flush();
  Player().Flush();
  Frames(1);
  const std::string id = Data().id;
  BeginAgain();
  EXPECT_EQ(Data().id, id);
  EXPECT_EQ(Data().BankedGold, 500);
}

TEST_F(SaveTest, APreventedRequestIsUsedUp) {
  Begin();
  Data().LifetimeCasts = 10;
  // While the flag is up, a frame and a ForceFlush(true) write nothing. They also use up the
  // request, so the frame after the flag is lowered finds nothing to do.
  Player().FlushPreventer = true;
  Frames(1);
  Player().ForceFlush(true);
  EXPECT_TRUE(Files().empty());
  Player().FlushPreventer = false;
  Frames(1);
  EXPECT_TRUE(Files().empty());
  Player().FlushPreventer = true;
  // With `false` the save is written in spite of the flag.
  Player().ForceFlush(false);
  EXPECT_EQ(OnDisk(Data().id).LastSaveTime, Data().LastSaveTime);
  Player().Init();
  EXPECT_FALSE(Player().FlushPreventer);
}

TEST_F(SaveTest, TheFirstLessonsAreSavedWholeOrNotAtAll) {
  Begin();
  // The border lies between 9 and 10 casts: at 9 no file is made, at 10 there is one.
  Data().LifetimeCasts = 9;
  Player().ForceFlush(true);
  EXPECT_TRUE(Files().empty());
  Data().LifetimeCasts = 10;
  Player().ForceFlush(true);
  EXPECT_EQ(Files().size(), 1);
}

TEST_F(SaveTest, ADiskThatFailsKeepsTheLastSave) {
  Begin();
  Data().BankedGold = 1;
  Player().ForceFlush(false);
  Saves().FinishSaving();

  // It answers as a failing system call does, with -1 and errno set, and takes whatever arguments
  // it is given, so it can stand in for each of the three calls.
  const auto fail = [](auto...) {
    errno = ENOSPC;
    return -1;
  };
  const FileWriter::DiskCalls works = FileWriter::Disk;
  // Each row breaks one step of writing, flushing and renaming and leaves the other two working.
  // Whichever fails, the file of the last save must still hold 1.
  const FileWriter::DiskCalls broken[] = {
      {fail, works.Flush, works.Rename}, {works.Write, fail, works.Rename}, {works.Write, works.Flush, fail}};
  Data().BankedGold = 2;
  for (const FileWriter::DiskCalls& calls : broken) {
    FileWriter::Disk = calls;
    Player().ForceFlush(false);
    Saves().FinishSaving();
    // The calls are shared by the whole program, so they are put back before anything else uses
    // the disk.
    FileWriter::Disk = works;
    EXPECT_EQ(OnDisk(Data().id).BankedGold, 1);
  }
  Player().ForceFlush(false);
  EXPECT_EQ(OnDisk(Data().id).BankedGold, 2);
}

TEST_F(SaveTest, AMarkerBeginsANewPlayerAndLeavesTheOldOne) {
  Begin();
  Player().ForceFlush(false);
  const std::string old = Data().id;
  SceneObject::Create("ForceFreshFlag");
  Player().Init();
  // The new player gets an id, and with it a file, of its own, so saving it can't overwrite the
  // old game.
  EXPECT_NE(Data().id, old);
  EXPECT_TRUE(Files().contains(old + ".sav"));
}

TEST_F(SaveTest, TheStartMendsWhatEarlierVersionsLeft) {
  PlayerData player;
  player.CurrentLauncherExperience = 41;
  // Of five entries one may remain. The nameless one and the two named Pet_ go, and the 3 droppers
  // of Puffy have to arrive at Pokey, who had none.
  player.PetStatuses = {{"", std::make_shared<PetStatus>()},
                        {"Pokey", std::make_shared<PetStatus>()},
                        {"Puffy", std::make_shared<PetStatus>(PetStatus{.PrimaryGeneratorCount = 3})},
                        {"Pet_1", std::make_shared<PetStatus>()},
                        {"Pet_2", std::make_shared<PetStatus>()}};
  KeyFiles::Store("save/a.sav", ToJson(player));
  DataSets data = SmallWorld();
  // Two buildings share group 70. The status is kept by group, so the start has to add one entry
  // and not two.
  data.BuildingDefinitions = {{.FurnitureGroupID = 70, .BuildingID = 70},
                              {.FurnitureGroupID = 70, .BuildingID = 71}};
  ExpectError("DANGER ON LEVEL SAFETY CHECK current xp of 41 with level of 1 but it should be 2");
  Begin(std::move(data));
  ASSERT_EQ(Data().PetStatuses.Size(), 1);
  EXPECT_EQ(Data().PetStatuses.At("Pokey")->PrimaryGeneratorCount, 3);
  EXPECT_EQ(Player().GetTotalDroppersOwned(), 3);
  ASSERT_EQ(Data().FurnitureStatus.Size(), 1);
  EXPECT_EQ(Player().GetFurnitureStatus(70)->GroupID, 70);
}

TEST_F(SaveTest, EarlierVersionsAreBroughtUpToDate) {
  // Each row gives a save's version, best level and prestiges, then the tickets in the letters it
  // should receive. Level 20 with 25 prestiges brings two letters from version 3 and none from
  // version 7, whose step to 8 sends nothing.
  const struct {
    int Version, BestLevel, PetPrestiges;
    std::vector<double> Letters;  // tickets
  } cases[] = {{3, 20, 25, {500, 280}}, {4, 11, 12, {50}}, {4, 10, 16, {160}},
               {5, 20, 14, {}},         {5, 0, 17, {200}}, {7, 20, 25, {}}};
  Begin();
  for (const auto& [version, bestLevel, prestiges, letters] : cases) {
    PlayerData save;
    save.SerializationVersion = version;
    save.SimpleStatCounters.Set("LIFETIME-BestIslandLevelCompleted", bestLevel);
    save.ClaimedIslandLevelUpIntermeidates.Set(1, true);
    for (const char* pet : {"Egghog", "Bluesky"})
      save.PetStatuses.Set(pet,
                           std::make_shared<PetStatus>(PetStatus{.PrimaryGeneratorPrestiges = prestiges}));
    SaveGameManager::UpdateSerialization(save);

    EXPECT_EQ(save.SerializationVersion, 8);
    // What a save goes through depends on where it begins: below version 5 the claims are cleared,
    // and below 6 three focus slots are added. The last step is common to the rows, so the two
    // legacy boosts are the same in each.
    EXPECT_EQ(save.ClaimedIslandLevelUpIntermeidates.Empty(), version < 5);
    EXPECT_EQ(save.FocusInventorySlots.Size(), version < 6 ? 3 : 0);
    EXPECT_EQ(save.MaybeLegacyCapacityBoost, 2500);
    EXPECT_EQ(save.MaybeLegacyTMBoostFactor, 50);
    std::vector<double> tickets;
    for (const auto& letter : save.ActiveMessages)
      tickets.push_back(letter->RewardDefinion->MessageRewardDoubleHint);
    EXPECT_EQ(tickets, letters) << version;
    // The backup is taken just before the last step, so it has version 7 and a capacity boost of
    // 1000 where the updated save has 2500. Its file name is the same for each row, and the id
    // shows that it was written anew.
    const auto backup =
        FromJson<PlayerData>(KeyFiles::Load("save/BeforeSerialisationSevenToEight.backup").value());
    EXPECT_EQ(backup.id, save.id);
    EXPECT_EQ(backup.SerializationVersion, 7);
    EXPECT_EQ(backup.MaybeLegacyCapacityBoost, 1000);
  }
}

TEST_F(SaveTest, SupportSeesEveryFile) {
  Begin();
  KeyFiles::Store("save/a.sav", SaveOf(7, 100));
  KeyFiles::Store("save/b.backup", "{\"id\":");
  KeyFiles::Store("save/c.sav", "");
  const auto files = SaveGameManager::GetAllFilesInSaveDirectory();
  // Files that can't be read as a save, the cut one and the empty one, are listed too, with their
  // text and length but without a player.
  ASSERT_EQ(files.size(), 3);
  EXPECT_EQ(files[0].pd.value().LifetimeCasts, 7);
  EXPECT_EQ(files[1].fileName, "b.backup");
  EXPECT_EQ(files[1].text, "{\"id\":");
  EXPECT_EQ(files[1].length, 6);
  EXPECT_FALSE(files[1].pd);
  EXPECT_EQ(files[2].length, 0);
}

TEST_F(SaveTest, SettingsBelongToTheDevice) {
  constexpr const char* path = "settings/settings.dat";
  Begin();
  EXPECT_EQ(Saves().GetGameSettings().ShakeMagnitude, 1);
  // Asking for the settings is enough to create the file with its defaults.
  EXPECT_TRUE(KeyFiles::Exists(path));
  Saves().GetGameSettings().MusicVol = 0;
  Saves().SaveSettings(Saves().GetGameSettings());
  BeginAgain();
  EXPECT_EQ(Saves().GetGameSettings().MusicVol, 0);

  // The text breaks off after a 0 for the sound. That 0 must not be taken: the settings return to
  // their defaults, and the file is rewritten with them, so the music stored as 0 before is 1
  // again.
  KeyFiles::Store(path, "{\"SoundVol\":0");
  BeginAgain();
  EXPECT_EQ(Saves().GetGameSettings().SoundVol, 1);
  EXPECT_EQ(FromJson<GameSettings>(KeyFiles::Load(path).value()).MusicVol, 1);
}

}  // namespace omnira
