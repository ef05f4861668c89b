/*
 * Writes the letters of visiting pets. An attractor's job lists its candidates; those already here
 * or announced drop out, one of the rest is drawn, and the player's pet statuses decide between a
 * returning and a novel letter. A farewell turns the length of the visit into shares, which scale
 * both the currency gift and the number of keepsakes. Arrival and farewell can both yield null, so
 * callers must check.
 */
#include "missions/dormant/VisitorLetters.h"

#include <algorithm>
#include <cmath>

#include "columns/records/AugmentedWreckTemplate.h"
#include "engine/scene/Log.h"
#include "foundation/Collections.h"
#include "foundation/Numbers.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/mailbox/LetterTerms.h"
#include "missions/mailbox/MessageController.h"
#include "missions/records/MessageBase.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/AttractorData.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/records/JobTemplate.h"

namespace omnira::VisitorLetters {
namespace {

using Letter = std::shared_ptr<MessageBase>;

// Hours and minutes within a day.
std::string ClockText(int seconds) {
  // Full days are dropped: 5400 seconds give 01:30, and 90000 seconds, which are 25 hours, give
  // 01:00.
  return TwoDigits(seconds / 3600 % 24) + ':' + TwoDigits(seconds / 60 % 60);
}

// A share is what ten minutes of a visit are worth.
double RollPartingGift(CurrencyType currency, const PetLevelData& level, double shares) {
  // Tickets stop at 16 however long the visit: 5 shares would stand for 20 and are cut back.
  if (currency == CurrencyType::Ticket) return std::min(16.0, LetterTerms::About(4 * shares));
  if (currency == CurrencyType::Love) return LetterTerms::About(level.LoveRequired * 0.1 * shares);
  // Gold is measured by what the battlefield filter makes of one Malachite, so the gift follows
  // the player's own values.
  const LootItemTemplate& gem = Database::Get()->GetLootItemByName("Malachite");
  return LetterTerms::About(shares * BattlefieldFilter::Get()->AdvancedFilterSingleValue(
                                         gem, LootItemSource::Other, false, false, -1));
}

}  // namespace

Letter GeneratePetArrival(const AttractorData& attractor) {
  std::vector<std::string> pets = Database::Get()->GetJobByName(attractor.name).JobOutputParameters;
  // Two filters follow each other: first the pets that live on the island, then those named in a
  // pending letter. Without the second, two letters could announce the same pet.
  std::erase_if(pets, [](const std::string& pet) { return IslandManager::Get()->LiveActors.Has(pet); });
  for (const Letter& announcement : MessageController::GetPendingPetMessages())
    std::erase(pets, announcement->BasicStringHint);
  if (pets.empty()) {
    Log::Info("No pet is left for the attractor " + attractor.name);
    return nullptr;
  }
  const std::string name = GetRandom(pets);
  const PetTemplate& pet = Database::Get()->GetPetByName(name);
  // A status exists for a pet the player has already had, so its presence picks the wording.
  return ThePlayer::Get()->data.PetStatuses.Has(name) ? GeneratePetMessageReturning(pet)
                                                      : GeneratePetMessageAsNovel(pet);
}

// BasicStringHint must hold the plain pet name, because GeneratePetArrival compares it with its
// candidates.
Letter GeneratePetMessageReturning(const PetTemplate& rolledPet) {
  return std::make_shared<MessageBase>(
      MessageBase{.identity = MessageIdentity::ReturningPet,
                  .BasicStringHint = rolledPet.PetName,
                  .MainMessageHeader = "Ding Dong!",
                  .LowerMessageText = "\n\n<size=125%><style=" + rolledPet.HomeWreckName + '>' +
                                      rolledPet.PetName + " has returned!</size>",
                  .AuthorHint = "Treasure_HomeEgg",
                  .ActionButtonText = "Place",
                  .CentralImageName = rolledPet.PetSpriteName});
}

// The text keeps the pet's name back, but BasicStringHint still carries it for the filter in
// GeneratePetArrival.
Letter GeneratePetMessageAsNovel(const PetTemplate& rolledPet) {
  return std::make_shared<MessageBase>(
      MessageBase{.identity = MessageIdentity::NovelPet,
                  .BasicStringHint = rolledPet.PetName,
                  .MainMessageHeader = "Discovery!",
                  .LowerMessageText = "\n\n<size=125%>A new pet has come to visit!</size>",
                  .AuthorHint = "Treasure_HomeEgg",
                  .ActionButtonText = "Open!",
                  .CentralImageName = "Treasure_HomeEgg"});
}

Letter GeneratePetFarewell(std::string_view petName, const PetStatus& status) {
  const PetTemplate& pet = Database::Get()->GetPetByName(petName);
  const AugmentedWreckTemplate* home = Database::Get()->GetWreckByName(pet.HomeWreckName);
  const LootItemTemplate* keepsake =
      home ? LetterTerms::RollItemForWreckAndRarity(*home, RarityClass::Rare, false) : nullptr;
  // Without a home wreck, or without a rare item rolled for it, there is no letter at all, and the
  // currency gift falls away with it.
  if (!keepsake) return nullptr;

  // A started share counts in full: 1500 seconds hold two whole shares and give 3, and the
  // shortest visit gives 1.
  const int shares = RoundToInt(std::floor(status.TotalVisitTime / 600)) + 1;
  // The weights add up to 100, so a ticket comes about 4 times in 100.
  const auto currency = Helpers::QuickRatioChart<CurrencyType>(
      {{48, CurrencyType::Gold}, {48, CurrencyType::Love}, {4, CurrencyType::Ticket}});
  const MessageRewardDefinition gift{
      .ShowRewardText = false,
      .MessageRewardCurrencyHint = currency,
      .RewardType = MessageRewardType::Currency,
      .MessageRewardDoubleHint = RollPartingGift(currency, pet.GetLoveLevel(status.ActiveLoveLevel), shares)};
  // The keepsake's quantity gains one for three full shares, by whole division: 7 shares add 2 to
  // the rolled number, 2 shares add nothing.
  return std::make_shared<MessageBase>(MessageBase{
      .identity = MessageIdentity::PetFarewell,
      .MainMessageHeader = "Thanks!",
      .UpperText = "Thanks for letting me stay, I had a great time! :) \n - " + pet.PetName,
      .DefinerTopText =
          "<size=300%>Rewards\n<size=150%> Visit Time: " + ClockText(RoundToInt(status.TotalVisitTime)),
      .AuthorHint = pet.PetSpriteName,
      .ActionButtonText = "See you soon!",
      .RewardDefinion = gift,
      .definers = {{.DefinerType = DefinerType::ItemRewardOnly,
                    .ItemHint = *keepsake,
                    .QuantityHint = Random::Rules().Range(2, 5) + shares / 3}}});
}

}  // namespace omnira::VisitorLetters
