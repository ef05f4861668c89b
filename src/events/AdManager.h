#pragma once

#include <string_view>

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// Rewarded ads, and what attribution and analytics are told. Kept across scene loads.
class AdManager : public Manager<AdManager> {
 public:
  bool InAdAsync = false;  // an ad was asked for and isn't over

  void InitWithConsentStatus(bool /*consent*/) { NotBuilt("AdManager::InitWithConsentStatus"); }
  // To both of them.
  void SimpleComboEvent(std::string_view /*text*/) { NotBuilt("AdManager::SimpleComboEvent"); }
  void AttribNotifyTutorialComplete() { NotBuilt("AdManager::AttribNotifyTutorialComplete"); }
};

}  // namespace omnira
