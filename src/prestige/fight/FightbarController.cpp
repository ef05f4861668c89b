#include "prestige/fight/FightbarController.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/ui/Layouts.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "pets/island/IslandManager.h"
#include "prestige/fight/FightbarIntermediate.h"
#include "prestige/fight/FightbarPabJumper.h"
#include "prestige/levels/RealtimePrestigeUpAnimator.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "prestige/records/FightbarIntermediateTemplate.h"
#include "shell/juice/CountUp.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

constexpr float TapButtonScale = 1.5f, TappedScale = 1.65f;
constexpr double DrainGrowth = 0.1;  // part of the level's rate: at first, and more with every second
constexpr float GraceSeconds = 1.5f;
constexpr double AlmostFull = 0.97;

// Gets a shorter introduction.
bool IsVeteran(const ThePlayer& player) {
  return player.GetSimpleStat(Counters::LifetimeBestIslandLevelCompleted) > 4 ||
         player.data.timesAscended >= 1;
}

bool IsFirstFight() {
  return ThePlayer::Get()->data.CurrentAdvancementLevel == 1;
}

// The lessons need the fights before Cattenball to be lost.
bool MayWin() {
  return ThirdTutorialScheduler::KillTutorials() ||
         ThePlayer::Get()->SafeGetPetStatus("Cattenball")->Discovered;
}

bool IsCovered() {
  return RealtimePrestigeUpAnimator::Get()->IsCovered();
}

}  // namespace

void FightbarController::OnCreated() {
  TheFightbar->Overflowed = {this, &FightbarController::TriggerWin};
}

void FightbarController::OnStep() {
  SceneObject& button = TapButton->Object();
  if (const float scale = button.LocalScale().X; scale > TapButtonScale)
    button.SetLocalScale(std::max(TapButtonScale, scale - Time::Delta()));
}

void FightbarController::DoTheFight() {
  for (CanvasGroup* group : {FightBarCG.Get(), JumpButtonGroup.Get(), JumpsGroup.Get(), DescriberGroup.Get(),
                             BackOutButtonGroup.Get(), Stage.Get()}) {
    tween::Kill(group);
    group->SetAlpha(0);
  }
  GenerationEventsRemaining = 0;
  hasJumped_ = false;
  ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::FightAttemptsThisLevel);
  Start(Begin());
}

Routine FightbarController::Begin() {
  co_await Seconds{0.01};
  const int level = ThePlayer::Get()->data.CurrentAdvancementLevel;
  const AdvancementLevelTemplate& target = Database::Get()->GetAdvancementLevelByIndex(level + 1);
  if (target.AdvancementLevel == 5) ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::RunsAtAL5);
  SpeedBoostText->SetActive(SpeedMulti > 4.1f);
  const std::vector<std::string> pets = IslandManager::Get()->VisitorNames();
  const bool hurries = IsVeteran(*ThePlayer::Get());
  Describe(target, std::max(3.5f, 0.2f * float(pets.size()) + 2) - (hurries ? 1.5f : 0));
  co_await Seconds{hurries ? 0.5 : 2};

  LoadIntermediates();
  TapButton->Object().SetActive(true);
  co_await BringPets(pets);
  ArmRing(target);
  co_await Seconds{0.3};
  while (IsCovered()) co_await NextFrame{};

  tween::FadeTo(JumpButtonGroup.Get(), 1, 0.1f);
  TheFightbar->Fighting = true;
  BackOutButton->Object().SetActive(!IsFirstFight());
  tween::FadeTo(BackOutButtonGroup.Get(), 1, 0.1f);
  co_await Seconds{1};
  co_await RunClock(target.GraduationDecrementRate);
}

void FightbarController::Describe(const AdvancementLevelTemplate& target, float seconds) {
  DescriberText->SetText("<size=40%>Graduating to</size>\n<size=70%><style=Island>Island Level " +
                         std::to_string(target.AdvancementLevel) +
                         "</style>\n\n<size=35%>Target:</size>\n<size=100%><style=Gold>" +
                         Helpers::StringFormatBigNumber(target.GraduationTestRequirement, true) +
                         "</style></size>");
  Jukebox::Get()->Play("Cooking_Game_Ingredient_Pickup_Swish_01");
  SceneObject* words = &DescriberGroup->Object();
  tween::Kill(words);
  words->SetLocalScale(1.6f);
  tween::ScaleTo(words, 1.3f, 0.8f * seconds).With(Ease::OutSine);
  tween::ScaleTo(words, 0.1f, 0.1f * seconds).Delay(0.9f * seconds).With(Ease::InSine);
  tween::FadeTo(DescriberGroup.Get(), 1, 0.1f).Delay(0.05f);
  tween::FadeTo(DescriberGroup.Get(), 0, 0.3f).Delay(seconds - 0.2f);
  tween::FadeTo(Stage.Get(), 1, 0.4f);
}

