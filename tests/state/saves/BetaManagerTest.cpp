/*
 * Plays a beta tester in front of the snapshot screen, by its texts and buttons. Save writes a
 * player straight into the save folder, Open builds the manager and the screen and runs a frame,
 * and Click, Says and Offers work on what that frame put up. What the screen is meant to find is
 * therefore stored before Open.
 */
#include "FullDisk.h"
#include "engine/scene/Scenes.h"
#include "engine/store/Json.h"
#include "engine/store/KeyFiles.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "state/PlayerFixture.h"
#include "state/saves/BetaManager.h"

namespace omnira {

class BetaManagerTest : public PlayerFixture {
 protected:
  void Open() {
    Scenes::Register("MainScene", [] {});
    SceneObject::Create("Saves").Add<SaveGameManager>();
    Layouts::Make<BetaManager>(&Canvas::Create("Canvas", {888, 1579}).Object());
    Frames(1);
  }
  // One number is both cast count and save time, so Save(90) is also newer than Save(40). The
  // fixed id makes the second replace the first.
  static void Save(int casts) {
    PlayerData player;
    player.id = "0f8fad5b-d9cb-469f-a165-70867728950e";
    player.LifetimeCasts = casts;
    player.LastSaveTime = DateTime(casts);
    KeyFiles::Store("save/" + player.id + ".sav", ToJson(player));
  }
  static bool Says(std::string_view part) {
    return SceneObject::FindByName("BetaText")->Find<Label>()->Text().find(part) != std::string::npos;
  }
  static bool Offers(std::string_view button) { return SceneObject::FindByName(button)->Active(); }
  void Click(std::string_view button) {
    SceneObject::FindByName(button)->Find<Button>()->Clicked();
    Frames(1);
  }
  int CastsOfLatestSave() const { return Saves().GetLatestSave(".sav")->LifetimeCasts; }
};

TEST_F(BetaManagerTest, TheFifthPressGoesBackToTheFirstSnapshot) {
  Save(40);
  Open();
  EXPECT_TRUE(Says("40 lifetime launches"));
  // One file is the stored save and two came with opening the screen. The second start below still
  // counts three.
  EXPECT_EQ(KeyFiles::List("save").size(), 3);
  Click("ContinueButton");
  EXPECT_EQ(Scenes::CurrentName(), "MainScene");

  Save(90);
  Restart();
  Open();
  EXPECT_TRUE(Says("40 lifetime launches"));
  EXPECT_EQ(KeyFiles::List("save").size(), 3);
  // Four presses change nothing. The fifth meets a full disk and leaves 90, and one more press is
  // then enough.
  for (int press = 1; press <= 4; ++press) Click("RevertButton");
  EXPECT_EQ(CastsOfLatestSave(), 90);
  {
    const FullDisk disk;
    Click("RevertButton");
  }
  EXPECT_TRUE(Says("couldn't be written"));
  EXPECT_EQ(CastsOfLatestSave(), 90);
  Click("RevertButton");
  EXPECT_EQ(CastsOfLatestSave(), 40);
  EXPECT_EQ(Scenes::CurrentName(), "MainScene");
}

TEST_F(BetaManagerTest, ANewTesterGoesOnAndOneWhoseSaveIsGoneGoesBack) {
  Open();
  EXPECT_TRUE(Says("Couldn't find your save game"));
  EXPECT_TRUE(Offers("ContinueButton"));
  EXPECT_FALSE(Offers("RevertButton"));

  KeyFiles::Store("save/a.FocusBetaSnapshot", ToJson(PlayerData()));
  Restart();
  Open();
  EXPECT_TRUE(Says("I did find your beta snapshot"));
  EXPECT_FALSE(Offers("ContinueButton"));
  EXPECT_TRUE(Offers("RevertButton"));
}

}  // namespace omnira
