/*
 * Writes to the log what analytics, attribution, notifications and links are given, and passes
 * nothing on to a device. Notifications::Schedule and Links::Open do their checks in the base
 * class and then call DoSchedule and DoOpen here. The only state kept is whether notifications
 * were initialised.
 */
#include <chrono>
#include <ctime>
#include <iomanip>
#include <sstream>

#include "engine/device/Device.h"
#include "engine/scene/Log.h"

namespace engine {
namespace {

class AnalyticsLog final : public Analytics {
  void DoSend(std::string_view event, const EventValues& values) override {
    std::ostringstream line;
    line << "analytics: " << event;
    // A value may hold one of several types; visit prints whichever it is, as in " level=3".
    for (const auto& [name, value] : values)
      std::visit([&](const auto& shown) { line << ' ' << name << '=' << shown; }, value);
    Log::Info(line.str());
  }
};

class AttributionLog final : public Attribution {
  void DoSend(std::string_view event) override { Log::Info("attribution: " + std::string(event)); }
};

class NotificationLog final : public Notifications {
 public:
  // Until this is called, Schedule in the base class drops what it gets, even with consent.
  void Initialise() override { initialised_ = true; }
  bool Initialised() const override { return initialised_; }
  // No list of scheduled notifications is kept, so there is nothing to remove.
  void CancelPending() override { Log::Info("notifications: pending ones cancelled"); }
  void ClearDelivered() override { Log::Info("notifications: delivered ones cleared"); }

 private:
  void DoSchedule(const Notification& notification) override {
    // Fractions of a second are cut off: 90.7 becomes 90 and is shown as 00:01:30.
    const auto time = std::time_t(notification.Time);
    std::ostringstream line;
    line << "notification for " << std::put_time(std::gmtime(&time), "%F %T")
         << " UTC: " << notification.Title << " | " << notification.Subtitle << " | " << notification.Body;
    Log::Info(line.str());
  }
  bool initialised_ = false;
};

class LinkLog final : public Links {
  // What stands behind the question mark can be a whole save.
  void DoOpen(const std::string& address) override {
    // "page?save=abc" is logged as "page". Without a question mark find gives npos, and substr
    // keeps the whole address.
    Log::Info("link: " + address.substr(0, address.find('?')));
  }
};

}  // namespace

std::unique_ptr<Analytics> LoggedAnalytics() {
  return std::make_unique<AnalyticsLog>();
}
std::unique_ptr<Attribution> LoggedAttribution() {
  return std::make_unique<AttributionLog>();
}
std::unique_ptr<Notifications> LoggedNotifications() {
  return std::make_unique<NotificationLog>();
}
std::unique_ptr<Links> LoggedLinks() {
  return std::make_unique<LinkLog>();
}

}  // namespace engine
