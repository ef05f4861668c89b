/*
 * Decides when Rerav's letter about the Omnira reset must come and composes it, either as an offer
 * with a recommendation or as a hint that it is too early. IsDue and IsPesterDue only answer
 * whether it is time, and neither does so while such a letter is still in the mailbox. Writing a
 * letter moves the cooldown and the next forced cast in the player's data, and IsDue compares
 * against that cast later. The recommendation rests on how many cards the points of this run could
 * buy.
 */
#include "missions/mailbox/ReravLetters.h"

#include <algorithm>
#include <vector>

#include "foundation/Helpers.h"
#include "foundation/NumberTexts.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "missions/mailbox/LetterTerms.h"
#include "missions/mailbox/MessageController.h"
#include "missions/records/MessageBase.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira::ReravLetters {
namespace {

using Letter = std::shared_ptr<MessageBase>;

// Cheapest first, as far as the points of this run go. The last card that is left isn't counted.
int CountAffordableOmniraCards() {
  const ThePlayer& player = *ThePlayer::Get();
  const int league = Helpers::GetNumberForLeague(player.data.League);
  std::vector<double> costs;
  for (const auto& [name, card] : Database::Get()->OmniraCardLookup)
    if (!player.HasGotOmniraUpgrade(name) && card->AvailableAtOrAfterLeague <= league)
      costs.push_back(card->CardCost);
  // The walk below buys in this order, which gives the largest count the budget allows.
  std::ranges::sort(costs);

  constexpr int MostCounted = 26;
  double budget = player.data.ActualOmniraPointsEarnedThisPrestige;
  int count = 0;
  for (; count < std::min(MostCounted, int(costs.size()) - 1); ++count) {
    // The budget is compared after the filtered cost is taken off, so a card that uses it up
    // exactly still counts.
    budget -= BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::OmniraPointCost, costs[count]);
    if (budget < 0) break;
  }
  return count;
}

std::string WriteOffer(bool isFirst, double points, ReravReccomendationLevel level) {
  // Indexed by the level, so a new level in the enum needs its text at the same place.
  constexpr const char* Recommendations[] = {"<color=#A00>No</color>",
                                             "<font=qzBorder><color=yellow>Maybe</color></font>",
                                             "<color=#0A0>Yes</color>", "<color=#0A0>Very Yes</color>"};
  return std::string(isFirst ? "Things are going to get a bit trickier now, perhaps it is time to Omnira."
                             : "If things have slowed down a little, perhaps it's time to Omnira.") +
         "\n\n I can offer you <font=qzBorder><color=#9d7fff>" + Helpers::StringFormatPurse(points) +
         "</font></color> Omnira Points  \n\n --Rerav\n<size=80%> Recommendation: " +
         Recommendations[int(level)];
}

bool HasWritten() {
  return MessageController::HasLetterOf(MessageIdentity::ReravPrestige);
}

}  // namespace

bool IsDue() {
  const PlayerData& data = ThePlayer::Get()->data;
  // Reached or passed both count, so a forced letter that was held up by an open one still comes
  // later.
  return data.LifetimeCasts >= data.NextForcedRerav && !HasWritten();
}

bool IsPesterDue() {
  const ThePlayer& player = *ThePlayer::Get();
  const int casts = player.data.LifetimeCasts;
  // Speaks only to players with no Omniras, and only at every third cast, so the reminder doesn't
  // come after each one.
  if (player.GetOmniras() != 0 || casts % 3 != 0 || HasWritten()) return false;

  constexpr int PatientCasts = 51;
  const Database& database = *Database::Get();
  // The threshold lies a tenth of the way between two levels: with 1000 and 2000 required it would
  // be 1100.
  const double threshold = Helpers::DoubleLerp(database.GetAdvancementLevelByIndex(6).EarningRequired,
                                               database.GetAdvancementLevelByIndex(7).EarningRequired, 0.1f);
  // Either patience or progress is enough. As only multiples of 3 get this far, the first count
  // over the limit is 54, whatever the points.
  return casts > PatientCasts || player.GetDoubleStat(Counters::IslandPointsGainedThisPrestige) > threshold;
}

Letter GenerateReravPrestige() {
  PlayerData& data = ThePlayer::Get()->data;
  const bool isFirst = ThePlayer::Get()->GetOmniras() == 0;
  data.ReravPrestigeCooldown = LetterTerms::SecondsBetweenLettersOfAKind;
  // Counted from the present casts, not from the last forced date, so a letter that comes early or
  // by chance also pushes the next one back.
  data.NextForcedRerav = data.LifetimeCasts + (!isFirst ? 16 : data.LifetimeCasts < 30 ? 15 : 8);

  MessageBase letter{.identity = MessageIdentity::ReravPrestige, .AuthorHint = "Portrait_Rerav"};
  const double points = data.ActualOmniraPointsEarnedThisPrestige;
  if (points == 0 || LessonGates::SupressActualOmnira()) {
    letter.MainMessageHeader = "Omnira?";
    letter.CentralText =
        "Would you like t-- \n\nOh... I guess you're not ready for that yet. \n\n    ---Rerav";
    // MessageAction compares the button with this same text to tell that there is nothing to ask,
    // so the two must stay equal.
    letter.ActionButtonText = NothingToAnswer;
    return std::make_shared<MessageBase>(std::move(letter));
  }

  // A new player's points include those that the last milestone promises.
  constexpr double PointsOfLastMilestone = 50;
  letter.MainMessageHeader = "An Offer";
  // Only later offers call the card count. In a first run the recommendation is fixed, and the
  // promised 50 are taken off the number shown.
  letter.CentralText =
      isFirst ? WriteOffer(isFirst, points - PointsOfLastMilestone, ReravReccomendationLevel::Yes)
              : WriteOffer(isFirst, points, GetReravReccomendationLevel());
  letter.ActionButtonText = "Omnira?";
  return std::make_shared<MessageBase>(std::move(letter));
}

ReravReccomendationLevel GetReravReccomendationLevel() {
  const int cards = CountAffordableOmniraCards();
  const bool isSecondRun = ThePlayer::Get()->GetOmniras() == 1;
  // The second run asks for one card more before it says Maybe, but reaches Yes at 12 instead of
  // 15.
  if (cards < (isSecondRun ? 7 : 6)) return ReravReccomendationLevel::No;
  return cards < (isSecondRun ? 12 : 15) ? ReravReccomendationLevel::Maybe : ReravReccomendationLevel::Yes;
}

}  // namespace omnira::ReravLetters
