#include "missions/lessons/ThirdTutorialScheduler.h"

#include <algorithm>
#include <array>
#include <utility>

#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchController.h"
#include "cast/launch/FourthReeler.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/meter/ColumnObserver.h"
#include "engine/scene/Log.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "missions/quests/MilestoneMissionGenerator.h"
#include "missions/records/Lessons.h"
#include "missions/records/MessageBase.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/IslandElement.h"
#include "pets/records/PetStatus.h"
#include "shell/input/InputManager.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

struct ScriptedBox {
  int Cast;
  const char* Kind;
  std::array<const char*, 3> Items;
};

constexpr ScriptedBox FirstCatches[] = {{1, "HomeBox", {"Toothbrush", "Spoon", "Stick"}},
                                        {1, "HomeBox", {"Shampoo", "Broom", "Garden Egg"}},
                                        {1, "HomeBox", {"Shampoo", "Toothbrush"}},

                                        {2, "HomeBox", {"Toothbrush", "Shampoo", "Coffee Bean"}},
                                        {2, "HomeBox", {"Coffee Bean", "Broom"}},
                                        {2, "HomeBox", {"Stick", "Comic", "Comic"}},

                                        {3, "HomeBox", {"Spoon", "Toothbrush", "Spoon"}},
                                        {3, "Gem1", {"Tigerseye", "Malachite"}},

                                        {5, "PirateBox", {"Bandana", "Rapier", "Garden Egg"}},
                                        {5, "PirateBarrel", {"Compass", "CannonBall"}},
                                        {5, "PirateBarrel", {"CannonBall", "Rapier"}},

                                        {7, "HomeBox", {"Robot", "Broom", "Coffee Bean"}},
                                        {7, "HomeBox", {"Comic", "Juggling Ball"}},
                                        {7, "HomeBox", {"Stick", "Comic", "Comic"}},
                                        {7, "HomeBox", {"Stick", "Juggling Ball"}},
                                        {7, "HomeBox", {"Spoon", "Stick"}}};

const PlayerData& Data() {
  return ThePlayer::Get()->data;
}

int Casts() {
  return Data().LifetimeCasts;
}

bool IsTaught() {
  return !ThirdTutorialScheduler::KillTutorials();
}

// What the hook can still catch on its way out.
SceneObject* FindBandAhead() {
  constexpr float HighestWithCaption = 850;  // on the meter
  const FourthReeler& cast = *FourthReeler::Get();
  if (cast.CurrentPhase != FourthReelerPhase::Outkast) return nullptr;
  for (const auto& node : ColumnObserver::Get()->GoodOccupants) {
    const float place = node->MeterPosition(), hook = cast.CurrentYValue;
    if (place > hook || node->IsInRangeOfHookAtYPos(hook, 0))
      return place < HighestWithCaption ? &node->Object() : nullptr;
  }
  return nullptr;
}

// Of a new player's boxes and their items. Whoever has taken an item knows how.
SceneObject* FindFirstToTap() {
  if (!Data().Inventory.Empty()) return nullptr;
  SceneObject* untouched = nullptr;
  bool isOneTapped = false;
  for (const Ref<ActivePullable>& box : CatchController::Get()->PullablesCaught) {
    if (!box) continue;
    for (const Ref<ActiveLootItem>& item : box->Guts)
      if (item && !item->Handled) return &item->Object();
    isOneTapped |= box->StartedTapping;
    if (!untouched) untouched = &box->Object();
  }
  return isOneTapped ? nullptr : untouched;
}

bool HasReachedLevelFiveFight() {
  return ThePlayer::Get()->GetSimpleStat(Counters::RunsAtAL5) > 0;
}

}  // namespace

const TutorialNode* ThirdTutorialScheduler::GetPullablesForCast(int cast) const {
  const auto node = CastLookup.find(cast);
  return node == CastLookup.end() || KillTutorials() ? nullptr : &node->second;
}

