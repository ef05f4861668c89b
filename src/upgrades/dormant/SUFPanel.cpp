/*
 * Shows one row of the board and moves points in and out of it. The points lie in the player's
 * data under the row's UpgradeID, and the panel reads them through Allocated each time instead of
 * keeping a copy. SyncTo has to come first, since Allocated, Allocate and UpdateAffordability rely
 * on SyncedTemplate.
 */
#include "upgrades/dormant/SUFPanel.h"

#include <algorithm>

#include "engine/scene/Log.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/ValueTexts.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"
#include "upgrades/dormant/SUFGui.h"
#include "upgrades/records/TechIndex.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

struct Kind {
  SUFFlavour Flavour;
  FilterRequest Points;
  Color Tint;
};

// In the order of their numbers.
constexpr Kind Kinds[] = {{SUFFlavour::Strange, FilterRequest::StrangePoints, {1, 2 / 3.f, 1}},
                          {SUFFlavour::Unusual, FilterRequest::UnusualPoints, {1, 1, 2 / 3.f}},
                          {SUFFlavour::Future, FilterRequest::FuturePoints, {2 / 3.f, 1, 1}}};

// What stands in square brackets is stressed, with the value for its "$".
std::string WithValue(const std::string& text, double value) {
  // Without brackets the text is shown as it stands, and the value doesn't appear.
  const auto parts = BracketedText::Split(text);
  if (!parts) {
    Log::Info("simple token ");
    return text;
  }
  return parts->Before + "<font=TitilliumWeb-RegularDropshadow><#FFF><size=110%>" + parts->With(value) +
         "</font></size></color>" + parts->After;
}

void Allow(Button& button, Label& sign, bool isAllowed) {
  button.SetInteractable(isAllowed);
  sign.SetColor(isAllowed ? Color() : Color{0.5f, 0.5f, 0.5f});
}

}  // namespace

int SUFPanel::FreePoints(SUFFlavour flavour) {
  constexpr int PointsAtFirst = 2, MostShown = 14;
  const int total = Stat(Kinds[int(flavour)].Points, PointsAtFirst);
  // Kept between 0 and 14: a total of 20 with 3 applied gives 14, not 17.
  return std::clamp(total - ThePlayer::Get()->GetAppliedSUFPoints(flavour), 0, MostShown);
}

void SUFPanel::SyncTo(const UpgradeTemplate& row) {
  SyncedTemplate = &row;
  // The flavour is found through the row's TechIndex. Without a match the panel keeps the one it
  // had.
  for (const Kind& kind : Kinds)
    if (TechIndexOf(kind.Flavour) == row.TechIndex) MyFlavour = kind.Flavour;
  AllocatedMesh->SetColor(Kinds[int(MyFlavour)].Tint);
  AllocatedMesh->SetText(PlainText(Allocated()));
  // A first value of 5 with 2 per rank and 3 points gives 5 + 2 * 3 = 11.
  const double value = ParseNumber("Rank1Value", row.Rank1Value) + row.FilterValuePerRank * Allocated();
  MainText->SetText(WithValue(row.Rank1Text, value));
  UpdateAffordability();
}

void SUFPanel::UpdateAffordability() {
  Allow(*IncrementButton, *IncrementButtonText,
        FreePoints(MyFlavour) > 0 && Allocated() < SyncedTemplate->EndTier);
  Allow(*DecrementButton, *DecrementButtonText, Allocated() > 0);
}

int& SUFPanel::Allocated() {
  return ThePlayer::Get()->data.SUFStati[SyncedTemplate->UpgradeID];
}

void SUFPanel::Allocate(int points) {
  // The limits aren't tested here; UpdateAffordability switches the buttons off at 0, at EndTier
  // and when no point is free.
  Allocated() += points;
  ThePlayer::Get()->Flush();
  SyncTo(*SyncedTemplate);
  // Other rows may draw on the same points, so their buttons have to be judged again.
  SUFGui::Get()->NotifyPurchase();
}

}  // namespace omnira
