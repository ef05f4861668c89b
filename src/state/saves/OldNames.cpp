/*
 * Brings renamed things in a player's data up to their new names. Replacer first expands the
 * rename table into pairs of full strings for each field in Places, then walks the records
 * recursively and replaces exact matches, in string values as well as map keys. A field that
 * Places doesn't list keeps its text, even where it equals an old name.
 */
#include "state/saves/OldNames.h"

#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/store/OrderedMap.h"
#include "foundation/Texts.h"
#include "state/records/PlayerRecords.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {

namespace {

using enum OldNames::Kind;

// The fields that hold names, also as the keys of a map. "#" stands for the name.
struct Place {
  std::string_view Field;
  OldNames::Kind What;
  // With "LIFETIME-#Collected", the name Carp stands for LIFETIME-CarpCollected.
  std::string_view Form = "#";
};
// A field may come up more than once: Name gets the pairs of both Item and Potion, and
// TrinketInventory has a form for each metal.
constexpr Place Places[] = {
    {"Inventory", Item},
    {"DisplayName", Item},
    {"items", Item},
    {"ComboItemsClaimedThisCatch", Item},
    {"ActiveFoodName", Item},
    {"ActiveToyName", Item},
    {"FoodAffinityLevels", Item},
    {"ToyAffinityLevels", Item},
    {"ObservationHint", Item},
    {"Name", Item},
    {"Name", Potion},
    {"EggName", Item},
    {"SimpleStatCounters", Item, "LIFETIME-#Collected"},
    {"CountersBefore", Item, "LIFETIME-#Collected"},
    {"TrinketInventory", Item, "#-BronzeTrinket"},
    {"TrinketInventory", Item, "#-SilverTrinket"},
    {"TrinketInventory", Item, "#-GoldTrinket"},
    {"TrinketInventory", Item, "#-PlatinumTrinket"},
    {"UpgradeStatus", Card},
    {"SlotOneUpgradeName", Card},
    {"SlotTwoUpgradeName", Card},
    {"StringHint", Card},
    {"MessageRewardStringHint", Card},
    {"OmniraUpgradeStatus", OmniraCard},
    {"ComboInventory", Combo},
    {"StringStatCounters", Combo},
    {"ObservationHint", Combo},
    {"PotionName", Potion},
    {"ActiveBuffs", Potion},
    {"ActiveBuffs", Potion, "#Secondary"},
    {"BuffIdentifier", Potion},
    {"BuffIdentifier", Potion, "#Secondary"},
    {"FriendlyName", Potion},
    {"FriendlyName", Potion, "#Secondary"},
    {"PetStatuses", Pet},
    {"FavouritePet1", Pet},
    {"FavouritePet2", Pet},
    {"FavouritePet3", Pet},
    {"StringStatCounters", Pet},
    {"PetName", Pet},
    {"Pet", Pet},
    {"PetHint", Pet},
    {"BasicStringHint", Pet},
};

// The higher, the more the player has.
template <class Holding>
Holding Rank(Holding holding) {
  return holding;
}
// A card in recovery is owned, though its number is a low one.
int Rank(UpgradeStatus status) {
  // One below Purchased, so a card bought under the other name outranks one in recovery, while no
  // lower status does.
  return status == UpgradeStatus::OwnedButInRecovery ? int(UpgradeStatus::Purchased) - 1 : int(status);
}

class Replacer {
 public:
  explicit Replacer(std::span<const OldNames::Renamed> table) {
    for (const Place& place : Places)
      for (const auto& [what, oldName, newName] : table)
        if (what == place.What)
          names_[place.Field].emplace_back(Named(place.Form, oldName), Named(place.Form, newName));
  }

  // Goes by the type of the value. Records give each part its own field name; maps, lists and
  // pointers pass theirs on, so an entry of the list items is matched against the names for items.
  // Types that fit no branch, such as numbers, stay as they are.
  template <class T>
  void Walk(std::string_view field, T& value) const {
    if constexpr (Record<T>) {
      T::Fields(value, [&](std::string_view name, auto& part) { Walk(name, part); });
    } else if constexpr (std::is_same_v<T, std::string>) {
      // Doesn't stop at a match, so the order of the table counts: given A to B and then B to C, A
      // ends as C.
      for (const auto& [oldName, newName] : NamesIn(field))
        if (value == oldName) value = newName;
    } else if constexpr (StoredMap<T>) {
      if constexpr (std::is_same_v<typename T::key_type, std::string>)
        for (const auto& [oldName, newName] : NamesIn(field))
          if (value.Has(oldName)) RenameKey(value, oldName, newName);
      for (auto& [key, item] : value) Walk(field, item);
    } else if constexpr (StoredList<T>) {
      for (auto& item : value) Walk(field, item);
    } else if constexpr (requires { *value; }) {
      if (value) Walk(field, *value);
    }
  }

 private:
  using Names = std::vector<std::pair<std::string, std::string>>;

  static std::string Named(std::string_view form, std::string_view name) {
    return ReplaceAll(std::string(form), "#", name);
  }
  const Names& NamesIn(std::string_view field) const {
    static const Names None;
    const Names* names = names_.Find(field);
    return names ? *names : None;
  }
  // In its place. Who has been back to an older version may have begun anew under the old name: the larger
  // holding stays, or the newer record.
  template <class Map>
  static void RenameKey(Map& map, const std::string& oldName, const std::string& newName) {
    // The entry under the new key is dropped below, so a larger holding there must first be copied
    // to the old key. From old 3, x 1, new 5 the old entry becomes 5, and the result is new 5, x
    // 1.
    if constexpr (std::is_scalar_v<typename Map::mapped_type>) {
      auto& holding = map.At(oldName);
      if (const auto* other = map.Find(newName); other && Rank(*other) > Rank(holding)) holding = *other;
    }
    // Rebuilt entry by entry, so that the renamed key keeps its position. Values that aren't
    // scalar were not compared: the one under the old name stays.
    Map renamed;
    for (auto& [key, value] : map)
      if (key != newName) renamed.Set(key == oldName ? newName : key, std::move(value));
    map = std::move(renamed);
  }

  OrderedMap<std::string, Names> names_;
};

}  // namespace

void OldNames::Replace(PlayerData& player, std::span<const Renamed> table) {
  Replacer(table).Walk("", player);
}

}  // namespace omnira
