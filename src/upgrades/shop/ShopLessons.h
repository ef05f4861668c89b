#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"
#include "upgrades/records/UpgradeCategory.h"

namespace omnira {

class ProjectOptionDisplay;
class SimpleShop;

// What the launcher shop explains to a new player, and how it sends them back to the cast button.
class ShopLessons final : public Component {
 public:
  explicit ShopLessons(SimpleShop& shop);

  void ShopOpened();
  void ShopClosed();
  void ProjectsShown();
  void JobStarts(ProjectOptionDisplay& card);
  bool HasUnlockedProjects() const { return doneTuteThree_; }

  Routine LTCastsOneTute();
  Routine NewTuteLTTFour();
  // Play never begins these: no lock lies on the cards, and the projects stay locked.
  Routine LTCastsTwoTute();
  Routine LTCastsThreeTute();
  Routine TuteFour();
  Routine TuteFive();
  Routine HatchUnlockGotReagents();

  void OnCreated() override;
  void OnStep() override;

 private:
  // For how long nothing but the rank button can be pressed.
  enum class RankLock { None, OnePurchase, UntilRankFour };

  void LockToRankButton(RankLock lock);
  void ReleaseRankButton();
  void RankBought(UpgradeCategory category, int newLevel);
  void PointAtMissingItems();
  Routine WaitForEgg(Ref<ProjectOptionDisplay> card);

  Ref<SimpleShop> shop_;
  RankLock rankLock_ = RankLock::None;
  bool doneTuteThree_ = false;
};

}  // namespace omnira
