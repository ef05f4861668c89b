/*
 * Makes a new notice on the flasher canvas with each call, fills in its text, shows it briefly and
 * plays a sound.
 */
#include "shell/dialogs/SmallTopNotification.h"

#include <utility>

#include "engine/ui/Layouts.h"
#include "shell/dialogs/Notices.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/Bossman.h"

namespace omnira {

void SmallTopNotification::SelfInstantiateAndGoWithText(std::string txt, float timeMod) {
  auto& notice = Layouts::Make<SmallTopNotification>(Bossman::Get()->FlasherCanvas.Get());
  notice.TheText->SetText(std::move(txt));
  // Only the first time scales: a timeMod of 2 gives 1.6 and still 0.2.
  Notices::ShowBriefly(notice, timeMod * 0.8f, 0.2f);
  Jukebox::Get()->Play("Puzzle_Game_Affirmation_Dry_Metal_UI_Button_1");
}

}  // namespace omnira
