// What comes of accepting or declining a letter.
#include <algorithm>
#include <cmath>

#include "columns/loot/Coinsplosion.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/scene/Log.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "foundation/Numbers.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/Pointing.h"
#include "missions/mailbox/LetterRewards.h"
#include "missions/mailbox/MessageController.h"
#include "missions/mailbox/MessageTickerMessage.h"
#include "missions/mailbox/ReravLetters.h"
#include "missions/quests/ActiveQuestDisplay.h"
#include "missions/records/MessageBase.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "prestige/levels/PrestigeButton.h"
#include "prestige/reset/OmniraGui.h"
#include "session/input/InputManager.h"
#include "shell/ads/AdManager.h"
#include "shell/dialogs/YesNoBox.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/ScreenStack.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

// What hangs on a hook that is out would be lost with the run.
bool IsHookHome() {
  // The Omnira question passes this to WithYesWhile, so the yes hangs on the hook being home.
  return !PlayerActivity::IsCasting();
}

// Both ways of settling the Omnira question call this themselves before they go on. Only the
// refused no of a first offer leaves the box standing.
void CloseQuestion() {
  ScreenStack::Close(*YesNoBox::Get());
}

// The first offer can't be refused.
void Insist() {
  // Reuses the box that is already up and doesn't close it, so after this the yes is the one
  // answer left on it.
  YesNoBox& box = *YesNoBox::Get();
  box.WithMessage(
      "<font=qzBorder><color=#9d7fff>Omnira Points</color></font> are really good! They are the best way "
      "to progress");
  box.NegatoryButton->SetInteractable(false);
  // Tweens still running on the box are completed first, so that the punch starts from its settled
  // size.
  tween::Complete(&box.Object());
  tween::PunchScale(&box.Object(), {0.2f, 0.2f}, 0.4f);
  tween::PunchScale(&box.MessageMesh->Object(), {0.1f, 0.1f}, 0.6f);
  tween::ScaleTo(&box.NegatoryButton->Object(), 0.6f, 0.1f);
  tween::ScaleTo(&box.AffirmButton->Object(), 1.1f, 0.1f);
}

// Its looks above all screens, for so long.
SceneObject& LiftCopy(const SceneObject& original, float seconds) {
  // The copy is a separate object on the flasher canvas, so it can go on moving after the letter
  // it came from has closed. The given seconds must cover the longest tween plus its delay, or the
  // animation is cut off.
  SceneObject& copy = CopyInPlace(original, *Bossman::Get()->FlasherCanvas);
  DestroyAfter(copy, seconds);
  return copy;
}

}  // namespace

bool MessageTickerMessage::TakesAnswer() const {
  // Both answers pass through this check. The mailbox must be expanded and the moment in
  // takesAnswersFrom_ must have come, measured on Time::Real.
  return MessageController::Get()->IsExpanded() && Time::Real() >= takesAnswersFrom_;
}

void MessageTickerMessage::MessageAction() {
  // A pointer of its own keeps the letter alive to the end of this method. Its identity is still
  // read after ForceCloseViewedMessage, when MyDisplayedMessage may no longer be this letter.
  const std::shared_ptr<MessageBase> letter = MyDisplayedMessage;
  if (!TakesAnswer() || WaitsForAd(*letter)) return;
  // What is to be delivered may have been used up since the letter was opened.
  if (!letter->IsQuest && !letter->CheckPerformanceValidity()) return GenericDefinerBasedSync(letter);

  ThePlayer& player = *ThePlayer::Get();
  Jukebox::Get()->Play("smooth_button_click04");
  // Only the completion letter of a milestone moves on to the next one. The letter that sets the
  // milestone is a quest and goes to AcceptQuest.
  if (letter->IsMilestone() && letter->IsQuestCompletion) MessageController::Get()->GoNextMilestone();
  // Accepting a quest takes no deliveries and pays nothing. Its reward comes later, with the
  // letter that has IsQuestCompletion set.
  if (letter->IsQuest) return AcceptQuest(letter);
  if (letter->IsQuestCompletion) ActiveQuestDisplay::Get()->PendingCompletionCollected();
  if (letter->identity == MessageIdentity::PetMission) {
    player.IncrementSimpleMaximumStat("PetMissionsCompleted");
    player.IncrementSimpleMaximumStat(Counters::LifetimePetMissionsCompleted);
  }
  // The deliveries are taken before any reward is paid. The validity check above has already
  // turned back a letter that can't be fulfilled.
  LetterRewards::TakeDeliveries(*letter);

  // A returning pet's letter ends here: it claims no rewards and isn't closed by this method.
  if (letter->identity == MessageIdentity::ReturningPet) return;
  // A Rerav letter whose button says NothingToAnswer makes no offer, so it falls through to the
  // claim below and is closed like a plain letter.
  if (letter->identity == MessageIdentity::ReravPrestige &&
      letter->ActionButtonText != ReravLetters::NothingToAnswer)
    return AskAboutOmnira();
  // A false result means that an egg is being shown and the letter has already been consumed, so
  // it must not be closed a second time.
  if (ProcessClaimRewards(*letter)) MessageController::Get()->ForceCloseViewedMessage();
  // The phase runs through 0, 1, 2 and 3 and then starts over: from 3 it becomes (3 + 1) % 4 = 0.
  if (letter->identity == MessageIdentity::VevuriConstruction)
    player.SetSimpleStat(Counters::CurrentVevuriPhase,
                         (player.GetSimpleStat(Counters::CurrentVevuriPhase) + 1) % 4);
}

