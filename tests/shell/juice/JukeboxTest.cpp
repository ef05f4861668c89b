/*
 * Plays effects and music through Jukebox and checks what Listener picks up: name, gain and pitch
 * of each sound, and in Now() what is still playing. Effects are tested for rising pitches, double
 * voices and a limit on how often a group is heard. Music is tested for fades that overlap, for
 * the party giving way to other pieces and for the player's volume settings. A frame has to pass
 * after a call before its sounds are read.
 */
#include "GameFixture.h"
#include "engine/audio/Listener.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"
#include "state/saves/SaveGameManager.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

class JukeboxTest : public GameFixture {
 protected:
  JukeboxTest() {
    SceneObject::Create("Saves").Add<SaveGameManager>();
    SceneObject::Create("Player").Add<ThePlayer>();
    SceneObject::Create("Stats").Add<BattlefieldFilter>();
    Frames(1);
  }

  const HeardSound& Last() { return Heard.Sounds.back(); }
  float Pitch(std::size_t sound) { return Heard.Sounds[sound].Settings.Pitch; }

  Listener Heard;
  // Members are built before the constructor's body runs, so the Jukebox is added before the
  // managers. The frame at the end of that body is the first in which all of them are there.
  Jukebox& Box = SceneObject::Create("Jukebox").Add<Jukebox>();
};

TEST_F(JukeboxTest, HasEverySoundThatItNames) {
  int lines = 0;
  // Counts lines of whatever level, so a mere warning about a sound fails the test as well.
  const Log::Sink sink = Log::SetSink([&](Log::Level, std::string_view) { ++lines; });
  // Repeated because groups pick at random, and one round could miss a bad entry.
  for (int i = 0; i < 50; ++i) {
    for (auto play : {&Jukebox::PlaySplash,
                      &Jukebox::PlayBoxHit,
                      &Jukebox::PlayBoxBreak,
                      &Jukebox::PlayPrestretch,
                      &Jukebox::PlayLaunch,
                      &Jukebox::PlayPurchase,
                      &Jukebox::PlayIncome,
                      &Jukebox::PlayLimitBreak,
                      &Jukebox::PlayItemGetWithAscendantPitch,
                      &Jukebox::PlayCentralNotificationAscendant,
                      &Jukebox::PlayCheevoGetWithAscendantPitch,
                      &Jukebox::PlayGoalerGetWithAscendantPitch,
                      &Jukebox::PlayBoosterGetWithAscendantPitch,
                      &Jukebox::PlayEnchantmentBuyWithAscendantPitch,
                      &Jukebox::PlayFightbarIntermediateGetWithAscendantPitch,
                      &Jukebox::PlayBattlepassAscendantPitch,
                      &Jukebox::CueOmnira,
                      &Jukebox::CueParty,
                      &Jukebox::CueRara,
                      &Jukebox::CueScience,
                      &Jukebox::PlayFightbarTension,
                      &Jukebox::StartReel}) {
      (Box.*play)();
    }
    Box.PlayCardDeal();
    for (const char* group : {"EggCrack", "GeneratorBuild", "TicketMachineDispense", "ItemReceive",
                              "OmniraPurchase", "OmniraPurchasePing"}) {
      Box.PlayRandom(group);
    }
  }
  // The counting sink refers to a local variable and has to go before the test ends.
  Log::SetSink(sink);
  EXPECT_EQ(lines, 0);
}

TEST_F(JukeboxTest, RepeatedGainsRiseAndSinkBack) {
  for (int i = 0; i < 3; ++i) Box.PlayItemGetWithAscendantPitch();
  Frames(1);
  // Each repetition adds 0.08 to the pitch, starting from 0.9.
  EXPECT_FLOAT_EQ(Pitch(0), 0.9f);
  EXPECT_FLOAT_EQ(Pitch(1), 0.98f);
  EXPECT_FLOAT_EQ(Pitch(2), 1.06f);
  Seconds(1);
  Box.PlayItemGetWithAscendantPitch();
  Frames(1);
  // The next step would be 1.06 + 0.08 = 1.14, but a second of silence has lowered it to about
  // 1.03.
  EXPECT_NEAR(Last().Settings.Pitch, 1.14f * 0.905f, 0.01f);
  Seconds(5);
  Box.PlayItemGetWithAscendantPitch();
  Frames(1);
  // After five seconds the rise is forgotten, and the pitch is 0.9 again, not less.
  EXPECT_FLOAT_EQ(Last().Settings.Pitch, 0.9f);
}

