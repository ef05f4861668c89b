/*
 * Raises a player's version number step by step and runs the change that belongs to a step, if
 * there is one. Two of the changes work out tickets and hand them to AddCompensation, which has
 * MotdReacharound build a letter and adds it to the active messages. The change from 7 also stores
 * a backup. Apart from that only the record in memory changes, so it has to be saved afterwards.
 */
#include <algorithm>
#include <iterator>

#include "engine/scene/Log.h"
#include "engine/store/Json.h"
#include "engine/store/KeyFiles.h"
#include "missions/records/MessageBase.h"
#include "missions/records/MotdGrant.h"
#include "pets/records/PetStatus.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/saves/SaveGameManager.h"

// Brings saves of earlier versions up to date, one version after the other.
namespace omnira {

namespace {

void AddCompensation(PlayerData& save, int tickets) {
  // MotdReacharound reads this 1 in GT as a reward in tickets, with GV as the amount.
  constexpr int Tickets = 1;
  const MotdGrant grant{
      .message =
          "There have been some balance changes in this update, hopefully this will help!\n\n"
          " - The Omnira Island Tourist Board",
      .GT = Tickets,
      .GV = tickets};
  save.ActiveMessages.push_back(std::make_shared<MessageBase>(SaveGameManager::MotdReacharound(grant)));
}

// Graduation presents can be claimed anew.
void UpdateFourToFive(PlayerData& save) {
  save.ClaimedIslandLevelUpIntermeidates.Clear();
  const int level = save.SimpleStatCounters.Get(Counters::LifetimeBestIslandLevelCompleted);
  // Level 11 gives 50 tickets and level 12 gives 100. Level 10 would come to 0, hence the bound.
  if (level >= 11) AddCompensation(save, level * 50 - 500);
}

int TicketsFor(const PetStatus& pet) {
  constexpr int ticketsFrom13[] = {40, 40, 80, 80, 100, 100, 110, 110, 120, 120, 130, 130, 140};
  const int progress = pet.PrimaryGeneratorPrestiges + pet.GetHatchLevel();
  // Progress 13 takes the first entry, 40, and 25 the last, 140; anything higher stays at 140. The
  // test for less than 13 comes first, so the index can't be negative.
  return progress < 13 ? 0
                       : ticketsFrom13[std::min<std::size_t>(progress - 13, std::size(ticketsFrom13) - 1)];
}

void UpdateFiveToSix(PlayerData& save) {
  // Slots count from 1.
  for (int slot = 1; const auto& focus : ThePlayer::GenerateStartingFocuses())
    save.FocusInventorySlots.Set(slot++, focus);
  int tickets = 0;
  for (int position = 0; const auto& [name, pet] : save.PetStatuses) {
    tickets += TicketsFor(*pet);
    Log::Info(std::to_string(position++) + " this one is " + std::to_string(TicketsFor(*pet)));
  }
  // The sum over all pets decides: one at 13 brings 40 and no letter, while two at 13 and 15 bring
  // 40 + 80 = 120.
  if (tickets >= 100) AddCompensation(save, tickets);
}

// Machines bought before this version keep what they were bought for.
void UpdateSevenToEight(PlayerData& save) {
  try {
    // Written before the two fields below are set, so it holds the player as it was, still at
    // version 7. If it can't be stored, the update goes on.
    SaveGameManager::CustomSave("BeforeSerialisationSevenToEight.backup", ToJson(save));
  } catch (const FileError& error) {
    Log::Warning(error.what());
  }
  save.MaybeLegacyTMBoostFactor = 50;
  save.MaybeLegacyCapacityBoost = 2500;
}

}  // namespace

void SaveGameManager::UpdateSerialization(PlayerData& save) {
  const int current = PlayerData().SerializationVersion;
  // The reference counts in the record itself, and only after a step is done. A version without a
  // change, such as 6, just counts up, and a player at or above the present one is left alone.
  for (int& version = save.SerializationVersion; version < current; ++version) {
    Log::Info("Updating S11n " + std::to_string(version) + "->" + std::to_string(version + 1));
    if (version == 4) UpdateFourToFive(save);
    if (version == 5) UpdateFiveToSix(save);
    if (version == 7) UpdateSevenToEight(save);
    Log::Info("Done");
  }
}

MessageBase SaveGameManager::MotdReacharound(const MotdGrant& motd) {
  MessageBase letter{.identity = MessageIdentity::ZazudevodUnconditionalGift,
                     .MainMessageHeader = "<size=80%>A Strange Letter...</size>",
                     .UpperText = motd.message,
                     .AuthorHint = "Portrait_Zazudevod",
                     .ActionButtonText = "Thanks"};
  MessageRewardDefinition reward{.MessageRewardDoubleHint = static_cast<double>(motd.GV)};
  if (motd.GT == 1) {
    reward.RewardType = MessageRewardType::Currency;
    reward.MessageRewardCurrencyHint = CurrencyType::Ticket;
  } else if (motd.GT == 2) {
    reward.RewardType = MessageRewardType::TicketLevel;
    reward.MessageRewardStringHint = "+" + std::to_string(motd.GV) + " Ticket Machine Level";
  } else {
    // With any other GT the letter has its text but no reward.
    return letter;
  }
  letter.RewardDefinion = reward;
  letter.definers = {{.DefinerType = DefinerType::CurrencyRewardOnly, .SpriteNameHint = "TicketIcon"}};
  return letter;
}

}  // namespace omnira
