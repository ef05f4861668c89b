#include "upgrades/dormant/SwitchboardPanel.h"

#include <algorithm>

#include "foundation/Texts.h"
#include "foundation/Transforms.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "upgrades/records/SwitchboardDefinition.h"

namespace omnira {
namespace {

// From the middle to each button. The options of the combo priority are mostly tags, which take no room.
float ButtonDistance(const SwitchboardDefinition& choice) {
  if (Contains(choice.MainHeader, "Combo Priority")) return 240;
  std::size_t letters = 1;
  for (const SwitchboardOption& option : choice.MyOptions)
    letters = std::max(letters, option.OptionDisplayName.size());
  return float(11 * letters + 85);
}

// The save may name an option that is gone.
int Wrapped(int option, const SwitchboardDefinition& choice) {
  const int count = int(choice.MyOptions.size());
  return (option % count + count) % count;
}

}  // namespace

void SwitchboardPanel::SyncTo(int id) {
  SyncedDefinition = Database::Get()->SwitchboardTemplates.At(id);
  const SwitchboardDefinition& choice = *SyncedDefinition;
  HeaderText->SetText(choice.MainHeader);
  ActiveText->SetText(
      choice.MyOptions[Wrapped(ThePlayer::Get()->GetSwitchboardStatus(id), choice)].OptionDisplayName);
  SetLocalX(PreviousButton->Object(), -ButtonDistance(choice));
  SetLocalX(NextButton->Object(), ButtonDistance(choice));
}

void SwitchboardPanel::StepBy(int options) {
  ThePlayer& player = *ThePlayer::Get();
  const int id = SyncedDefinition->SwitchboardID;
  player.data.SwitchboardStati.Set(id, Wrapped(player.GetSwitchboardStatus(id) + options, *SyncedDefinition));
  SyncTo(id);
  player.Flush();
}

}  // namespace omnira
