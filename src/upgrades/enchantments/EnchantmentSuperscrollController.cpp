/*
 * Compiles the list of enchantments that the player may see and feeds it to the list view. Open
 * ones come first, completed ones after them, and a closing line says whether more are to be
 * found.
 */
#include "upgrades/enchantments/EnchantmentSuperscrollController.h"

#include <algorithm>

#include "columns/records/WreckTemplate.h"
#include "engine/ui/ListView.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

// Beyond the last milestone only the depth tells how far the player has come.
int DeepestWreckReached() {
  constexpr int LastWithMilestone = 20;
  const auto reach = EnchantmentRules::Reach::OfPlayer();
  int deepest = reach.LastMilestone;
  // Below 20 the milestone alone decides; from 20 on, phantom wrecks whose 95% depth has been
  // passed can raise the number.
  if (deepest < LastWithMilestone) return deepest;
  for (const auto& [id, wreck] : Database::Get()->WreckTemplates)
    if (wreck->IsPhantomWreck && wreck->StartDepth * 0.95 < reach.BestDepth) deepest = std::max(deepest, id);
  return deepest;
}

}  // namespace

std::vector<SuperscrollEnchantmentInfo> EnchantmentSuperscrollController::InitData() {
  const int reached = DeepestWreckReached();
  std::vector<SuperscrollEnchantmentInfo> list, completed;
  for (const auto& [id, enchantment] : Database::Get()->TechnologyTemplates) {
    // Looks one wreck ahead: with 4 reached, homes up to 5 are listed.
    if (reached < EnchantmentRules::HomeOf(*enchantment).WreckID - 1) continue;
    (ThePlayer::Get()->HasCompletedTechnology(*enchantment) ? completed : list).push_back({.UpgradeID = id});
  }
  list.insert(list.end(), completed.begin(), completed.end());
  // Compared before the closing line is added, which would otherwise be counted as an enchantment.
  const bool hasAll = list.size() == std::size_t(Database::Get()->TechnologyTemplates.Size());
  list.push_back({.SpecialIdentity = hasAll ? "You have found them all!" : "Keep going to discover more!"});
  return list;
}

void EnchantmentSuperscrollController::OnCreated() {
  Object().Get<ListView>().FillWith(this, &EnchantmentSuperscrollController::SetCell);
}

void EnchantmentSuperscrollController::CompileData() {
  // The new entries must be in place before the view reloads.
  infoList_ = InitData();
  auto& list = Object().Get<ListView>();
  list.Reload(GetItemCount());
  list.ScrollToTop();
}

}  // namespace omnira
