#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace omnira {

struct AugmentedWreckTemplate;

// How thoroughly the player has worked a wreck, in points and as a grade from 1 ("C") to 10 ("S*").
struct WreckReport {
  struct Line {
    int Count = 0, Score = 0;

    // So many found of so many, where all of them are worth the full score.
    static Line Of(int found, int all, int fullScore);
  };
  // For the first A, and then for the first S.
  struct Reward {
    double Value = 0;
    std::string Text;
    bool IsEarned = false;
    // Paying it records no better grade: the next reward is still to be had.
    int BestGrade = 0;

    // A small amount means tickets.
    bool IsGold() const { return Value > 1000; }
  };

  Line Pulls, Upgrades, Pets, Items, Combos;
  int TotalScore = 0;
  int Grade = 0;  // no more than B+ before the first Omnira reset
  std::optional<Reward> NextReward;

  // Records nothing.
  static WreckReport On(const AugmentedWreckTemplate& wreck);
  static int GradeFor(int totalScore, int wreckID);
  static std::string_view NameOfGrade(int grade);
  static std::string BestGradeCounter(std::string_view wreckName);
  // Large, and in its colour.
  std::string GradeText() const;
};

}  // namespace omnira
