/*
 * Plays sounds and music by name through audio sources that OnCreated makes, so it has to run
 * before anything is played. A name may stand for a group, from which one clip is drawn; sounds
 * with a pitch of their own go to a ring of sources, plain ones share a single source. Loudness
 * has two layers: the source carries the volume of the piece, its mixer group the player's
 * setting. Shows and the party share one music source, and isShow_ and isParty_ decide who is
 * heard and what comes back after a fade.
 */
#include "shell/juice/Jukebox.h"

#include <algorithm>
#include <utility>

#include "engine/audio/Mixer.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "foundation/Curves.h"
#include "state/saves/SaveGameManager.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

using Names = std::initializer_list<std::string_view>;

// Groups of the mixer. Cheers pass it by, but not a player who has switched the sounds off.
constexpr std::string_view Music = "Music", Effects = "Effects", Drone = "Drone", Cheers = "Cheers";

// Volumes of the sources themselves; the player's settings act separately, on the mixer groups.
// FadeMusicOut also puts the music source back to MusicVolume.
constexpr float MusicVolume = 0.7f, DroneVolume = 0.4f;

// Who is named more than once is heard more often.
struct SoundGroup {
  std::string_view Name;
  // Each entry is one lot in the draw: get6 fills four of the five places of ItemReceive, so get1
  // comes about once in five times.
  Names Clips;
};
constexpr SoundGroup SoundGroups[] = {
    {"EggCrack",
     {"Cooking_Game_Actions_Egg_Crack_01", "Cooking_Game_Actions_Egg_Crack_02",
      "Cooking_Game_Actions_Egg_Crack_03", "Cooking_Game_Actions_Egg_Crack_04"}},
    {"GeneratorBuild",
     {"Puzzle_Game_Lock_Magic_A_01", "Puzzle_Game_Lock_Magic_A_02", "Puzzle_Game_Lock_Magic_A_03",
      "Puzzle_Game_Lock_Magic_A_04", "Puzzle_Game_Lock_Magic_A_05"}},
    {"TicketMachineDispense",
     {"Card_Game_Movement_Deal_Single_Whoosh_Light_01", "Card_Game_Movement_Deal_Single_Whoosh_Light_02",
      "Card_Game_Movement_Deal_Single_Whoosh_Light_03"}},
    {"ItemReceive", {"get6", "get6", "get6", "get6", "get1"}},
    {"OmniraPurchase",
     {"Child-Fem-A_Enthusiastic-Yeah_VKT_06367_1034189", "Child-Fem-A_Enthusiastic-Yeah_VKT_06367_1034189",
      "Child-Fem-A_Enthusiastic-Yeah_VKT_06367_1034189", "Child-Fem-A_Excited-Alright_VKT_06369_1033799",
      "Child-Fem-A_Excited-Alright_VKT_06369_1033799", "Child-Fem-A_Excited-Alright_VKT_06369_1033799",
      "Child-Fem-A_Yeah_VKT_06664_1033500", "Child-Fem-A_Yeah_VKT_06664_1033500",
      "Child-Fem-A_Yeah_VKT_06664_1033500", "ChildAwesomeMod", "ChildYepMod", "ChildYepMod", "ChildYesSirMod",
      "ChildYesSirMod", "ChildSweetMod", "ChildSweetMod"}},
    {"OmniraPurchasePing", {"Large Chest Open 1", "Large Chest Open 2"}},
    {"EnchantmentBuy",
     {"Fantasy_Game_Crafting_UI_Tab_Button_5", "Fantasy_Game_Crafting_UI_Tab_Button_1",
      "Fantasy_Game_Crafting_UI_Tab_Button_2", "Fantasy_Game_Crafting_UI_Tab_Button_3"}},
};

// It gains `Step` each time it is played and loses the part `Sinks` of its pitch in a second.
struct RisingSound {
  std::string_view Name;  // also of a group
  // Step is added as it is, while Sinks is a rate: at 0.10 a pitch of 1.2 loses about 0.12 in the
  // next second. Lowest is also where the pitch starts.
  float Volume, Step, Sinks, Lowest, Highest;
};
// In the order of `Gain`.
constexpr RisingSound RisingSounds[] = {
    {"click_organic_nav_23", 1, 0.08f, 0.10f, 0.9f, 1.4f},
    {"Puzzle_Game_Achievement_03", 1, 0.12f, 0.10f, 0.9f, 1.4f},
    {"Vibrant_Game__Bell_Twinkle_Positive_Touch_1", 1, 0.08f, 0.06f, 1, 1.3f},
    {"Wooden Pickup 1", 0.7f, 0.08f, 0.10f, 0.9f, 1.4f},
    {"Organic Pickup 2", 1, 0.04f, 0.06f, 0.9f, 1.4f},
    {"EnchantmentBuy", 1, 0.03f, 0.06f, 0.9f, 1.4f},
    {"Cardboard Box Pickup 2", 1, 0.10f, 0.04f, 1, 1.4f},
    {"Puzzle_Game_Organic_Fuzzy_Poof_Perc_UI_Button_1", 1, 0.03f, 0.04f, 1, 1.6f},
};