void MessageTickerMessage::NegatoryClick() {
  // Declining pays the letter's DeclineValue as banked gold. The value is read before the letter
  // is closed, while MyDisplayedMessage still points to it.
  if (!TakesAnswer()) return;
  ThePlayer::Get()->AddBankedGold(MyDisplayedMessage->DeclineValue, false);
  Jukebox::Get()->Play("smooth_button_click05");
  MessageController::Get()->ForceCloseViewedMessage();
}

void MessageTickerMessage::AcceptQuest(std::shared_ptr<MessageBase> quest) {
  // A milestone keeps the progress made before it was accepted, while any other quest starts its
  // count anew.
  if (!quest->IsMilestone()) quest->ResetPerformance();
  ActiveQuestDisplay::Get()->ReceiveNewQuest(quest);
  MessageController& mailbox = *MessageController::Get();
  // Most quests need no more than closing the letter. The named action leaves the mailbox first,
  // and only then unlocks the profile and points the player to it.
  if (quest->CustomAcceptAction != "PulseProfileButton") return mailbox.ForceCloseViewedMessage();

  mailbox.ConsumeThisMessageAndBugOutFromTheMailbox();
  Pointing::UnlockProfile();
  Pointing::LeadToProfile(Markers::CheevWorkflow);
}

void MessageTickerMessage::AskAboutOmnira() {
  // The box is closed before the reset begins, so the question doesn't stay over what follows.
  const auto accept = [this] {
    CloseQuestion();
    OmniraConfirmed();
  };
  YesNoBox& box = YesNoBox::Get()->Show();
  // The default disappearance is switched off because a no to the first offer must leave the box
  // up for Insist. The yes is recommended only to a player with no Omniras.
  box.WithBigSize(true)
      .WithMessage(
          "<size=110%>Return to the start?</size><size=70%>\n\n</size>You keep all your "
          "<font=qzBorder><#FFFF00>Pets</color></font>,  <font=qzBorder><color=#e89cff>Lifetime "
          "Upgrades</color></font> and <font=qzBorder><#44AAFF>Items</color></font> -- "
          "and get to spend your <font=qzBorder><color=#9d7fff>Omnira Points</color></font> on rare "
          "upgrades! Gold, launcher and furniture begin anew.")
      .WithYesReccomendation(ThePlayer::Get()->GetOmniras() == 0)
      .WithDefaultDisappearanceBehaviour(false)
      .WithYesCallback({this, accept})
      .WithYesWhile(IsHookHome)
      .WithNoCallback({this, &MessageTickerMessage::DeclineOmnira})
      .Execute();
  qzCanvasManager::Get()->ManageCanvas(box, true);
}

void MessageTickerMessage::DeclineOmnira() {
  // With no Omniras yet, a no is turned into Insist unless the tutorials are switched off. Any
  // other no closes the question and then the letter, and nothing is reset.
  if (ThePlayer::Get()->GetOmniras() == 0 && !LessonGates::KillTutorials()) return Insist();
  CloseQuestion();
  MessageController::Get()->ForceCloseViewedMessage();
}

void MessageTickerMessage::OmniraConfirmed() {
  // The mailbox is hidden before DoPrestige starts.
  MessageController::Get()->HideYourselfYouBraver();
  OmniraGui::Get()->DoPrestige();
}

