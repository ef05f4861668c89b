#pragma once

#include <string>

namespace engine {

// What the device tells the player while the game isn't running.
struct Notification {
  double Time = 0;  // an instant of the `WallClock`
  std::string Title, Subtitle, Body;
};

// Local notifications. Without the player's consent none is scheduled.
class Notifications {
 public:
  virtual ~Notifications() = default;
  virtual void Initialise() = 0;
  virtual bool Initialised() const = 0;
  // Those still to come.
  virtual void CancelPending() = 0;
  // Those the device shows already.
  virtual void ClearDelivered() = 0;

  void SetConsent(bool granted) { consent_ = granted; }
  void Schedule(const Notification& notification) {
    if (consent_ && Initialised()) DoSchedule(notification);
  }

 private:
  virtual void DoSchedule(const Notification& notification) = 0;
  bool consent_ = false;
};

}  // namespace engine
