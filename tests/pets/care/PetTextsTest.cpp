/*
 * Checks the short texts shown with a pet: the clock of a visit and the list of effects with their
 * remaining time. Status and buffs are filled by hand and the returned strings are searched for
 * the decisive parts.
 */
#include "foundation/Texts.h"
#include "pets/care/CareFixture.h"
#include "pets/care/PetTexts.h"
#include "state/records/Buff.h"

namespace omnira {
namespace {

using PetTextsTest = CareFixture;

TEST_F(PetTextsTest, AVisitIsCountedInHoursMinutesAndSeconds) {
  Open();
  struct Case {
    float Seconds;
    std::string_view Clock;
  };
  // A time below zero shows as zero, and 59.6 seconds as a full minute. Hours appear from 3600
  // seconds on.
  for (const auto& [seconds, clock] :
       {Case{-1, "00:00"}, {59.6f, "01:00"}, {3599, "59:59"}, {3600, "1:00:00"}, {3661, "1:01:01"}}) {
    Status().VisitTimeRemaining = seconds;
    // The brackets of the tags fence in the whole clock; a bare "00:00" would also be found in
    // "1:00:00".
    EXPECT_TRUE(Contains(PetTexts::VisitLabel(Pet(), Status()), ">" + std::string(clock) + "<")) << seconds;
  }
  Data().FavouritePet1 = "Egghog";
  EXPECT_TRUE(Contains(PetTexts::VisitLabel(Pet(), Status()), "Favorite"));
}

TEST_F(PetTextsTest, EffectsAreCountedInMinutesThatHaveBegunAndSixAreListed) {
  std::vector<Buff> buffs;
  for (const float seconds : {0.f, 30.f, 60.f, 61.f, 3600.f, 5400.f, 9.f})
    buffs.push_back({.ExpiryValue = seconds, .PetEffectDisplayName = "Fever"});
  // The pointers stay valid because the vector of buffs no longer grows.
  std::vector<const Buff*> effects;
  for (const Buff& buff : buffs) effects.push_back(&buff);
  const std::string list = PetTexts::EffectList(effects);
  // Minutes are rounded up, so 30 and 60 seconds give 1m and 61 give 2m.
  for (const char* time : {">0m", ">1m", ">2m", ">60m"}) EXPECT_TRUE(Contains(list, time)) << list;
  // Of seven effects five are listed and the last two are summed up. With one fewer, all six fit,
  // and the 5400 seconds appear as 90m.
  EXPECT_TRUE(list.ends_with("and 2 more")) << list;

  effects.pop_back();
  EXPECT_TRUE(Contains(PetTexts::EffectList(effects), ">90m"));
}

}  // namespace
}  // namespace omnira