// Starts the animations, pays the rewards and tells the caller whether it still has to close the
// letter. The pictures are copied first, while the letter is still on display.
bool MessageTickerMessage::ProcessClaimRewards(MessageBase& forMessage) {
  LetterRewards rewards = LetterRewards::In(forMessage);
  const Image& picture = *SinglePair->TheImage;
  if (!rewards.Items.empty()) SendToInventory(picture);
  // A picture without a reward behind it only swells and fades in place instead of flying off.
  if (!forMessage.RewardDefinion && picture.Object().Active()) JustDisappear(picture);
  if (rewards.Card) SendCardToIsland();
  BurstFromButton(rewards);
  if (rewards.Potion) AskForPotionAd(*rewards.Potion);
  rewards.Pay();
  // The flush comes after Pay so that it takes in the card just given.
  if (rewards.Card) ThePlayer::Get()->ForceFlush(false);
  if (!rewards.Egg) return true;

  // The next letter would hang half open behind the egg.
  MessageController& mailbox = *MessageController::Get();
  mailbox.ConsumeThisMessageAndBugOutFromTheMailbox();
  // ReadOn is handed over as the callback, so the mailbox goes on with its letters once the egg
  // animation calls back.
  EggHatchAnimator::Get()->RollAndShow(Database::Get()->GetLootItemByName(rewards.Egg->DisplayName),
                                       {&mailbox, &MessageController::ReadOn});
  return false;
}

void MessageTickerMessage::AskForPotionAd(const PotionTemplate& potion) {
  // Both last as long as the ad manager keeps its answers.
  const auto drink = [block = qzInputModule::Get()->BlockPresses(), time = Time::Hold(0.0001f)] {
    Jukebox::Get()->Play("Power Up Potion 4");
    ThePlayer::Get()->Flush();
  };
  const auto doWithout = [] { Log::Warning("Fail uh oh"); };
  // The drink callback only plays a sound and flushes. The potion itself travels to the ad manager
  // as the Reward, under the same name as the Offer.
  AdManager::Get()->ShowRewardedAdPlease(
      {this, drink}, {this, doWithout}, AdPlacements::ZivodezPotion,
      {.Reward = OwedGain{.Kind = GainKind::Potion, .Name = potion.PotionName},
       .Offer = Reminder({.Kind = GainKind::PotionOffer, .Name = potion.PotionName})});
}

// The burst banks a gold piece for each of its coins, on top of the reward.
void MessageTickerMessage::BurstFromButton(const LetterRewards& rewards) {
  // Tickets go before gold when a letter has both. Their coins follow the amount: 3.7 tickets give
  // 3 coins and 250 give 100. Gold of any positive amount bursts the full 100.
  constexpr int MostCoins = 100;
  const bool isTickets = rewards.Tickets > 0;
  if (!isTickets && rewards.Gold <= 0) return;
  // The burst starts from whichever of the two buttons is active on this letter.
  const Button& pressed = AffirmButton->Object().ActiveSelf() ? *AffirmButton : *MessageActionButton;
  Coinsplosion& burst = Coinsplosion::CreateOnScreen(pressed.Object().Position());
  if (isTickets) burst.SwitchToTickets();
  burst.Go(isTickets ? std::min(MostCoins, RoundToInt(std::trunc(rewards.Tickets))) : MostCoins);
}

void MessageTickerMessage::SendCardToIsland() {
  // The card grows for 0.2 seconds, then shrinks until 0.9. Its fade ends at 0.7, just before it
  // arrives at 0.8, and the 1.2 seconds of life outlast all of it.
  SceneObject& card = LiftCopy(CardDefiner->Object(), 1.2f);
  card.SetLocalScale(1.15f);
  tween::MoveTo(&card, PrestigeButton::Get()->CenterPoint->Position(), 0.8f).With(Ease::InBack);
  tween::ScaleTo(&card, 1.3f, 0.2f).With(Ease::OutSine);
  tween::ScaleTo(&card, 0.4f, 0.7f).With(Ease::InSine).Delay(0.2f);
  tween::FadeTo(&card.Get<CanvasGroup>(), 0, 0.3f).Delay(0.4f);
}

void MessageTickerMessage::SendToInventory(const Image& image) {
  // The last tween ends at 0.1 + 0.4 = 0.5 seconds, exactly the life of the copy. A longer shrink
  // needs a longer life here.
  SceneObject& copy = LiftCopy(image.Object(), 0.5f);
  tween::MoveTo(&copy, InputManager::Get()->ShopButton->Object().Position(), 0.3f);
  tween::FadeTo(&copy.Get<Image>(), 0, 0.3f).Delay(0.1f);
  tween::ScaleTo(&copy, 6, 0.1f).With(Ease::OutSine);
  tween::ScaleTo(&copy, 0, 0.4f).With(Ease::InSine).Delay(0.1f);
}

void MessageTickerMessage::JustDisappear(const Image& image) {
  SceneObject& copy = LiftCopy(image.Object(), 0.5f);
  tween::FadeTo(&copy.Get<Image>(), 0, 0.4f);
  tween::ScaleTo(&copy, 10, 0.4f).With(Ease::OutSine);
}

}  // namespace omnira
