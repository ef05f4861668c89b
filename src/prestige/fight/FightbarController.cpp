/*
 * Runs a graduation fight on the screen and leaves the rules to Fight. DoTheFight clears the stage
 * and starts Begin, which shows the target, lets the pets in and opens the fight; from then on
 * FollowFight passes the time and taps make pets jump. Each jump starts a routine that pours its
 * gold in portions. Whatever ends the fight leads to ShowOutcome, which stops the routines and
 * plays the win or the loss, and DoReset clears up before Won or Lost is raised.
 */
#include "prestige/fight/FightbarController.h"

#include <algorithm>

#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/ui/Layouts.h"
#include "foundation/NumberTexts.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "prestige/fight/FightbarIntermediate.h"
#include "prestige/fight/FightbarPabJumper.h"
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

// Gets a shorter introduction.
bool IsVeteran(const ThePlayer& player) {
  return player.GetSimpleStat(Counters::LifetimeBestIslandLevelCompleted) > 4 ||
         player.data.timesAscended >= 1;
}

}  // namespace

void FightbarController::OnStep() {
  // Shrinks by 1 a second, so the swelling from 1.5 to 1.65 is over after 0.15 seconds.
  SceneObject& button = TapButton->Object();
  if (const float scale = button.LocalScale().X; scale > TapButtonScale)
    button.SetLocalScale(std::max(TapButtonScale, scale - Time::Delta()));
}

void FightbarController::FollowFight() {
  if (CurrentFight.Now != Fight::Stage::Fighting) return;
  SceneObject& button = TapButton->Object();
  if (const std::vector<int> jumpers = CurrentFight.Pass(Time::Delta()); !jumpers.empty()) {
    button.SetLocalScale(TappedScale);
    LetJump(jumpers);
  }
  TheFightbar->Show(CurrentFight);
  FightTimerText->SetText(std::to_string(CurrentFight.GenerationEventsRemaining));
  button.SetActive(CurrentFight.GenerationEventsRemaining > 0);
  OpenPassedPresents();
  // Pass may have used up the last of the grace, so the stage is asked again. A win by gold comes
  // through DoMoneyGeneration instead.
  if (CurrentFight.Now != Fight::Stage::Fighting) ShowOutcome();
}

void FightbarController::DoTheFight() {
  for (CanvasGroup* group : {FightBarCG.Get(), JumpButtonGroup.Get(), JumpsGroup.Get(), DescriberGroup.Get(),
                             BackOutButtonGroup.Get(), Stage.Get()}) {
    // A fade left over from an earlier fight would otherwise go on and change the alpha again.
    tween::Kill(group);
    group->SetAlpha(0);
  }
  ThePlayer& player = *ThePlayer::Get();
  // Counts each start. ShowWin sets it back to 0, a loss leaves it.
  player.IncrementSimpleMaximumStat(Counters::FightAttemptsThisLevel);
  const AdvancementLevelTemplate& target =
      Database::Get()->GetAdvancementLevelByIndex(player.data.CurrentAdvancementLevel + 1);
  // Has to be in place before Begin runs, which reads the requirement for its text and adds the
  // pets to this fight.
  CurrentFight = Fight::For(target);
  Start(Begin());
}

Routine FightbarController::Begin() {
  co_await Seconds{0.01};
  const int level = ThePlayer::Get()->data.CurrentAdvancementLevel + 1;
  if (level == 5) ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::RunsAtAL5);
  SpeedBoostText->SetActive(SpeedMulti > 4.1f);
  const std::vector<std::string> pets = IslandManager::Get()->VisitorNames();
  const bool hurries = IsVeteran(*ThePlayer::Get());
  // Describe doesn't hold up the routine, so its length is matched to what follows: with 10 pets
  // the words take 4 seconds, as do the wait of 2 and ten entrances of 0.2. Veterans save 1.5
  // seconds on both sides. For up to 6 pets BringPets lasts 1.5 seconds, which with the wait makes
  // the 3.5.
  Describe(level, std::max(3.5f, 0.2f * float(pets.size()) + 2) - (hurries ? 1.5f : 0));
  co_await Seconds{hurries ? 0.5 : 2};

  LoadIntermediates();
  TapButton->Object().SetActive(true);
  co_await BringPets(pets);
  ShowRing();
  co_await Seconds{0.3};

  // Until here the fight is in its entrance, where Tap and Pass do nothing, although the tap
  // button is active since before the pets came.
  CurrentFight.Begin();
  tween::FadeTo(JumpButtonGroup.Get(), 1, 0.1f);
  BackOutButton->Object().SetActive(!CurrentFight.IsFirst);
  tween::FadeTo(BackOutButtonGroup.Get(), 1, 0.1f);
}

