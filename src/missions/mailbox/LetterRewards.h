#pragma once

namespace omnira {

struct MessageBase;
struct MessageRewardDefinition;

// What answering a letter takes from the player and gives, whatever is shown of it.
namespace LetterRewards {

void TakeDeliveries(const MessageBase& letter);
// All but eggs and potions, which have to be hatched or earned first. Of currencies only gold and tickets.
void Pay(const MessageRewardDefinition& reward);

}  // namespace LetterRewards
}  // namespace omnira
