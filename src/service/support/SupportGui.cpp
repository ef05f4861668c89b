/*
 * Shows the support screen and runs its two recovery paths. A typed code either starts a walk
 * through the saves on this device or is looked up in support's store, where the answer may be
 * grants for the mailbox or a whole save to activate. RecoveryRoutine drives both, and recovery_
 * holds it so that hiding the screen can stop it. Dialogs report back through waitFlag, which the
 * listing waits on between files. The mail button packs the current player into a mail, or into a
 * file if the link would get too long.
 */
#include "service/support/SupportGui.h"

#include <algorithm>
#include <cctype>
#include <utility>
#include <vector>

#include "engine/device/Device.h"
#include "engine/input/Keyboard.h"
#include "engine/scene/Log.h"
#include "engine/store/KeyFiles.h"
#include "engine/ui/Rectangle.h"
#include "foundation/Configuration.h"
#include "foundation/Helpers.h"
#include "foundation/Texts.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "missions/mailbox/Grants.h"
#include "missions/mailbox/MessageController.h"
#include "service/SettingsGui.h"
#include "service/support/Recovery.h"
#include "service/support/SupportSaveDump.h"
#include "shell/ads/AdManager.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/dialogs/SingleOptionBox.h"
#include "shell/dialogs/YesNoBox.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/ScreenStack.h"
#include "state/player/ThePlayer.h"
#include "state/records/MaybePlayerData.h"
#include "state/saves/ReceivedSave.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {
namespace {

constexpr char NothingFound[] =
    "No recovery data found. Please contact Varnholt games with your support code";
constexpr char AskForCode[] = "Did support send you a code?";

// A desktop hands a link on as one argument of a program, which can't be longer than 128 KB.
constexpr std::size_t LongestDumpInLink = 120'000;

void WriteMail(const std::string& aboutSave) {
  const std::string body = "Heya, I'm having some problems with my game. " + aboutSave;
  // Only the length is logged, since the body may hold a whole save.
  Log::Info("mailito! " + PlainText(body.size()) + " characters");
  Device::Links().Open("mailto:" + Configuration::Get().SupportMailAddress +
                       "?subject=" + ThePlayer::Get()->data.id + "&body=" + body);
}

bool AsksForListing(std::string_view code) {
  // Only the typed code is lowered, so "DirBrowser" matches too. The parameter is an unsigned char
  // because tolower is undefined for negative values.
  return std::ranges::equal(code, std::string_view("dirbrowser"), {},
                            [](unsigned char c) { return char(std::tolower(c)); });
}

std::string Describe(const MaybePlayerData& file, const PlayerData* save) {
  std::string text = "Alright, I've got a file called " + file.fileName + '\n';
  // A length of -1 means that it couldn't be read. Otherwise it is given in thousands of bytes:
  // 2500 shows as 2.5.
  text += file.length == -1 ? "I wasn't able to get the file's length\n"
                            : "The file is " + PlainText(float(file.length) / 1000) + " kb in size\n";
  text += file.text.empty() ? "Weird, the file is empty\n"
                            : "the save string is " + PlainText(file.text.size()) + " characters\n";
  if (!save) return text + "An error occurred when I was trying to change it into playerdata";
  return text + "It's valid playerdata with an ID of " + save->id + ", Launches of " +
         PlainText(save->LifetimeCasts) + ", and League of " + save->League;
}

}  // namespace

void SupportGui::ShowYourselfYouCoward() {
  // lifted_ doubles as the sign that the screen is shown. A second run would find the highlighter
  // already off and overwrite wasPointing_ with false, and hiding would then not bring it back.
  if (lifted_) return;
  lifted_ = qzInputModule::Get()->PutBlocksAside();
  SceneObject& highlighter = TutorialAreaHighligher::Get()->Object();
  wasPointing_ = highlighter.ActiveSelf();
  highlighter.SetActive(false);
  const Configuration& configuration = Configuration::Get();
  SupportCodeText->SetText(ThePlayer::Get()->data.id);
  TypedText->SetText(AskForCode);
  // Without an address there is nobody to write to, and without a key no dump can be made: xorIt
  // takes the remainder by the key's length, which must not be 0.
  MailParent->SetActive(!configuration.SupportMailAddress.empty() &&
                        !configuration.SupportDumpScrambleKey.empty());
  // The window is 136 lower when the mail part is missing.
  Object().Get<Rectangle>().SetSize({800, MailParent->ActiveSelf() ? 1070.f : 934.f});
  BaseUI::ShowYourselfYouCoward();
}

