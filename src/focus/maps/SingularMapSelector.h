#pragma once

#include "engine/ui/ButtonWidget.h"
#include "focus/maps/MapOptionDisplay.h"
#include "shell/screens/Screen.h"

namespace omnira {

// Offers one new treasure map, to keep for the next casts or to sell. The back key doesn't answer it.
class SingularMapSelector final : public Screen<SingularMapSelector, Component> {
 public:
  Widget<MapOptionDisplay> TheOption{this, "TheOption"};
  ButtonWidget AffirmButton{this, "AffirmButton", &SingularMapSelector::AffirmClick};
  ButtonWidget NegatoryButton{this, "NegatoryButton", &SingularMapSelector::NegatoryClick};
  // Gold that the map sells for.
  double MyValue = 1;
  // Called once, whatever the answer.
  Callback<> FinishedCallback;

  // With a map of so many modifiers; -1 leaves that to the roll.
  void ShowYourself(int maxModCount);
  // For an offer that a new start wouldn't bring again: the player has the map from now on, and may still
  // sell it.
  void KeepForWhoLeaves();
  // Another map in place of the one that is shown.
  void RollUp(int maxModCount);
  void Roll(int maxModCount);

  void AffirmClick();
  void NegatoryClick();

  static double EvaluateMap(const TreasureMap& map);  // never in play

 private:
  void CountMap();
  void PutOnStack();
  void TakeOffStack();
  void Finish();

  Widget<Label> NegatoryText{this, "NegatoryButton"};
  bool awaitsAnswer_ = false, isCounted_ = false;
};

}  // namespace omnira
