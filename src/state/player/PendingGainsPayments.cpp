/*
 * Turns an owed gain into the real thing by handing it to the system that keeps that kind. PayOut
 * first looks up the item and pet that the gain names, and gives nothing if either is gone. Only
 * then does it choose by kind, so the cases can use both without looking again.
 */
#include "columns/combos/CombinedLootDisplay.h"
#include "columns/loot/LootBank.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/scene/Log.h"
#include "events/season/pass/EventBattlepassGui.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "foundation/definitions/PotionTemplate.h"
#include "pets/care/PetInspectionGui.h"
#include "prestige/perks/Perk.h"
#include "service/quiz/QuizPrize.h"
#include "state/player/FindOwned.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/merchant/RaraOffer.h"

// What each kind of gain gives.
namespace omnira {
namespace {

void Drink(const std::string& name) {
  if (const PotionTemplate* potion = FindOwned(Database::Get()->PotionTemplateLookup, name))
    BattlefieldFilter::Get()->ProcessPotion(*potion);
}

}  // namespace

void PendingGains::PayOut(const OwedGain& owed) {
  // A potion's name belongs to another table. Looked up among the loot items below, it would not
  // be found and the gain would be dropped.
  if (owed.Kind == GainKind::Potion) return Drink(owed.Name);
  const Database& database = *Database::Get();
  const LootItemTemplate* item = nullptr;
  if (!owed.Name.empty() && !(item = FindOwned(database.LootItemTemplates, owed.Name))) return;
  const PetTemplate* pet = nullptr;
  if (!owed.Pet.empty() && !(pet = FindOwned(database.PetLookup, owed.Pet))) return;

  switch (owed.Kind) {
    using enum GainKind;
    case Gold:
      return ThePlayer::Get()->AddBankedGold(owed.Amount, false);
    case BoxItem:
      // The item kinds need a name in the gain: with an empty one the lookup is skipped and item
      // stays null.
      return LootBank::Bank(*item, false);
    case ShinyItem:
      return LootBank::Bank(*item, true);
    case BubbleItem:
      return LootBank::BankBubble(*item);
    case Item:
      // The amount is kept as a double and cut to whole items here, so 2.9 gives 2.
      return ThePlayer::Get()->AddInventoryItem(*item, int(owed.Amount));
    case Food:
      return PetInspectionGui::Deliver(*pet, PetAction::Feed, *item);
    case Toy:
      return PetInspectionGui::Deliver(*pet, PetAction::Play, *item);
    case SeasonXp:
      return EventBattlepassGui::Get()->CreditAtOnce(int(owed.Amount));
    case QuizPrize:
      // The namespace is needed, since the enumerator QuizPrize hides the type of that name in
      // this switch.
      return omnira::QuizPrize{QuizPrizeType(owed.Type), owed.Name, owed.Amount}.Pay();
    case ComboBatch:
      return CombinedLootDisplay::Get()->PayAtOnce();
    case Accumulator:
      return ThePlayer::Get()->RegisterAccumulator(ComboTemplate::ComboEffectType(owed.Type), owed.Amount);
    case Tickets:
      return RaraOffer{.MyRollType = RaraOfferRollType::Tickets, .MyQuantity = int(owed.Amount)}.Grant();
    case Perk:
      return omnira::Perk{PossiblePerk(owed.Type), owed.Amount, {}}.Grant();
    case Potion:
      break;  // above
  }
  Log::Warning("A gain of kind " + PlainText(int(owed.Kind)) + " is no longer part of the game");
}

}  // namespace omnira
