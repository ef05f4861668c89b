/*
 * Builds the cells behind a card list, either the whole collection under tier headings or the
 * cards that can be carried over, and tells the list view what to draw and how high a row is.
 * CompileData picks the source by MyDisplayType, stores the cells in infoList_ and scrolls up. The
 * view then asks SetCell and HeightOfRow by index, so infoList_ and the count last reloaded have
 * to stay in step.
 */
#include "upgrades/collection/CardSuperscrollController.h"

#include <algorithm>
#include <string_view>
#include <utility>

#include "engine/ui/ListView.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "shell/widgets/ListLines.h"
#include "state/player/ThePlayer.h"
#include "upgrades/collection/SuperscrollCard.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

using Rows = std::vector<SuperscrollCardInfo>;

constexpr std::size_t Columns = 3;
constexpr int Unlisted = 99;
constexpr float CardRowHeight = 396, TextLineHeight = 52, TextRowMargin = 48, EmptyRowHeight = 12;
constexpr std::string_view NeverCarriedOver[] = {"Ticket Drop", "Eggxcel", "Shower", "Cartograph"};

std::vector<const UpgradeTemplate*> CardsInOrder() {
  std::vector<const UpgradeTemplate*> cards;
  for (const auto& [name, card] : Database::Get()->UpgradeTemplates) cards.push_back(card);
  // Tier comes first and card type second; the stable sort leaves ties in the order of the
  // database. InitNormals relies on the tiers rising.
  std::ranges::stable_sort(cards, {},
                           [](auto* card) { return std::pair(card->DisplayTier, card->UpgradeCardType); });
  return cards;
}

int HighestTierDiscovered() {
  int tier = 1;
  for (const auto& [name, card] : Database::Get()->UpgradeTemplates)
    if (card->Tier != Unlisted && ThePlayer::Get()->HasDiscoveredUpgrade(*card))
      tier = std::max(tier, card->Tier);
  return tier;
}

// Cards with the display tier 99 don't count, so the closing words don't wait for them.
bool HasDiscoveredAll() {
  return std::ranges::all_of(Database::Get()->UpgradeTemplates, [](const auto& entry) {
    return entry.second->DisplayTier == Unlisted || ThePlayer::Get()->HasDiscoveredUpgrade(*entry.second);
  });
}

bool CanBeCarriedOver(const UpgradeTemplate& card) {
  return card.UpgradeCardType == CardType::Lifetime && ThePlayer::Get()->HasFullyClaimedUpgrade(card) &&
         std::ranges::none_of(NeverCarriedOver, [&](auto word) { return Contains(card.UpgradeName, word); });
}

}  // namespace

Rows CardSuperscrollController::InitNormals() {
  const int reach = HighestTierDiscovered();
  Rows list;
  int tier = 1;
  ListLines::AddSpacedTextLine(list, Columns, "Tier 1");
  for (const UpgradeTemplate* card : CardsInOrder()) {
    // The cards are sorted by display tier, so the first one beyond reach ends the list.
    if (card->DisplayTier > reach) break;
    // The exchange stores the new tier and yields the old one, so a heading is added just where
    // the tier changes. Going from 1 straight to 3 gives a single "Tier 3".
    if (std::exchange(tier, card->DisplayTier) != card->DisplayTier)
      ListLines::AddSpacedTextLine(list, Columns, "Tier " + PlainText(tier));
    list.push_back({.UpgradeCardName = card->UpgradeName});
  }
  ListLines::AddSpacedTextLine(list, Columns, ListLines::LastWords(HasDiscoveredAll()));
  return list;
}

Rows CardSuperscrollController::InitAscensionLifetimes() {
  Rows list;
  ListLines::AddSpacers(list, Columns);
  for (const UpgradeTemplate* card : CardsInOrder())
    if (CanBeCarriedOver(*card))
      list.push_back({"", card->UpgradeName, CardDisplayType::AscensionLifetimeSelectable});
  return list;
}

void CardSuperscrollController::OnCreated() {
  auto& list = Object().Get<ListView>();
  list.FillWith(this, &CardSuperscrollController::SetCell);
  list.RowHeight = [this](int firstIndex) { return HeightOfRow(firstIndex); };
}

void CardSuperscrollController::CompileData() {
  infoList_ = MyDisplayType == CardDisplayType::CardViewNormals ? InitNormals() : InitAscensionLifetimes();
  Refresh();
  Object().Get<ListView>().ScrollToTop();
}

void CardSuperscrollController::Refresh() {
  Object().Get<ListView>().Reload(GetItemCount());
}

void CardSuperscrollController::SetCell(SuperscrollCard& cell, int index) {
  cell.ConfigureCell(infoList_.at(index));
}

float CardSuperscrollController::HeightOfRow(int firstIndex) const {
  // The first cell speaks for its whole row, so cards and text can't share one.
  if (infoList_.at(firstIndex).SpecialIdentity.empty()) return CardRowHeight;
  // The text is read from the middle cell of the three. With one line break it takes 48 + 52 * 2 =
  // 152 units.
  const std::string& text = infoList_.at(firstIndex + 1).SpecialIdentity;
  if (text == ListLines::Spacer) return EmptyRowHeight;
  return TextRowMargin + TextLineHeight * float(1 + std::ranges::count(text, '\n'));
}

}  // namespace omnira
