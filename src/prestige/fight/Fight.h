#pragma once

#include <string>
#include <vector>

namespace omnira {

struct AdvancementLevelTemplate;

// A graduation fight, a race against a drain that begins with the first jump, and grows. Every tap lets the
// pet that is most due jump, and what it earns is poured into a ring. That must hold more than is required,
// if only for a moment, before the jumps run out.
struct Fight {
  enum class Stage { Entrance, Fighting, Won, Lost };

  // A pet that has jumped waits for about so many taps.
  static constexpr float MinCooldown = 10, MaxCooldown = 14;

  double WinRequirement = 0;
  double BaseDecrement = 0;  // the level's; it drains a tenth of that a second, and a tenth more each second
  bool IsFirst = false;      // there is no way out of it
  bool CanBeWon = true;      // otherwise the ring never fills
  int JumpsPerPet = 4;
  int DoubleChance = 0, TripleChance = 0;  // percent
  float AutotapSeconds = 100;

  Stage Now = Stage::Entrance;
  int GenerationEventsRemaining = 0;  // jumps
  double CurrentValue = 0;
  std::vector<float> cd;  // of each pet: taps until it is due
  bool HasJumped = false;

  // The clock, in seconds. For a moment after the start the drain doesn't grow yet; after the last jump, gold
  // that is still on its way gets its chance.
  float Growth = -1, Grace = 1.5f, UntilAutotap = AutotapSeconds + 1;

  // For the player as they are now.
  static Fight For(const AdvancementLevelTemplate& target);
  // What a jump is worth.
  static double IncomeOf(const std::string& pet);

  // A pet comes, and brings its jumps.
  void Join();
  void Begin() { Now = Stage::Fighting; }
  void Win();
  void GiveUp() { Now = Stage::Lost; }
  // Answers who jumps, as numbers of pets in the order of their coming. A tap may echo: further pets jump,
  // and spend jumps of their own.
  std::vector<int> Tap();
  void NotifyGoldAdded(double amount);
  // Answers who jumped untapped.
  std::vector<int> Pass(float seconds);

  double Decrement() const;  // a second
  float Progress() const;    // from 0 to 1
  // What these earn in the jumps that they bring is well beyond what is required.
  bool IsEasyFor(const std::vector<std::string>& pets) const;

 private:
  void DoTapClick(std::vector<int>& jumpers);
};

}  // namespace omnira
