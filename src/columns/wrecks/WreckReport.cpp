/*
 * Works out how far a player has come with one wreck. `On` gathers five lines, each a count with
 * its points, adds a bonus for wrecks further on and passes the sum through a stat. The total
 * gives the grade, and the grade together with the best one on record gives the next reward. The
 * helpers read the database for what there is to find and the player's state for what has been
 * found.
 */
#include "columns/wrecks/WreckReport.h"

#include <algorithm>
#include <iterator>
#include <limits>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

// Must stay in ascending order: a grade is the number of thresholds reached. The first is the
// lowest int, so that even a negative score reaches it and no grade falls below 1.
constexpr struct {
  int From;
  std::string_view Name, Color;
} Grades[] = {{std::numeric_limits<int>::min(), "C", "#AA0"},
              {500, "B-", "#8A0"},
              {600, "B", "#6A0"},
              {720, "B+", "#3A0"},
              {830, "A", "#0A0"},
              {980, "A+", "#0C0"},
              {1170, "A*", "#0E0"},
              {1220, "S", "#A0A"},
              {1370, "S+", "#C0C"},
              {1420, "S*", "#F3F"}};
// Grades count from 1, so 5 is `Grades[4]`, "A", and 8 is `Grades[7]`, "S".
constexpr int GradeA = 5, GradeS = 8;

struct Tally {
  int Found = 0, All = 0;

  void Count(bool isFound) {
    Found += isFound;
    ++All;
  }
};

// The head start raises the points but not the count shown. With 4 of 10 cards claimed, "Home"
// scores 9 / 15 * 310 = 186 and still shows 4.
WreckReport::Line UpgradesOf(const WreckTemplate& wreck) {
  Tally cards;
  for (const auto& [name, card] : Database::Get()->UpgradeTemplates)
    if (card->ReportCardAffinityTier == wreck.WreckID)
      cards.Count(ThePlayer::Get()->HasFullyClaimedUpgrade(*card));
  const int headStart = wreck.WreckName == "Home" ? 5 : 0;  // in points alone
  return {cards.Found, WreckReport::Line::Of(cards.Found + headStart, cards.All + headStart, 310).Score};
}

WreckReport::Line PetsOf(const WreckTemplate& wreck) {
  Tally pets;
  for (const auto& [name, pet] : Database::Get()->PetLookup) {
    if (pet->HomeWreckName != wreck.WreckName) continue;
    const auto* status = ThePlayer::Get()->data.PetStatuses.Find(name);
    // A pet without a status, or with an empty one, still counts towards the total, as not found.
    pets.Count(status && *status && (*status)->Discovered);
  }
  return WreckReport::Line::Of(pets.Found, pets.All, 240);
}

WreckReport::Line ItemsOf(const WreckTemplate& wreck) {
  Tally items;
  for (const LootItemTemplate* item : Database::Get()->GetLootItemsWithIdentityTag(wreck.WreckName))
    items.Count(ThePlayer::Get()->data.Inventory.Has(item->DisplayName));
  return WreckReport::Line::Of(items.Found, items.All, 260);
}

// Only the first identity tag decides, so a combo with several tags counts for one wreck and not
// for each of them.
WreckReport::Line CombosOf(const WreckTemplate& wreck) {
  Tally combos;
  for (const auto& [id, combo] : Database::Get()->BasicComboLookup)
    if (!combo->ComboIdentityTags.empty() && combo->ComboIdentityTags.front() == wreck.WreckName)
      combos.Count(ThePlayer::Get()->GetComboCount(combo->ComboName) > 0);
  return WreckReport::Line::Of(combos.Found, combos.All, 340);
}

