/*
 * Fills one list cell by showing either its enchantment panel or its text, depending on whether
 * the row carries a SpecialIdentity.
 */
#include "upgrades/enchantments/SuperscrollEnchantment.h"

#include "foundation/definitions/Database.h"
#include "shell/widgets/ListLines.h"

namespace omnira {

void SuperscrollEnchantment::ConfigureCell(const SuperscrollEnchantmentInfo& info) {
  const bool isEnchantment = info.SpecialIdentity.empty();
  viz->Object().SetActive(isEnchantment);
  // The string must also count as text for ListLines, so a row that isn't an enchantment can leave
  // both children hidden.
  AlternateText->Object().SetActive(ListLines::IsText(info.SpecialIdentity));
  if (!isEnchantment) return AlternateText->SetText(info.SpecialIdentity);
  viz->GeneralSync(*Database::Get()->TechnologyTemplates.At(info.UpgradeID),
                   EnchantmentRules::Reach::OfPlayer());
}

}  // namespace omnira