std::string_view PickFrom(Names clips) {
  // The list must not be empty, as one entry is read in any case.
  return clips.begin()[Random::Looks().Range(0, int(clips.size()))];
}

// Whatever isn't a group is a sound itself.
std::string_view PickFromGroup(std::string_view name) {
  const auto group = std::ranges::find(SoundGroups, name, &SoundGroup::Name);
  // A misspelt group name comes back unchanged and is then played as if it were a clip.
  return group == std::end(SoundGroups) ? name : PickFrom(group->Clips);
}

float VariedPitch(float variance) {
  // Half the variance goes to each side, so it has to stay below 2 for the pitch to stay above
  // zero.
  return Random::Looks().Range(1 - variance / 2, 1 + variance / 2);
}

// `volume` from 0 to 1 as the ear hears it.
void SetVolume(std::string_view group, float volume, float mostDecibels) {
  // Runs from SilentDecibels at 0 up to mostDecibels at 1, so a group at full volume reaches the
  // limit that its caller gives, such as -10 for the music.
  Mixer::SetDecibels(group, Curves::easeOutExpo(Mixer::SilentDecibels, mostDecibels, volume));
}

}  // namespace

void Jukebox::OnCreated() {
  // Only the count is checked. The order of the table has to be kept in step with Gain by hand, or
  // a gain would play the sound of another.
  static_assert(std::size(RisingSounds) == Gains);
  MusicSource = &AddSource("MusicSource", Music);
  // Set by hand, because AddSource makes a loop only of a source that gets its clip at once, and
  // the music gets its clip in CueMusic.
  MusicSource->Loop = true;
  MusicSource->SetVolume(MusicVolume);
  DroneSource = &AddSource("DroneSource", Drone, "Waves");
  MixerBypassOneshotSource = &AddSource("MixerBypassOneshotSource", Cheers);
  effectSource_ = &AddSource("EffectSource", Effects);
  reelSource_ = &AddSource("ReelSource", Effects, "ReelLoop");
  fightbarSource_ = &AddSource("FightbarSource", Effects, "FightTension");
  for (auto& source : pitchSources_) source = &AddSource("PitchSource", Effects);
  // The array has no starting values of its own, so this has to come before the first OnStep or
  // PlayRising.
  std::ranges::transform(RisingSounds, risingPitches_.begin(), &RisingSound::Lowest);
}

AudioSource& Jukebox::AddSource(const char* name, std::string_view group, std::string_view loop) {
  auto& source = SceneObject::Create(name, &Object()).Add<AudioSource>();
  source.Group = group;
  source.Clip = loop;
  // A source that is given a clip here loops it once played; one without a clip plays what it is
  // handed later.
  source.Loop = !loop.empty();
  return source;
}

void Jukebox::Init() {
  SyncVolumeToSettings();
  // Silent before Play, so that the waves swell to DroneVolume over 3 seconds. They start anywhere
  // in the first 120 seconds of the clip, so a session needn't open with the same stretch.
  DroneSource->SetVolume(0);
  tween::VolumeTo(DroneSource.Get(), DroneVolume, 3);
  DroneSource->Play(Random::Looks().Range(0.0, 120.0));
}

void Jukebox::SyncVolumeToSettings() {
  const GameSettings& settings = SaveGameManager::Get()->GetGameSettings();
  SetMusicVolume(settings.MusicVol);
  SetSoundVolume(settings.SoundVol);
  // This group knows only on and off: a setting of 0.01 leaves it as loud as a setting of 1.
  Mixer::SetDecibels(Cheers, settings.SoundVol > 0 ? Mixer::UnchangedDecibels : Mixer::SilentDecibels);
  SetDroneVolume(settings.DroneVol);
}

void Jukebox::SetMusicVolume(float volume) {
  SetVolume(Music, volume, -10);
}

void Jukebox::SetSoundVolume(float volume) {
  SetVolume(Effects, volume, -18);
}

void Jukebox::SetDroneVolume(float volume) {
  SetVolume(Drone, volume, 0);
}

