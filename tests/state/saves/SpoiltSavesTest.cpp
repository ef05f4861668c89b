/*
 * Starts the whole game with saves that are closed, damaged or full of impossible values, and
 * checks that it starts and can be played, or refuses with a reason. The usual path is to Open a
 * prepared game, let Spoil end the program and rewrite the player's file, then Open again and look
 * at Data(). ClosedFile takes away the right to read one file, and Leaves sorts the values of a
 * save by kind so that they can be spoilt in turn. Expected errors have to be announced before the
 * second Open.
 */
#include <algorithm>
#include <array>
#include <cctype>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <linux/capability.h>
#include <map>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <sys/syscall.h>
#include <unistd.h>
#include <utility>
#include <vector>

#include "FullDisk.h"
#include "GameFixture.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WaiterDefinition.h"
#include "engine/store/Json.h"
#include "engine/store/KeyFiles.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/dormant/VisitorLetters.h"
#include "missions/mailbox/GiftLetters.h"
#include "missions/mailbox/MissionGenerator.h"
#include "missions/mailbox/TaskLetters.h"
#include "missions/records/MessageBase.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "pets/teams/Favourites.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/input/PlayerActivity.h"
#include "state/records/Buff.h"
#include "state/records/GainKind.h"
#include "state/records/OwedGain.h"
#include "state/records/TimedEvent.h"
#include "state/saves/SaveGameManager.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

namespace fs = std::filesystem;

// As long as it lives, nobody can open that file: root neither, who goes without the right to read
// everything.
class ClosedFile {
 public:
  explicit ClosedFile(fs::path file) : file_(std::move(file)) {
    fs::permissions(file_, fs::perms::none);
    // The present rights are kept in `rights_`, because the destructor has to give back exactly
    // these.
    if (syscall(SYS_capget, &self_, rights_.data()) != 0) ADD_FAILURE() << "rights can't be read";
    std::array less = rights_;
    // These two rights let root pass over file permissions. Both have numbers below 32 and so
    // stand in the first element. They are dropped from the effective set alone: as they remain
    // permitted, they can be taken up again later.
    less.front().effective &= ~(1u << CAP_DAC_OVERRIDE | 1u << CAP_DAC_READ_SEARCH);
    Set(less);
  }
  ~ClosedFile() {
    // The rights come back first, then the file is opened to its owner again, so later steps can
    // read and remove it.
    Set(rights_);
    fs::permissions(file_, fs::perms::owner_all);
  }
  // A copy would give the rights and permissions back at its own end, while the other object still
  // needs the file closed.
  ClosedFile(const ClosedFile&) = delete;
  ClosedFile& operator=(const ClosedFile&) = delete;

 private:
  using Rights = std::array<__user_cap_data_struct, _LINUX_CAPABILITY_U32S_3>;

  void Set(const Rights& rights) {
    if (syscall(SYS_capset, &self_, rights.data()) != 0) ADD_FAILURE() << "rights can't be changed";
  }

  const fs::path file_;
  // A pid of 0 means the calling thread. The change holds for that thread, and others already
  // running keep their rights.
  __user_cap_header_struct self_{.version = _LINUX_CAPABILITY_VERSION_3, .pid = 0};
  Rights rights_{};
};

