#pragma once

#include <vector>

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "prestige/reset/OmniraCardDisplay.h"
#include "prestige/reset/OmniraOffer.h"
#include "shell/screens/Screen.h"

namespace omnira {

class PetView;

// The Omnira reset: a show, cards for the points of this run, and the journey back to the beginning. Nothing
// is saved in between, so whoever quits finds the run as it was.
class OmniraGui final : public Screen<OmniraGui, Component> {
 public:
  Widgets<OmniraCardDisplay> displays{this, "Display"};
  OmniraOffer Offer;

  // From here on there is no way back.
  void DoPrestige();
  // A new offer, dealt face down.
  void RevealCards();
  void Clicky(OmniraCardDisplay& display);
  void FinishClick();

  // Whether an edge of a pet's square lies within the other box, both across and upright.
  static bool rectOverlaps(Vec2 pet, Vec2 middle, Vec2 size);

  void OnCreated() override;
  void OnStep() override;

 private:
  enum class Stage { Hidden, Opening, Choosing, Leaving };

  Widget<Image> Darkener{this, "Darkener"}, CheekyShiftBlocker{this, "CheekyShiftBlocker"};
  Widget<Label> SandsOfTimeText{this, "SandsOfTimeText"}, AnewText{this, "AnewText"};
  Widget<CanvasGroup> SandsGroup{this, "SandsGroup"}, AnewGroup{this, "AnewGroup"};
  Widget<SceneObject> Hourglass{this, "Hourglass"}, Dawn{this, "Dawn"};
  Widget<SceneObject> Heavens{this, "Heavens"}, TimeTravelParticles{this, "TimeTravelParticles"};

  Widget<CanvasGroup> Table{this, "Table"};  // all that there is to choose
  Widget<CanvasGroup> PointsGroup{this, "PointsGroup"}, FinishGroup{this, "FinishGroup"};
  Widget<UniversalCurrencyDisplay> OmniraPointsUCD{this, "OmniraPointsUCD"};
  Widget<Label> Advice{this, "Advice"};
  ButtonWidget FinishButton{this, "FinishButton", &OmniraGui::FinishClick};

  Widget<SceneObject> PabParentHolder{this, "PabParentHolder"};
  Widget<SceneObject> WorldTL{this, "WorldTL"}, WorldBR{this, "WorldBR"};
  Widgets<Rectangle> PetPlacementForbiddenWrecks{this, "Forbidden"};

  void IChooseYou();
  void ShowBalance();
  void SendOff(const OmniraCardDisplay& display);
  Routine DoTheReset();

  // The opening show.
  Routine FancyReveal();
  void ShowSandsOfTime();
  Routine WobbleLastWord();
  void ShowAnew();
  Routine ShowPets();
  void PalcePab(PetView& pab);
  bool IsFree(Vec2 spot) const;
  bool MeetsAnotherPet(const PetView& pab, Vec2 spot) const;

  Stage stage_ = Stage::Hidden;
  std::vector<Ref<PetView>> dancingPabs_;
};

}  // namespace omnira
