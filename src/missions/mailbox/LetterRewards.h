#pragma once

namespace omnira {

struct MessageBase;
struct MessageRewardDefinition;

// What answering a letter takes from the player and gives, whatever is shown of it.
namespace LetterRewards {

// The reward that is told in words alone, and makes the island larger.
inline constexpr char HabPlatform[] = "Hab Platform";

void TakeDeliveries(const MessageBase& letter);
// All but eggs and potions, which have to be hatched or earned first. Of currencies only gold and tickets.
void Pay(const MessageRewardDefinition& reward);

}  // namespace LetterRewards
}  // namespace omnira