void Jukebox::OnStep() {
  for (int gain = 0; gain < Gains; ++gain) {
    const RisingSound& sound = RisingSounds[gain];
    float& pitch = risingPitches_[gain];
    // The loss is scaled by the time step, so it hardly depends on the frame rate. The clamp also
    // cuts back what PlayRising has pushed above Highest.
    pitch = std::clamp(pitch - Time::Delta() * pitch * sound.Sinks, sound.Lowest, sound.Highest);
  }
}

void Jukebox::Play(std::string_view clip, float volume) {
  effectSource_->PlayOnce(clip, volume);
}

AudioSource& Jukebox::PlayWithPitch(std::string_view clip, float volume, float pitch) {
  // The sources are used in turn, so ten pitched sounds can overlap. Whoever keeps the returned
  // source must expect later calls to give it another clip, pitch and volume.
  AudioSource& source = *pitchSources_[nextPitchSource_];
  nextPitchSource_ = (nextPitchSource_ + 1) % pitchSources_.size();
  source.Clip = clip;
  source.Pitch = pitch;
  source.SetVolume(volume);
  source.Play();
  return source;
}

void Jukebox::PlayWithVariantPitch(std::string_view clip, float variance, float volume) {
  PlayWithPitch(clip, volume, VariedPitch(variance));
}

float Jukebox::TakeTurn(std::string_view group) {
  constexpr double GapSeconds = 0.045, FullVolumeSeconds = 0.1;
  const auto [last, isFirst] = lastPlayed_.try_emplace(std::string(group), Time::Real());
  // A group heard for the first time counts as fully rested and gets the whole volume.
  const double since = isFirst ? FullVolumeSeconds : Time::Real() - last->second;
  // A refused call doesn't touch the stored time, or a steady stream of calls would silence the
  // group. With a call every 0.02 seconds, those at 0.02 and 0.04 are refused and the one at 0.06
  // plays with a share of 0.6.
  if (since < GapSeconds) return 0;
  last->second = Time::Real();
  return float(std::min(since / FullVolumeSeconds, 1.0));
}

void Jukebox::PlayRandom(std::string_view group, float pitchVariance, float volume) {
  const float share = TakeTurn(group);
  if (share == 0) return;
  const std::string_view clip = PickFromGroup(group);
  // The varied sound gets the share alone: with a volume of 0.5 and a share of 0.6 it plays at
  // 0.6, and the plain one below at 0.3.
  if (pitchVariance != 0) PlayWithVariantPitch(clip, pitchVariance, share);
  Play(clip, volume * share);
}

void Jukebox::PlayRandomWithPitch(std::string_view group, float pitch, float volume) {
  const float share = TakeTurn(group);
  if (share > 0) PlayWithPitch(PickFromGroup(group), volume * share, pitch);
}

void Jukebox::PlayRandomWithSourceOverride(std::string_view group, float variance, AudioSource& source,
                                           float volume) {
  const std::string_view clip = PickFromGroup(group);
  if (variance == 0) return source.PlayOnce(clip);
  constexpr float LongestSeconds = 10;
  // The pitch is set on a new source in the same mixer group, so whatever the caller's source is
  // playing keeps its own. The new one is destroyed after 10 real seconds, which would cut off a
  // longer clip. No turn is taken here, so close calls aren't thinned out.
  AudioSource& own = AddSource("OneshotSource", source.Group);
  own.Pitch = VariedPitch(variance);
  own.PlayOnce(clip, volume);
  own.AfterRealEvenIfHidden(LongestSeconds, [&own] { own.Object().Destroy(); });
}

void Jukebox::PlayOneOf(Names clips, float volume, float lowest, float highest) {
  // Equal bounds fix the pitch, as PlayLimitBreak does with 1 and 1.
  PlayWithPitch(PickFrom(clips), volume, Random::Looks().Range(lowest, highest));
}

void Jukebox::PlaySplash() {
  PlayOneOf({"splash05", "splash_dive_02", "splash_small_08"}, 1, 0.95f, 1.05f);
}

void Jukebox::PlayBoxHit() {
  PlayOneOf({"axe_into_wood_05", "axe_into_wood_06", "axe_into_wood_07", "axe_into_wood_08"}, 0.4f, 0.9f, 1);
}

void Jukebox::PlayBoxBreak() {
  PlayOneOf({"crate_smash_04", "crate_smash_07", "crate_smash_09", "crate_smash_10"}, 0.5f, 0.8f, 1.2f);
}

void Jukebox::PlayPrestretch() {
  PlayOneOf({"Prestretch1"}, 0.6f, 0.95f, 1.05f);
}

void Jukebox::PlayLaunch() {
  PlayOneOf({"NewLaunch1"}, 1, 0.95f, 1.05f);
}

void Jukebox::PlayPurchase() {
  PlayOneOf({"treasure_coin_drop_02"}, 1, 0.9f, 1.1f);
}

