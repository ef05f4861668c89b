#pragma once

#include <memory>
#include <string_view>

namespace omnira {
struct AttractorData;
struct MessageBase;
struct PetStatus;
struct PetTemplate;
}  // namespace omnira

// What pets write when they come and go.
namespace omnira::VisitorLetters {

// From one of the pets that the attractor calls; none where all are here or on their way.
std::shared_ptr<MessageBase> GeneratePetArrival(const AttractorData& attractor);
std::shared_ptr<MessageBase> GeneratePetMessageReturning(const PetTemplate& rolledPet);
std::shared_ptr<MessageBase> GeneratePetMessageAsNovel(const PetTemplate& rolledPet);
// With a gift that grows with the visit.
std::shared_ptr<MessageBase> GeneratePetFarewell(std::string_view petName, const PetStatus& status);

}  // namespace omnira::VisitorLetters
