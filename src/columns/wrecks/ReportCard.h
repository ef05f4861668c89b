#pragma once

#include "foundation/NotBuilt.h"

namespace omnira {

struct AugmentedWreckTemplate;

// Grades how thoroughly a wreck was worked.
class ReportCard {
 public:
  // What it would get now, from 1 on.
  static int PeekAtGradeFor(const AugmentedWreckTemplate& /*wreck*/) {
    return NotBuilt("ReportCard::PeekAtGradeFor");
  }
};

}  // namespace omnira
