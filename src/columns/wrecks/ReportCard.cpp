/*
 * Shows the report of a wreck as a timed reading and settles the grade with its reward. Showing
 * the card computes the report, records the grade or promises it together with the reward, fills
 * the hidden labels and starts ReadOut, which reveals them one after the other. CloseClick then
 * redeems the promise, saves and plays the payment. The report, the promise and the ticket balance
 * at opening stay in the members between these steps, so each showing has to set them before the
 * reading starts.
 */
#include "columns/wrecks/ReportCard.h"

#include <utility>

#include "columns/loot/Coinsplosion.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Random.h"
#include "engine/ui/CanvasGroup.h"
#include "events/tickets/OverlayMachineAnimator.h"
#include "events/tickets/TicketMachine.h"
#include "foundation/Decoration.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/juice/SimpleSwell.h"
#include "shell/screens/ScreenStack.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

constexpr int CastsOfOldHand = 66;  // who has seen many of these gets them faster

constexpr struct {
  std::string_view Caption;
  WreckReport::Line WreckReport::* Line;
  float Pitch;
} Subjects[] = {{"Upgrades Owned", &WreckReport::Upgrades, 0.85f},
                {"Pets Discovered", &WreckReport::Pets, 0.9f},
                {"Items Discovered", &WreckReport::Items, 0.95f},
                {"Combos Discovered", &WreckReport::Combos, 1}};

void Pay(const WreckReport::Reward& reward) {
  if (reward.IsGold()) return ThePlayer::Get()->AddBankedGold(reward.Value, false);
  TicketMachine::Win(RoundToInt(reward.Value));
}

}  // namespace

void ReportCard::ShowYourselfYouCoward(const AugmentedWreckTemplate& reportOn) {
  ThePlayer& player = *ThePlayer::Get();
  const std::string& wreckName = reportOn.BaseWreck->WreckName;
  // A reward still open from an earlier showing is settled first. Its tickets are then part of the
  // balance noted below, and its grade is recorded before the new report is drawn up.
  reward_.Pay();
  ticketsWhenShown_ = player.data.BankedTickets;
  report_ = WreckReport::On(reportOn);
  RecordGrade(wreckName);

  BaseUI::ShowYourselfYouCoward();
  WriteLines(wreckName);
  StopRoutines();
  Start(ReadOut());
}

// A grade that pays is recorded together with its reward: no save holds one without the other.
void ReportCard::RecordGrade(const std::string& wreckName) {
  const int grade = PaysReward() ? report_.NextReward->BestGrade : report_.Grade;
  // Holds the counter and the grade by value, since a promised gain runs long after this call has
  // returned.
  const auto record = [counter = WreckReport::BestGradeCounter(wreckName), grade] {
    ThePlayer::Get()->RegisterSimpleMaximumStat(counter, grade);
  };
  if (!PaysReward()) return record();
  // The reward is copied too: the next showing overwrites report_.
  reward_ = PendingGains::Get()->Promise([record, reward = *report_.NextReward] {
    record();
    Pay(reward);
  });
}

void ReportCard::WriteLines(const std::string& wreckName) {
  HeaderLine->SetText("Report Card: <style=" + wreckName + ">" + wreckName);
  BiomeIcon->SetPicture("BiomeIcon_" + wreckName);
  // Label i belongs to entry i of Subjects, here as in ReadOut, so the order of the table is the
  // order on the card.
  for (std::size_t i = 0; const auto& subject : Subjects) {
    const WreckReport::Line& line = report_.*subject.Line;
    Label& label = *CountLines.at(i++);
    label.SetText(std::string(subject.Caption) + ":   <size=140%>" + PlainText(line.Count) +
                  "</size>   - <color=#00AA00>" + PlainText(line.Score) + "<size=50%>pts");
    label.Object().SetActive(false);
  }
  GradeLine->SetText(report_.GradeText());
  RewardLine->Object().SetActive(report_.NextReward.has_value());
  if (report_.NextReward) RewardLine->SetText(Helpers::OutlineStyles(report_.NextReward->Text));
  for (SceneObject* later : {&CloseButton->Object(), &GradeStaticText->Object(), &GradeLine->Object()})
    later->SetActive(false);
}