void ThirdTutorialScheduler::LoadSchedule() {
  for (const ScriptedBox& scripted : FirstCatches) {
    HintedPullable& box = CastLookup[scripted.Cast].AddPullable(GetPT(scripted.Kind));
    for (const char* item : scripted.Items)
      if (item) box.AddLootItem(item);
  }
}

const AugmentedPullableTemplate& ThirdTutorialScheduler::GetPT(std::string_view pullableName) {
  return Database::Get()->GetPullableByName(pullableName);
}

void ThirdTutorialScheduler::OnStep() {
  KeepScreensOutOfTaughtFlight();
  if (IsTaught() && !qzCanvasManager::Get()->IsLive()) HintAtWhatWaits();
}

// The first boxes would wait for ever, and so would what comes out of them.
void ThirdTutorialScheduler::HintAtWhatWaits() const {
  TutorialAreaHighligher& arrow = *TutorialAreaHighligher::Get();
  if (SceneObject* band = IsFirstCatchAlone() ? FindBandAhead() : nullptr)
    arrow.Hint(*band, "3.", "Catch it here");
  if (Casts() != 1 || InputManager::Get()->CurrentState != GameState::OpeningBooty) return;
  if (SceneObject* next = FindFirstToTap()) arrow.Hint(*next, "4.", "Tap it");
}

// A lesson stops the time in these flights until the cast button is pressed: no screen may get in its way.
void ThirdTutorialScheduler::KeepScreensOutOfTaughtFlight() {
  const InputManager& input = *InputManager::Get();
  const bool isTaughtFlight = input.CurrentState == GameState::FourthReelerExpanding &&
                              ((IsTaught() && Casts() <= 2) || ShouldShowSonarTutorial());
  if (std::exchange(isInTaughtFlight_, isTaughtFlight) == isTaughtFlight) return;
  qzInputModule& presses = *qzInputModule::Get();
  SceneObject& button = input.TheCastButton->Object();
  if (isTaughtFlight && !presses.TutorialExclusiveButton) presses.SetTutorialExclusive(button, false, false);
  if (!isTaughtFlight) presses.ReleaseTutorialExclusiveOf(button);
}

bool ThirdTutorialScheduler::KillTutorials() {
  if (Data().timesAscended > 0) return true;
  const auto& lessons = Get();
  return lessons && lessons->DebugForceNoTutorials;
}

bool ThirdTutorialScheduler::IsDue(std::string_view viewID) {
  return IsTaught() && !ThePlayer::Get()->HasViewedTutorial(viewID);
}

bool ThirdTutorialScheduler::ShouldFakeClinkCompress() {
  return IsTaught() && Casts() < 7;
}

bool ThirdTutorialScheduler::ShouldResetLifetimeCasts() {
  return IsTaught() && Casts() < 13;
}

bool ThirdTutorialScheduler::IsFirstCatchAlone() {
  return IsTaught() && Casts() == 3;
}

bool ThirdTutorialScheduler::ShouldShowSonarTutorial() {
  return IsTaught() && Casts() == 34;
}

bool ThirdTutorialScheduler::SonarForbidden() {
  return IsTaught() && Casts() < 34;
}

bool ThirdTutorialScheduler::ShouldForceSonar() {
  return ShouldShowSonarTutorial();
}

bool ThirdTutorialScheduler::ShouldForceEgg() {
  return Casts() >= 6 && ThePlayer::Get()->GetSimpleStat(Counters::LifetimeEggsHatched) == 0;
}

bool ThirdTutorialScheduler::StatefulShouldForceDoubleEgg() {
  if (!IsTaught() || ThePlayer::Get()->GetSimpleStat(Counters::DoBuddyForces) != 1) return false;
  ThePlayer::Get()->SetSimpleStat(Counters::DoBuddyForces, 0);
  return true;
}

