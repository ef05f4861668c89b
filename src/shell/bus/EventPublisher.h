#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Callback.h"
#include "engine/scene/Manager.h"
#include "engine/store/OrderedMap.h"
#include "foundation/Prelude.h"
#include "shell/bus/StringEvents.h"
#include "upgrades/records/UpgradeCategory.h"

namespace omnira {

struct TimedEvent;
struct UpgradeTemplate;

// Tells everybody what happened, so that rooms can react without knowing each other:
//
//   EventPublisher::Get()->GoldBanked.Add({this, &PrestigeButton::OnGoldChanged});
//
// All listeners have run when a Fire operation returns.
class EventPublisher : public Manager<EventPublisher> {
 public:
  Event<double> GoldBanked;
  Event<double> GoldSpent;
  Event<> CanvasStackCleared;
  Event<> ShopOpened;
  Event<UpgradeCategory, int> UpgradePurchased;  // and the new rank
  Event<> UpgradeCostsChanged;
  Event<const std::shared_ptr<TimedEvent>&> CooldownComplete;
  Event<std::string_view, const UpgradeTemplate&> UpgradeUnlocked;  // a hint at where it came from first
  Event<std::string_view> SimpleStringEvent;
  Event<std::string_view> AllOneshots;  // every string event

  void FireGoldBanked(double amount) { GoldBanked(amount); }
  void FireGoldSpent(double amount) { GoldSpent(amount); }
  void FireCanvasStackCleared() { CanvasStackCleared(); }
  void FireShopOpened() { ShopOpened(); }
  void FireQualityPurchase(UpgradeCategory category, int newRank) { UpgradePurchased(category, newRank); }
  void FireUpgradeCostsChanged();
  void FireCooldownComplete(const std::shared_ptr<TimedEvent>& timedEvent) { CooldownComplete(timedEvent); }
  void FireUpgradeUnlocked(const UpgradeTemplate& upgrade, std::string_view notifierSourceHint) {
    UpgradeUnlocked(notifierSourceHint, upgrade);
  }
  void FireSimpleStringEvent(std::string_view event) { SimpleStringEvent(event); }
  void FireGeneratorChanged() { FireSimpleStringEvent(StringEvents::GeneratorChanged); }

  // Then runs the actions that were registered for the event, each of them once.
  void FireStringEvent(std::string_view event);
  void RegisterOneshotForStringEvent(std::string_view event, Callback<> action);

 private:
  OrderedMap<std::string, std::vector<Callback<>>> oneshots_;
};

}  // namespace omnira
