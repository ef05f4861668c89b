/*
 * Keeps a running project as its template's name and the seconds left, and hands both to a visitor
 * under fixed names.
 */
#pragma once

#include <string>

namespace omnira {

struct JobTemplate;

// A project under way.
struct ActiveJob {
  std::string JobName;
  float TimeRemaining = 0;  // seconds

  const JobTemplate& GetTemplate() const;
  static constexpr int GetRushCost() { return 1; }

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("JobName", self.JobName);
    visit("TimeRemaining", self.TimeRemaining);
  }
};

}  // namespace omnira