void SupportGui::HideYourselfYouBraver() {
  // Taking lifted_ out gives up the screen's hold on the input and makes a second call return at
  // once, so the highlighter is restored just once for each showing.
  if (!std::exchange(lifted_, nullptr)) return;
  StopRecovery();
  TutorialAreaHighligher::Get()->Object().SetActive(wasPointing_);
  BaseUI::HideYourselfYouBraver();
}

void SupportGui::OnStep() {
  TicketText->SetText("<style=Ticket>" + PlainText(ThePlayer::Get()->data.BankedTickets) + "</style>");
}

void SupportGui::SettingsClick() {
  SettingsGui::Get()->ShowYourselfYouCoward();
}

void SupportGui::AdClick() {
  const auto regret = [this] { SimpleMessageBox("No ad available. Try again later"); };
  // The callback for a watched ad is empty; only a failure to show one gets a message.
  AdManager::Get()->ShowRewardedAdPlease({this, [] {}}, {this, regret}, AdPlacements::WelcomeBack);
}

void SupportGui::MailDevButtonClick() {
  const std::string dump =
      SupportSaveDump(ThePlayer::Get()->data, Configuration::Get().SupportDumpScrambleKey);
  if (!Helpers::IsAndroid && dump.size() > LongestDumpInLink) return MailAsFile(dump);
  WriteMail("I've put some save data at the bottom of this email, HTH!\n\n\n" + dump);
}

void SupportGui::MailAsFile(const std::string& dump) {
  constexpr char File[] = "save/support.txt";
  try {
    // Written before the mail opens, so the player is never asked to attach a file that couldn't
    // be stored.
    KeyFiles::Store(File, dump);
  } catch (const FileError& error) {
    Log::Warning(error.what());
    return SimpleMessageBox("The save data for your mail can't be written. Is the storage full?");
  }
  WriteMail("I've attached some save data to this email, HTH!");
  SimpleMessageBox("Please attach " + std::string(File) + " to your mail. It lies in\n" + KeyFiles::Folder());
}

void SupportGui::RecoveryClick() {
  // Two routines at once would fight over the keyboard and TypedText, so a new press replaces the
  // one that runs.
  StopRecovery();
  recovery_ = Start(RecoveryRoutine());
}

void SupportGui::StopRecovery() {
  recovery_.Stop();
  // A routine stopped while typing never reaches its own Keyboard::Close, so it is done here. Once
  // typing is over, isTyping_ is false and the keyboard is left alone.
  if (std::exchange(isTyping_, false)) Keyboard::Close();
}

Routine SupportGui::RecoveryRoutine() {
  // With developer keys on, a configured code skips the typing.
  std::string code = DeveloperKeys::AreOn() ? Configuration::Get().DevelopmentRecoveryCode : "";
  if (code.empty()) {
    Keyboard::Open();
    // Runs once a frame while the player types; the bar at the end of the text stands in for a
    // cursor.
    for (isTyping_ = true; Keyboard::Now() == Keyboard::State::Typing; co_await NextFrame{})
      TypedText->SetText(Keyboard::Text().empty() ? "Type it, then press Enter" : Keyboard::Text() + '|');
    const bool isDone = Keyboard::Now() == Keyboard::State::Done;
    // The state and the text are both read before the keyboard is closed.
    code = Keyboard::Text();
    Keyboard::Close();
    isTyping_ = false;
    TypedText->SetText(AskForCode);
    // Typing that ended in any state but Done stops here, with nothing saved or requested.
    if (!isDone) co_return;
  }
  // Both paths can end in another save taking over, so the present one is brought up to date
  // first.
  Recovery::SaveOwnPlayer();
  co_await (AsksForListing(code) ? SpecialSaveListing() : Recover(code));
}

