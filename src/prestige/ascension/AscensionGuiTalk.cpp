/*
 * Plays the ascension after the last page: darkness, a text, a talk line by line, then the change
 * of the player's data. DoTheAscension waits for FirstAscension, which waits for each line of the
 * talk, so the press block in the outer routine's frame lasts throughout. The final line alone is
 * started without waiting, and ResetAndLoad cuts in while it is still up.
 */
#include <string_view>

#include "foundation/Texts.h"
#include "prestige/ascension/AscensionGui.h"
#include "prestige/ascension/NewLifetime.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Jukebox.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"
#include "state/saves/SaveGameManager.h"

// The ascension itself: the lights go out, and the player overhears a talk.
namespace omnira {
namespace {

// DoSay picks the sayer by comparing with these names, and one it doesn't know ends up at
// ErinSayer.
constexpr char Erin[] = "Erin", Host[] = "The Host", Salvatore[] = "Salvatore";

struct Line {
  const char *Speaker, *Words;  // "{0}" is the visitor
};
constexpr Line Talk[] = {
    {Erin, "Unusual readings from Visitor {0}"},
    {Host, "Anything to worry about?"},
    {Erin, "Hmm. I'm not sure"},
    {Host, "Salv?"},
    {Salvatore, "It looks like visitor {0} is operating beyond expected parameters"},
    {Erin, "Any cascade risk?"},
    {Salvatore, "Almost certainly not, but I can't rule it out either"},
    {Host, "Alright. Reset the Island."},
    {Salvatore, "Canvas manager online, Rerav message sent. Preparing Omnira Gui"},
    {Host, "No Salv, Full Reset."},
    {Erin, "That seems extreme"},
    {Host, "I know Erin, but what else can we do?"},
    {Erin, "..."},
    {Erin, "What if..."},
    {Erin, "What if we go ahead with the ascension"},
    {Erin, "but deploy The Idol?"},
    {Host, "Salv?"},
    {Salvatore, "It's technically ready, but not fully tested, I vote no."},
    {Host, "Erin?"},
    {Erin, "It'll buy us some time, then we can figure this out"},
    {Host, "..."},
    {Host, "..."},
    {Host, "..."},
    {Host, "Ok. Let's do it. Ops, make it happen"},
};

}  // namespace

Routine AscensionGui::DoTheAscension() {
  stage_ = Stage::Ascending;
  const PressBlock block = qzInputModule::Get()->BlockPresses();
  // Made transparent before VeryBlacker is activated, or it could flash up black ahead of its
  // fade.
  for (CanvasGroup* group : {VeryBlacker.Get(), ErinSayer.Get(), HostSayer.Get(), SalvSayer.Get()})
    group->SetAlpha(0);
  VeryBlacker->Object().SetActive(true);
  tween::FadeTo(VeryBlacker.Get(), 1, 1);
  co_await Seconds{1};
  co_await FirstAscension();
}

Routine AscensionGui::FirstAscension() {
  Jukebox::Get()->CueScience();
  tween::VolumeTo(Jukebox::Get()->DroneSource.Get(), 0, 2);
  co_await Seconds{3};
  OmniraText->SetActive(true);
  co_await Seconds{3};
  OmniraText->SetActive(false);
  co_await Seconds{3};

  const std::string visitor = ThePlayer::Get()->data.id.substr(0, 7);
  for (const Line& line : Talk)
    co_await DoSay(line.Speaker, ReplaceAll(line.Words, "{0}", visitor), Ease::Linear, 1);
  // Not awaited: 26 characters with a bonusTime of 5 type for about 4.3 seconds after the 0.7
  // delay, so the reset at 3.6 seconds comes before they are done. OutExpo shows most of them
  // early.
  Start(DoSay(Salvatore, "Aye. Full reset in 3..2..1", Ease::OutExpo, 5));
  co_await Seconds{3.6};
  rgber->SetActive(true);
  ResetAndLoad();
}

Routine AscensionGui::DoSay(std::string speaker, std::string sayText, Ease ease, float bonusTime) {
  const Ref<CanvasGroup> sayer = (speaker == Host        ? HostSayer
                                  : speaker == Salvatore ? SalvSayer
                                                         : ErinSayer)
                                     .Get();
  Label* label = &sayer->Object().GetBelow<Label>();
  tween::Kill(label);
  FadeIn(*sayer, 0.3f);

  label->SetText("<b>" + speaker + "</b>\n<size=90%><i>" + sayText + "</i></size>");
  // The name and its line break show at once and only the words are typed: for "Erin" the count
  // starts at 5. The tags are left out of it.
  const int nameLine = int(speaker.size()) + 1;
  const float typingSeconds = bonusTime * float(sayText.size()) / 30;
  label->SetVisibleCharacters(nameLine);
  tween::ShowCharactersTo(label, nameLine + int(sayText.size()), typingSeconds).Delay(0.7f).With(ease);
  // Thirty characters at a bonusTime of 1 type for 1 second and, with the delay, are done at 1.7;
  // the wait of 3.9 leaves 2.2 to read them.
  co_await Seconds{typingSeconds * 1.4 + 2.5};
  // Not waited for, so the next line can begin during this fade.
  tween::FadeTo(sayer.Get(), 0, 0.3f).Delay(0.3f);
}

void AscensionGui::ResetAndLoad() {
  // The order matters: pending gains are settled while the old data still stands, Archive gets
  // that data before it is replaced, and From has finished reading it when the assignment happens.
  PendingGains::Get()->PayAll();
  PlayerData& data = ThePlayer::Get()->data;
  NewLifetime::Archive(data);
  data = NewLifetime::From(data, SelectedCarryOvers);
  SaveGameManager::Get()->MoveOnWith(data, "TakeoffScene");
}

}  // namespace omnira
