/*
 * Runs shortcuts that change the player's data, bring up screens or bend time when a developer key
 * is pressed. OnStep asks DeveloperKeys about each row of the Actions table and calls the function
 * beside it, which reaches the game through its managers. Food has a key of its own before the
 * table, and the two speed keys come after it because they work by being held, not pressed. A key
 * may stand in more than one row, and then its rows run in table order.
 */
#include "session/input/DebugKeys.h"

#include <algorithm>
#include <csignal>
#include <stdexcept>

#include "cast/catch/CatchCalculator.h"
#include "cast/catch/CatchController.h"
#include "cast/launch/CastButton.h"
#include "cast/records/HintedCatch.h"
#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "events/tickets/OverlayMachineAnimator.h"
#include "focus/maps/SingularMapSelector.h"
#include "foundation/definitions/Database.h"
#include "missions/mailbox/MessageController.h"
#include "missions/mailbox/ReravLetters.h"
#include "missions/mailbox/TaskLetters.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/island/IslandManager.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/records/PetStatus.h"
#include "prestige/levels/PrestigeButton.h"
#include "session/input/InputManager.h"
#include "shell/bus/EventPublisher.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/juice/Pulse.h"
#include "state/player/ThePlayer.h"
#include "upgrades/merchant/RaraGui.h"

