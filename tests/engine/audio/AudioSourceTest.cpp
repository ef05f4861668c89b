/*
 * Checks which sounds a source makes and how they are set. A Listener stands at the far end and
 * shows the sounds now playing, with their gain, pitch and loop, while the source, the Mixer and
 * the loop are worked from the test. What a test sets is looked at after a frame, save where
 * something has to happen at once.
 */
#include "engine/EngineFixture.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Listener.h"
#include "engine/audio/Mixer.h"
#include "engine/tween/Tween.h"

namespace engine {
namespace {

using Names = std::vector<std::string>;

class AudioSourceTest : public EngineFixture {
 protected:
  AudioSourceTest() { Frames(1); }

  Listener listener_;
  AudioSource& source_ = SceneObject::Create("Speaker").Add<AudioSource>();
};

TEST_F(AudioSourceTest, SoundsAsItIsSetByTheEndOfTheFrame) {
  Mixer::SetDecibels("Music", -38);
  source_.Clip = "Waves";
  source_.Play(13);
  source_.Group = "Music";
  source_.Pitch = 1.2f;
  source_.Loop = true;
  source_.SetVolume(0.5f);
  Frames(1);
  ASSERT_EQ(listener_.Now(), Names{"Waves"});
  EXPECT_EQ(listener_.Sounds[0].FromSecond, 13);
  // The gain is the source's volume times its group's: 0.05 from a volume of 0.5 leaves 0.1 for
  // Music at -38.
  EXPECT_NEAR(listener_.Sounds[0].Settings.Gain, 0.05f, 1e-6);
  EXPECT_EQ(listener_.Sounds[0].Settings.Pitch, 1.2f);
  EXPECT_TRUE(listener_.Sounds[0].Settings.Loop);

  tween::VolumeTo(&source_, 0, 0.5f);
  Mixer::SetDecibels("Music", -18);
  Seconds(0.25);
  EXPECT_GT(listener_.Sounds[0].Settings.Gain, 0.05f);
  EXPECT_LT(listener_.Sounds[0].Settings.Gain, 0.3f);
  // This counts as full silence: the gain is exactly 0 although the tween has not yet brought the
  // volume down to 0.
  Mixer::SetDecibels("Music", -80);
  Frames(1);
  EXPECT_EQ(listener_.Sounds[0].Settings.Gain, 0);
}

TEST_F(AudioSourceTest, PlayCutsOffAndPlayOnceAdds) {
  source_.Clip = "get6";
  source_.Play();
  source_.PlayOnce("pop2d", 0.1f);
  source_.PlayOnce("pop2d");
  Frames(1);
  EXPECT_EQ(listener_.Now(), (Names{"get6", "pop2d", "pop2d"}));
  EXPECT_FLOAT_EQ(listener_.Sounds[1].Settings.Gain, 0.1f);

  source_.Clip = "get1";
  // Cuts off get6, the sound of the Play before; those from PlayOnce sound on.
  source_.Play();
  Frames(1);
  EXPECT_EQ(listener_.Now(), (Names{"pop2d", "pop2d", "get1"}));

  listener_.Sounds[1].AtItsEnd = true;
  Frames(1);
  EXPECT_EQ(listener_.Now(), (Names{"pop2d", "get1"}));
}

TEST_F(AudioSourceTest, EndsWithItsObject) {
  source_.Clip = "Waves";
  source_.Play();
  Frames(1);
  source_.Object().SetActive(false);
  // Silent without waiting for a frame. Waves does not resume when the object is active again, so
  // get6 is then heard alone.
  EXPECT_EQ(listener_.Now(), Names{});
  source_.Object().SetActive(true);
  source_.PlayOnce("get6");
  Frames(1);
  EXPECT_EQ(listener_.Now(), Names{"get6"});
  source_.Object().Destroy();
  Frames(1);
  EXPECT_EQ(listener_.Now(), Names{});
}

TEST_F(AudioSourceTest, AMissingSoundIsSilenceAndOneLine) {
  int lines = 0;
  const Log::Sink sink = Log::SetSink([&](Log::Level, std::string_view) { ++lines; });
  for (int i = 0; i < 3; ++i) source_.PlayOnce("no such sound at all");
  Frames(1);
  // The test's sink refers to the local lines, so the old one must be back before the test ends.
  Log::SetSink(sink);
  EXPECT_EQ(lines, 1);
  EXPECT_EQ(listener_.Now(), Names{});
  EXPECT_EQ(Clips::Length("no such sound at all"), 0);
}

TEST_F(AudioSourceTest, ALoopIsHeardOnceTheSpeakersAreThere) {
  auto output = SoundOutput::Connect(nullptr);
  std::promise<std::unique_ptr<SoundOutput>> speakers;
  SoundOutput::ConnectLater(speakers.get_future());
  source_.Clip = "Waves";
  source_.Loop = true;
  source_.Play();
  // Played once while the output is still awaited, it is dropped, whereas the loop is kept and
  // begins when the output arrives. Going to the background and back must not end the waiting.
  source_.PlayOnce("get6");
  Frames(1);
  Loop().ToBackground();
  Loop().ToForeground();
  Frames(1);
  EXPECT_TRUE(SoundOutput::IsAwaited());

  speakers.set_value(std::move(output));
  Frames(1);
  EXPECT_EQ(listener_.Now(), Names{"Waves"});
}

TEST_F(AudioSourceTest, TheBackgroundIsSilent) {
  Loop().ToBackground();
  EXPECT_TRUE(listener_.Paused);
  Loop().ToForeground();
  EXPECT_FALSE(listener_.Paused);
}

}  // namespace
}  // namespace engine
