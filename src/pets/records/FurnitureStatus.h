#pragma once

namespace omnira {

enum class FurnitureState : int { Unbuilt = 0, UnderConstruction = 1, ConstructedNotClaimed = 2, Active = 3 };

// How far a player has built a furniture group, with its running timers in seconds.
struct FurnitureStatus {
  FurnitureState MyState{};
  int GroupID = 0;
  int FurnitureDevelopmentLevel = 0;     // levels claimed; 0: never built
  double TimeRegister = 0;               // construction left
  double HackyTimeAccumulator = 0;       // steps too small to change TimeRegister
  double FurnitureProcTimeRegister = 0;  // until the furniture does its thing
  double DoubleRegister = 0;             // gold gathered and not paid out

  bool IsNextDevelopmentLevelStatRequirementUnlocked() const;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("MyState", self.MyState);
    visit("GroupID", self.GroupID);
    visit("FurnitureDevelopmentLevel", self.FurnitureDevelopmentLevel);
    visit("TimeRegister", self.TimeRegister);
    visit("HackyTimeAccumulator", self.HackyTimeAccumulator);
    visit("FurnitureProcTimeRegister", self.FurnitureProcTimeRegister);
    visit("DoubleRegister", self.DoubleRegister);
  }
};

}  // namespace omnira
