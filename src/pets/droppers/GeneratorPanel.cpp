/*
 * Shows one generator and carries out its two purchases, building a dropper and breaking the
 * limit. SyncTo must come first, since the panel idles until it has a pet. Taps and the beats of a
 * held button end in the same BuildClick and LimitClick, which check again whether the purchase is
 * possible, make it, play the effects and refresh the panel through SyncAll. OnStep keeps the
 * buttons current in between.
 */
#include "pets/droppers/GeneratorPanel.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Layouts.h"
#include "foundation/NumberTexts.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "pets/care/Offer.h"
#include "pets/records/PetStatus.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "state/stats/Stat.h"

namespace omnira {

void GeneratorPanel::OnCreated() {
  BuildButton->Clicked.Add({this, &GeneratorPanel::BuildClick});
  BuildButton->qzPointerDown.Add({this, &GeneratorPanel::BuyDown});
  BuildButton->qzPointerUp.Add({this, &GeneratorPanel::BuyUp});
}

void GeneratorPanel::OnStep() {
  if (!generator_.Pet) return;
  // Done at each step, since items and money can change without this panel being told.
  SyncBuildAvailabilty();
  if (hold_.IsHeld()) RepeatWhileHeld();
}

void GeneratorPanel::SyncTo(const PetTemplate& pet, std::shared_ptr<PetStatus> status, bool firstGen) {
  // The generator keeps a plain pointer to the status, so status_ has to take it over first and
  // hold it as long as the generator is used.
  status_ = std::move(status);
  generator_ = {&pet, status_.get(), firstGen};
  SyncAll();
}

void GeneratorPanel::SyncAll() {
  UpdatePrestigeBar();
  SyncBuildAvailabilty();
  SyncCounts();
  if (generator_.IsAtLimit()) ThirdTutorialScheduler::Get()->MaybeShowLimitBreakExplanation();
}

void GeneratorPanel::SyncCounts() {
  TotalCountMesh->SetText("x" + std::to_string(generator_.Droppers()));
  TotalIncomeRateMesh->SetText("<style=Gold> " + Helpers::StringFormatBigNumber(generator_.Rate(), true));
}

void GeneratorPanel::UpdatePrestigeBar() {
  const int ofBiome = generator_.GetTotemPrestigeLevelContribution();
  // The own level counts from 1 and leaves out the part from the totem, which follows in brackets.
  // A net level of 5 with 2 from the totem reads "Lv. 4 (+2)", as 5 - 2 + 1 = 4.
  std::string level = "Lv.  " + std::to_string(generator_.GetNetGeneratorPrestigeLevel() - ofBiome + 1);
  if (ofBiome != 0) level += " <size=65%><#AFA>(+" + std::to_string(ofBiome) + ")</size>";
  PrestigeLevel->SetText(level);
  PrestigeProgress->Init(generator_.GetPrestigeProgress(), 1);
}

void GeneratorPanel::SyncBuildAvailabilty() {
  // At the limit the limit button takes the place of the build button and both requirements.
  const bool atLimit = generator_.IsAtLimit();
  const auto [first, second] = generator_.Items();
  FirstReqDisplay->SyncToPair(*first, 1);
  SecondReqDisplay->SyncToPair(*second, 1);
  FirstReqDisplay->Object().SetActive(!atLimit);
  SecondReqDisplay->Object().SetActive(!atLimit);
  BuildButton->Object().SetActive(!atLimit);
  LimitButton->Object().SetActive(atLimit);
  Offer(*BuildButton, *BuildText, generator_.CanBuild());
  Offer(*LimitButton, *LimitText, generator_.CanBreakLimit());
  if (!atLimit) return;
  LimitText->SetText("Limit Break\n<size=80%><style=Gold>" +
                     Helpers::StringFormatBigNumber(generator_.GetDynamicLimitBreakCost()) + "</style>");
}

void GeneratorPanel::NotifyInspectionGuiClose() {
  hold_.Stop();
  // Brings the level text to the end of its punch, so it doesn't stay swollen. OnDeactivated comes
  // here too, so hiding the panel also ends a hold.
  tween::Complete(&PrestigeLevel->Object());
}

void GeneratorPanel::BuildClick() {
  if (!generator_.CanBuild()) return;
  generator_.Build();
  // At a fast hold the last tween may still be running; it is finished before the scale is set
  // anew.
  tween::Complete(&BuildButton->Object());
  BuildButton->Object().SetLocalScale(1.05f);
  tween::ScaleTo(&BuildButton->Object(), 1, 0.1f).With(Ease::Linear);
  ShowRatePopup();
  SyncAll();
}

// Every fifth dropper makes more of it.
void GeneratorPanel::ShowRatePopup() {
  SceneObject& popup = Layouts::Make("RatePopup", Popups.Get());
  popup.GetBelow<Label>().SetText("<style=Gold>" + Helpers::StringFormatBigNumber(generator_.Rate(), true));
  // The count already includes the new dropper, so the fifth one itself gets the punch and the
  // sixth grows from nothing.
  if (generator_.Droppers() % 5 == 0) {
    tween::PunchScale(&popup, {1, 1}, 0.6f);
  } else {
    popup.SetLocalScale(0);
    tween::ScaleTo(&popup, 1, 0.2f);
  }
  // Fading out ends at 0.8 + 0.2 = 1 s, just when the move ends and destroys the popup.
  Glimpse(popup.Get<CanvasGroup>(), {.In = 0.2f, .GoesAt = 0.8f, .Out = 0.2f});
  tween::MoveLocalBy(&popup, {0, 100}, 1).OnEnd({&popup, &SceneObject::Destroy});
  Jukebox::Get()->PlayRandom("GeneratorBuild");
}

void GeneratorPanel::LimitClick() {
  if (!generator_.CanBreakLimit()) return;
  generator_.BreakLimit();
  // Raised after the break, so listeners find the new state. GeneratorPanels rolls its bonus items
  // on this.
  LimitBroken();
  Jukebox::Get()->PlayLimitBreak();
  ShakeCamera(0.2f, 0.4f, JuicePriority::VeryImportant);
  tween::Complete(&PrestigeLevel->Object());
  tween::PunchScale(&PrestigeLevel->Object(), {4, 4}, 2, 10, 0.1f);
  SyncAll();
}

void GeneratorPanel::BuyDown() {
  // A rate of 0 or less from the stat becomes 1.
  hold_.HoldAnew(float(std::max(1, Stat(FilterRequest::GumdropBuildRate, 1))));
}

// A button that makes room for the limit break lets go of the finger. The hold outlasts that, and from then
// on has to watch the finger itself.
void GeneratorPanel::BuyUp() {
  if (BuildButton->Object().Active()) hold_.LetGo(*BuildButton);
}

void GeneratorPanel::RepeatWhileHeld() {
  if (!Input::Held() || Stat(FilterRequest::CanHoldToPurchaseDroppers) <= 0) return hold_.Stop();
  if (!hold_.TakeBeat(Object())) return;
  // This comes before CanBuild is asked, so that a hold can carry on past the limit. If it can't
  // be broken, LimitClick does nothing and the hold ends below.
  if (Stat(FilterRequest::CanAutoLimitBreak) > 0) LimitClick();
  if (!generator_.CanBuild()) return hold_.Stop();
  BuildClick();
  // The release of the finger could otherwise count as a click and build one more.
  BuildButton->SwallowNextClick(0.25f);  // until the next beat
}

}  // namespace omnira
