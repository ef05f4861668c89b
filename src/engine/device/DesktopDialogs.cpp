#include "engine/device/Answers.h"
#include "engine/device/Consent.h"
#include "engine/device/DesktopForms.h"
#include "engine/device/DevicePresenter.h"
#include "engine/device/StoreReview.h"
#include "engine/store/DevicePrefs.h"

namespace engine {
namespace {

class DrawnConsent final : public Consent {
 public:
  // A desktop doesn't tell where it stands.
  void QueryRegion(Callback<PrivacyRegion> answer) override {
    Answers::Send(std::move(answer), PrivacyRegion::Unknown);
  }
  void ShowDialog(bool dismissible) override {
    if (const auto& presenter = DevicePresenter::Get()) presenter->ShowConsent(*this, dismissible);
  }
};

// Like a store, it doesn't show every request to the player: once is enough.
class DrawnReview final : public StoreReview {
 public:
  void Request() override {
    constexpr std::string_view HasAsked = "HasAskedForReview";
    const auto& presenter = DevicePresenter::Get();
    if (!presenter || DevicePrefs::Get(HasAsked) == 1) return;
    DevicePrefs::Set(HasAsked, 1);
    presenter->AskForReview();
  }
};

}  // namespace

std::unique_ptr<Consent> ConsentDialog() {
  return std::make_unique<DrawnConsent>();
}
std::unique_ptr<StoreReview> ReviewDialog() {
  return std::make_unique<DrawnReview>();
}

}  // namespace engine
