#pragma once

#include <string_view>

#include "engine/scene/Callback.h"
#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// Rewarded ads, and what attribution and analytics are told. Kept across scene loads.
class AdManager : public Manager<AdManager> {
 public:
  bool InAdAsync = false;  // an ad was asked for and isn't over

  void InitWithConsentStatus(bool /*consent*/) { NotBuilt("AdManager::InitWithConsentStatus"); }
  // A placement is the occasion that an ad is offered on, like "WelcomeBack".
  bool IsRewardedAdReady(std::string_view /*placement*/) { return NotBuilt("AdManager::IsRewardedAdReady"); }
  // Calls one of the two later: the reward was earned, or no ad could be shown.
  void ShowRewardedAdPlease(Callback<> /*success*/, Callback<> /*fail*/, std::string_view /*placement*/) {
    NotBuilt("AdManager::ShowRewardedAdPlease");
  }
  // Seconds until a running one is given up.
  int GetAdTimeHint() { return NotBuilt("AdManager::GetAdTimeHint"); }

  // To both of them.
  void SimpleComboEvent(std::string_view /*text*/) { NotBuilt("AdManager::SimpleComboEvent"); }
  void AttribNotifyTutorialComplete() { NotBuilt("AdManager::AttribNotifyTutorialComplete"); }
};

}  // namespace omnira