void Jukebox::PlayIncome() {
  PlayOneOf({"treasure_coin_drop_03", "treasure_coin_drop_04"}, 0.2f, 0.95f, 1.05f);
}

void Jukebox::PlayCardDeal(float pitchMod) {
  // The modifier scales both bounds: 2 gives pitches from 1.8 to 2.2.
  PlayOneOf({"card_deal01", "card_deal03"}, 1, 0.9f * pitchMod, 1.1f * pitchMod);
}

void Jukebox::PlayLimitBreak() {
  PlayOneOf({"Puzzle_Game_Break_Magic_01", "Puzzle_Game_Break_Magic_02", "Puzzle_Game_Break_Magic_05"}, 1, 1,
            1);
}

void Jukebox::PlayRising(Gain gain) {
  const RisingSound& sound = RisingSounds[gain];
  PlayWithPitch(PickFromGroup(sound.Name), sound.Volume, risingPitches_[gain]);
  // Raised only after playing, so the first item sounds at 0.9 and one right after it at about
  // 0.98. Several gains between two steps can climb past Highest until OnStep clamps them.
  risingPitches_[gain] += sound.Step;
}

void Jukebox::CueMusic(std::string_view clip, float volume, double fromSecond) {
  // The end of an earlier piece that still fades would be the end of this one.
  tween::Kill(MusicSource.Get());
  MusicSource->Clip = clip;
  MusicSource->SetVolume(volume);
  MusicSource->Play(fromSecond);
}

void Jukebox::CueShow(std::string_view clip, float volume) {
  // Leaves isParty_ as it is, so a party that the show drowns out can return when the show fades.
  isShow_ = true;
  CueMusic(clip, volume);
}

void Jukebox::FadeMusicOut(float seconds) {
  // Cleared before the fade ends, because CueParty, called at its end, would otherwise hold back
  // for the show. A party cued during the fade takes over at once, as CueMusic kills the fade.
  isShow_ = false;
  tween::Kill(MusicSource.Get());
  tween::VolumeTo(MusicSource.Get(), 0, seconds).OnEnd({this, [this] {
                                                          MusicSource->Stop();
                                                          // The fade leaves the source at 0, and CueOmnira
                                                          // starts at whatever volume it finds there.
                                                          MusicSource->SetVolume(MusicVolume);
                                                          if (isParty_) CueParty();
                                                        }});
}

void Jukebox::CueOmnira() {
  CueShow("crazy_kangaroo_full_loop", MusicSource->Volume());
}

void Jukebox::StopOmnira() {
  FadeMusicOut(1);
}

void Jukebox::CueParty() {
  constexpr double WhereItGetsLively = 13;
  // Remembered even when a show is on; FadeMusicOut looks at it and starts the party then.
  isParty_ = true;
  if (isShow_) return;
  const float volume = BattlefieldFilter::Get()->SimpleFilter(FilterRequest::PartyVolume, MusicVolume);
  CueMusic("crazy_kangaroo_full_loop", volume, WhereItGetsLively);
}

void Jukebox::StopParty() {
  isParty_ = false;
  // During a show the music belongs to the show, so clearing the flag is enough. Otherwise the
  // fade ends in silence, since isParty_ is already false.
  if (!isShow_) FadeMusicOut(1);
}

void Jukebox::CueRara() {
  CueShow("smk_drinks_for_two", MusicSource->Volume());
  // Comes after CueShow, which kills the tweens of the music source. It lifts the piece to
  // MusicVolume if it began in the middle of a fade.
  tween::VolumeTo(MusicSource.Get(), MusicVolume, 0.1f);
}

void Jukebox::StopRara() {
  FadeMusicOut(2);
}

void Jukebox::CueScience() {
  CueShow("ScienceAmbience", 0);
  tween::VolumeTo(MusicSource.Get(), 0.6f, 1);
}

void Jukebox::PlayFightbarTension() {
  // Ends a fade left by StopFightbarTension, whose OnEnd would stop the sound that starts here.
  tween::Kill(fightbarSource_.Get());
  fightbarSource_->SetVolume(0);
  tween::VolumeTo(fightbarSource_.Get(), 1, 0.2f);
  fightbarSource_->Play();
}

void Jukebox::StopFightbarTension() {
  tween::Kill(fightbarSource_.Get());
  // Fades from the volume reached so far, so a stop during the 0.2 seconds of swelling makes no
  // jump.
  tween::VolumeTo(fightbarSource_.Get(), 0, 0.3f).OnEnd({this, [this] { fightbarSource_->Stop(); }});
}

void Jukebox::StartReel() {
  reelSource_->Play();
}

void Jukebox::StopReel() {
  reelSource_->Stop();
}

}  // namespace omnira
