/*
 * Fills and drives the panel that offers the next rank of one upgrade. SyncTo remembers the
 * template, reads the player's rank and sets the description, the button label and whether the
 * button can be pressed. BuyClick works on that remembered template, so a SyncTo has to come
 * before it, and after a purchase it calls SyncTo again to move on to the following rank or hide
 * the panel. Descriptions are texts whose bracketed parts are filled with the values of a rank.
 */
#include "upgrades/merchant/DadozudazDisplay.h"

#include <algorithm>
#include <optional>

#include "engine/scene/Log.h"
#include "engine/tween/Tween.h"
#include "events/tickets/GetTicketsGui.h"
#include "foundation/NumberTexts.h"
#include "foundation/Texts.h"
#include "foundation/ValueTexts.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"
#include "upgrades/merchant/RaraGui.h"
#include "upgrades/records/DadozudazRules.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

// The part of a description that holds a value.
struct Token {
  const char* Placeholder;
  char Opening, Closing;
};

constexpr Token Primary{"$", '[', ']'}, Secondary{"#", '{', '}'};

// Text without the token's brackets comes back unchanged. With a next value the bracketed part is
// filled twice, and Showing gets both results.
std::string Filled(const std::string& text, Token token, double value, std::optional<double> next) {
  const auto parts = BracketedText::Split(text, token.Opening, token.Closing);
  if (!parts) return text;
  const std::string now = parts->With(value, token.Placeholder);
  return next ? parts->Showing(now, parts->With(*next, token.Placeholder)) : parts->Showing(now);
}

// What a rank gives, and if there is a next one, what that gives.
std::string Describe(const UpgradeTemplate& dadozudaz, int rank, std::optional<int> next = {}) {
  const auto fill = [&](const std::string& text, Token token, auto valueAt) {
    return Filled(text, token, valueAt(dadozudaz, rank),
                  next ? std::optional(valueAt(dadozudaz, *next)) : std::nullopt);
  };
  // The second pass works on the result of the first, so one description can hold both a [$] part
  // and a {#} part.
  const std::string text = fill(dadozudaz.Rank1Text, Primary, DadozudazRules::GetDadozudazFilterValueForRank);
  if (dadozudaz.DadozudazSecondaryFilterTag.empty()) return text;
  return fill(text, Secondary, DadozudazRules::GetSecondaryDadozudazFilterValueForRank);
}

}  // namespace

std::string DadozudazDisplay::SingleInlineBoostText(const std::string& mainText, double value) {
  if (!Contains(mainText, "[")) Log::Info("simple token ");
  return Filled(mainText, Primary, value, std::nullopt);
}

void DadozudazDisplay::SyncTo(const UpgradeTemplate& ut) {
  const ThePlayer& player = *ThePlayer::Get();
  const int rank = player.GetDadozudazRankFor(ut.UpgradeID);
  SyncedTemplate = &ut;
  // With five ranks, rank 4 still shows the panel and rank 5 hides it.
  Object().SetActive(rank < ut.TechnologyRankCount);
  if (!Object().ActiveSelf()) return;

  // This comes before the price is looked at, so the button is enabled for a lost rank whatever
  // the rank costs.
  if (const int* lost = player.data.DadozudazRecoveryRanks.Find(ut.UpgradeID)) {
    DescriptionText->SetText("<size=70%><i>Recover: </i></size>" + Describe(ut, *lost));
    BuyText->SetText("Recover");
    return BuyButton->SetInteractable(true);
  }
  const int price = DadozudazRules::GetPriceAtRank(ut, rank);
  const bool isLocked = DadozudazRules::GetMaxCostAllowedToPurchase() < price;
  const bool isMaxed = DadozudazRules::IsMaxed(ut);
  // Rank 2 is shown together with rank 3. At rank 0 there is nothing to compare with, so the text
  // describes rank 1 alone.
  DescriptionText->SetText(rank > 0 && !isMaxed ? Describe(ut, rank, rank + 1)
                                                : Describe(ut, std::max(rank, 1)));
  BuyText->SetText(isMaxed ? "Maxed"
                   : isLocked
                       ? "<style=Island></style><color=red>Locked</color>"
                       : "Buy\n<style=Ticket>" + Helpers::StringFormatBigNumber(price, true) + "</style>");
  BuyButton->SetInteractable(!isLocked);
}

void DadozudazDisplay::BuyClick() {
  using enum DadozudazRules::Purchase;
  const auto purchase = DadozudazRules::Buy(*SyncedTemplate);
  if (purchase == TooFewTickets) GetTicketsGui::Get()->ShowYourselfYouCoward({.Dadozudaz = true});
  if (purchase != Bought) return;
  // A punch still running from a quick purchase before is finished first, so that the new one
  // starts from the resting scale.
  tween::Complete(&Object());
  tween::PunchScale(&Object(), {0.1f, 0.1f}, 0.1f);
  Jukebox::Get()->PlayCardDeal();
  SyncTo(*SyncedTemplate);
  RaraGui::Get()->RefreshTicketCount();
}

}  // namespace omnira
