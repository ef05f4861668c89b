/*
 * Runs the hatching of eggs from the first tap to the placed pet. Eggs wait in the player's
 * EggsOnShow with their pets already rolled, and ShowNext opens the first one if the stage is
 * Closed. Then the stage is Tapping while EggClick gathers progress, and Revealing from
 * QuickHooray on, which starts the timed Reveal. PlaceClick closes the screen, takes the egg off
 * the queue and welcomes the pet. Until then the egg stays at the front, so pet_ and the front
 * entry belong together.
 */
#include "pets/eggs/EggHatchAnimator.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "cast/launch/CastButton.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/device/Device.h"
#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "foundation/Curves.h"
#include "foundation/Decoration.h"
#include "foundation/Rolls.h"
#include "foundation/Transforms.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/Pointing.h"
#include "missions/mailbox/MessageController.h"
#include "pets/eggs/Hatching.h"
#include "pets/island/IslandManager.h"
#include "pets/records/EggOnShow.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/input/FingerTappable.h"
#include "shell/input/PlayerActivity.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/screens/Floating.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

// What a tap does to the egg.
struct Knock {
  // Progress counts toward TargetProgress; the other fields only shape the effects.
  int Progress, Splinters;
  float Shake, ShakeSeconds;
  JuicePriority Priority;
  float Swell, TiltDegrees, TiltSeconds;
};
constexpr Knock UsualKnock{8, 10, 0.3f, 0.1f, JuicePriority::VeryImportant, 0.25f, 30, 0.2f};
// Almost four times the progress and three times the splinters, but with a gentler shake, swell
// and tilt.
constexpr Knock LuckyKnock{30, 30, 0.06f, 0.05f, JuicePriority::Important, 0.06f, 10, 0.1f};

std::vector<EggOnShow>& EggsOnShow() {
  return ThePlayer::Get()->data.EggsOnShow;
}

// The hatch is counted now and not when the egg opens. TimesHatched therefore runs ahead by the
// eggs still in the queue, which HatchLevelAnimateUp takes off again.
void Keep(const PetTemplate& pet, const LootItemTemplate& egg, Callback<> whenPlaced = {}) {
  Hatching::CountHatch(pet);
  EggsOnShow().push_back({pet.PetName, egg.DisplayName, std::move(whenPlaced)});
}

const PetTemplate& RollPetFor(const LootItemTemplate& egg) {
  return Database::Get()->GetPetByName(IslandManager::StatefulRollPetForEgg(egg));
}

PetStatus& StatusOf(const PetTemplate& pet) {
  return *ThePlayer::Get()->SafeGetPetStatus(pet.PetName);
}

// Must be made before PlaceClick welcomes the pet, while Discovered still tells how things stood
// before this egg.
std::string CollectTextFor(const PetTemplate& pet) {
  return Helpers::GenericDecorateString(pet.HomeWreckName, pet.PetName) + "\n" +
         (StatusOf(pet).Discovered ? "has come to visit" : "Discovered!") + "\n\n<size=50%>" + pet.Subtext +
         "</size>";
}

// During a catch it waits for the return home.
void PointAtFirstPet(const PetTemplate& pet) {
  if (!LessonGates::KillTutorials() && PlayerActivity::CurrentState() == GameState::ViewingHome)
    Pointing::AtPet(pet.PetName);
}

}  // namespace

void EggHatchAnimator::OnCreated() {
  EggButton->Sinks = false;
  HatchLevelMLPB->LevelUpReached.Add({this, &EggHatchAnimator::AnnounceHatchLevel});
}

void EggHatchAnimator::RollAndShow(const LootItemTemplate& egg, Callback<> callback) {
  ShowEggHatch(RollPetFor(egg), egg, std::move(callback));
}

// The egg joins the end of the queue. If another one is open it waits, and if older ones are
// waiting, the oldest opens first.
void EggHatchAnimator::ShowEggHatch(const PetTemplate& forPet, const LootItemTemplate& originEgg,
                                    Callback<> callback) {
  Keep(forPet, originEgg, std::move(callback));
  ShowNext();
}

// Only queues the egg; it stays there until ShowNext gets to it.
void EggHatchAnimator::RollForNextStart(const LootItemTemplate& egg) {
  Keep(RollPetFor(egg), egg);
}