bool ThirdTutorialScheduler::ShouldDoSafetyEgg() {
  constexpr std::string_view LastEgg = Counters::LifetimeLastEggGeneratedAtLTC;
  if (Casts() < 40 || ThePlayer::Get()->GetOmniras() == 0) return false;
  const int mostCastsWithout = Casts() <= 200 ? 20 : 35;
  if (Casts() - ThePlayer::Get()->GetSimpleStat(LastEgg) <= mostCastsWithout) return false;
  Log::Info("Gosh, hasnt been an egg for some time. forcing");
  ThePlayer::Get()->SetSimpleStat(LastEgg, Casts());
  return true;
}

bool ThirdTutorialScheduler::ShouldForceCatalog() {
  return IsDue(Counters::CatalogForce) &&
         ThePlayer::Get()->GetIslandElementAvailable(int(IslandElement::Treehouse)) &&
         ThePlayer::Get()->GetOmniras() == 0 && HasReachedLevelFiveFight();
}

bool ThirdTutorialScheduler::IsComboCast() {
  return IsTaught() && Casts() == 7;
}

bool ThirdTutorialScheduler::ShouldWaitOnTutorialBatchFinish() {
  return IsDue(Lessons::ComboExplain2) && Casts() == 7;
}

bool ThirdTutorialScheduler::ShouldPulseCastButtonAfterShop() {
  return IsTaught() && Casts() == 4;
}

bool ThirdTutorialScheduler::IsFirstTutorialInspection() {
  return IsDue(Lessons::CompletedFirstPetInspection);
}

bool ThirdTutorialScheduler::IsFirstGoalerClaimTutorialInspection() {
  return IsDue(Lessons::DoneFirstGoalerInspection) && Casts() == 3;
}

bool ThirdTutorialScheduler::IsCattenballInspection() {
  return IsDue(Lessons::DoneCattenballInspection) && Casts() == 5;
}

bool ThirdTutorialScheduler::ShouldBlockPetClick() {
  return IsTaught() && Casts() <= 5 && InputManager::Get()->CurrentState != GameState::ViewingHome;
}

bool ThirdTutorialScheduler::PeekMaybeAdaptiveCattenball() {
  if (!IsDue(Lessons::CattenballAgain) || Casts() != 5) return false;
  const auto* cattenball = Data().PetStatuses.Find("Cattenball");
  return !cattenball || (*cattenball)->PrimaryGeneratorCount == 0;
}

bool ThirdTutorialScheduler::ShouldBlockForBuild(const BuildingTemplate& building) {
  return IsDue(Lessons::FirstBuildingLockout) && ThePlayer::Get()->GetOmniras() == 0 &&
         building.BuildingName == "Home Totem";
}

bool ThirdTutorialScheduler::HaveJustDoneFirstIslandLevelUp() {
  return IsTaught() && Casts() == 5;
}

bool ThirdTutorialScheduler::ShouldAllowPrestigeButtonPress() {
  return !IsTaught() || Casts() > 14 ||
         ThePlayer::Get()->GetSimpleStat(Counters::LifetimeProfileButtonUnlocked) > 0;
}

bool ThirdTutorialScheduler::HasPassedRoomOfRequirement() {
  return ThePlayer::Get()->GetOmniras() > 0 || HasReachedLevelFiveFight();
}

bool ThirdTutorialScheduler::IsOnOmnirraPrecipice() {
  return ThePlayer::Get()->GetOmniras() == 0 && Casts() > 36;
}

bool ThirdTutorialScheduler::SupressActualOmnira() {
  if (!IsTaught() || ThePlayer::Get()->GetOmniras() != 0) return false;
  const auto& quest = Data().ActiveQuest;
  const bool isReady = Casts() >= 20 && ThePlayer::Get()->HasFullyClaimedUpgrade("Buddy") && quest &&
                       quest->TutorialHelperID == MilestoneMissionGenerator::LastID &&
                       Data().ActualOmniraPointsEarnedThisPrestige >= 30;
  return !isReady;
}

bool ThirdTutorialScheduler::ShouldDoBlockingTutorialCapacity() {
  return IsDue(Lessons::HowToOpenTicketMachine) && Data().TicketMachineLevel == 1;
}

}  // namespace omnira
