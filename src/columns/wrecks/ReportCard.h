#pragma once

#include <string>

#include "columns/wrecks/WreckReport.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "shell/screens/Screen.h"
#include "state/player/PendingGains.h"

namespace omnira {

// Reads a wreck's report out line by line, then its grade. The best grade is kept; the first A and the first
// S of each wreck pay when the card is put away.
class ReportCard final : public Screen<ReportCard> {
 public:
  // What it would get now, from 1 on.
  static int PeekAtGradeFor(const AugmentedWreckTemplate& wreck) { return WreckReport::On(wreck).Grade; }
  static std::string GetSimpleTextForGrade(int grade) { return std::string(WreckReport::NameOfGrade(grade)); }

  void ShowYourselfYouCoward(const AugmentedWreckTemplate& reportOn);
  void CloseClick() override;

 private:
  bool PaysReward() const { return report_.NextReward && report_.NextReward->IsEarned; }
  void RecordGrade(const std::string& wreckName);
  void WriteLines(const std::string& wreckName);
  Routine ReadOut();
  void ShowGrade();
  void CelebrateReward();
  void ShowPayment() const;

  Widget<Label> HeaderLine{this, "HeaderLine"}, RewardLine{this, "RewardLine"};
  Widgets<Label> CountLines{this, "CountLine"};
  Widget<Label> GradeStaticText{this, "GradeStaticText"}, GradeLine{this, "GradeLine"};
  Widget<Label> CloseButtonText{this, "CloseButton"};
  Widget<Image> BiomeIcon{this, "BiomeIcon"};

  WreckReport report_;
  int ticketsWhenShown_ = 0;
  PendingGains::Gain reward_;
};

}  // namespace omnira
