#pragma once

#include <memory>
#include <string>

#include "engine/ui/LayoutGroup.h"
#include "foundation/Prelude.h"
#include "missions/mailbox/ItemDefinerPair.h"
#include "missions/mailbox/MessageRewardDisplay.h"
#include "pets/island/PetView.h"
#include "shell/screens/Screen.h"
#include "upgrades/cards/ShopOptionPanel.h"

namespace omnira {

struct LetterRewards;
struct MessageBase;
struct PotionTemplate;

// The open letter: who writes, what is asked and what is given. It carries out what the player answers.
// `MessageController` opens it, fills it and closes it.
class MessageTickerMessage final : public Screen<MessageTickerMessage> {
 public:
  static constexpr int HiddenItemIndex = 3;

  ButtonWidget MessageActionButton{this, "MessageActionButton", &MessageTickerMessage::MessageAction};
  // In its place where the letter may be declined.
  ButtonWidget AffirmButton{this, "AffirmButton", &MessageTickerMessage::AffirmClick};
  ButtonWidget NegatoryButton{this, "NegatoryButton", &MessageTickerMessage::NegatoryClick};
  std::shared_ptr<MessageBase> MyDisplayedMessage;

  void ShowYourselfYouCoward();
  void CloseClick() override;
  void GenericDefinerBasedSync(std::shared_ptr<MessageBase> message);
  // Which of the waiting letters it is: arrows lead to those before and behind it.
  void ShowPlace(int index, int count);
  // The next letter takes the place of one that was answered.
  void TurnOver();

  void MessageAction();
  void AffirmClick() { MessageAction(); }
  void NegatoryClick();
  // Whether the letter is still to be closed: an egg closes its own.
  bool ProcessClaimRewards(MessageBase& forMessage);
  void OmniraConfirmed();

  void OnStep() override;

 private:
  void DoClear();
  void ShowAuthor(const MessageBase& letter);
  void ShowLines(const MessageBase& letter);
  void ShowSingleLine(const MessageBase& letter);
  void ShowCounts(const MessageBase& letter);
  void ShowButtons(const MessageBase& letter);
  void SyncActionButton(const MessageBase& letter);
  void FitPaper();
  void PreviousClick();
  void NextClick();

  bool TakesAnswer() const;
  static bool WaitsForAd(const MessageBase& letter);
  void AcceptQuest(std::shared_ptr<MessageBase> quest);
  void AskAboutOmnira();
  void DeclineOmnira();
  void AskForPotionAd(const PotionTemplate& potion);
  void BurstFromButton(const LetterRewards& rewards);
  void SendCardToIsland();
  void SendToInventory(const Image& image);
  void JustDisappear(const Image& image);

  Widget<Rectangle> Paper{this, "Paper"};
  Widget<LayoutGroup> Body{this, "Body"};
  Widget<SceneObject> Header{this, "Header"};
  Widget<Image> AuthorImage{this, "AuthorImage"}, BigCentralImage{this, "BigCentralImage"};
  Widget<PetView> PetrigParent{this, "PetrigParent"};
  Widget<Label> UpperPanelText{this, "UpperPanelText"}, CenterTextArea{this, "CenterTextArea"};
  Widget<Label> LowerPanelText{this, "LowerPanelText"}, DefinerTopText{this, "DefinerTopText"};
  Widget<SceneObject> SingleDefinerParent{this, "SingleDefinerParent"};
  Widget<ItemDefinerPair> SinglePair{this, "SinglePair"};
  Widget<MessageRewardDisplay> SingleDefinerReward{this, "SingleDefinerReward"};
  Widget<SceneObject> MultiDefinerParent{this, "MultiDefinerParent"};
  Widgets<ItemDefinerPair> MultiPairs{this, "MultiPair"};
  Widget<MessageRewardDisplay> MultiDefinerReward{this, "MultiDefinerReward"};
  Widget<ShopOptionPanel> CardDefiner{this, "CardDefiner"};
  ButtonWidget LeftButton{this, "LeftButton", &MessageTickerMessage::PreviousClick};
  ButtonWidget RightButton{this, "RightButton", &MessageTickerMessage::NextClick};

  double takesAnswersFrom_ = 0;  // real seconds
};

}  // namespace omnira