// The numbers and names in a save, by kind: those of one member in all records of one field.
class Leaves {
 public:
  explicit Leaves(const nlohmann::json& save) {
    // items() refers to the object it is called on, so the flattened save needs a variable that
    // outlives the loop.
    const nlohmann::json members = save.flatten();
    for (const auto& [place, value] : members.items()) {
      // The kind is the first part of the path plus the last.
      // "/PetStatuses/Egghog/ActiveLoveLevel" becomes "/PetStatuses/ActiveLoveLevel", which
      // gathers the love levels of all pets. A member at the top, such as "/BankedGold", is both
      // parts at once.
      const std::string field = place.substr(0, place.find('/', 1));
      // Text that begins with a digit and contains a hyphen counts as a date and is left alone.
      // The test for the hyphen comes first, so front() isn't called on an empty string.
      const bool isDate = value.is_string() && Contains(value.get<std::string>(), "-") &&
                          std::isdigit(static_cast<unsigned char>(value.get<std::string>().front()));
      if (isDate || std::ranges::count(Kept, field) > 0) continue;
      kinds_[field + place.substr(place.rfind('/'))].emplace_back(place);
    }
  }
  // Every so many kinds, beginning with the `first`.
  nlohmann::json Spoil(nlohmann::json save, const nlohmann::json& wrong, std::size_t first,
                       std::size_t every) const {
    for (std::size_t number = 0; const auto& [kind, places] : kinds_) {
      // The map keeps the kinds in a fixed order. With `every` at 10, turn 0 takes kinds 0, 10, 20
      // and so on, turn 1 takes 1, 11, 21, and turns 0 to 9 together take each kind once. `first`
      // has to be below `every`.
      if (number++ % every != first) continue;
      for (const auto& place : places) {
        auto& value = save[place];
        // A number replaces numbers and a text replaces texts. Null, true and false stay, so the
        // save keeps its form and just its values are wrong.
        if (value.is_number() == wrong.is_number() && value.is_string() == wrong.is_string()) value = wrong;
      }
    }
    return save;
  }

 private:
  // They say which save goes on, and whether the lessons are over.
  static constexpr std::string_view Kept[] = {"/SaveNumbers", "/id", "/SerializationVersion",
                                              "/LifetimeCasts"};

  std::map<std::string, std::vector<nlohmann::json::json_pointer>> kinds_;
};

class SpoiltSavesTest : public GameFixture {
 protected:
  void Cast() {
    // A spoilt save may leave the player elsewhere or without charges. Then there is nothing to
    // cast, and that is no failure.
    if (PlayerActivity::CurrentState() != GameState::ViewingHome || Data().PowerCharges <= 0) return;
    Player.Press("TheCastButton");
    Seconds(1.2);
    Player.Release();
    Seconds(3);
    Player.Tap("TheCastButton");
    Seconds(6);
  }
  // Of what comes and goes, something of every kind.
  static void ReceiveLettersAndGains() {
    PlayerData& player = Data();
    PetStatus& pet = *player.PetStatuses.At("Egghog");
    player.ActiveMessages = {TaskLetters::GeneratePetMission(), TaskLetters::GenerateVevuriFinish(),
                             TaskLetters::GenerateZazezu(), GiftLetters::GenerateZazudevodUnconditionalGift(),
                             VisitorLetters::GeneratePetFarewell("Egghog", pet)};
    GiftLetters::GenerateTouristBoardMessages(1);
    player.ActiveQuest = TaskLetters::GenerateZuridar();
    player.WaiterDefinitions = {std::make_shared<WaiterDefinition>(WaiterDefinition{.MetersRemaining = 50})};
    pet.ActiveOutfit = "Egghog Classic";
    pet.PetFeedCooldown = std::make_shared<TimedEvent>(TimedEvent::Lasting(60));
    const std::string food = Database::Get()->GetFood(true).front()->DisplayName;
    for (const GainKind kind : {GainKind::Gold, GainKind::BoxItem, GainKind::Food})
      player.OwedGains.push_back(std::make_shared<OwedGain>(OwedGain{kind, food, 1, "Egghog"}));
  }
  // The place on disk of what KeyFiles calls "save/" and the name, for tests that need links,
  // permissions or odd file names.
  fs::path File(const std::string& name) const { return Folder / "saves/save" / name; }
  // Ends the program, and leaves the player's file as `change` makes it.
  template <class Change>
  void Spoil(Change change) {
    // The path is taken while the player is still loaded. The file is changed after the program
    // has ended, so that no save of the running game can replace it.
    const std::string path = "save/" + Data().id + ".sav";
    Loop().Quit();
    StartAgain();
    KeyFiles::Store(path, change(KeyFiles::Load(path).value()));
  }
};

