/*
 * Opens the board with its points taken back, and keeps rows and totals in agreement. Rows of one
 * flavour share their points, so a change in one goes through NotifyPurchase to the totals and to
 * the buttons of each row.
 */
#include "upgrades/dormant/SUFGui.h"

#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void SUFGui::ShowYourselfYouCoward() {
  // Cleared before SyncPanels, which reads the allotted points into the rows.
  ThePlayer::Get()->data.SUFStati.Clear();
  BaseUI::ShowYourselfYouCoward();
  SyncPanels();
  UpdateAvailableCount();
}

void SUFGui::SyncPanels() {
  constexpr int FirstRowID = 855'001;
  // Panels take their rows by position: the first gets 855001, the second 855002, and so on.
  for (int id = FirstRowID; const auto& panel : SUFPanels)
    panel->SyncTo(*Database::Get()->SUFTemplates.At(id++));
}

void SUFGui::UpdateAvailableCount() {
  AvailableStrangeText->SetText(PlainText(SUFPanel::FreePoints(SUFFlavour::Strange)));
  AvailableFutureText->SetText(PlainText(SUFPanel::FreePoints(SUFFlavour::Future)));
  AvailableUnusualText->SetText(PlainText(SUFPanel::FreePoints(SUFFlavour::Unusual)));
}

void SUFGui::NotifyPurchase() {
  UpdateAvailableCount();
  for (const auto& panel : SUFPanels) panel->UpdateAffordability();
}

}  // namespace omnira
