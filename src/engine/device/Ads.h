#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/scene/Callback.h"

namespace engine {

// One rewarded ad, from its request to its close; the next one is a new object.
class RewardedAd : public Referable {
 public:
  Event<> Loaded, FailedToLoad, Opening, FailedToShow, EarnedReward, Closed;

  // `extras` go with the request as they are: {"npa", "1"} asks for an ad that isn't personalised.
  virtual void Load(const std::map<std::string, std::string>& extras) = 0;
  virtual bool IsLoaded() const = 0;
  virtual void Show() = 0;
  // Whether its reward may still come after it was closed.
  virtual bool MayRewardLate() const { return true; }
};

class Ads {
 public:
  virtual ~Ads() = default;
  virtual void Initialise(Callback<> done) = 0;
  // How loud ads are, from 0 to 1.
  virtual void SetVolume(float volume) = 0;
  // The player's choice, for the networks that ads come from.
  virtual void SetConsent(bool granted) = 0;
  virtual std::shared_ptr<RewardedAd> Create(std::string_view unitId) = 0;
};

}  // namespace engine
