#pragma once

#include <memory>

namespace omnira {
struct MessageBase;
}  // namespace omnira

// Rerav's offer of an Omnira reset.
namespace omnira::ReravLetters {

// The answer to his second thoughts.
inline constexpr char NothingToAnswer[] = "Hmm";

enum class ReravReccomendationLevel : int { No = 0, Maybe = 1, Yes = 2, VeryYes = 3 };

// By how many cards the points of this run would buy.
ReravReccomendationLevel GetReravReccomendationLevel();
// Whether he writes after this cast: some casts after his last letter, and from time to time to a new player
// who has come far or plays for long.
bool IsDue();
bool IsPesterDue();
// The offer, or his second thoughts. Either puts off his next letter.
std::shared_ptr<MessageBase> GenerateReravPrestige();

}  // namespace omnira::ReravLetters
