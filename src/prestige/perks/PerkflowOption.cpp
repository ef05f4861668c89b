/*
 * Fills a card with a perk: picture, words, and a button that is green for the free first round
 * and blue for the one paid by an ad.
 */
#include "prestige/perks/PerkflowOption.h"

#include <utility>

#include "foundation/Decoration.h"

namespace omnira {
namespace {

// In the order of `PossiblePerk`.
constexpr const char* Icons[] = {"CastButton",   "TouchPowerIcon", "PerkGold",        "TicketIcon",
                                 "PerkDoorbell", "PerkSweeper",    "PerkMultitouch",  "PerkDiscount",
                                 "PerkValue",    "PerkRarity",     "FlightSpeedIcon", "GoldRateIcon",
                                 "PerkTrail"};

}  // namespace

void PerkflowOption::SyncTo(Perk perk, PerkRound round) {
  MyPerk = std::move(perk);
  // The number of the kind is the index, so a new kind needs its picture at the same place in
  // Icons.
  Icon->SetPicture(Icons[int(MyPerk.Kind)]);
  DescriptionText->SetText(Helpers::OutlineStyles(MyPerk.Words));
  const bool isFree = round == PerkRound::First;
  SelectImage->SetPicture(isFree ? "GreenButton" : "BlueButton");
  SelectText->SetText(isFree ? "Select" : "<style=Adfree>");
}

}  // namespace omnira