void EggHatchAnimator::MendAfterStart() {
  Hatching::PayOldDebts();
  // Open looks up both names of the front entry, so entries whose pet or egg isn't in the database
  // are dropped here with a warning. Their WhenPlaced isn't called.
  std::erase_if(EggsOnShow(), [](const EggOnShow& egg) {
    const Database& database = *Database::Get();
    if (database.PetLookup.Has(egg.PetName) && database.LootItemTemplates.Has(egg.EggName)) return false;
    Log::Warning("nothing hatches from \"" + egg.EggName + "\" with \"" + egg.PetName + "\"");
    return true;
  });
}

// False if an egg is already open or none is waiting; the queue is the same afterwards either way.
bool EggHatchAnimator::ShowNext() {
  if (stage_ != Stage::Closed || EggsOnShow().empty()) return false;
  Open();
  return true;
}

void EggHatchAnimator::Open() {
  ThePlayer& player = *ThePlayer::Get();
  player.SetSimpleStat(Counters::LifetimeLastEggGeneratedAtLTC, player.data.LifetimeCasts);

  // Only read here. An egg that is opened but not placed remains at the front.
  const EggOnShow& next = EggsOnShow().front();
  pet_ = &Database::Get()->GetPetByName(next.PetName);
  stage_ = Stage::Tapping;
  CurrentProgress = 0;
  // A random start in the noise, so that eggs don't all wobble alike.
  perlinSeed_ = Random::Looks().Range(1.0f, 10000.0f);
  Jukebox::Get()->Play("Spiritual Power Up 2");
  // Read before HideCast, so that Close knows whether to bring the cast button back.
  wasCastShown_ = CastButton::Get()->AllGroup->CatchesRays;
  CastButton::Get()->HideCast();
  MessageController::Get()->HideMailbox();
  Object().SetActive(true);
  Object().Get<qzCanvas>().UseDarkenBlocker = false;
  qzCanvasManager::Get()->ManageCanvas(*this, true);
  ShowEgg(Database::Get()->GetLootItemByName(next.EggName));
}

void EggHatchAnimator::ShowEgg(const LootItemTemplate& egg) {
  for (SceneObject* part : {OpenParticles.Get(), &PlaceButton->Object(), &DropperLevelUpText->Object(),
                            &CollectText->Object(), &HatchLevelMLPB->Object()})
    part->SetActive(false);
  // Fades run on the graphic and scaling on its object, so both are killed. Otherwise the
  // darkener's fade from Close, which switches the screen off at its end, could hit an egg opened
  // right after it.
  for (Graphic* part : std::initializer_list<Graphic*>{DarkenerImage.Get(), EggGlow.Get(), EggImage.Get(),
                                                       EggNameText.Get(), TapHint.Get()}) {
    tween::Kill(part);
    tween::Kill(&part->Object());
    part->Object().SetActive(true);
    part->SetAlpha(0);
  }
  EggButton->Object().SetActive(true);

  EggNameText->SetText(Helpers::GenericDecorateString(egg.PrimaryTribeTag, egg.DisplayName));
  constexpr float NameScale = 1.4f;
  EggNameText->Object().Get<Floating>().FullScale = NameScale;
  EggNameText->Object().SetLocalScale(4.4f);
  tween::ScaleTo(&EggNameText->Object(), NameScale, 1.8f).With(Ease::OutQuint);
  tween::FadeTo(EggNameText.Get(), 1, 0.1f);
  // The fade ends at 0.7 + 1.1 = 1.8 s, together with the shrinking from 4.4 to 1.4.
  tween::FadeTo(EggNameText.Get(), 0, 1.1f).Delay(0.7f);

  EggImage->SetPicture(egg.SpriteName);
  // Reveal left the image at ten times its size, and OnStep left its parent tilted.
  EggImage->Object().SetLocalScale(1);
  EggImage->Object().SetLocalRotation(0);
  EggImageParent->SetLocalRotation(0);
  tween::FadeTo(EggImage.Get(), 1, 0.2f);
  tween::FadeTo(DarkenerImage.Get(), 0.75f, 0.2f);
  tween::FadeTo(TapHint.Get(), 1, 0.4f).Delay(1.2f);
  ShowProgress();
}

// Cracks run down the shell, and ever more light comes through.
void EggHatchAnimator::ShowProgress() {
  constexpr std::array Shells{"EggCracks1", "EggCracks2", "EggCracks3", "EggCracks4"};
  const float cracked = std::min(1.0f, float(CurrentProgress) / TargetProgress);
  Cracks->Object().SetActive(cracked > 0);
  // Four pictures share the range evenly: 0.5 gives index 2, "EggCracks3". A full 1.0 would give
  // index 4, so it is held at 3.
  Cracks->SetPicture(Shells[std::min(std::size_t(cracked * Shells.size()), Shells.size() - 1)]);
  // Quick taps come within the 0.2 s of the last fade, which must not pull the glow back.
  tween::Kill(EggGlow.Get());
  tween::FadeTo(EggGlow.Get(), std::lerp(0.3f, 0.7f, cracked), 0.2f);
}

