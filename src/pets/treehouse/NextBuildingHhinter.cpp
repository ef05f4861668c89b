/*
 * Sells the parts of the treehouse in a fixed order, one sign at a time. The number of parts
 * bought picks the offer, and SyncToLifeSyncToReality puts its place, text and price on the sign;
 * each frame then checks the price against the player's gold. A tap only starts the show of saw
 * and darkness. ProcessPurchase follows after a delay, pays, raises the count and syncs the sign
 * to the next offer.
 */
#include "pets/treehouse/NextBuildingHhinter.h"

#include <algorithm>
#include <array>

#include "engine/scene/Time.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Caption.h"
#include "engine/world/Collider.h"
#include "engine/world/Sprite.h"
#include "foundation/DelayedCalls.h"
#include "foundation/NumberTexts.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "pets/island/IslandManager.h"
#include "pets/island/IslandOrder.h"
#include "session/hud/BuffBar.h"
#include "shell/input/FingerTappable.h"
#include "shell/input/WorldSpaceButton.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/Bossman.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

struct Offer {
  const char* Name;
  Vec2 Place;
  double Gold;
};
// By the number of parts that are built.
constexpr std::array<Offer, 4> Offers{{{"Treehouse", {-1.2f, 3.3f}, 20'000},
                                       {"Loft", {-1.61f, 5.3f}, 1e12},
                                       {"Annexe", {0.8f, 6.4f}, 1e16},
                                       {"Parapet", {0.7f, 8.2f}, 1e24}}};

// Falls while the saw is in full view, which is from 0.8 to 2.9 seconds after the tap.
constexpr double BuildingSeconds = 2.2;

// Over the dark that hides how the island changes.
void ShowWork() {
  SceneObject& work = Layouts::Make("SawAtWork", Bossman::Get()->FlasherCanvas.Get());
  Glimpse(work.Get<CanvasGroup>(), {.In = 0.8f, .GoesAt = 2.9f, .Out = 0.5f});
  // Loops without end; it stops only because the whole object is destroyed below.
  tween::MoveLocalBy(work.Child("Saw"), {-60, 62}, 0.28f)
      .With(Ease::InOutSine)
      .Loop(-1, LoopKind::BackAndForth);
  // The picture is gone after 2.9 + 0.5 = 3.4 seconds, so this cuts nothing off.
  DestroyAfter(work, 3.5);
}

}  // namespace

// Everything hangs below PanelParent, so switching that off hides the sign and its button
// together. The sprite is made before the collider, which takes its size.
void NextBuildingHhinter::OnCreated() {
  PanelParent = &SceneObject::Create("PanelParent", &Object());
  SceneObject& button = SceneObject::Create("TheButton", PanelParent.Get());
  sign_ = &button.Add<Sprite>("BuildSign", IslandOrder::TextBackings());
  BuildText =
      &button.Add<Caption>(IslandOrder::Texts(), TextLook{.Font = "qzBorder", .Size = 30, .Wrap = false});
  button.Add<Collider>(sign_->Size());
  button.Add<FingerTappable>().reaction = ReactionType::Punch;
  TheButton = &button.Add<WorldSpaceButton>();
  TheButton->ButtonTap.Add({this, &NextBuildingHhinter::TheButton_OnTap});
}

// With 0 parts built the sign offers the first entry for 20,000 gold; with 4 there is nothing left
// and the panel goes. The cost is stored before SyncAffordability, which reads it.
void NextBuildingHhinter::SyncToLifeSyncToReality() {
  const auto built = std::size_t(ThePlayer::Get()->data.HighestIslandDevelopmentPurchased);
  PanelParent->SetActive(built < Offers.size());
  if (built >= Offers.size()) return;
  const Offer& offer = Offers[built];
  PanelParent->SetLocalPosition(offer.Place);
  BuildText->SetText(std::string("Build ") + offer.Name + "\n<style=Gold>" +
                     Helpers::StringFormatBigNumber(offer.Gold) + "</style>");
  SyncedCost = offer.Gold;
  SyncAffordability();
}

// Sets the text's alpha afresh on each call, and MakeWayForNames relies on that.
void NextBuildingHhinter::SyncAffordability() {
  const bool affordable = ThePlayer::Get()->CanAfford(SyncedCost, CurrencyType::Gold);
  TheButton->SetClickable(affordable);
  sign_->SetPicture(affordable ? "BuildSign" : "BuildSignOff");
  BuildText->SetAlpha(affordable ? 1 : 0.75f);
}

void NextBuildingHhinter::OnStep() {
  if (!PanelParent->Active()) return;
  SyncAffordability();
  // Has to come after SyncAffordability: it multiplies the text's alpha, which without the reset
  // would shrink further with each frame.
  MakeWayForNames();
}

// Where the sign hangs a new buff is named for a moment. As long as it is out of reach it waits.
void NextBuildingHhinter::MakeWayForNames() {
  constexpr float ChangeSeconds = 0.25f;
  const bool waits =
      BuffBar::Get()->NamesNewBuff() && !ThePlayer::Get()->CanAfford(SyncedCost, CurrencyType::Gold);
  // Moves by the share of a quarter second that has passed: a frame of 0.05 seconds changes it by
  // 0.2. The clamp lets it turn back at once when the wait ends.
  visible_ = std::clamp(visible_ + (waits ? -1 : 1) * Time::Delta() / ChangeSeconds, 0.f, 1.f);
  sign_->SetAlpha(visible_);
  BuildText->SetAlpha(BuildText->Alpha() * visible_);
}

void NextBuildingHhinter::TheButton_OnTap() {
  Jukebox::Get()->Play("Builder_Game_Saw_Loop_1");
  ShowWork();
  Flasher::Get()->RequestFlash({0, 0, 0}, 1, 2, 1, JuicePriority::CriticallyImportant);
  // The closure keeps what BlockPresses returned until the purchase has been made, so the block is
  // held through the delay.
  Start(Helpers::CallThisMethodInSeconds(
      [this, block = qzInputModule::Get()->BlockPresses()] { ProcessPurchase(); }, BuildingSeconds));
}

void NextBuildingHhinter::ProcessPurchase() {
  ThePlayer& player = *ThePlayer::Get();
  // Checked again because the tap was 2.2 seconds ago, and the gold may have been spent since.
  if (!PanelParent->ActiveSelf() || !player.CanAfford(SyncedCost, CurrencyType::Gold)) return;
  player.RemoveBankedGold(SyncedCost, true);
  // Raised before the island is reevaluated and the sign synced, as the sign picks its offer by
  // this count.
  ++player.data.HighestIslandDevelopmentPurchased;
  player.Flush();
  IslandManager::Get()->ReevaluateHardpoints();
  IslandManager::Get()->SpreadOut();
  SyncToLifeSyncToReality();
  ThirdTutorialScheduler::Get()->MaybeShowTreehouseExplain();
}

}  // namespace omnira
