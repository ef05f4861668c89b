/*
 * Declares the ascension screen, a state machine over stage_ whose two pages share one header and
 * one forward button. The pages are set up by plain methods; the ascension itself is a chain of
 * routines that ends in ResetAndLoad. The cards chosen on the second page stay in
 * SelectedCarryOvers until then.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/tween/Ease.h"
#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "shell/screens/ICloseable.h"
#include "shell/screens/Screen.h"
#include "upgrades/collection/CardSuperscrollController.h"

namespace omnira {

class ShopOptionPanel;
struct UpgradeTemplate;

// The end of a lifetime: what it brings, which cards come along, and what those who run the island have to
// say about it. The player stays who they were until the last word is spoken.
class AscensionGui final : public Screen<AscensionGui, Component>, public ICloseable {
 public:
  // Pointers to the templates, compared by address, so a cell must show the same object for its
  // card to be found again.
  std::vector<const UpgradeTemplate*> SelectedCarryOvers;

  // IsShown is asked first, so Get isn't called here while the screen is not shown.
  static bool IsAscending() { return IsShown() && Get()->stage_ == Stage::Ascending; }

  void ShowYourselfYouCoward();
  void HideYourselfYouBraver();
  void ForwardClick();
  void BackClick();
  void CloseRequest() override;

  void NotifyCardClick(ShopOptionPanel& sop, SuperscrollCard& cell);
  bool HasSelectedCard(const UpgradeTemplate& card) const;

  void OnCreated() override;

 private:
  enum class Stage { Stats, Cards, Ascending };

  Widget<SceneObject> CardParent{this, "CardParent"}, DescriptionParent{this, "DescriptionParent"};
  Widget<Label> HeaderText{this, "HeaderText"}, AscendText{this, "ForwardButton"};
  Widget<Label> GainText{this, "GainText"}, KeepText{this, "KeepText"};
  Widget<SceneObject> NoCardsText{this, "NoCardsText"};
  Widget<CardSuperscrollController> controller{this, "Cards"};
  ButtonWidget BackButton{this, "BackButton", &AscensionGui::BackClick};
  ButtonWidget ForwardButton{this, "ForwardButton", &AscensionGui::ForwardClick};

  Widget<CanvasGroup> VeryBlacker{this, "VeryBlacker"};
  Widget<SceneObject> OmniraText{this, "OmniraText"}, rgber{this, "Rgber"};
  Widget<CanvasGroup> ErinSayer{this, "ErinSayer"}, HostSayer{this, "HostSayer"},
      SalvSayer{this, "SalvSayer"};

  void SwitchToStatView();
  void SyncNumberText();
  void SwitchToCardView();
  void SetCardStatuses();
  void SyncAscendButtonText();
  int CardsMissing() const;

  Routine DoTheAscension();
  Routine FirstAscension();
  // The texts come by value because a started routine can outlive the statement that made them.
  Routine DoSay(std::string speaker, std::string sayText, Ease ease, float bonusTime);
  void ResetAndLoad();

  // No method here leads out of Ascending again.
  Stage stage_ = Stage::Stats;
};

}  // namespace omnira