// The code comes by value because the routine outlives the call that started it.
Routine SupportGui::Recover(std::string code) {
  const auto address = Recovery::AddressOf(code);
  if (!address) co_return SimpleMessageBox(NothingFound);

  Log::Info("request URL is " + PlainText(address->size()) + " characters");
  // Shared with the callback, so that an answer arriving after the routine was stopped still has a
  // place to go.
  const auto answer = std::make_shared<std::optional<HttpAnswer>>();
  Device::Http().Get(*address, {.Bytes = Recovery::MostBytes},
                     {this, [answer](HttpAnswer given) { *answer = std::move(given); }});
  Log::Info("sent request..");
  // The wait below ends only when the answer is there and this screen is on top, so that the
  // outcome doesn't open over another dialog.
  TypedText->SetText("Looking...");
  while (!*answer || !ScreenStack::IsOnTop(*this)) co_await NextFrame{};

  Log::Info("got response");
  TypedText->SetText(AskForCode);
  TakeAnswer(**answer);
}

// Tries the body as grants first and as a save second. An exception from the first attempt isn't
// the end but leads on to the second; only when both fail is the player told that nothing was
// found. A network error is just logged.
void SupportGui::TakeAnswer(const HttpAnswer& answer) {
  if (!answer.NetworkError.empty()) return Log::Info("no answer about a recovery: " + answer.NetworkError);
  Log::Info("got valid answer of " + PlainText(answer.Body.size()) + " bytes");
  try {
    // Nothing applied means nothing to show in the mailbox, so the screen stays open.
    if (Grants::Apply(answer.Body) == 0) return;
    HideYourselfYouBraver();
    return MessageController::Get()->ShowMailbox();
  } catch (const std::exception&) {
    Log::Info("motd fail..");
  }
  if (auto save = ReadReceivedSave(answer.Body)) return OfferSave(std::move(*save));
  Log::Info("save fail..");
  SimpleMessageBox(NothingFound);
}

void SupportGui::OfferSave(PlayerData save) {
  // The question outlives this call, so its callback shares ownership of the save.
  const auto offered = std::make_shared<const PlayerData>(std::move(save));
  YesNoBox::Ask(
      "Recovery savegame received. Activate?\n\nWARNING: THIS WILL OVERWRITE YOUR EXISTING SAVEGAME",
      {this, [this, offered] { MakeLive(*offered, {}); }});
}

Routine SupportGui::SpecialSaveListing() {
  const std::vector<MaybePlayerData> files = SaveGameManager::GetAllFilesInSaveDirectory();
  // Each box sets waitFlag and clears it when dismissed, so the files come one at a time.
  SimpleMessageBox("<size=80%>I've taken a look through the directory and found " + PlainText(files.size()) +
                   " save" + PluralS(files.size()));
  while (waitFlag) co_await NextFrame{};
  for (const MaybePlayerData& file : files) {
    auto save = ReadReceivedSave(file.text);
    // Kept as a member because LoadPending needs it after the press. It is null for a file that
    // can't be read, which then gets a plain message without the option to make it live.
    PendingData = save ? std::make_shared<const PlayerData>(std::move(*save)) : nullptr;
    const std::string text = Describe(file, PendingData.get());
    PendingData ? OptionBox(text) : SimpleMessageBox(text);
    while (waitFlag) co_await NextFrame{};
  }
}

void SupportGui::SimpleMessageBox(std::string text) {
  // Raised before the box opens, so a routine that checks it right after the call does wait.
  waitFlag = true;
  MessageBox::Tell("Notice", std::move(text), {this, [this] { waitFlag = false; }});
}

void SupportGui::OptionBox(std::string text) {
  waitFlag = true;
  SingleOptionBox::Get()
      ->Show()
      .WithHeader("Notice")
      .WithMessage(std::move(text))
      .WithOptionText("Make Live")
      .WithDefaultDisappearanceBehaviour(true)
      .WithDismissCallback({this, [this] { waitFlag = false; }})
      .WithOptionCallback({this, &SupportGui::LoadPending})
      .Execute();
}

void SupportGui::LoadPending() {
  MakeLive(*PendingData, "-ss");
}

void SupportGui::MakeLive(const PlayerData& save, std::string_view idEnding) {
  // Recovery::MakeLive takes its save by value, so PendingData or the offered save stays as it was
  // even if this fails.
  if (!Recovery::MakeLive(save, idEnding)) SimpleMessageBox(SaveGameManager::CouldNotBeginAgain);
}

}  // namespace omnira
