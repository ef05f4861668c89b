/*
 * Pays one owed gain by handing it to the part of the game that its kind belongs to. PayOut first
 * turns the saved names into definitions and then chooses by kind, so the cases work with what was
 * found. Potions are dealt with before that, as they have a lookup of their own. What Type means
 * depends on the kind: it is cast to a different enum for quiz prizes, perks and accumulators.
 */
#include "session/start/GainPayments.h"

#include "columns/combos/CombinedLootDisplay.h"
#include "columns/combos/ComboBatch.h"
#include "columns/loot/LootBank.h"
#include "columns/loot/LootGains.h"
#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/scene/Log.h"
#include "events/season/pass/EventBattlepassGui.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "foundation/definitions/PotionTemplate.h"
#include "missions/mailbox/GiftLetters.h"
#include "missions/mailbox/MessageController.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/treehouse/TreehouseManager.h"
#include "prestige/perks/Perk.h"
#include "prestige/perks/Perkflow.h"
#include "service/quiz/QuizPrize.h"
#include "session/clock/AwayGui.h"
#include "state/player/FindOwned.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/merchant/RaraOffer.h"

namespace omnira {
namespace {

void Give(const PotionTemplate& potion, GainKind kind) {
  // A potion takes effect at once, while the offer of one goes to the mailbox as a letter.
  if (kind == GainKind::Potion) return BattlefieldFilter::Get()->ProcessPotion(potion);
  MessageController::Get()->AddMessage(GiftLetters::GenerateZivodezAdForcedPotion(potion));
}

}  // namespace

void GainPayments::PayOut(const OwedGain& owed) {
  const Database& database = *Database::Get();
  if (owed.Kind == GainKind::Potion || owed.Kind == GainKind::PotionOffer) {
    if (const auto* potion = FindOwned(database.PotionTemplateLookup, owed.Name)) Give(*potion, owed.Kind);
    return;
  }
  const LootItemTemplate* item = nullptr;
  // An empty name is allowed, since kinds such as Gold need no item, and leaves the pointer null.
  // A name that isn't found ends the payment without a word. The cases that dereference the item
  // or the pet rely on a name having been saved with the gain.
  if (!owed.Name.empty() && !(item = FindOwned(database.LootItemTemplates, owed.Name))) return;
  const PetTemplate* pet = nullptr;
  if (!owed.Pet.empty() && !(pet = FindOwned(database.PetLookup, owed.Pet))) return;

  switch (owed.Kind) {
    using enum GainKind;
    case Gold:
      return ThePlayer::Get()->AddBankedGold(owed.Amount, false);
    // Saves of earlier versions don't say how much.
    case BoxItem:
      // A saved amount is paid as it stands. Without one the worth is worked out now, from the
      // item's present definition.
      return LootBank::Bank(*item, false, owed.Amount > 0 ? owed.Amount : LootBank::Worth(*item, false));
    case ShinyItem:
      return LootBank::Bank(*item, true, owed.Amount > 0 ? owed.Amount : LootBank::Worth(*item, true));
    case BubbleItem:
      return ThePlayer::Get()->AddBankedGold(
          owed.Amount > 0 ? owed.Amount : LootBank::WorthInBubble(*item, owed.Type == 1), false);
    case Item:
      // The pieces are counted one by one but added in one go: an amount of 3 makes three counts
      // and a single addition of 3. Fractions are dropped, so 2.7 pays 2.
      for (int number = 1; number <= int(owed.Amount); ++number) LootGains::CountByName(*item);
      return ThePlayer::Get()->AddInventoryItem(*item, int(owed.Amount));
    case Food:
      return PetInspectionGui::Deliver(*pet, PetAction::Feed, *item);
    case Toy:
      return PetInspectionGui::Deliver(*pet, PetAction::Play, *item);
    case SeasonXp:
      return EventBattlepassGui::Get()->CreditAtOnce(int(owed.Amount));
    case QuizPrize:
      // The namespace is needed because "using enum" makes the bare name mean the kind and not the
      // type. The same holds for ComboBatch and Perk below.
      return omnira::QuizPrize{QuizPrizeType(owed.Type), owed.Name, owed.Amount}.Pay();
    case ComboBatch:
      // Nothing of the owed gain is passed on; the batch pays from what was saved elsewhere.
      return omnira::ComboBatch::PaySaved();
    case Accumulator:
      return ThePlayer::Get()->RegisterAccumulator(ComboTemplate::ComboEffectType(owed.Type), owed.Amount);
    case Tickets:
      return RaraOffer{.MyRollType = RaraOfferRollType::Tickets, .MyQuantity = int(owed.Amount)}.Grant();
    case Perk:
      return omnira::Perk{PossiblePerk(owed.Type), owed.Amount, {}}.Grant();
    case PerkOffer:
      return Perkflow::Get()->OfferSecondAgain();
    case AwayOffer:
      return AwayGui::Get()->OfferAgain(owed.Type, owed.Amount);
    case LiveDrop:
      return TreehouseManager::Get()->DropAgain(owed);
    case Potion:
    case PotionOffer:
      break;  // above
  }
  // The other cases return, so only a number that has no case gets here, as from a save that knows
  // a kind this switch doesn't.
  Log::Warning("A gain of kind " + PlainText(int(owed.Kind)) + " is no longer part of the game");
}

}  // namespace omnira
