#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Manager.h"
#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"
#include "shell/widgets/SingleLevelProgressBar.h"

namespace omnira {

struct AdvancementLevelTemplate;

// The button of the island level. Its bar fills while gold is spent; when it is full, a big button offers the
// next level. It also opens the profile, and carries the button of a season.
class PrestigeButton : public Manager<PrestigeButton> {
 public:
  ButtonWidget TheButton{this, "TheButton", &PrestigeButton::ShowProfile};
  ButtonWidget BigIslandLevelupButton{this, "BigIslandLevelupButton", &PrestigeButton::BigLevelUpClick};
  ButtonWidget SupplementalEventButton{this, "SupplementalEventButton",
                                       &PrestigeButton::SupplementalEventClick};
  Widget<Image> SupplementalEventImage{this, "SupplementalEventImage"};
  Widget<Label> PrestigeLevelText{this, "PrestigeLevelText"};
  // Where gains fly. It is on the screen in every state.
  Widget<SceneObject> CenterPoint{this, "CenterPoint"};
  // The ring around the button, which lessons give a `Pulse`.
  Widget<Image> CircleImage{this, "CircleImage"};

  const AdvancementLevelTemplate* CurrentPrestigeLevel = nullptr;
  const AdvancementLevelTemplate* PendingPrestigeLevel = nullptr;  // none after the last one
  // From 0 to 1. What is displayed only ever rises within a level, a whole bar in a second.
  float CurrentActualProgress = 0, CurrentDisplayedProgress = -1;

  void DoInit();
  void UpdatePrestiges();
  void RecalculateProgress();
  // The player's level has just risen; `newTemplate` is the one after it, if there is one.
  void UpdateForNewLevel(const AdvancementLevelTemplate* newTemplate);

  // Shows the big button if the bar is full: loudly until a fight for this level was lost, and grey while
  // none can be won. Forced, it is loud in any case, and doesn't wait for the bar to catch up.
  void CheckShowtime(bool forceBig);
  // For lessons: forces it, and makes it the only thing to press. Without a full bar nothing is locked.
  void LockInputToLevelUp();
  void QuietInitToGraduationReady();
  void ReturnToFightFailed();
  // After a lost fight the big button is quiet, and while a lesson waits for another one. It is loud again
  // once the pets could win easily, or if there was no fight yet.
  void MaybeCallAgain();

  void ShowSeason(std::string_view buttonSprite);
  void HideSeason() { SupplementalEventButton->Object().SetActive(false); }

  // Lets some points fly to the button: the more, the larger the gain.
  void HintIslandPointGain(double islandPointsToGain);
  void ReceiveItem() { punchScale_ = 1.1f; }

  void ShowProfile();
  void BigLevelUpClick();
  void SupplementalEventClick();

  void OnFirstRun() override { DoInit(); }
  void OnStep() override;

 private:
  Widget<SceneObject> Body{this, "Body"}, NotifierParticles{this, "NotifierParticles"};
  Widget<CanvasGroup> LevelUpOffer{this, "LevelUpOffer"};
  Widget<Label> BigText{this, "BigIslandLevelupButton"};
  Widget<SingleLevelProgressBar> IslandLevelSLPB{this, "IslandLevelSLPB"};
  Widget<Particles> IPHintParticles{this, "IPHintParticles"};
  Widget<Particles> EnchantmentHintParticles{this, "EnchantmentHintParticles"};
  Widget<Image> LockNotifier{this, "LockNotifier"};

  void ShowLevel();
  bool CallsForFight() const;
  void ShowLoud();
  void ShowWhatIsMissing();
  void ShowQuietly(std::string words);
  void MakeWayForBoxes();
  void CalmBigButton();
  void ShowLock();
  Routine EmitHints(int count);

  float punchScale_ = 1;
  bool inited_ = false;
  bool isProgressOld_ = false;  // since gold came or went; a time away brings it thousands of times
};

}  // namespace omnira
