#pragma once

#include <array>
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>

#include "engine/audio/AudioSource.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// Plays the game's sounds and music by name. A missing one is silence.
class Jukebox final : public Manager<Jukebox> {
 public:
  // Free to be faded and filtered by who uses them.
  Ref<AudioSource> MusicSource, DroneSource;
  // As loud as its sounds are, unless the player has switched them off.
  Ref<AudioSource> MixerBypassOneshotSource;

  // The waves begin to be heard, everything as loud as the player wants it.
  void Init();
  void SyncVolumeToSettings();
  // From 0 to 1.
  static void SetMusicVolume(float volume);
  static void SetSoundVolume(float volume);
  static void SetDroneVolume(float volume);

  void Play(std::string_view clip, float volume = 1);
  // Cuts off the tenth last sound that had a pitch.
  AudioSource& PlayWithPitch(std::string_view clip, float volume, float pitch);
  // A variance of 0.2 gives pitches from 0.9 to 1.1.
  void PlayWithVariantPitch(std::string_view clip, float variance, float volume = 1);

  // One of a group of sounds. With a variance it is heard twice, the second time varied and at full volume.
  // Where calls come thick and fast, as for each of a hundred tickets, the group is heard twenty times a
  // second, and more softly.
  void PlayRandom(std::string_view group, float pitchVariance = 0, float volume = 1);
  void PlayRandomWithPitch(std::string_view group, float pitch, float volume = 1);
  // On a source of the caller's. Its own volume counts unless there is a variance.
  void PlayRandomWithSourceOverride(std::string_view group, float variance, AudioSource& source,
                                    float volume = 1);

  void PlaySplash();
  void PlayBoxHit();
  void PlayBoxBreak();
  void PlayPrestretch();
  void PlayLaunch();
  void PlayPurchase();
  void PlayIncome();
  void PlayCardDeal(float pitchMod = 1);
  void PlayLimitBreak();

  // Each time a little higher. It sinks back while nothing is gained.
  void PlayItemGetWithAscendantPitch() { PlayRising(Item); }
  void PlayCentralNotificationAscendant() { PlayRising(CentralNotification); }
  void PlayCheevoGetWithAscendantPitch() { PlayRising(Cheevo); }
  void PlayGoalerGetWithAscendantPitch() { PlayRising(Goaler); }
  void PlayBoosterGetWithAscendantPitch() { PlayRising(Booster); }
  void PlayEnchantmentBuyWithAscendantPitch() { PlayRising(Enchantment); }
  void PlayFightbarIntermediateGetWithAscendantPitch() { PlayRising(Fightbar); }
  void PlayBattlepassAscendantPitch() { PlayRising(Battlepass); }

  void CueOmnira();
  void StopOmnira();  // never in play
  void CueParty();
  void StopParty();
  void CueRara();
  void StopRara();
  void CueScience();
  void PlayFightbarTension();
  void StopFightbarTension();
  void StartReel();
  void StopReel();

  void OnCreated() override;
  void OnStep() override;

 private:
  enum Gain { Item, CentralNotification, Cheevo, Goaler, Booster, Enchantment, Fightbar, Battlepass, Gains };

  // How loud a sound of the group may be now, from 0 to 1: less soon after the last one, and nothing right
  // after it.
  float TakeTurn(std::string_view group);
  AudioSource& AddSource(const char* name, std::string_view group, std::string_view loop = {});
  void PlayOneOf(std::initializer_list<std::string_view> clips, float volume, float lowest, float highest);
  void PlayRising(Gain gain);
  void CueMusic(std::string_view clip, float volume, double fromSecond = 0);
  void CueShow(std::string_view clip, float volume);
  void FadeMusicOut(float seconds);

  // Both can go on at once. A party is heard only while no show has music of its own.
  bool isParty_ = false, isShow_ = false;
  Ref<AudioSource> effectSource_, reelSource_, fightbarSource_;
  std::array<Ref<AudioSource>, 10> pitchSources_;
  std::size_t nextPitchSource_ = 0;
  std::array<float, Gains> risingPitches_;
  std::map<std::string, double, std::less<>> lastPlayed_;  // by group, in real seconds
};

}  // namespace omnira