void FightbarController::Describe(int level, float seconds) {
  DescriberText->SetText(
      "<size=40%>Graduating to</size>\n<size=70%><style=Island>Island Level " + std::to_string(level) +
      "</style>\n\n<size=35%>Target:</size>\n<size=100%><style=Gold>" +
      Helpers::StringFormatBigNumber(CurrentFight.WinRequirement, true) + "</style></size>");
  Jukebox::Get()->Play("Cooking_Game_Ingredient_Pickup_Swish_01");
  SceneObject* words = &DescriberGroup->Object();
  tween::Kill(words);
  words->SetLocalScale(1.6f);
  // Of 4 seconds, the words shrink slowly for 3.2, rest until 3.6 and then collapse, with the fade
  // out from 3.8.
  tween::ScaleTo(words, 1.3f, 0.8f * seconds).With(Ease::OutSine);
  tween::ScaleTo(words, 0.1f, 0.1f * seconds).Delay(0.9f * seconds).With(Ease::InSine);
  tween::FadeTo(DescriberGroup.Get(), 1, 0.1f).Delay(0.05f);
  tween::FadeTo(DescriberGroup.Get(), 0, 0.3f).Delay(seconds - 0.2f);
  tween::FadeTo(Stage.Get(), 1, 0.4f);
}

void FightbarController::LoadIntermediates() {
  const ThePlayer& player = *ThePlayer::Get();
  for (const auto* present : Database::Get()->GetIntermediatesForLevel(player.data.CurrentAdvancementLevel)) {
    // A present that is already claimed gets no marker, so another attempt can't open it again.
    if (player.HasClaimedIslandLevelIntermediateTemplate(present->IntermediateID)) continue;
    auto& marker = Layouts::Make<FightbarIntermediate>(&TheFightbar->Object());
    marker.SyncToTemplate(*present);
    LiveIntermediates.push_back(&marker);
  }
}

// Takes the names by value, so the routine holds its own copy across its waits.
Routine FightbarController::BringPets(std::vector<std::string> pets) {
  FightTimerText->SetText(std::to_string(CurrentFight.GenerationEventsRemaining));
  tween::FadeTo(JumpsGroup.Get(), 1, 0.1f);

  const int count = int(pets.size());
  for (int place = 0; place < count; ++place) {
    auto& jumper = Layouts::Make<FightbarPabJumper>(PabSpacerParent.Get());
    jumper.Enter(pets[std::size_t(place)], place, count);
    JumpingPabs.push_back(&jumper);
    Jukebox::Get()->PlayWithVariantPitch("Cooking_Game_UI_Menu_Forward_02", 0.2f);

    const int before = CurrentFight.GenerationEventsRemaining;
    // One Join for each jumper, in the same order, so a number that Tap answers is also the place
    // in JumpingPabs. Without that, LetJump would move the wrong pet or reach past the end.
    CurrentFight.Join();
    const auto whole = [](double jumps) { return std::to_string(int(jumps)); };
    CountUp(*FightTimerText, before, CurrentFight.GenerationEventsRemaining, 0.19f, whole).With(Ease::Linear);
    co_await Seconds{0.2};
  }
  // Three pets take 0.6 seconds, so 0.9 are added; a small group still gets an entrance of 1.5.
  if (count <= 6) co_await Seconds{1.5 - 0.2 * count};
}

void FightbarController::ShowRing() {
  Log::Info("Starting a fight with req of " + PlainText(CurrentFight.WinRequirement) + " and a dec of " +
            PlainText(CurrentFight.BaseDecrement));
  TheFightbar->GoWith(CurrentFight);
  FightBarCG->Object().SetLocalScale(0.2f);
  tween::ScaleTo(&FightBarCG->Object(), 1, 0.5f).With(Ease::OutBack);
  tween::FadeTo(FightBarCG.Get(), 1, 0.1f);
}

void FightbarController::TapClick() {
  TapButton->Object().SetLocalScale(TappedScale);
  LetJump(CurrentFight.Tap());
}

void FightbarController::LetJump(const std::vector<int>& jumpers) {
  for (const int number : jumpers) {
    FightbarPabJumper& jumper = *JumpingPabs[std::size_t(number)];
    // Asked once, so that the jumper and the ring get the same amount.
    const double income = Fight::IncomeOf(jumper.PetName);
    jumper.Jump(TheFightbar->Object(), income);
    Start(DoMoneyGeneration(income));
  }
}