namespace omnira {
namespace {

// One key does both: it opens the selector, or rolls it up if it is already shown.
void OfferMap() {
  if (SingularMapSelector::IsShown()) return SingularMapSelector::Get()->RollUp(-1);
  SingularMapSelector::Get()->ShowYourself(-1);
}

// The amount counts for each name and isn't shared out: the seven names of GiveFood with 10 make
// seventy items.
void Give(std::initializer_list<const char*> items, int amount) {
  for (const char* name : items) {
    ThePlayer::Get()->AddInventoryItem(Database::Get()->GetLootItemByName(name), amount);
  }
}

void GiveFood() {
  Give({"Food: Ambrosia", "Food: Royal Jelly", "Food: Nectar", "Food: Gingerbread", "Food: Candy Cane",
        "Toy: Sketcher", "Toy: Nutcracker"},
       10);
}

void ResetPetGoals() {
  for (const auto& [name, status] : ThePlayer::Get()->data.PetStatuses) {
    // The level is taken from a freshly generated status of the same name, so a pet falls back to
    // its own starting level and not to a common one. The rest of its status stays as it is.
    status->CurrentGoalerLevel = ThePlayer::GenerateFreshPetStatus(name)->CurrentGoalerLevel;
    status->CurrentGoalerIncrements = 0;
  }
}

// The higher, the more are taken back.
void LowerPrestiges(int& prestiges) {
  // Must stay in ascending order, since upper_bound searches it by halves.
  constexpr int Steps[] = {10, 14, 17, 19};
  // Takes back one for each step that has been reached: 9 stays 9, 10 becomes 9, 14 becomes 12 and
  // 19 becomes 15. Pressing again lowers the result further, until it is below 10.
  prestiges -= int(std::ranges::upper_bound(Steps, prestiges) - Steps);
}

void LowerAllPrestiges() {
  for (const auto& [name, status] : ThePlayer::Get()->data.PetStatuses) {
    LowerPrestiges(status->PrimaryGeneratorPrestiges);
    LowerPrestiges(status->SecondaryGeneratorPrestiges);
  }
  ThePlayer::Get()->Flush();
  // Fired after the loop, so listeners find both generators of each pet already lowered.
  EventPublisher::Get()->FireGeneratorChanged();
}

void Hatch(std::string_view egg) {
  EggHatchAnimator::Get()->RollAndShow(Database::Get()->GetLootItemByName(egg));
}

void ShowTestCatch() {
  const HintedPullable boxes[] = {{"HomeBox", {"Toothbrush", "Spoon", "Stick"}},
                                  {"PirateBox", {"Flag", "Bandana", "Fantasy Egg"}},
                                  {"Gem1", {"Diamond", "Tigerseye"}},
                                  {"CandyBox", {"Sprinkles", "Milk Chocolate", "Lollipop", "Cake"}}};
  // The hinted catch holds its boxes by shared pointer, so each row of the local table is copied
  // into an object of its own that can outlive this function.
  HintedCatch hinted;
  for (const HintedPullable& box : boxes) {
    hinted.HintedPullables.push_back(std::make_shared<HintedPullable>(box));
  }
  CastButton::Get()->HideCast();
  CatchController::Get()->ShowCatch(CatchCalculator::GeneratePullablesFromHintedCatch(hinted));
}

void OfferOmnira() {
  MessageController::Get()->AddMessage(ReravLetters::GenerateReravPrestige());
}

void ShowTicketGain(int tickets) {
  OverlayMachineAnimator::Get()->GoWith(ThePlayer::Get()->data.BankedTickets, tickets, 50);
}

// Without one, nothing happens.
void BreakIntoDebugger() {
  // By default SIGTRAP would end the process. While it is ignored, raising it only stops a
  // debugger that is attached, and the earlier handling is put back afterwards.
  const auto before = std::signal(SIGTRAP, SIG_IGN);
  std::raise(SIGTRAP);
  std::signal(SIGTRAP, before);
}

// Fails when it begins, to see how failures are told.
class FakeCrasher final : public Component {
 public:
  void OnFirstRun() override { throw std::runtime_error("Uh Oh Spagehettios"); }
};

void Crash() {
  // The two log lines stand on either side of the creation, so the log shows whether the exception
  // came straight out of Add or struck later.
  Log::Info("Debug log message in my main program flow ");
  SceneObject::Create("FakeCrasher").Add<FakeCrasher>();
  Log::Info("And now, I continue on my holy quest");
}

void PulseLevelButton() {
  Log::Info("scaling loopy");
  Pulse{}.Start(PrestigeButton::Get()->CircleImage->Object());
}

// Only pieces under construction move on, and only to the state before claiming, so the claim
// itself can still be tried. Others keep their state.
void FinishFurniture() {
  for (const auto& [group, status] : ThePlayer::Get()->data.FurnitureStatus)
    if (status->MyState == FurnitureState::UnderConstruction)
      status->MyState = FurnitureState::ConstructedNotClaimed;
}

// A plain function pointer keeps the table constexpr, which means that the lambdas in it can't
// capture anything.
struct DebugAction {
  Key Pressed;
  void (*Act)();
};

// The keys 3 and h each stand in two rows, so one press of h resets the pet goals and also pulses
// the level button. The keys 4 and u do the same thing.
constexpr DebugAction Actions[] = {
    {Key{'i'}, [] { Give({"Comic", "Hatchalite", "Toothbrush", "Broom"}, 20); }},
    {Key{'2'}, [] { ThePlayer::Get()->AddBankedGold(1e31, false); }},
    {Key::F4, [] { ThePlayer::Get()->AddBankedGold(1e57, false); }},
    {Key::F9, [] { ThePlayer::Get()->data.PowerCharges = 5; }},
    {Key{'h'}, ResetPetGoals},
    {Key{'q'}, LowerAllPrestiges},
    {Key{'9'}, FinishFurniture},

    {Key{'3'}, [] { MessageController::Get()->AddMessage(TaskLetters::GenerateVevuri()); }},
    {Key{'4'}, OfferOmnira},
    {Key{'u'}, OfferOmnira},
    {Key::F8, ShowTestCatch},
    {Key{'='}, [] { IslandManager::Get()->StartTheParty(); }},

    {Key{'3'}, [] { GenericCentralNotification::SelfInstantiateAndGoWithText("Great Success!"); }},
    {Key{'1'}, [] { RaraGui::Get()->ShowYourselfYouCoward(); }},
    {Key{'d'}, [] { Hatch("Identity Egg"); }},
    {Key{'f'}, [] { Hatch("Gastro Egg"); }},
    {Key{'g'}, [] { Hatch("Medicine Egg"); }},
    {Key{'m'}, OfferMap},
    {Key{'r'}, [] { ShowTicketGain(10); }},
    {Key{'8'}, [] { ShowTicketGain(5); }},
    {Key{'h'}, PulseLevelButton},

    {Key{'z'},
     [] {
       // The shake runs on the object of DebugKeys itself, the same one that x completes, so x can
       // be used to cut the shake short.
       tween::ShakePosition(&DebugKeys::Get()->Object(), 1, 10).OnEnd({DebugKeys::Get().Get(), [] {
                                                                         Log::Info("fin");
                                                                       }});
     }},
    {Key{'x'}, [] { tween::Complete(&DebugKeys::Get()->Object()); }},
    {Key{'b'}, BreakIntoDebugger},
    {Key{'j'}, Crash},
    {Key::F5, Layouts::ReadAgain},
};

// The pace is set again on each step while the key is held, and goes back to 1 on release. With
// both keys held PageDown wins, because it is asked last. Letting go of PageDown then gives 1 for
// that step and 10 from the next one.
void ChangeSpeedWhileHeld(Key key, float scale) {
  if (DeveloperKeys::Held(key)) Time::SetPace(scale);
  if (DeveloperKeys::Released(key)) Time::SetPace(1);
}

}  // namespace

void DebugKeys::OnStep() {
  // Ends the step, so neither the table nor the speed keys are looked at in it.
  if (DeveloperKeys::Pressed(Key{'7'})) return GiveFood();
  for (const auto& [key, act] : Actions) {
    if (DeveloperKeys::Pressed(key)) act();
  }
  ChangeSpeedWhileHeld(Key::PageUp, 10);
  ChangeSpeedWhileHeld(Key::PageDown, 0.02f);
}

}  // namespace omnira
