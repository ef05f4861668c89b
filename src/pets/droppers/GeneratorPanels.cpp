/*
 * Looks after the two generator panels of a pet and the bonus items that fly to the island button.
 * SyncTo must come before the other calls, as they use its pet and status. A limit break in either
 * panel rolls items; each is promised at once and paid when its icon lands, and then the panels
 * are refreshed and the matching requirement bounces. The second panel is active only for a pet
 * whose status has IsExcel.
 */
#include "pets/droppers/GeneratorPanels.h"

#include <functional>
#include <utility>

#include "columns/combos/CombinedLootDisplay.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/scene/Random.h"
#include "engine/ui/Layouts.h"
#include "foundation/DelayedCalls.h"
#include "pets/care/PetCare.h"
#include "pets/care/PetTexts.h"
#include "pets/records/PetStatus.h"
#include "session/input/InputManager.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/player/PendingGains.h"

namespace omnira {
namespace {

constexpr float NoticeHeight = 160;

// Above all screens, so that it flies on when this one closes.
void FlyToIslandButton(const LootItemTemplate& item, Vec3 from, float delay, std::function<void()> arrive) {
  SceneObject& icon = Layouts::Make("BonusItem", qzCanvasManager::Get()->EphemeralOverlayParent.Get());
  icon.Get<Image>().SetPicture(item.SpriteName);
  icon.SetPosition(from);
  icon.SetLocalScale(0);
  tween::ScaleTo(&icon, 1, 0.2f).With(Ease::OutSine).Delay(delay);
  // The icon destroys itself at 0.7 + 0.2 = 0.9 s after the delay. The flight takes 0.75 s and has
  // to stay shorter, or the icon would be gone before it arrives.
  tween::ScaleTo(&icon, 0, 0.2f).With(Ease::InSine).Delay(delay + 0.7f).OnEnd({&icon, &SceneObject::Destroy});

  Random& random = Random::Looks();
  // A detour through a random point, up to 2 away on both axes, spreads the icons out.
  const Vec3 path[] = {from + Vec3{random.Range(-2.0f, 2.0f), random.Range(-2.0f, 2.0f)},
                       InputManager::Get()->PrestigeButton->Object().Position()};
  tween::MoveAlong(&icon, path, 0.75f)
      .With(CombinedLootDisplay::ItemEaseCurve)
      .Delay(delay)
      .OnEnd({&icon, std::move(arrive)});
}

}  // namespace

void GeneratorPanels::OnCreated() {
  // The items are rolled first, then the event is passed on to this object's own listeners.
  const auto tell = [this](bool primary) {
    DoGeneratorPrestigeItems(primary);
    LimitBroken();
  };
  FirstGeneratorPanel->LimitBroken.Add({this, [tell] { tell(true); }});
  SecondGeneratorPanel->LimitBroken.Add({this, [tell] { tell(false); }});
}

void GeneratorPanels::SyncTo(const PetTemplate& pet, std::shared_ptr<PetStatus> status) {
  pet_ = &pet;
  status_ = std::move(status);
  SyncGenerator();
}

void GeneratorPanels::SyncGenerator() {
  const bool isExcel = status_->IsExcel;
  FirstGeneratorPanel->SyncTo(*pet_, status_, true);
  // Switched on before its SyncTo and off for other pets, which also ends a hold on it.
  SecondGeneratorPanel->Object().SetActive(isExcel);
  if (isExcel) SecondGeneratorPanel->SyncTo(*pet_, status_, false);

  const std::string notice = PetTexts::GeneratorNotice(*pet_);
  GeneratorLockedText->SetText(notice);
  GeneratorLockPanel->Object().SetActive(!notice.empty());
  // The notice covers what is shown: 160 high for one generator, 160 + 170 = 330 for two.
  GeneratorLockPanel->SetSize(
      {GeneratorLockPanel->Size().X, NoticeHeight + (isExcel ? ForSecondGenerator : 0)});
}

void GeneratorPanels::SyncCounts() {
  FirstGeneratorPanel->SyncCounts();
  if (status_->IsExcel) SecondGeneratorPanel->SyncCounts();
}

void GeneratorPanels::NotifyInspectionGuiClose() {
  FirstGeneratorPanel->NotifyInspectionGuiClose();
  SecondGeneratorPanel->NotifyInspectionGuiClose();
}

void GeneratorPanels::NotifyGoalerGet() {
  // The rates change at once, but the panels show it one after the other, at 0.6 s and 1.2 s.
  status_->RecalculateGeneratorRates(*pet_);
  Start(Helpers::CallThisMethodInSeconds([this] { PunchIncome(*FirstGeneratorPanel); }, 0.6));
  Start(Helpers::CallThisMethodInSeconds([this] { PunchIncome(*SecondGeneratorPanel); }, 1.2));
}

void GeneratorPanels::PunchIncome(GeneratorPanel& panel) {
  // The second panel may be off, and the screen may have closed during the delay.
  if (!panel.Object().Active()) return;
  panel.SyncCounts();
  tween::PunchScale(&panel.TotalIncomeRateMesh->Object(), {1, 1}, 0.8f, 10, 0.3f);
  Jukebox::Get()->PlayGoalerGetWithAscendantPitch();
}

void GeneratorPanels::DoGeneratorPrestigeItems(bool primary) {
  constexpr int More = 2, None = -99;
  // A break in the first generator passes 2 and -99, one in the second -99 and 2.
  GenerateLevelupBonusItems(primary ? More : None, primary ? None : More);
}

void GeneratorPanels::GenerateLevelupBonusItems(int primaryMassage, int secondaryMassage) {
  float delay = 0;
  for (const auto* item : PetCare::RollBonusItems(*pet_, primaryMassage, secondaryMassage)) {
    // Promised before the flight, so the item is on record while its icon is still in the air.
    const auto gain =
        PendingGains::Get()->Promise({.Kind = GainKind::Item, .Name = item->DisplayName, .Amount = 1});
    FlyToIslandButton(*item, Treats->Position(), delay, [this, item, gain] {
      InputManager::Get()->PunchShopButton();
      // Paid before PunchGenerator, whose refresh should count the new item.
      gain.Pay();
      PunchGenerator(*item);
    });
    // A small gap of 0.01 to 0.02 s, added up, so the icons leave one by one.
    delay += Random::Looks().Range(0.01f, 0.02f);
  }
}

void GeneratorPanels::PunchGenerator(const LootItemTemplate& item) {
  // An icon can land after the screen has closed.
  if (!Object().Active()) return;
  SyncGenerator();
  // Searched from the last display to the first, and only the first match bounces. An item that
  // both generators need bounces at the second one.
  for (RequirementDisplay* display :
       {SecondGeneratorPanel->SecondReqDisplay.Get(), SecondGeneratorPanel->FirstReqDisplay.Get(),
        FirstGeneratorPanel->SecondReqDisplay.Get(), FirstGeneratorPanel->FirstReqDisplay.Get()}) {
    if (display->TargetItem != &item || !display->Object().Active()) continue;
    tween::PunchScale(&display->Object(), {0.3f, 0.3f}, 0.4f);
    return;
  }
}

}  // namespace omnira
