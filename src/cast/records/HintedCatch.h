#pragma once

#include <cstddef>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace omnira {

struct AugmentedPullableTemplate;

// How an item turned out when its box released it. The numbers are stored.
enum class ItemLook : int { NotRolled = 0, Ordinary = 1, Shiny = 2, BronzeTrinket = 3 };

// One box of the pending catch or of a scripted tutorial catch.
struct HintedPullable {
  std::string PT;                  // name of the box type
  std::vector<std::string> items;  // what is still inside, by display name
  std::vector<ItemLook> looks;     // of the first items; the others haven't been released yet
  double hintedHP = -99;           // -99: not recorded
  bool didBeginTouch = false;

  HintedPullable& AddLootItem(std::string_view lootItemName) {
    items.emplace_back(lootItemName);
    return *this;
  }
  ItemLook LookOf(std::size_t item) const { return item < looks.size() ? looks[item] : ItemLook::NotRolled; }
  void Forget(std::size_t item);
  // One that looks like it, if there are several of that name.
  void Forget(std::string_view lootItemName, ItemLook look);
  // Throws where the definitions no longer hold it.
  const AugmentedPullableTemplate& GetPullableTemplate() const;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("PT", self.PT);
    visit("items", self.items);
    visit("looks", self.looks);
    visit("hintedHP", self.hintedHP);
    visit("didBeginTouch", self.didBeginTouch);
    std::optional<bool> noLesson;  // only the boxes of a script have one, and they aren't saved
    visit("NodeParent", noLesson);
  }
};

// The caught boxes that still have something to give: a restarted game shows them again.
struct HintedCatch {
  std::vector<std::shared_ptr<HintedPullable>> HintedPullables;
  std::vector<std::string> ComboItemsClaimedThisCatch;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("HintedPullables", self.HintedPullables);
    visit("ComboItemsClaimedThisCatch", self.ComboItemsClaimedThisCatch);
  }
};

}  // namespace omnira
