#pragma once

#include <memory>

namespace omnira {
struct MessageBase;
}  // namespace omnira

// Letters that ask for something, and pay for it. Where nothing fits what a letter is about, there is none.
namespace omnira::TaskLetters {

// Deliveries. After three of Vevuri's comes the egg that was built from them.
std::shared_ptr<MessageBase> GeneratePetMission();
std::shared_ptr<MessageBase> GenerateVevuri();
std::shared_ptr<MessageBase> GenerateVevuriFinish();
std::shared_ptr<MessageBase> GenerateVarazerod();
// Nobody asks for a delivery but these. Play never calls this.
inline std::shared_ptr<MessageBase> GenerateFetchMission() {
  return nullptr;
}
// Quests.
std::shared_ptr<MessageBase> GenerateZuridar();
std::shared_ptr<MessageBase> GenerateZazezu();

}  // namespace omnira::TaskLetters
