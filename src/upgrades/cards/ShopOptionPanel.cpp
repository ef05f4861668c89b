/*
 * Fills a card from its template and keeps price and button in step with the player's gold. The
 * panel holds only a pointer to the template and reads rank, cost and rarity through it, so the
 * template has to live as long as the card shows it. Each step asks about affordability, but texts
 * and colours change only when the answer flips or the caller forces it.
 */
#include "upgrades/cards/ShopOptionPanel.h"

#include <algorithm>
#include <iterator>

#include "foundation/Decoration.h"
#include "foundation/NumberTexts.h"
#include "shell/juice/Entrances.h"
#include "state/player/ThePlayer.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

constexpr Color Yellow{1, 0.92f, 0.01f}, Grey = Color::Hex(0xD8D8D8);
constexpr float DescriptionHeight = 160, DescriptionHeightWithoutButton = 252;

// Behind the picture, from Common on.
constexpr Color WindowColors[] = {Color::Hex(0xC9E2EE), Color::Hex(0x7BE886), Color::Hex(0x62A8FF),
                                  Color::Hex(0xE58BFF), Color::Hex(0xFFA63D)};

}  // namespace

std::string_view ShopOptionPanel::BackSpriteFor(const UpgradeTemplate& card) {
  switch (card.UpgradeCardType) {
    case CardType::Rara:
      return "RaraCard";
    case CardType::Lifetime:
      return "LifetimeCard";
    case CardType::LifetimeUnique:
      return "LifetimeUniqueCard";
    default:
      return "UpgradeCard";
  }
}

void ShopOptionPanel::SyncTo(const UpgradeTemplate& upg, bool setText) {
  // Has to come first, since rarity, rank and cost are read through it below.
  MyTemplate = &upg;
  BackerImage->SetPicture(std::string(BackSpriteFor(upg)) + "Face");
  GlowImage->Object().SetActive(false);
  Face->SetActive(true);
  SetButtonMode(true);
  ShowRarity();
  CardPicture->SetPicture(upg.UpgradeIconName);
  TechNameMesh->SetText(upg.UpgradeName);
  TechDescriptionMesh->SetText(Helpers::OutlineStyles(TargetRank().RankText));
  // This price is written even if `TestsGold` is off. If it is on, the forced sync below writes
  // over it.
  if (setText) {
    CostDisplay->SetColor({});
    CostDisplay->SetText("<style=Gold>" + Helpers::StringFormatBigNumber(GetCost()));
  }
  // The forced sync may return early, with `TestsGold` off for example. The reset then makes the
  // next check that gets through draw in any case.
  shownAffordable_.reset();
  SyncAffordability(true);
}

void ShopOptionPanel::ShowWithoutButton(const UpgradeTemplate& card) {
  SyncTo(card, true);
  // After SyncTo, which switches the button on.
  SetButtonMode(false);
}

void ShopOptionPanel::ShowRarity() {
  // Rarities count from 1 and the colours from 0, so 1 takes the first. Values outside are pulled
  // in: 7 would show as 5.
  const int rank = std::clamp(int(MyTemplate->Rarity), 1, int(std::size(WindowColors)));
  ArtWindow->SetColor(WindowColors[rank - 1]);
  RarityText->SetText(NameOf(RarityClass(rank)));
  RarityParticles->SetActive(MyTemplate->Rarity != RarityClass::Common);
}

void ShopOptionPanel::SyncToBack() {
  BackerImage->SetPicture("CardBackBig");
  Face->SetActive(false);
}

void ShopOptionPanel::SetButtonMode(bool showButton) {
  PurchaseButton->Object().SetActive(showButton);
  Rectangle& description = TechDescriptionMesh->Frame();
  description.SetSize(
      {description.Size().X, showButton ? DescriptionHeight : DescriptionHeightWithoutButton});
}

void ShopOptionPanel::SyncAffordability(bool force) {
  // Steps can run before the first SyncTo, when there is no template to price.
  if (!TestsGold || !MyTemplate || !PurchaseButton->Object().Active()) return;
  const double cost = GetCost();
  const bool affordable = ThePlayer::Get()->CanAfford(cost, CurrencyType::Gold);
  // An empty optional equals neither answer, so the first check after a reset draws. A price that
  // changes without flipping the answer shows only with `force`.
  if (affordable == shownAffordable_ && !force) return;
  shownAffordable_ = affordable;
  CostDisplay->SetText("<sprite name=GoldIcon>" + Helpers::StringFormatBigNumber(cost));
  CostDisplay->SetColor(affordable ? Yellow : Grey);
  PurchaseButton->SetInteractable(affordable);
}

void ShopOptionPanel::BounceDescription() {
  Bounce(TechDescriptionMesh->Object());
}

const UpgradeRank& ShopOptionPanel::TargetRank() const {
  return MyTemplate->Ranks.at(0);
}

bool ShopOptionPanel::IsFinalRank() const {
  return MyTemplate->Ranks.size() == 1;
}

double ShopOptionPanel::GetCost() const {
  return CardRules::ReducedCost(TargetRank().RankCost);
}

}  // namespace omnira
