/*
 * Gives mailbox tests a running game, short ways to the objects they need and the taps of a
 * player. The constructor opens the game before it clears the quest, as there has to be a state to
 * clear. Read then takes a letter the whole way: it is added to the mailbox, and the main button
 * is tapped to show it.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "GameFixture.h"
#include "Shortcuts.h"
#include "foundation/definitions/Database.h"
#include "missions/mailbox/GiftLetters.h"
#include "missions/mailbox/MessageController.h"
#include "missions/mailbox/MessageTickerMessage.h"
#include "missions/mailbox/MissionGenerator.h"
#include "pets/records/PetStatus.h"

namespace omnira {

// A player of ten casts with an empty mailbox and no quest.
class MailFixture : public GameFixture {
 protected:
  using Letter = MissionGenerator::Letter;

  MailFixture() {
    Open("cast-ten");
    Data().ActiveQuest = nullptr;
  }

  static ThePlayer& Me() { return *ThePlayer::Get(); }
  static MessageController& Mailbox() { return *MessageController::Get(); }
  static MissionGenerator& Writer() { return *MissionGenerator::Get(); }
  static MessageTickerMessage& View() { return *MessageTickerMessage::Get(); }
  static std::vector<Letter>& Letters() { return Data().ActiveMessages; }
  static Letter Tip(std::string_view words) { return GiftLetters::GenerateZazudevodProtip(words); }
  // Neither lookup is checked, so the widget must exist and have a label below it.
  static std::string TextOf(std::string_view widget) {
    return SceneObject::FindByName(widget)->FindBelow<Label>(true)->Text();
  }
  // No income gets between a test and the gold that it counts.
  static void StopIncome() {
    for (const auto& [name, status] : Data().PetStatuses) status->TimeUntilNextCurrencyGenerationEvent = 1e6f;
  }

  void Tap(std::string_view button) {
    // The wait comes before the tap and not after it, so a test that needs the effect to settle
    // must wait for itself.
    Seconds(0.5);
    Player.Tap(button);
  }
  void OpenMailbox() { Tap("MessageController/MainButton"); }
  void Read(Letter letter) {
    Mailbox().AddMessage(std::move(letter));
    OpenMailbox();
  }
};

}  // namespace omnira