TEST_F(SpoiltSavesTest, OneThatCantBeOpenedEndsTheStartAndStaysTheNewest) {
  Open("cast-ten");
  const std::string id = Data().id;
  // Nothing is changed here: this just ends the program with a sound save on disk.
  Spoil([](std::string text) { return text; });
  const std::size_t files = KeyFiles::List("save").size();
  const fs::path file = File(id + ".sav");
  {
    const ClosedFile closed(file);
    ExpectError("can't start");
    Open();
  }
  // The file may be sound and closed for the moment, so the start ends instead of going on with an
  // older game or a new one. The unchanged number of files shows that none was added.
  EXPECT_EQ(Loop().ExitCode(), 1);
  EXPECT_TRUE(Contains(Loop().Refusal(), "it can't be opened now")) << Loop().Refusal();
  EXPECT_TRUE(Loop().Refusal().ends_with("Its save is " + file.string())) << Loop().Refusal();
  EXPECT_EQ(KeyFiles::List("save").size(), files);

  // The file can be read again, since `closed` ended with its block, and the same game continues.
  StartAgain();
  Open();
  EXPECT_EQ(Data().id, id);
}

TEST_F(SpoiltSavesTest, OtherFilesAmongThemStopNoStart) {
  Open("cast-ten");
  const std::string id = Data().id;
  Spoil([](std::string text) { return text; });
  // Five files that could disturb a start: notes under a name ending in .sav, a copy with a colon
  // in its name, a link that points to itself, a spare copy, and that copy closed to reading.
  // Unlike the closed save in the test above, none of them is the game's own file.
  std::ofstream(File("._" + id + ".sav")) << "what another system notes about a file";
  fs::copy_file(File(id + ".sav"), File("before 10:30.sav"));
  fs::create_symlink("loop.sav", File("loop.sav"));
  const fs::path copy = File(id + "-Focus-7-islandLevelBackup.sav");
  fs::copy_file(File(id + ".sav"), copy);
  const ClosedFile closed(copy);
  Open();
  EXPECT_FALSE(Loop().ExitCode()) << Loop().Refusal();
  EXPECT_EQ(Data().LifetimeCasts, 10);
}

TEST_F(SpoiltSavesTest, AnEmptyOneIsADamagedOne) {
  // A file of no length is reported like a cut one, and the player is told, though there is no
  // older game to go on with.
  KeyFiles::Store("save/empty.sav", "");
  ExpectError("Unable to load save empty.sav");
  ExpectError("the text ends early");
  Open();
  Seconds(0.5);
  EXPECT_TRUE(MessageBox::IsShown());
}

TEST_F(SpoiltSavesTest, NumbersAreHeldToTheirTables) {
  Open("cast-ten");
  Spoil([](const std::string& text) {
    auto player = FromJson<PlayerData>(text);
    // One value below its range, some far above, a negative count and a NaN. The NaN needs care of
    // its own, because comparisons such as x < 0 are false for it and a plain range check lets it
    // pass.
    player.CurrentAdvancementLevel = 0;
    player.LauncherQuality = 1000;
    player.PetStatuses.At("Egghog")->ActiveLoveLevel = 999;
    player.PetStatuses.At("Egghog")->PrimaryGeneratorCount = -1000;
    player.ProgressiveStatLauncherDistance = NAN;
    player.FurnitureStatus.Set(0, std::make_shared<FurnitureStatus>());
    player.FurnitureStatus.At(0)->FurnitureProcTimeRegister = -1e9;
    return ToJson(player);
  });
  for (const char* what : {"island level", "launcher rank", "level of Egghog", "droppers of Egghog"})
    ExpectError(what);
  Open();
  Seconds(1);
  EXPECT_EQ(Data().CurrentAdvancementLevel, 1);
  EXPECT_TRUE(Database::Get()->LauncherRanks.Has(Data().LauncherQuality));
  EXPECT_EQ(Data().ProgressiveStatLauncherDistance, 0);
  EXPECT_EQ(Data().PetStatuses.At("Egghog")->PrimaryGeneratorCount, 0);
  EXPECT_GE(Data().FurnitureStatus.At(0)->FurnitureProcTimeRegister, 0);
}