void FightbarController::LoadIntermediates() {
  const ThePlayer& player = *ThePlayer::Get();
  for (const auto* present : Database::Get()->GetIntermediatesForLevel(player.data.CurrentAdvancementLevel)) {
    if (player.HasClaimedIslandLevelIntermediateTemplate(present->IntermediateID)) continue;
    auto& marker = Layouts::Make<FightbarIntermediate>(&TheFightbar->Object());
    marker.SyncToTemplate(*present);
    LiveIntermediates.push_back(&marker);
  }
}

Routine FightbarController::BringPets(std::vector<std::string> pets) {
  GenerationEventsRemaining = RoundToInt(BattlefieldFilter::Get()->AdvancedFilterStartJumps());
  FightTimerText->SetText(std::to_string(GenerationEventsRemaining));
  tween::FadeTo(JumpsGroup.Get(), 1, 0.1f);

  const int count = int(pets.size());
  for (int place = 0; place < count; ++place) {
    auto& jumper = Layouts::Make<FightbarPabJumper>(PabSpacerParent.Get());
    jumper.Enter(pets[std::size_t(place)], place, count);
    jumper.cd = Random::Rules().Range(3.0f, MaxCooldown);
    JumpingPabs.push_back(&jumper);
    Jukebox::Get()->PlayWithVariantPitch("Cooking_Game_UI_Menu_Forward_02", 0.2f);

    const int before = GenerationEventsRemaining;
    GenerationEventsRemaining += BattlefieldFilter::Get()->AdvancedFilterJumpsPerPet();
    const auto whole = [](double jumps) { return std::to_string(int(jumps)); };
    CountUp(*FightTimerText, before, GenerationEventsRemaining, 0.19f, whole).With(Ease::Linear);
    co_await Seconds{0.2};
  }
  if (count <= 6) co_await Seconds{1.5 - 0.2 * count};
}

void FightbarController::ArmRing(const AdvancementLevelTemplate& target) {
  Log::Info("Starting a fight with req of " + PlainText(target.GraduationTestRequirement) + " and a dec of " +
            PlainText(target.GraduationDecrementRate));
  TheFightbar->GoWith(target.GraduationTestRequirement, target.GraduationDecrementRate * DrainGrowth);
  TheFightbar->Fighting = false;
  if (IsFirstFight()) TheFightbar->Ebb = 0;
  if (!MayWin()) TheFightbar->Brim = AlmostFull * target.GraduationTestRequirement;
  FightBarCG->Object().SetLocalScale(0.2f);
  tween::ScaleTo(&FightBarCG->Object(), 1, 0.5f).With(Ease::OutBack);
  tween::FadeTo(FightBarCG.Get(), 1, 0.1f);
}

// Whoever fights for the first time reads before they tap.
bool FightbarController::IsWaitingForFirstJump() const {
  return IsFirstFight() && !hasJumped_;
}

// After the last jump, the gold that is still on its way gets its chance.
Routine FightbarController::RunClock(double baseDecrement) {
  const float autotapSeconds =
      1 / BattlefieldFilter::Get()->SimpleFilter(FilterRequest::GraduationAutotapInterval, 0.01f);
  float untilAutotap = autotapSeconds;
  double drain = DrainGrowth;
  for (float grace = GraceSeconds; GenerationEventsRemaining > 0 || grace > 0;) {
    TheFightbar->Decrement = 0;
    while (IsCovered()) co_await NextFrame{};
    if (GenerationEventsRemaining <= 0) {
      TapButton->Object().SetActive(false);
      grace -= Time::Delta();
    }
    if (!IsWaitingForFirstJump()) drain += DrainGrowth * Time::Delta();
    TheFightbar->Decrement = baseDecrement * drain;
    OpenPassedPresents();
    untilAutotap -= Time::Delta();
    if (untilAutotap <= 0 && GenerationEventsRemaining > 0) {
      TapClick();
      untilAutotap = autotapSeconds;
    }
    co_await NextFrame{};
  }
  FightTimerText->SetText("0");
  TriggerLoss();
}

void FightbarController::OpenPassedPresents() {
  for (const Ref<FightbarIntermediate>& marker : LiveIntermediates)
    if (marker && marker->SyncedTemplate->BarPosition < TheFightbar->Progress()) marker->ProcCollect();
}