// The best grade on record picks which reward is next; the present grade only decides whether it
// is earned.
std::optional<WreckReport::Reward> NextRewardOf(const AugmentedWreckTemplate& wreck, int grade) {
  const int best = ThePlayer::Get()->GetSimpleStat(WreckReport::BestGradeCounter(wreck.BaseWreck->WreckName));
  if (best >= GradeS) return std::nullopt;
  if (best >= GradeA) {
    const double tickets = wreck.GetGradeSReward();
    return WreckReport::Reward{tickets,
                               "Grade S Reward: <style=Ticket>" + PlainText(RoundToInt(tickets)) + "</style>",
                               grade >= GradeS, grade};
  }
  const double gold = wreck.BaseWreck->GradeAReward;
  // Held below S, so that a jump past A doesn't skip the second reward: with nothing recorded and
  // a grade of 9, this pays the gold and reports 7.
  return WreckReport::Reward{gold, "Grade A Reward: <style=Gold>" + Helpers::StringFormatBigNumber(gold),
                             grade >= GradeA, std::min(grade, GradeS - 1)};
}

}  // namespace

// Where there is nothing to find the score is 0, which also avoids a division by zero. Otherwise
// it is a share of the full score: 3 of 4 at 240 give 180.
WreckReport::Line WreckReport::Line::Of(int found, int all, int fullScore) {
  return {found, all == 0 ? 0 : RoundToInt(float(found) / float(all) * float(fullScore))};
}

WreckReport WreckReport::On(const AugmentedWreckTemplate& wreck) {
  const ThePlayer& player = *ThePlayer::Get();
  const WreckTemplate& base = *wreck.BaseWreck;
  // A point for each box opened, up to 80; the count goes on. After 100 boxes the line shows 100
  // and scores 80.
  const int boxes = player.GetSimpleStat(Counters::Lifetime(base.WreckName + Counters::BoxesOpened));
  WreckReport report{.Pulls = {boxes, std::clamp(boxes, 0, 80)},
                     .Upgrades = UpgradesOf(base),
                     .Pets = PetsOf(base),
                     .Items = ItemsOf(base),
                     .Combos = CombosOf(base)};
  // How far the headwreck's ID lies above this one, at 25 points a step: 7 against 4 adds 75. A
  // wreck at or past the headwreck gets nothing, and loses nothing.
  const int wrecksBeyond =
      std::max(0, Database::Get()->GetLauncherBasedHeadwreck(true).WreckID - base.WreckID);
  report.TotalScore =
      Stat(FilterRequest::ReportCardBonus, report.Pulls.Score + report.Upgrades.Score + report.Pets.Score +
                                               report.Items.Score + report.Combos.Score + 25 * wrecksBeyond);
  report.Grade = GradeFor(report.TotalScore, base.WreckID);
  // Has to come before the reward is worked out: a grade of 4 at most leaves both rewards
  // unearned.
  if (player.GetOmniras() == 0) report.Grade = std::min(report.Grade, GradeA - 1);
  report.NextReward = NextRewardOf(wreck, report.Grade);
  return report;
}

// Each step of the wreck's ID raises all thresholds by 2. A total of 740 at ID 10 counts as 720,
// which reaches four of them: grade 4, "B+".
int WreckReport::GradeFor(int totalScore, int wreckID) {
  return int(std::ranges::count_if(
      Grades, [&](const auto& grade) { return totalScore - 2 * wreckID >= grade.From; }));
}

// Takes any number: 0 and below give "?", and numbers past the table give its last name.
std::string_view WreckReport::NameOfGrade(int grade) {
  return grade <= 0 ? "?" : Grades[std::min(grade, int(std::size(Grades))) - 1].Name;
}

std::string WreckReport::BestGradeCounter(std::string_view wreckName) {
  return "LIFETIME-Best" + std::string(wreckName) + "ReportCard";
}

// Needs a grade from 1 to 10, as `On` sets it. Unlike `NameOfGrade`, it has no answer for the
// initial 0.
std::string WreckReport::GradeText() const {
  const auto& grade = Grades[Grade - 1];
  return "<size=300%><color=" + std::string(grade.Color) + ">" + std::string(grade.Name);
}

}  // namespace omnira