TEST_F(SpoiltSavesTest, NoNumberLocksAPlayerOut) {
  Open("cast-ten");
  const int casts = Data().LifetimeCasts;
  Spoil([](const std::string& text) {
    auto player = FromJson<PlayerData>(text);
    // Each of these could stop play for good: negative strength, no charges, or waits that would
    // not end in a lifetime.
    player.ProgressiveStatLauncherDistance = player.ProgressiveStatAttackPower = player.BankedGold = -1e9;
    player.PowerCharges = -1000;
    player.AccumulatorBuildSpeed = -1e9;
    player.NextForcedRerav = 1'000'000;
    player.PowerChargeGenerationCooldown = 1e9;
    return ToJson(player);
  });
  for (const char* what : {"distance of the launcher", "touch power", "gold", "power charges", "build speed"})
    ExpectError(what);
  Open();
  EXPECT_EQ(Data().BankedGold, 0);
  // Too large a wait is cut down rather than taken as it is: a million casts to at most 30 from
  // now, and the cooldown to 3600.
  EXPECT_LE(Data().NextForcedRerav, casts + 30);
  EXPECT_LE(Data().PowerChargeGenerationCooldown, 3600);
  // A single gain has to show. Had the -1e9 stayed, adding 1 would leave the speed far below 1.
  ThePlayer::Get()->RegisterAccumulator(ComboEffectType::BuildSpeed, 1);
  EXPECT_GT(BattlefieldFilter::Get()->AdvancedFilterBuildSpeed(), 1);
  Data().PowerCharges = 1;
  Cast();
  EXPECT_EQ(Data().LifetimeCasts, casts + 1);
}

// The save is older than the data.
TEST_F(SpoiltSavesTest, WhatTheDataNoLongerHasIsPassedOver) {
  Open("late-game");
  const int oven = Database::Get()->GetBuildingByName("Oven")->FurnitureGroupID;
  // The first map is to vanish whole and the last to lose one occupant, so both sizes are noted
  // before the save is changed.
  const std::size_t maps = Data().MapStack.size(), wrecks = Data().MapStack.back()->MapOccupants.size();
  Spoil([&](const std::string& text) {
    auto player = FromJson<PlayerData>(text);
    ++player.FurnitureStatus.At(oven)->FurnitureDevelopmentLevel;
    player.PetStatuses.At("Egghog")->ActiveOutfit = "Egghog Festive";
    player.PetStatuses.At("Egghog")->PrimaryGeneratorPrestiges = 150;
    player.FavouritePet1 = "Nobody";
    player.MapStack.front()->MapTypeName = "Moon";
    player.MapStack.back()->MapOccupants.front()->WreckName = "Moon";
    player.WaiterDefinitions = {
        std::make_shared<WaiterDefinition>(WaiterDefinition{.MyType = WaiterType(99)})};
    const auto wreck = std::make_shared<ColumnOccupant>(ColumnOccupant{.WreckName = "Moon"});
    player.UnfinishedCast = UnfinishedCast{.Stage = CastStage::ComingHome, .Hooked = {wreck}};
    const MessageBase gift{.definers = {{.DefinerType = DefinerType::Card, .StringHint = "Moon Boots"}}};
    player.ActiveMessages = {std::make_shared<MessageBase>(gift)};
    return ReplaceAll(ToJson(player), "\"HabitatLevels\":{", "\"HabitatLevels\":{\"Moon\":1,");
  });
  Open();
  ASSERT_FALSE(Loop().ExitCode()) << Loop().Refusal();
  EXPECT_EQ(Data().MapStack.size(), maps - 1);
  EXPECT_EQ(Data().MapStack.back()->MapOccupants.size(), wrecks - 1);
  EXPECT_TRUE(Data().WaiterDefinitions.empty());
  EXPECT_TRUE(Data().ActiveMessages.empty());
  // The unknown name stays in the save, while NameIn gives none, so nothing in the game looks for
  // a pet that isn't there.
  EXPECT_EQ(Data().FavouritePet1, "Nobody") << "it may come back";
  EXPECT_EQ(Favourites::NameIn(1), "");
  Seconds(1);
}