// A tap may echo: further pets jump, and spend jumps of their own.
void FightbarController::TapClick() {
  TapButton->Object().SetLocalScale(TappedScale);
  if (GenerationEventsRemaining <= 0 || !TheFightbar->Fighting) return;
  DoTapClick();
  if (Helpers::PercentRoll() < Stat(FilterRequest::GraduationDoubleChance)) DoTapClick();
  if (Helpers::PercentRoll() < Stat(FilterRequest::GraduationTripleChance)) {
    DoTapClick();
    DoTapClick();
  }
}

void FightbarController::DoTapClick() {
  if (GenerationEventsRemaining <= 0) return;
  hasJumped_ = true;
  FightTimerText->SetText(std::to_string(--GenerationEventsRemaining));
  FightbarPabJumper* jumper = TakeTurn();
  if (!jumper) return;
  const double income = jumper->Income();
  jumper->Jump(TheFightbar->Object(), income);
  Start(DoMoneyGeneration(income));
}

// The first of those who are most due. Everybody else moves up.
FightbarPabJumper* FightbarController::TakeTurn() {
  if (JumpingPabs.empty()) return nullptr;
  FightbarPabJumper* due =
      std::ranges::min_element(JumpingPabs, {}, [](auto& pab) { return pab->cd; })->Get();
  for (const Ref<FightbarPabJumper>& pab : JumpingPabs) pab->cd -= 1;
  due->cd = Random::Rules().Range(MinCooldown, MaxCooldown);
  return due;
}

Routine FightbarController::DoMoneyGeneration(double amount) {
  const int portions = Random::Rules().Range(3, 7);
  co_await Seconds{Random::Rules().Range(0.3, 0.4)};
  for (int portion = 0; portion < portions; ++portion) {
    TheFightbar->NotifyGoldAdded(amount / portions);
    TheFightbar->MiniSizeProc();
    co_await Seconds{Random::Rules().Range(0.06, 0.15)};
  }
}

void FightbarController::BackOutClick() {
  if (TheFightbar->Fighting) TriggerLoss();
}

void FightbarController::Halt() {
  TheFightbar->Fighting = false;
  StopRoutines();
  Jukebox::Get()->StopFightbarTension();
  BackOutButton->Object().SetActive(false);
  tween::FadeTo(JumpButtonGroup.Get(), 0, 0.1f);
}

void FightbarController::TriggerWin() {
  if (!MayWin()) return TriggerLoss();
  Halt();
  OpenPassedPresents();  // the winning gold may have passed several at once
  ThePlayer::Get()->SetSimpleStat(Counters::FightAttemptsThisLevel, 0);
  Jukebox::Get()->Play("Short Fanfare 1", 0.3f);
  Flasher::Get()->RequestFlash({}, 0.5f, 0.5f, 0.3f, JuicePriority::CriticallyImportant, 0.2f);
  tween::FadeTo(JumpsGroup.Get(), 0, 0.1f);

  tween::ScaleTo(&Object(), 20, 0.8f).With(Ease::InCubic).OnEnd({this, &FightbarController::LeaveAsWinner});
}

void FightbarController::LeaveAsWinner() {
  DoReset();
  Stage->SetAlpha(0);
  const auto handOver = [] { RealtimePrestigeUpAnimator::Get()->NotifyPassedTheTrial(); };
  tween::FadeTo(FightBarCG.Get(), 0, 0.1f).OnEnd({this, handOver});
}

void FightbarController::TriggerLoss() {
  Log::Info("loss");
  Halt();
  Jukebox::Get()->Play("Blocky Power Down 2");
  tween::PunchPosition(&FightBarCG->Object(), {20, 0}, 2).OnEnd({this, &FightbarController::LeaveAsLoser});
}

void FightbarController::LeaveAsLoser() {
  DoReset();
  RealtimePrestigeUpAnimator::Get()->NotifyFightFail();
}

void FightbarController::DoReset() {
  StopRoutines();
  Object().SetLocalScale(1);
  FightBarCG->Object().SetLocalScale(1);
  TapButton->Object().SetActive(false);
  for (const Ref<FightbarPabJumper>& pab : std::exchange(JumpingPabs, {})) pab->Object().Destroy();
  for (const Ref<FightbarIntermediate>& marker : std::exchange(LiveIntermediates, {}))
    if (marker && !marker->IsPaid()) marker->Object().Destroy();
}

}  // namespace omnira