// The more it is cracked, the more it wobbles.
void EggHatchAnimator::OnStep() {
  // An untouched egg stands still.
  if (CurrentProgress == 0) return;
  const float cracked = float(CurrentProgress) / TargetProgress;
  // Taking off 0.5 lets the egg lean both ways. Fully cracked, a noise of 0.8 gives 30 * 0.3 = 9.
  EggImageParent->SetLocalRotation(Curves::easeOutSine(0, 30, cracked) *
                                   (Random::Noise(perlinSeed_, 0) - 0.5f));
  // The walk through the noise speeds up as well, from about 1 to 8 a second.
  perlinSeed_ += Curves::easeOutSine(1, 8, cracked) * Time::Delta();
}

// Taps count only while the stage is Tapping. The one that reaches the target plays the opening
// sound and goes on to QuickHooray; the others only crack the shell.
void EggHatchAnimator::EggClick() {
  if (stage_ != Stage::Tapping) return;
  // The lucky knock comes when Happens(70) says no.
  const Knock& knock = Helpers::Happens(70) ? UsualKnock : LuckyKnock;
  CurrentProgress += knock.Progress;
  ShowProgress();
  MajorHitParticles->Emit(knock.Splinters);
  ShakeCamera(knock.Shake, knock.ShakeSeconds, knock.Priority);
  tween::PunchScale(&EggImage->Object(), {knock.Swell, knock.Swell}, 0.1f);
  tween::ShakeRotation(&EggImage->Object(), knock.TiltDegrees, knock.TiltSeconds);
  if (CurrentProgress < TargetProgress) return Jukebox::Get()->PlayRandom("EggCrack");
  Jukebox::Get()->Play("EggOpen");
  QuickHooray();
}

// Changing the stage before Reveal starts makes sure that an egg is revealed once, however many
// calls come.
void EggHatchAnimator::QuickHooray() {
  if (stage_ != Stage::Tapping) return;
  stage_ = Stage::Revealing;
  EggButton->Object().SetActive(false);
  TapHint->Object().SetActive(false);
  Start(Reveal());
}

// The waits set the rhythm and add up to 0.2 + 2 + 0.1 + 0.5 + 0.2 = 3 s before the place button
// comes in. Close stops the routine, so it should hold nothing that the egg needs in order to
// count.
Routine EggHatchAnimator::Reveal() {
  Hatching::MaybeStartHatchFever(*pet_);
  Jukebox::Get()->Play("Celestial Prize");
  // The punch and shake of the last tap would work against the growth.
  tween::Kill(&EggImage->Object());
  tween::ScaleTo(&EggImage->Object(), 10, 0.2f);
  Flasher::Get()->RequestFlash(Color(), 0.1f, 1, 3.5f, JuicePriority::Important, 0.05f);
  co_await Seconds{0.2};

  // The egg has grown for exactly the 0.2 s of the wait and gives way to the pet under the flash.
  EggImage->Object().SetActive(false);
  OpenParticles->SetActive(true);
  SetLocalY(PetrigParent->Object(), -300);
  PetrigParent->Show(pet_->PetName);
  co_await Seconds{2};

  tween::MoveLocalYTo(&PetrigParent->Object(), -80, 0.2f);
  HatchLevelAnimateUp();
  CollectText->SetText(CollectTextFor(*pet_));
  co_await Seconds{0.1};

  CollectText->Object().SetActive(true);
  // Close faded the text out the last time.
  CollectText->SetAlpha(1);
  CollectText->Object().SetLocalScale(0);
  tween::ScaleTo(&CollectText->Object(), 1.2f, 0.4f).With(Ease::OutBounce);
  co_await Seconds{0.5};

  PetrigParent->Buddy()->PlayWave();
  co_await Seconds{0.2};

  FadeIn(*PlaceGroup, 0.2f);
  // It starts 100 below its place and rises while the group fades in.
  SetLocalY(PlaceButton->Object(), -700);
  tween::MoveLocalYTo(&PlaceButton->Object(), -600, 0.3f);
}