// The gold comes after a short delay and in equal portions, such as 100 in four times 25, and the
// drain goes on between them. So some of it can arrive after the last jump is spent, which is what
// Grace in Fight leaves time for.
Routine FightbarController::DoMoneyGeneration(double amount) {
  const int portions = Random::Rules().Range(3, 7);
  co_await Seconds{Random::Rules().Range(0.3, 0.4)};
  for (int portion = 0; portion < portions; ++portion) {
    CurrentFight.NotifyGoldAdded(amount / portions);
    // This portion has ended the fight. ShowOutcome stops the routines, so nothing may follow it
    // here.
    if (CurrentFight.Now != Fight::Stage::Fighting) co_return ShowOutcome();
    TheFightbar->MiniSizeProc();
    co_await Seconds{Random::Rules().Range(0.06, 0.15)};
  }
}

void FightbarController::OpenPassedPresents() {
  // A marker may be gone by now, hence the check. While the progress stays beyond its position, a
  // marker that is still there gets ProcCollect again with every call, so that has to bear
  // repetition.
  for (const Ref<FightbarIntermediate>& marker : LiveIntermediates)
    if (marker && marker->SyncedTemplate->BarPosition < CurrentFight.Progress()) marker->ProcCollect();
}

void FightbarController::BackOutClick() {
  // Does nothing during the entrance or after the end, so the outcome isn't shown a second time.
  if (CurrentFight.Now == Fight::Stage::Fighting) TriggerLoss();
}

void FightbarController::TriggerWin() {
  // Goes through Fight::Win, so a fight that can't be won ends as lost here too.
  CurrentFight.Win();
  ShowOutcome();
}

void FightbarController::TriggerLoss() {
  CurrentFight.GiveUp();
  ShowOutcome();
}

void FightbarController::ShowOutcome() {
  TheFightbar->Show(CurrentFight);
  // Gold routines still under way would find the fight over and call ShowOutcome again.
  StopRoutines();
  Jukebox::Get()->StopFightbarTension();
  BackOutButton->Object().SetActive(false);
  tween::FadeTo(JumpButtonGroup.Get(), 0, 0.1f);
  CurrentFight.Now == Fight::Stage::Won ? ShowWin() : ShowLoss();
}

void FightbarController::ShowWin() {
  OpenPassedPresents();  // the winning gold may have passed several at once
  ThePlayer::Get()->SetSimpleStat(Counters::FightAttemptsThisLevel, 0);
  Jukebox::Get()->Play("Short Fanfare 1", 0.3f);
  Flasher::Get()->RequestFlash({}, 0.5f, 0.5f, 0.3f, JuicePriority::CriticallyImportant, 0.2f);
  tween::FadeTo(JumpsGroup.Get(), 0, 0.1f);

  // Grows everything to 20 times its size; DoReset in LeaveAsWinner brings it back to 1.
  tween::ScaleTo(&Object(), 20, 0.8f).With(Ease::InCubic).OnEnd({this, &FightbarController::LeaveAsWinner});
}

void FightbarController::LeaveAsWinner() {
  DoReset();
  Stage->SetAlpha(0);
  tween::FadeTo(FightBarCG.Get(), 0, 0.1f).OnEnd({this, [this] { Won(); }});
}

void FightbarController::ShowLoss() {
  Log::Info("loss");
  Jukebox::Get()->Play("Blocky Power Down 2");
  tween::PunchPosition(&FightBarCG->Object(), {20, 0}, 2).OnEnd({this, &FightbarController::LeaveAsLoser});
}

void FightbarController::LeaveAsLoser() {
  // Comes before Lost, so whoever hears that can start the next fight with empty lists and normal
  // sizes.
  DoReset();
  Lost();
}

void FightbarController::DoReset() {
  StopRoutines();
  Object().SetLocalScale(1);
  FightBarCG->Object().SetLocalScale(1);
  TapButton->Object().SetActive(false);
  // The exchange empties the list first, so no entry for a destroyed jumper stays behind.
  for (const Ref<FightbarPabJumper>& pab : std::exchange(JumpingPabs, {})) pab->Object().Destroy();
  // Markers that are paid are dropped from the list but not destroyed here.
  for (const Ref<FightbarIntermediate>& marker : std::exchange(LiveIntermediates, {}))
    if (marker && !marker->IsPaid()) marker->Object().Destroy();
}

}  // namespace omnira
