/*
 * Tests the two cloud slots, autosave and backup, which the fixture reads and fills directly as
 * files under "cloud/". The tests go from there through the settings panel: its buttons show what
 * a slot holds, upload the present game or bring a kept one back. Bringing one back leads to
 * PregameScene, and the game that came down is in Data() after the next Open. The waits in frames
 * and seconds give uploads, downloads and dialogs time to finish.
 */
#include <fstream>

#include "GameFixture.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/store/Json.h"
#include "engine/store/KeyFiles.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layouts.h"
#include "service/SettingsGui.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/Bossman.h"
#include "state/player/ThePlayer.h"
#include "state/saves/CloudSaveManager.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {
namespace {

class CloudSaveManagerTest : public GameFixture {
 protected:
  CloudSaveManagerTest() {
    Layouts::Read("Panel TestSettings size 800 1060", "Test.screen");
    // With this scene left empty a restored game waits there, until the test itself goes on with
    // Open.
    LeaveEmpty("PregameScene");
    Open("cast-ten");
  }
  ~CloudSaveManagerTest() override { Layouts::Read("", "Test.screen"); }

  void ShowSettings() {
    SettingsGui::Get()->ShowYourselfYouCoward();
    Frames(5);
  }

  static CloudSaveManager& Cloud() { return *CloudSaveManager::Get(); }
  static std::string Says(std::string_view button) {
    return SceneObject::FindByName(button)->FindBelow<Label>(true)->Text();
  }
  static bool CanPress(std::string_view button) {
    return SceneObject::FindByName(button)->Find<Button>()->Interactable();
  }
  static void Keep(std::string_view slot, int casts, int version = 8) {
    PlayerData player;
    player.LifetimeCasts = casts;
    player.SerializationVersion = version;
    KeyFiles::Store("cloud/" + std::string(slot), ToJson(player));
  }
  // An empty slot gives -1, which can't be mistaken for a game without casts.
  static int CastsKeptIn(std::string_view slot) {
    const auto text = KeyFiles::Load("cloud/" + std::string(slot));
    return text ? FromJson<PlayerData>(*text).LifetimeCasts : -1;
  }
};

TEST_F(CloudSaveManagerTest, EveryTwoHundredthCastIsKept) {
  Keep("autosave", 1234);
  // Zero is a multiple of 200 too, but a game without casts must not replace the 1234 in the slot.
  // At 200 the slot changes, and at 201 it still holds 200.
  for (const auto [casts, kept] : {std::pair{0, 1234}, {199, 1234}, {200, 200}, {201, 200}}) {
    Data().LifetimeCasts = casts;
    Cloud().MaybeProcAutosave();
    Frames(5);
    EXPECT_EQ(CastsKeptIn("autosave"), kept);
  }
  Device::CloudSaves().SignOut();
  // 400 would be due, but nobody is signed in, so the slot stays at 200.
  Data().LifetimeCasts = 400;
  Cloud().MaybeProcAutosave();
  Frames(5);
  EXPECT_EQ(CastsKeptIn("autosave"), 200);
}

TEST_F(CloudSaveManagerTest, OffersWhatItCanRead) {
  Keep("autosave", 400);
  ShowSettings();
  EXPECT_EQ(Says("GPGSDownloadAutosave"), "Download\n<size=50%>400 Launches");
  EXPECT_TRUE(CanPress("GPGSDownloadAutosave"));
  EXPECT_EQ(Says("GPGSDownloadManualSave"), "Unavailable.");

  // Version 9 is above the 8 that this game writes, so the 400 launches offered a moment ago are
  // withdrawn. In the other slot "{}" is valid JSON and still no save.
  Keep("autosave", 400, 9);
  for (const char* text : {"not a save", "{}"}) {
    KeyFiles::Store("cloud/backup", text);
    Cloud().RefreshUI();
    Frames(5);
    for (const char* button : {"GPGSDownloadAutosave", "GPGSDownloadManualSave"}) {
      EXPECT_EQ(Says(button), "Fetching...") << text;
      EXPECT_FALSE(CanPress(button)) << text;
    }
  }
}

TEST_F(CloudSaveManagerTest, BringsBackWhatThePlayerKept) {
  ShowSettings();
  Data().LifetimeCasts = 30;
  Player.Tap("GPGSBackupNow");
  Frames(10);
  EXPECT_FALSE(qzInputModule::Get()->FullBlock());
  EXPECT_EQ(CastsKeptIn("backup"), 30);

  // The game goes on to 50 after the backup of 30, so the count tells which one is live: 50 after
  // a refusal, 30 after consent.
  Data().LifetimeCasts = 50;
  Player.Tap("GPGSDownloadManualSave");
  Seconds(0.5);
  Player.Tap("NegatoryButton");
  Seconds(0.5);
  EXPECT_EQ(Data().LifetimeCasts, 50);
  Player.Tap("GPGSDownloadManualSave");
  Seconds(0.5);
  Player.Tap("AffirmButton");
  Frames(2);
  EXPECT_EQ(Scenes::CurrentName(), "PregameScene");
  // The replaced player is still in memory here. The raised flag keeps its routine saves from
  // being written after the restored game.
  EXPECT_TRUE(ThePlayer::Get()->FlushPreventer);
  Open();
  EXPECT_EQ(Data().LifetimeCasts, 30);
}

TEST_F(CloudSaveManagerTest, NoClockBringsBackTheGameThatWasReplaced) {
  // The backup is the opened game with its 10 casts. The first round replaces it by the 400 of the
  // autosave, the second goes back to 10, so each round has a replaced game that could wrongly
  // return.
  KeyFiles::Store("cloud/backup", ToJson(Data()));
  Keep("autosave", 400);
  for (const auto& [button, casts] :
       {std::pair{"GPGSDownloadAutosave", 400}, {"GPGSDownloadManualSave", 10}}) {
    ShowSettings();
    Player.Tap(button);
    Seconds(0.5);
    Player.Tap("AffirmButton");
    Player.WaitForScene("PregameScene");
    Open();
    Reopen(-86400);
    Reopen();
    ASSERT_EQ(Data().LifetimeCasts, casts);
  }
}

TEST_F(CloudSaveManagerTest, WhatCannotBeWrittenDownReplacesNothing) {
  Keep("autosave", 400);
  ShowSettings();
  Player.Tap("GPGSDownloadAutosave");
  Seconds(0.5);
  // A save still being written could create the folder anew, so it is finished before the folder
  // goes. A plain file then takes the folder's name, and nothing can be created below it.
  SaveGameManager::Get()->FinishSaving();
  KeyFiles::DeleteFolder("save");
  std::ofstream(KeyFiles::Folder() + "/save") << "in the way";
  Player.Tap("AffirmButton");
  Seconds(0.5);
  // The change of scene has to wait for the write: after a failure the old game is still running,
  // and with the flag down it can still be saved.
  EXPECT_EQ(Scenes::CurrentName(), "MainScene");
  EXPECT_EQ(Data().LifetimeCasts, 10);
  EXPECT_FALSE(ThePlayer::Get()->FlushPreventer);
  EXPECT_TRUE(MessageBox::IsShown());
}

TEST_F(CloudSaveManagerTest, SigningOutHidesTheSlots) {
  ShowSettings();
  const SceneObject& slots = *SceneObject::FindByName("GPGSLoggedInParent");
  Player.Tap("GPGSLogout");
  Frames(1);
  EXPECT_FALSE(slots.Active());
  Player.Tap("GPGSLogin");
  Frames(3);
  EXPECT_TRUE(slots.Active());
  EXPECT_TRUE(CanPress("GPGSLogin"));
}

}  // namespace
}  // namespace omnira
