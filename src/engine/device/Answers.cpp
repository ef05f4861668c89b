/*
 * Queues answers and tries each waiting one once per call of `Deliver`.
 */
#include "engine/device/Answers.h"

#include <vector>

namespace engine {
namespace {
std::vector<std::function<bool()>> waiting;
}

void Answers::Wait(std::function<bool()> deliver) {
  waiting.push_back(std::move(deliver));
}

void Answers::Deliver() {
  // The queue is emptied first, so what an answer adds while it runs waits for the next call.
  for (auto& deliver : std::exchange(waiting, {})) {
    bool delivered = true;
    RunGuarded([&] { delivered = deliver(); });
    if (!delivered) waiting.push_back(std::move(deliver));
  }
}

}  // namespace engine