void EggHatchAnimator::HatchLevelAnimateUp() {
  // All queued eggs of this pet are already counted, this one included. With 5 hatches and 2 such
  // eggs in the queue, 3 came before, and the bar runs from the points for 3 to those for 4.
  const auto counted = std::ranges::count(EggsOnShow(), pet_->PetName, &EggOnShow::PetName);
  const int hatchesBefore = std::max(0, StatusOf(*pet_).TimesHatched - int(counted));
  HatchLevelMLPB->Object().SetActive(true);
  HatchLevelMLPB->InitWithBreakpoints(Hatching::Breakpoints(), Hatching::PointsFor(hatchesBefore));
  // Still the level before this hatch; AnnounceHatchLevel replaces it if the bar reaches a new
  // one.
  HatchLevelText->SetText("Hatch Level " + std::to_string(HatchLevelMLPB->CurrentBreakpointIndex));
  HatchLevelMLPB->BoostAnimation(Hatching::PointsFor(hatchesBefore + 1));
}

// Called by the bar when it reaches a level during its run.
void EggHatchAnimator::AnnounceHatchLevel(int level) {
  HatchLevelText->SetText("Hatch Level " + std::to_string(level));
  // The holder swells, since the words themselves may still be growing.
  tween::PunchScale(CollectText->Object().Parent(), {1.05f, 1.05f}, 0.5f);
  tween::PunchScale(&HatchLevelMLPB->Object(), {0.28f, 0.5f}, 1);
  ShakeCamera(0.3f, 0.4f);
  Jukebox::Get()->Play("Frozen Ice Hit 1");
  Jukebox::Get()->Play("qzPowerup");

  SceneObject& words = DropperLevelUpText->Object();
  words.SetActive(true);
  words.SetLocalScale(1.3f);
  // MoveLocalBy starts from where the words are, so without this they would begin 200 higher at
  // the next level.
  words.SetLocalPosition({});
  tween::PunchScale(&words, {1.5f, 1.5f}, 1.2f, 10, 0.2f);
  tween::MoveLocalBy(&words, {0, 200}, 2);
  // Gone at 1.8 + 0.2 = 2 s, when the rise ends.
  Glimpse(*DropperLevelUpText, {.In = 0.1f, .GoesAt = 1.8f, .Out = 0.2f});
}

void EggHatchAnimator::PlaceClick() {
  if (stage_ != Stage::Revealing) return;
  // Closing comes first and the callback last. By then the stage is Closed and this egg is off the
  // queue, so the callback may open the next one.
  Close();

  const PetTemplate& pet = *pet_;
  // Read before Welcome, so it means that the pet was known before this egg.
  IsAGoodTimeToReview = StatusOf(pet).Discovered;
  // Moved out first, since the erase destroys the entry that holds it.
  const Callback<> whenPlaced = std::move(EggsOnShow().front().WhenPlaced);
  EggsOnShow().erase(EggsOnShow().begin());
  Hatching::Welcome(pet);
  if (!IsAGoodTimeToReview && pet.PetName == "Egghog") PointAtFirstPet(pet);
  whenPlaced();
}

void EggHatchAnimator::MaybeAskForReview() {
  ThePlayer& player = *ThePlayer::Get();
  // The flag is used up even if the player has too few omniras. HasRequestedReview stays untouched
  // then, so a later egg can still lead to the question.
  if (!std::exchange(IsAGoodTimeToReview, false) || player.GetOmniras() < 1) return;
  // Sets the mark and asks only if it wasn't set before, so the request is made once.
  if (!std::exchange(player.data.HasRequestedReview, true)) Device::StoreReview().Request();
}

void EggHatchAnimator::Close() {
  stage_ = Stage::Closed;
  // A Reveal that is still waiting would otherwise go on to show its parts on the closed screen.
  StopRoutines();
  PetrigParent->Clear();
  OpenParticles->SetActive(false);
  HatchLevelMLPB->Object().SetActive(false);
  tween::FadeTo(EggGlow.Get(), 0, 0.1f);
  tween::FadeTo(CollectText.Get(), 0, 0.1f);
  tween::FadeTo(PlaceGroup.Get(), 0, 0.1f);
  // The object goes inactive only at the end, so that the fades beside this one, just as long, can
  // be seen.
  tween::FadeTo(DarkenerImage.Get(), 0, 0.1f).OnEnd({this, [this] { Object().SetActive(false); }});

  Jukebox::Get()->Play("smooth_button_click05");
  MessageController::Get()->ShowMailbox();
  // During a catch it would lie over the boxes; coming home brings it back.
  if (wasCastShown_ || PlayerActivity::CurrentState() == GameState::ViewingHome)
    CastButton::Get()->ShowCast();
  qzCanvasManager::Get()->UnmanageCanvas(*this);
}

}  // namespace omnira
