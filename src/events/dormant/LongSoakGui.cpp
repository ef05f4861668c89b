/*
 * Plays a fixed sequence of picks on a screen with three options, a name, a description and a
 * final button. ShowYourself resets it and makes the first offer; each MakeNextPick then starts a
 * routine for the next entry of the script, which clears the options, shows the new texts and
 * makes the following offer. The entry without an instruction ends the sequence and brings up the
 * button, whose click closes the screen and reports back through FinishedCallback.
 */
#include "events/dormant/LongSoakGui.h"

#include <utility>

#include "engine/scene/Log.h"
#include "engine/tween/Tween.h"
#include "foundation/definitions/Database.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Pulse.h"
#include "shell/screens/ScreenStack.h"

namespace omnira {
namespace {

// Which option is taken, what that makes of the pot, and what is offered next.
struct Pick {
  // A position in OptionButtons, so it must be 0, 1 or 2.
  std::size_t Chosen;
  const char *Name, *Description;
  const char* Instruction = nullptr;
  std::array<const char*, 3> Offers{};
};
// Each Chosen refers to the offer made before its entry, not to the Offers beside it. The first
// entry's 0 takes "Hab Module" from ShowYourself, and the second's 2 takes "Food: Pizza" from the
// first. Changing the order of an offer therefore means changing Chosen in the entry after it.
constexpr Pick Script[] = {
    {0,
     "<style=Space>Space</style> Soak Pot",
     "- Collect in <#AFA>4 Hours</color>\n"
     "- Contains <style=Space>Space</style> Treasures\n"
     "- Boxes have <#AFA>52%</color> more items inside",
     "Select Jig:",
     {"Flag", "Gamma Ray", "Food: Pizza"}},
    {2,
     "<style=Space>Space</style> Soak Pot of Friends",
     "- Collect in <#AFA>10 Hours</color>\n"
     "- Contains <style=Space>Space</style> Treasures\n"
     "- Boxes have <#AFA>73%</color> more items inside\n"
     "- Contains a Pet Egg",
     "Select Catalyst: (1/3)",
     {"Berry", "Lightning Bolt", "Comic"}},
    {1,
     "Fast <style=Space>Space</style> Soak Pot of Friends",
     "- Collect in <#AFA>2 Hours</color>\n"
     "- Contains <style=Space>Space</style> Treasures\n"
     "- Boxes have <#AFA>73%</color> more items inside\n"
     "- Contains a Pet Egg",
     "Select Catalyst: (2/3)",
     {"Diamond", "Ooze", "Comet"}},
    {0,
     "<#0AF>Fast <style=Space>Space</style> Soak Pot of Radozi and Friends</color>",
     "- Collect in <#AFA>3 Hours</color>\n"
     "- Contains <style=Space>Space</style> Treasures\n"
     "- Boxes have <size=110%><#AFA>83%</color></size> more items inside\n"
     "- Contains a Pet Egg\n"
     "-Contains <style=Ticket>10 Tickets</style>",
     "Select Catalyst: (3/3)",
     {"Firefly", "Hourglass", "Hot Chocolate"}},
    {1, "<#0AF>Rich Fast <style=Space>Space</style> Soak Pot of Radozi and Friends</color>",
     "- Collect in <#AFA>4 Hours</color>\n"
     "- Contains <style=Space>Space</style> Treasures\n"
     "- Boxes have <size=130%><#AFA>183%</color></size=140%> more items inside\n"
     "- Contains a Pet Egg\n"
     "- Contains <style=Ticket>10 Tickets</style>"},
};

}  // namespace

void LongSoakGui::OnFirstRun() {
  // An item on the first button means that an offer was already made, which a second ShowYourself
  // would start over.
  if (!OptionButtons[0]->SyncedLit) ShowYourself();
}

void LongSoakGui::OnStep() {
  if (DeveloperKeys::Pressed(Key{';'})) MakeNextPick();
}

void LongSoakGui::ShowYourself() {
  ScreenStack::Open(*this);
  picks_ = 0;
  DeployButton->Object().SetActive(false);
  for (const auto& option : OptionButtons) option->BeginHidden();
  Offer("Select Lure:", {"Hab Module", "Bug", "Sprinkles"});
}

void LongSoakGui::Offer(const char* instruction, const std::array<const char*, 3>& items) {
  InstructionText->SetText(instruction);
  // The options appear one after another, at 0, 0.1 and 0.2 seconds. Each name must be one the
  // database knows as an item.
  for (std::size_t place = 0; place < items.size(); ++place)
    OptionButtons[place]->DisplayWithLit(Database::Get()->GetLootItemByName(items[place]),
                                         0.1f * float(place));
}

void LongSoakGui::MakeNextPick() {
  // The count goes up as the routine starts, so every press takes a new entry; once it is 5,
  // further presses do nothing.
  if (picks_ < std::size(Script)) Start(PlayPick(picks_++));
}

Routine LongSoakGui::PlayPick(std::size_t number) {
  const Pick& pick = Script[number];
  for (const auto& option : OptionButtons) {
    if (option == OptionButtons[pick.Chosen])
      option->DisappearChosen(Pot->Position());
    else
      option->DisappearUnselected();
  }
  // As long as the chosen item's flight in DisappearChosen, so the texts change when it reaches
  // the pot.
  co_await Seconds{0.8};
  SoakName->SetText(pick.Name);
  SoakDescription->SetText(pick.Description);
  Punchy();
  co_await Seconds{0.2};
  // Only the last entry has no instruction; the others end here with a new offer.
  if (pick.Instruction) co_return Offer(pick.Instruction, pick.Offers);
  InstructionText->SetText("");
  DeployButton->Object().SetActive(true);
  Pulse{.Rest = 0.8f, .Peak = 1.1f, .Seconds = 0.6f}.Start(DeployButton->Object());
}

void LongSoakGui::Punchy() {
  tween::PunchScale(&SoakName->Object(), {1.2f, 1.2f}, 0.1f);
  tween::PunchScale(&SoakDescription->Object(), {0.1f, 0.1f}, 0.8f);
}

void LongSoakGui::DeployClick() {
  Jukebox::Get()->Play("smooth_button_click04");
  ScreenStack::Close(*this);
  // The callback is taken out before it runs. A new one that it sets for the next showing is kept,
  // and a later click doesn't run the old one again.
  std::exchange(FinishedCallback, {})();
  Log::Info("settings inactive");
}

}  // namespace omnira
