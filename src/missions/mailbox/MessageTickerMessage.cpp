// How a letter is laid out.
#include "missions/mailbox/MessageTickerMessage.h"

#include <algorithm>

#include "engine/tween/Tween.h"
#include "foundation/Decoration.h"
#include "foundation/NumberTexts.h"
#include "foundation/definitions/Database.h"
#include "missions/mailbox/MessageController.h"
#include "missions/records/MessageBase.h"
#include "shell/ads/AdManager.h"

namespace omnira {
namespace {

// Empty lines at a text's ends only make room, which the letter does by itself.
std::string Trimmed(std::string text) {
  // "\n\nHi\n" becomes "Hi". A text of nothing but line breaks is emptied here; the search below
  // then finds nothing, and npos + 1 wraps to 0, which erases harmlessly from the start.
  text.erase(0, text.find_first_not_of('\n'));
  text.erase(text.find_last_not_of('\n') + 1);
  return text;
}

void SetTextIfSet(Label& label, const std::string& text) {
  label.Object().SetActive(!text.empty());
  label.SetText(Helpers::OutlineStyles(Trimmed(text)));
}

Label& WordsOn(const Button& button) {
  return button.Object().GetBelow<Label>(true);
}

// Null stands for no reward, as SyncToReward expects. The pointer leads into the letter and is
// good only as long as the letter is.
const MessageRewardDefinition* RewardOf(const MessageBase& letter) {
  return letter.RewardDefinion ? &*letter.RewardDefinion : nullptr;
}

// A potion is the one reward that is paid for with an ad; the button's look, the ad's loading and
// the wait for it all hang on this.
bool CostsAd(const MessageBase& letter) {
  return letter.RewardDefinion && letter.RewardDefinion->RewardType == MessageRewardType::Potion;
}

}  // namespace

void MessageTickerMessage::ShowYourselfYouCoward() {
  BaseUI::ShowYourselfYouCoward();
  // A freshly opened letter takes answers at once; only TurnOver sets a delay.
  takesAnswersFrom_ = 0;
  SceneObject& paper = Paper->Object();
  // Finishes a movement still under way, which would otherwise go on shifting the paper after it
  // is placed at its start.
  tween::Complete(&paper);
  paper.SetLocalPosition({0, -700});
  tween::MoveLocalYTo(&paper, 0, 0.4f).With(Ease::OutBack).RealTime();
}

void MessageTickerMessage::CloseClick() {
  // Goes through the controller, which also clears read letters and brings the button back, before
  // the screen itself is hidden.
  MessageController::Get()->HideYourselfYouBraver();
}

void MessageTickerMessage::TurnOver() {
  // The second half of a double tap is not meant for a letter that nobody has read.
  constexpr double ShortestLookSeconds = 0.3;
  // In real seconds: turned over at 10.0, the mark is 10.3.
  takesAnswersFrom_ = Time::Real() + ShortestLookSeconds;
  tween::PunchScale(&Paper->Object(), {0.7f, 0.7f}, 0.2f).RealTime();
}

void MessageTickerMessage::ShowPlace(int index, int count) {
  // The first of three letters has only the right arrow, the last only the left, and a single one
  // has neither.
  LeftButton->Object().SetActive(index > 0);
  RightButton->Object().SetActive(index + 1 < count);
}

void MessageTickerMessage::PreviousClick() {
  // Completing the punch first also keeps it from overwriting the scale that FitPaper sets.
  tween::Complete(&Paper->Object());  // the next letter may be of another size
  MessageController::Get()->PreviousMessage();
}

void MessageTickerMessage::NextClick() {
  tween::Complete(&Paper->Object());
  MessageController::Get()->NextMessage();
}

void MessageTickerMessage::DoClear() {
  Header->SetActive(false);
  for (const Label* text : {UpperPanelText.Get(), LowerPanelText.Get()}) text->Object().SetActive(false);
}

// Fills the whole paper from one letter. The goal is checked before anything is drawn, so that
// counts and buttons agree with it, and the paper is fitted last, because its height depends on
// which parts are shown by then. The letter is kept, since OnStep refreshes it while it is open.
void MessageTickerMessage::GenericDefinerBasedSync(std::shared_ptr<MessageBase> message) {
  MyDisplayedMessage = std::move(message);
  MessageBase& letter = *MyDisplayedMessage;
  letter.CheckPerformanceValidity();

  DoClear();
  Header->SetActive(!letter.MainMessageHeader.empty());
  Header->GetBelow<Label>(true).SetText(letter.MainMessageHeader);
  SetTextIfSet(*UpperPanelText, letter.UpperText);
  SetTextIfSet(*CenterTextArea, letter.CentralText);
  SetTextIfSet(*LowerPanelText, letter.LowerMessageText);
  // The parent is switched along with the picture, which is set only if there is a name.
  BigCentralImage->Object().Parent()->SetActive(!letter.CentralImageName.empty());
  if (!letter.CentralImageName.empty()) BigCentralImage->SetPicture(letter.CentralImageName);
  ShowAuthor(letter);
  ShowLines(letter);
  ShowButtons(letter);
  FitPaper();
}

void MessageTickerMessage::ShowAuthor(const MessageBase& letter) {
  const bool isFromPet = !letter.PetHint.empty();
  PetrigParent->Object().SetActive(isFromPet);
  AuthorImage->Object().SetActive(!isFromPet);
  // A pet's own view takes the place of the author's picture, so only one of the two is ever on.
  if (isFromPet)
    PetrigParent->Show(letter.PetHint);
  else
    AuthorImage->SetPicture(letter.AuthorHint.empty() ? "NoAuthorAvailable" : letter.AuthorHint);
}

void MessageTickerMessage::ShowLines(const MessageBase& letter) {
  const std::vector<MessageDefiner>& lines = letter.definers;
  const auto card = std::ranges::find(lines, DefinerType::Card, &MessageDefiner::DefinerType);
  const bool hasCard = card != lines.end();
  // A farewell from a pet counts as single however many lines it has, and only its first is shown.
  // One card alone is neither single nor multi: it has the card panel to itself.
  const bool isMulti = lines.size() > 1 && letter.identity != MessageIdentity::PetFarewell;
  const bool isSingle = !lines.empty() && !isMulti && !hasCard;
  SetTextIfSet(*DefinerTopText, isSingle || isMulti ? letter.DefinerTopText : "");
  SingleDefinerParent->SetActive(isSingle);
  MultiDefinerParent->SetActive(isMulti);
  CardDefiner->Object().SetActive(hasCard);

  if (hasCard) {
    CardDefiner->ShowWithoutButton(Database::Get()->GetUpgradeByName(card->StringHint));
  }
  if (isSingle) ShowSingleLine(letter);
  if (!isMulti) return;
  // Three lines show three pairs; any other number from two up shows two. So the pairs shown never
  // outnumber the lines, which ShowCounts relies on when it indexes them.
  const std::size_t shown = lines.size() == 3 ? 3 : 2;
  for (std::size_t i = 0; i < MultiPairs.size(); ++i) {
    MultiPairs[i]->Object().SetActive(i < shown);
    MultiPairs[i]->LongTextInsteadOfMultiLine = true;
  }
  ShowCounts(letter);
  MultiDefinerReward->SyncToReward(RewardOf(letter));
}

void MessageTickerMessage::ShowSingleLine(const MessageBase& letter) {
  // A keepsake has no count, which is why ShowCounts passes over farewells.
  if (letter.identity == MessageIdentity::PetFarewell) SinglePair->SyncToKeepsake(letter.definers.front());
  ShowCounts(letter);
  // With a reward the pair moves 150 to the left to make room for it; without one it sits in the
  // middle.
  SinglePair->Object().Get<Rectangle>().SetAnchoredPosition({letter.RewardDefinion ? -150.f : 0.f, 0});
  SingleDefinerReward->SyncToReward(RewardOf(letter));
}

// What each line asks for, and how much of it is there.
void MessageTickerMessage::ShowCounts(const MessageBase& letter) {
  // Goes by which parts ShowLines has switched on, so it can be called again on its own, as OnStep
  // does, but not before ShowLines has run for this letter.
  if (SingleDefinerParent->ActiveSelf() && letter.identity != MessageIdentity::PetFarewell)
    SinglePair->SyncDefiner(letter.definers.front());
  if (!MultiDefinerParent->ActiveSelf()) return;
  for (std::size_t i = 0; i < MultiPairs.size(); ++i)
    if (MultiPairs[i]->Object().ActiveSelf()) MultiPairs[i]->SyncDefiner(letter.definers[i]);
}

void MessageTickerMessage::ShowButtons(const MessageBase& letter) {
  // Without a button text there is no button at all. Otherwise it is either the one action button
  // or the pair to accept and decline.
  const bool hasAction = !letter.ActionButtonText.empty();
  MessageActionButton->Object().SetActive(hasAction && !letter.Declinable);
  AffirmButton->Object().SetActive(hasAction && letter.Declinable);
  NegatoryButton->Object().SetActive(hasAction && letter.Declinable);
  WordsOn(*NegatoryButton)
      .SetText(Helpers::OutlineStyles("No thanks\n<style=Gold>+" +
                                      Helpers::StringFormatBigNumber(letter.DeclineValue) + "</style>"));

  Button& action = letter.Declinable ? *AffirmButton : *MessageActionButton;
  action.Object().Get<Image>().SetPicture(CostsAd(letter) ? "BlueButton" : "MainButton");
  WordsOn(action).SetText(letter.ActionButtonText);
  // Asked for as soon as the letter is shown, so that the ad has time to load before the player
  // presses.
  if (CostsAd(letter)) AdManager::Get()->Prepare(AdPlacements::ZivodezPotion);
  SyncActionButton(letter);
}

void MessageTickerMessage::SyncActionButton(const MessageBase& letter) {
  Button& action = letter.Declinable ? *AffirmButton : *MessageActionButton;
  // A quest can be accepted before its goal is met; other letters have to wait for theirs. A
  // potion letter needs an available ad as well.
  const bool canAct = (letter.HasCompletedPerformanceGoal || letter.IsQuest) && !WaitsForAd(letter);
  action.SetInteractable(canAct);
  WordsOn(action).SetColor(canAct ? Color{1, 1, 1, 1} : Color{0.8f, 0.8f, 0.8f, 1});
}

// Asking for an ad that isn't there would use the letter up for nothing.
bool MessageTickerMessage::WaitsForAd(const MessageBase& letter) {
  return CostsAd(letter) && !AdManager::Get()->CouldReward(AdPlacements::ZivodezPotion);
}

// Boxes, bubbles and furniture that are collected by themselves go on under it.
void MessageTickerMessage::OnStep() {
  // The last letter is still held after closing, so the controller is asked whether one is open.
  if (!MyDisplayedMessage || !MessageController::Get()->IsExpanded()) return;
  MyDisplayedMessage->CheckPerformanceValidity();
  // Only counts and the action button are refreshed each step; texts, reward and paper size stay
  // as GenericDefinerBasedSync left them.
  ShowCounts(*MyDisplayedMessage);
  SyncActionButton(*MyDisplayedMessage);
}

// As long as what is written on it, and smaller where that is more than the screen holds.
void MessageTickerMessage::FitPaper() {
  constexpr float RoomForHeaderAndButtons = 280, RoomAround = 80;
  // Laid out first, or the size read next would be that of the previous letter.
  Body->Rearrange();
  const float height = Body->Object().Get<Rectangle>().Size().Y + RoomForHeaderAndButtons;
  Paper->SetSize({Paper->Size().X, height});
  const float room = Object().Get<Rectangle>().Size().Y - RoomAround;
  // A body of 520 makes the paper 800 high. On a screen of 680 there is room for 600, so it
  // shrinks to 0.75; with room to spare it stays at 1 and is never enlarged.
  Paper->Object().SetLocalScale(std::min(1.f, room / height));
}

}  // namespace omnira
