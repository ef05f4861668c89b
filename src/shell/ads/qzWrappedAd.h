#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/Ads.h"
#include "foundation/Prelude.h"

namespace omnira {

enum class qzAdState : int {
  NotReadyYet = 0,
  LoadedAndReady = 1,
  Displaying = 2,
  RewardEarned = 3,
  Terminal = 4
};

// One load of one placement's ad. What the network says of it, on whichever thread, waits here until the game
// asks for it.
class qzWrappedAd {
 public:
  enum class News { Loaded, FailedToLoad, Opening, FailedToShow, EarnedReward, Closed };

  std::string MyPlacementName;
  qzAdState MyState = qzAdState::NotReadyYet;
  double RequestTime = 0;  // in real seconds: the scene may change meanwhile

  void InitToPlacement(std::string_view placementName);
  static std::string GetPlacementID(std::string_view placement);

  bool IsAdReady() const { return MyRewardedAd->IsLoaded(); }
  bool MayRewardLate() const { return MyRewardedAd->MayRewardLate(); }
  void Go() { MyRewardedAd->Show(); }
  // All since the last time, oldest first.
  std::vector<News> TakeNews();

 private:
  // The network may go on speaking when this load was given up long ago.
  struct Inbox {
    std::mutex Lock;
    std::vector<News> Waiting;
  };

  void Listen(Event<>& event, News news);

  std::shared_ptr<RewardedAd> MyRewardedAd;
  std::shared_ptr<Inbox> inbox_ = std::make_shared<Inbox>();
};

}  // namespace omnira
