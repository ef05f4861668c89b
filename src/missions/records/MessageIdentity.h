/*
 * Numbers the kinds of letters and pairs each number with its name as text. Code that has only the
 * type of the enum reaches the table through NamesOf. A new kind needs an entry in both the enum
 * and the table, since nothing here ties the two together.
 */
#pragma once

#include <string_view>
#include <utility>

namespace omnira {

// The kind of a letter, mostly by who writes it. The numbers 4 and those beyond 15 are free.
enum class MessageIdentity : int {
  // The numbers are written out, so adding or removing a kind doesn't shift the others.
  None = 0,
  PetMission = 1,
  VevuriConstruction = 2,
  ZivodezAd = 3,
  ReravPrestige = 5,
  ZuridarPerformanceGoal = 6,
  ZazudevodProtip = 7,
  ZazudevodUnconditionalGift = 8,
  ZazezuPerformanceGoal = 9,
  RaraItemTrial = 10,
  HattanDealing = 11,
  VarazerodDeliverXInstantReward = 12,
  NovelPet = 13,
  ReturningPet = 14,
  PetFarewell = 15
};

inline constexpr std::pair<MessageIdentity, std::string_view> MessageIdentityNames[] = {
    {MessageIdentity::None, "None"},
    {MessageIdentity::PetMission, "PetMission"},
    {MessageIdentity::VevuriConstruction, "VevuriConstruction"},
    {MessageIdentity::ZivodezAd, "ZivodezAd"},
    {MessageIdentity::ReravPrestige, "ReravPrestige"},
    {MessageIdentity::ZuridarPerformanceGoal, "ZuridarPerformanceGoal"},
    {MessageIdentity::ZazudevodProtip, "ZazudevodProtip"},
    {MessageIdentity::ZazudevodUnconditionalGift, "ZazudevodUnconditionalGift"},
    {MessageIdentity::ZazezuPerformanceGoal, "ZazezuPerformanceGoal"},
    {MessageIdentity::RaraItemTrial, "RaraItemTrial"},
    {MessageIdentity::HattanDealing, "HattanDealing"},
    {MessageIdentity::VarazerodDeliverXInstantReward, "VarazerodDeliverXInstantReward"},
    {MessageIdentity::NovelPet, "NovelPet"},
    {MessageIdentity::ReturningPet, "ReturningPet"},
    {MessageIdentity::PetFarewell, "PetFarewell"},
};
// The argument is unnamed because only its type matters: it picks the overload for this enum.
constexpr auto& NamesOf(MessageIdentity) {
  return MessageIdentityNames;
}

}  // namespace omnira
