// What the screen tells about the pet.
#include "foundation/Decoration.h"
#include "foundation/DelayedCalls.h"
#include "foundation/Texts.h"
#include "pets/care/GeneratorPanel.h"
#include "pets/care/PetCare.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/care/PetTexts.h"
#include "pets/island/PetView.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/juice/Jukebox.h"
#include "shell/widgets/MultilevelProgressBar.h"

namespace omnira {
namespace {

constexpr float Width = 860, LeastHeight = 1280;
constexpr float GeneratorHeight = 160, ForSecondGenerator = 170, ForEffects = 82;

}  // namespace

// Without a watched pet nothing is touched. The level is read once, so the header and the modifier
// list speak of the same one. The helpers further down, such as UpdateRemainTime and
// SyncGenerator, use the pet unchecked and need it to be set.
void PetInspectionGui::SyncDetails() {
  if (!WatchedPet) return;
  const int level = status_->ActiveLoveLevel;
  InspectionHeader->SetText(Helpers::GenericDecorateString(WatchedPet->HomeWreckName, WatchedPet->PetName) +
                            " Lv.  " + std::to_string(level));
  ModifierList->SetText(Helpers::OutlineStyles(WatchedPet->GetSimpleFormattedText(level)));
  UpdateRemainTime();
  status_->RecalculateLoveGenerationRate(*WatchedPet);
}

void PetInspectionGui::ResetModifierListPosition() {
  // A tween still running on the list would go on moving it after the position is set.
  tween::Kill(&ModifierList->Object());
  ModifierList->Frame().SetAnchoredPosition({375, 69});
}

void PetInspectionGui::UpdateRemainTime() {
  RemainTimeMesh->SetText(PetTexts::VisitLabel(*WatchedPet, *status_));
}

// Effects change the rates, too.
void PetInspectionGui::UpdateEffects() {
  sinceEffects_ = 0;
  const auto effects = PetTexts::EffectsOn(*WatchedPet);
  const std::string list = effects.empty() ? "" : PetTexts::EffectList(effects);
  PetEffectPanel->SetActive(!effects.empty());
  // The size depends on whether the effect panel is active, so this comes after the switch above,
  // and before the early return so that it is done even when the text stays the same.
  UpdateGuiSize();
  // The list holds the minutes left, so it differs when a minute has passed as well as when an
  // effect comes or goes. Only then are the generator counts redone.
  if (list == PetEffectText->Text()) return;
  PetEffectText->SetText(list);
  // Below three effects the list starts with a heading of its own, which takes a different
  // spacing.
  PetEffectText->Block.Look.LineSpacing = effects.size() < 3 ? -30 : -20;
  FirstGeneratorPanel->SyncCounts();
  if (status_->IsExcel) SecondGeneratorPanel->SyncCounts();
}

void PetInspectionGui::UpdateGuiSize() {
  // The height adds up from what is shown: 1280 alone, 1450 with the second generator, 1532 with
  // the effects as well.
  const Vec2 size{Width, LeastHeight + (status_->IsExcel ? ForSecondGenerator : 0) +
                             (PetEffectPanel->ActiveSelf() ? ForEffects : 0)};
  const Vec3 place{0, status_->IsExcel ? 10.0f : 30.0f};
  auto& frame = *Object().Find<Rectangle>();
  // Size and place are written only when they differ, so calling this often costs little.
  if (frame.Size() != size) frame.SetSize(size);
  if (Object().LocalPosition() != place) Object().SetLocalPosition(place);
}

void PetInspectionGui::SyncGenerator() {
  const bool isExcel = status_->IsExcel;
  FirstGeneratorPanel->SyncTo(*WatchedPet, status_, true);
  SecondGeneratorPanel->Object().SetActive(isExcel);
  if (isExcel) SecondGeneratorPanel->SyncTo(*WatchedPet, status_, false);

  const std::string notice = PetTexts::GeneratorNotice(*WatchedPet);
  GeneratorLockedText->SetText(notice);
  // An empty notice means that the generators can be used. NudgeBuild reads this panel's state, so
  // the lock also decides whether a lesson asks for building.
  GeneratorLockPanel->Object().SetActive(!notice.empty());
  // Grows with the second generator to stay over both: 160 for one, 330 for two.
  GeneratorLockPanel->SetSize(
      {GeneratorLockPanel->Size().X, GeneratorHeight + (isExcel ? ForSecondGenerator : 0)});
}

void PetInspectionGui::UpdateOutfitName() {
  const std::string& name = WatchedPet->PetName;
  // Takes the pet's name and the space after it out of the outfit's name, so "Egghog Pirate" would
  // show as "Pirate". A name with no space behind it stays whole.
  OutfitText->SetText(ReplaceAll(status_->GetActiveOutfit(name), name + " ", ""));
}

void PetInspectionGui::SyncPetPackage() {
  if (!WatchedPet) return;
  Start(Pet->Show(WatchedPet->PetName).InspectionGuiIdleAnimation());
  UpdateOutfitName();
}

// The more cooldowns run, the faster love grows, and the stripes of the bar drift.
void PetInspectionGui::UpdateContinuousLevel() {
  constexpr float ScrollRates[] = {-0.02f, -0.1f, -0.2f, -0.3f};
  if (LoveProgressBar->AwaitingUserLevelUp) return;
  const int running = PetCare::CountRunningCooldowns(*status_);
  LoveProgressBar->PassiveProgressIndicator->Object().SetActive(true);
  // The count of running cooldowns is the index, so it has to stay within 0 to 3; two of them give
  // -0.2.
  LoveProgressBar->PassiveProgressIndicator->scrollRate = ScrollRates[running];
  LoveProgressBar->SparkParticles->SetActive(running > 0);
  LoveParticles->SetActive(running > 0);
}

void PetInspectionGui::NotifyGoalerGet() {
  if (!WatchedPet) return;
  // Done at once, ahead of the two delayed punches that show the counts. They come 0.6 seconds
  // apart, so each panel gets its own moment and sound.
  status_->RecalculateGeneratorRates(*WatchedPet);
  Start(Helpers::CallThisMethodInSeconds([this] { PunchIncome(*FirstGeneratorPanel); }, 0.6));
  Start(Helpers::CallThisMethodInSeconds([this] { PunchIncome(*SecondGeneratorPanel); }, 1.2));
}

void PetInspectionGui::PunchIncome(GeneratorPanel& panel) {
  // This runs after a delay, so the pet is checked again. The second panel is inactive for a pet
  // that isn't Excel, and then gets neither punch nor sound.
  if (!WatchedPet || !panel.Object().Active()) return;
  panel.SyncCounts();
  tween::PunchScale(&panel.TotalIncomeRateMesh->Object(), {3, 3}, 0.8f, 10, 0.3f);
  Jukebox::Get()->PlayGoalerGetWithAscendantPitch();
}

}  // namespace omnira