TEST_F(JukeboxTest, AVariedSoundIsHeardTwice) {
  Box.PlayRandom("OmniraPurchasePing", 0.2f, 0.1f);
  Frames(1);
  ASSERT_EQ(Heard.Sounds.size(), 2u);
  EXPECT_EQ(Heard.Sounds[0].Name, Heard.Sounds[1].Name);
  // Sorted by gain, since the order of the two voices is not what is tested: the soft one keeps
  // its pitch, the loud one varies.
  std::ranges::sort(Heard.Sounds, {}, [](const HeardSound& sound) { return sound.Settings.Gain; });
  EXPECT_FLOAT_EQ(Heard.Sounds[0].Settings.Gain, 0.1f);
  EXPECT_EQ(Heard.Sounds[0].Settings.Pitch, 1);
  EXPECT_FLOAT_EQ(Heard.Sounds[1].Settings.Gain, 1);
  EXPECT_NEAR(Heard.Sounds[1].Settings.Pitch, 1, 0.1f);
}

// As when a hundred tickets arrive.
TEST_F(JukeboxTest, AGroupThatIsCalledInEveryFrameIsHeardTwentyTimesASecondAndSoftly) {
  for (int frame = 0; frame < 60; ++frame) {
    Box.PlayRandom("TicketMachineDispense", 0.2f);
    Box.PlayRandom("TicketMachineDispense", 0.2f);
    // Another group, which the limit on the tickets must not hold back.
    if (frame == 30) Box.PlayRandom("ItemReceive");
    Frames(1);
  }
  // Of 120 calls in 60 frames 20 get through with two voices each, which makes 40; ItemReceive
  // adds the one.
  EXPECT_EQ(Heard.Sounds.size(), 2 * 20 + 1u) << "a varied sound keeps both its voices";
  // The first sound has full gain; under constant calls the later ones sink to half.
  EXPECT_FLOAT_EQ(Heard.Sounds.front().Settings.Gain, 1);
  EXPECT_NEAR(Last().Settings.Gain, 0.5f, 0.01f);
}

TEST_F(JukeboxTest, NewMusicOutlivesTheFadeOfTheOld) {
  Box.CueRara();
  Seconds(1);
  Box.StopRara();
  Seconds(1);
  // Begins while the merchant's music may still be fading. The end of that fade must neither stop
  // the new piece nor change its volume.
  Box.CueScience();
  Seconds(3);
  EXPECT_EQ(Heard.Now(), std::vector<std::string>{"ScienceAmbience"});
  EXPECT_FLOAT_EQ(Box.MusicSource->Volume(), 0.6f);
  // Stops whatever is playing here, the science music included.
  Box.StopRara();
  Seconds(2.1);
  EXPECT_TRUE(Heard.Now().empty());
  // The fade brought the volume down, so it has to be set back afterwards, or the next piece would
  // start silent.
  EXPECT_FLOAT_EQ(Box.MusicSource->Volume(), 0.7f) << "for the next piece";
}

TEST_F(JukeboxTest, APartyIsHeardWhileNoShowHasMusicOfItsOwn) {
  const std::vector<std::string> party{"crazy_kangaroo_full_loop"}, merchant{"smk_drinks_for_two"};
  Box.CueParty();
  Box.CueRara();
  // Ends the party while the merchant's music plays, which must go on undisturbed.
  Box.StopParty();
  Seconds(2);
  EXPECT_EQ(Heard.Now(), merchant) << "it ended during her visit";
  // The party only waits here; its music starts once StopRara() has let the other piece fade.
  Box.CueParty();
  Seconds(1);
  EXPECT_EQ(Heard.Now(), merchant) << "it began during her visit";
  Box.StopRara();
  Seconds(2.1);
  EXPECT_EQ(Heard.Now(), party);
  Box.StopParty();
  Seconds(1.1);
  EXPECT_TRUE(Heard.Now().empty());
}

TEST_F(JukeboxTest, IsAsLoudAsThePlayerWants) {
  SaveGameManager::Get()->SaveSettings({.MusicVol = 0});
  Box.Init();
  Box.CueRara();
  Box.Play("get6");
  Frames(1);
  const auto gainOf = [&](std::string_view name) {
    // Finds the first sound of that name, which must already have been heard.
    return std::ranges::find(Heard.Sounds, name, &HeardSound::Name)->Settings.Gain;
  };
  // Muted music is still played, at a gain of 0, so that it can be turned up later without a new
  // cue.
  EXPECT_EQ(gainOf("smk_drinks_for_two"), 0);
  EXPECT_NEAR(gainOf("get6"), 1, 0.01f);
  Seconds(3);
  EXPECT_GT(gainOf("Waves"), 0);
  // MusicVol is not named and so returns to its default, which makes the running music audible
  // again.
  SaveGameManager::Get()->SaveSettings({.SoundVol = 0, .DroneVol = 0});
  Box.SyncVolumeToSettings();
  // Even a source that goes past the mixer has to follow the sound setting.
  Box.PlayRandomWithSourceOverride("get1", 0.1f, *Box.MixerBypassOneshotSource);
  Frames(1);
  EXPECT_GT(gainOf("smk_drinks_for_two"), 0);
  EXPECT_EQ(gainOf("get1"), 0);
  EXPECT_EQ(gainOf("Waves"), 0);
}

}  // namespace
}  // namespace omnira
