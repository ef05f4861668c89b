#include "focus/records/FocusItem.h"

#include "focus/records/ModRoll.h"

namespace omnira {

RolledFocusMod RolledFocusMod::RollFromTemplate(const FocusMod& fromTemplate) {
  RolledFocusMod mod{.Template = fromTemplate};
  if (!fromTemplate.ModFilterTag.empty())
    mod.RolledPrimaryValue = RollModValue(fromTemplate.FilterRollMin, fromTemplate.FilterRollMax);
  if (!fromTemplate.SecondaryFilterTag.empty())
    mod.RolledSecondaryValue = RollModValue(fromTemplate.SecondaryRollMin, fromTemplate.SecondaryRollMax);
  return mod;
}

}  // namespace omnira