// Each kind once with each value, several of them in one save.
TEST_F(SpoiltSavesTest, AnyNumberAndAnyNameMayBeWrong) {
  Open("late-game");
  ReceiveLettersAndGains();
  const std::string path = "save/" + Data().id + ".sav";
  Loop().Quit();
  StartAgain();
  // The sound save is parsed once, and each turn spoils a fresh copy of it, so faults don't add up
  // from turn to turn.
  const auto save = nlohmann::json::parse(KeyFiles::Load(path).value());
  const Leaves leaves(save);
  std::vector<std::string> errors;
  const auto collect = [&](Log::Level level, std::string_view line) {
    // Two sorts of error say that a value was noticed and mended, and these are welcome. What else
    // is logged as an error counts against the save.
    const bool isMended = Contains(line, "is none that the game has") || Contains(line, "LEVEL SAFETY CHECK");
    if (level == Log::Level::Error && !isMended) errors.emplace_back(line);
  };

  // Ten saves for each of four values make 40 starts. Several kinds share a save to keep their
  // number down, and the trace names value and turn, by which a failure can be repeated.
  constexpr std::size_t SavesPerValue = 10;
  const std::vector<nlohmann::json> values = {-1, 99, 100'000, "Moon"};
  for (const auto& wrong : values)
    for (std::size_t turn = 0; turn < SavesPerValue; ++turn) {
      SCOPED_TRACE(wrong.dump() + ", turn " + std::to_string(turn));
      KeyFiles::Store(path, leaves.Spoil(save, wrong, turn, SavesPerValue).dump());
      const auto sink = Log::SetSink(collect);
      Open();
      if (!Loop().ExitCode()) Cast();
      // The earlier sink is put back before the checks, and before `errors`, which `collect`
      // refers to, goes out of scope.
      Log::SetSink(sink);
      EXPECT_EQ(Loop().Refusal(), "");
      EXPECT_EQ(errors, std::vector<std::string>());
      errors.clear();
      Loop().Quit();
      StartAgain();
    }
}

TEST_F(SpoiltSavesTest, AVisitOfNoLengthAndAMisnamedBuffJustEnd) {
  Open("late-game");
  Spoil([](const std::string& text) {
    auto player = FromJson<PlayerData>(text);
    for (const auto& [name, pet] : player.PetStatuses) pet->VisitTimeRemaining = 0;
    // The buff is stored under "Key" and calls itself "Other". Removing it by its own name would
    // miss the entry, and it would run out again and again.
    player.ActiveBuffs.Set(
        "Key", std::make_shared<Buff>(
                   Buff{.BuffIdentifier = "Other", .ExpiryType = BuffExpiryType::Time, .ExpiryValue = 5}));
    // The save is moved back by 60, more than the 5 the buff has left, so it runs out in the time
    // the player was away.
    player.LastSaveTime = player.LastSaveTime - 60;
    return ToJson(player);
  });
  Open();
  EXPECT_FALSE(Data().ActiveBuffs.Has("Key"));
}

TEST_F(SpoiltSavesTest, AFullDiskIsToldOfOnceAndSoIsItsEnd) {
  Open("cast-ten");
  // Gives the header of the message shown after a save, or an empty text if there is none. It
  // closes the message, so the next call can't find the same one again.
  const auto saveAndRead = [this] {
    ThePlayer::Get()->ForceFlush(false);
    SaveGameManager::Get()->FinishSaving();
    Seconds(0.5);
    if (!MessageBox::IsShown()) return std::string();
    const std::string header = MessageBox::Get()->HeaderMesh->Text();
    Player.Tap("MessageBox/AffirmButton");
    Seconds(0.5);
    return header;
  };
  EXPECT_EQ(saveAndRead(), "");
  std::optional<FullDisk> disk(std::in_place);
  // The message comes with the change and not with each failed save: the second failure is silent,
  // and so is the second success after the disk has room.
  EXPECT_EQ(saveAndRead(), "Not saved");
  EXPECT_EQ(saveAndRead(), "");
  disk.reset();
  EXPECT_EQ(saveAndRead(), "Saved again");
  EXPECT_EQ(saveAndRead(), "");
}

TEST_F(SpoiltSavesTest, WhatIsAbsentIsWrittenAsNull) {
  PlayerData player;
  // The pending catch is filled in so that records further down are written too, with their own
  // absent members.
  player.nPendingCatch.emplace().HintedPullables = {std::make_shared<HintedPullable>()};
  const std::string text = ToJson(player);
  for (const std::string name : {"FavouritePet1", "SlotTwoUpgradeName", "EventQuestLookup", "NodeParent"})
    EXPECT_NE(text.find('"' + name + "\":null"), std::string::npos) << name;
  // Reading the nulls and writing them again gives the same text, so absent members stay absent
  // and don't turn into empty ones.
  EXPECT_EQ(ToJson(FromJson<PlayerData>(text)), text);
}

}  // namespace omnira
