#pragma once

#include <string>
#include <string_view>

namespace omnira {

struct LootItemTemplate;
struct PetStatus;
struct PetTemplate;

// The special foods and toys: what each promises, asks for and does beyond its love. Asking about any other
// item throws.
class AdvancedFoodAndToyController {
 public:
  static bool IsSpecial(const LootItemTemplate& item);

  static std::string GetTextForLit(const LootItemTemplate& item, const PetTemplate& pet);
  // The word that the pet says to it.
  static std::string_view GetConsumeStringFor(const LootItemTemplate& item);
  // -1: none.
  static int GetLevelRequirementForAdvancedConsumable(const LootItemTemplate& item, const PetStatus& status);
  static bool IsOldEnoughFor(const LootItemTemplate& item, const PetStatus& status);

  // Does nothing for an ordinary item.
  static void MaybeProcAdvanced(const LootItemTemplate& item, const PetTemplate& pet, PetStatus& status);
};

}  // namespace omnira
