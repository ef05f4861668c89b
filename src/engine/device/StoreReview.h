#pragma once

namespace engine {

// Asks the player to rate the game in the store. The device decides whether it really does.
class StoreReview {
 public:
  virtual ~StoreReview() = default;
  virtual void Request() = 0;
};

}  // namespace engine
