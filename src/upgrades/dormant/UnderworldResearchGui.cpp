/*
 * Opens the research board and keeps its points counter current by rewriting the text at each
 * step.
 */
#include "upgrades/dormant/UnderworldResearchGui.h"

#include "foundation/DelayedCalls.h"
#include "foundation/NumberTexts.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void UnderworldResearchGui::ShowYourselfYouCoward() {
  BaseUI::ShowYourselfYouCoward();
  // The list is compiled a tenth of a second after the base has shown the screen, not during the
  // call.
  Start(Helpers::CallThisMethodInSeconds([this] { Controller->CompileData(); }, 0.1));
}

void UnderworldResearchGui::OnStep() {
  ResearchObserver->SetText("<style=Research>" +
                            Helpers::StringFormatBigNumber(ThePlayer::Get()->data.BankedResearch) +
                            "</style>");
}

}  // namespace omnira
