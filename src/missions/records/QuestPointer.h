#pragma once

namespace omnira {

// Where a quest of the season stands: the day, and its place in the day's list.
struct QuestPointer {
  int Day = 0;
  int Index = 0;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Item1", self.Day);
    visit("Item2", self.Index);
  }
};

}  // namespace omnira
