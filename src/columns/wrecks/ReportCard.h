#pragma once

#include <string>

#include "foundation/NotBuilt.h"
#include "shell/screens/Screen.h"

namespace omnira {

struct AugmentedWreckTemplate;

// Grades how thoroughly a wreck was worked.
class ReportCard final : public Screen<ReportCard> {
 public:
  void ShowYourselfYouCoward(const AugmentedWreckTemplate& /*reportOn*/) {
    NotBuilt("ReportCard::ShowYourselfYouCoward");
  }
  // What it would get now, from 1 on.
  static int PeekAtGradeFor(const AugmentedWreckTemplate& /*wreck*/) {
    return NotBuilt("ReportCard::PeekAtGradeFor");
  }
  static std::string GetSimpleTextForGrade(int /*grade*/) { return "?"; }
};

}  // namespace omnira
