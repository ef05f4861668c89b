#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"
#include "missions/records/MessageIdentity.h"

namespace omnira {

struct MessageBase;
struct MotdGrant;

// Chooses whose letter comes to the mailbox next. Whoever gets a letter posts it.
class MissionGenerator final : public Manager<MissionGenerator> {
 public:
  using Letter = std::shared_ptr<MessageBase>;

  // Whatever letter the mailbox has room for now, by chance.
  Letter GenerateMessage();
  // Rolls each time whether there is room for a second task.
  bool IsItOKToGenerateThisMessage(MessageIdentity kind) const;
  // Whether a letter of that kind sets a task.
  static bool IsPersistentMission(MessageIdentity kind);

  std::vector<Letter> GenerateFirstTutorialMessages();
  // These post their letters themselves.
  void GenerateRewardMessageForCompletedQuest(const MessageBase& quest);
  void GenerateMotd(const MotdGrant& motd);

  static std::string CreateNiceFormatForBlurbAndDirective(std::string_view blurb, std::string directive);
};

}  // namespace omnira