Routine ReportCard::ReadOut() {
  const bool isOldHand = ThePlayer::Get()->data.LifetimeCasts >= CastsOfOldHand;
  const double stepSeconds = isOldHand ? 0.6 : 0.8;
  // The two ranges overlap from 2.6 to 2.8 seconds, so a wait of that length does not yet tell
  // whether a reward follows.
  const float suspenseSeconds =
      PaysReward() ? Random::Looks().Range(2.6f, 3.2f) : Random::Looks().Range(1.6f, 2.8f);
  // Until the grade's caption appears, an old hand waits 0.72 + 4 * 0.6 = 3.12 seconds, others 1.2
  // + 4 * 0.8 = 4.4.
  co_await Seconds{isOldHand ? 0.72 : 1.2};

  for (std::size_t i = 0; const auto& subject : Subjects) {
    SceneObject& line = CountLines.at(i++)->Object();
    line.SetActive(true);
    tween::PunchScale(&line, {0.2f, 0.2f, 0.2f}, 0.4f);
    Jukebox::Get()->PlayWithPitch("Vibrant_Game__Key_Item_1", 1, subject.Pitch);
    co_await Seconds{stepSeconds};
  }

  GradeStaticText->Object().SetActive(true);
  tween::ScaleTo(&GradeStaticText->Object(), 0.8f, suspenseSeconds);
  co_await Seconds{suspenseSeconds};
  tween::ScaleTo(&GradeStaticText->Object(), 1, 0.1f).With(Ease::OutBack);
  // At 0.06 or 0.08 seconds this is shorter than the tween of 0.1, so the grade lands while the
  // caption is still springing back.
  co_await Seconds{stepSeconds / 10};
  ShowGrade();

  if (PaysReward()) {
    co_await Seconds{0.1};
    CelebrateReward();
  }
  CloseButtonText->SetText(PaysReward() ? "Collect" : "Neat");
  co_await Seconds{0.5};
  // Comes last, so that the button can't cut the reading short.
  CloseButton->Object().SetActive(true);
  FadeIn(CloseButton->Object().Get<CanvasGroup>(), 0.2f);
}

void ReportCard::ShowGrade() {
  Jukebox::Get()->Play("Epic Button Click 1");
  GradeLine->Object().SetActive(true);
  tween::PunchScale(&GradeLine->Object(), {2, 2, 2}, 0.4f);
  ShakeCamera(0.3f, 0.6f);
}

void ReportCard::CelebrateReward() {
  RewardLine->SetText("<#0A0>" + Helpers::OutlineStyles(report_.NextReward->Text));
  SimpleSwell{.SwellScale = {1.4f, 2.5f, 1}}.Swellergize(RewardLine->Object());
  Jukebox::Get()->PlayWithPitch("qzPowerup", 1, 0.9f);
}

void ReportCard::CloseClick() {
  // Has to come before the flush, so that the save has grade and reward, and before ShowPayment,
  // which reads the new balance.
  reward_.Pay();
  ThePlayer::Get()->Flush();
  ScreenStack::Close(*this);
  if (PaysReward()) ShowPayment();
  // The callback is taken out of its member before it runs: it is called once, and may itself set
  // a new one.
  std::exchange(FinishedCallback, {})();
}

void ReportCard::ShowPayment() const {
  if (report_.NextReward->IsGold())
    return Coinsplosion::CreateOnScreen(CloseButton->Object().Position()).Go(100);
  // Taken from the balance instead of the reward: 40 tickets at opening and 45 now show a gain of
  // 5.
  const int gained = ThePlayer::Get()->data.BankedTickets - ticketsWhenShown_;
  OverlayMachineAnimator::Get()->GoWith(ticketsWhenShown_, gained,
                                        gained * TicketMachine::TicketsPerTicketWon);
}

}  // namespace omnira
