/*
 * Shows the quest's gold as a label and a slider; callers update CurrentAmount before calling
 * SetTo.
 */
#include "missions/dormant/MasterQuestTracker.h"

#include <string>

namespace omnira {

void MasterQuestTracker::SetTo(int newAmount) {
  CurrentGoldText->SetText(std::to_string(newAmount) + '/' + std::to_string(GoldRequired));
  CurrentGoldSlider->SetValue(float(CurrentAmount) / float(GoldRequired));
}

}  // namespace omnira
