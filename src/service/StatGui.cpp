/*
 * Builds the statistics page as a single marked-up string and puts it into one label. Opening the
 * screen runs SyncText, which joins the main figures, a block for each wreck that qualifies and,
 * in debug mode, a debug dump. The figures are read from the player singleton at that moment and
 * are not refreshed while the page stays open, except when the header presses switch debug mode
 * on.
 */
#include "service/StatGui.h"

#include <algorithm>
#include <string>
#include <utility>

#include "columns/records/WreckTemplate.h"
#include "columns/wrecks/ReportCard.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "session/start/GameCoordinator.h"
#include "shell/juice/Flasher.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

std::string Line(const char* what, const std::string& figure) {
  return std::string(what) + ": " + figure + '\n';
}

// A factor of 1.256 reads "1.26x".
std::string Factor(double value) {
  return PlainText(RoundToPlaces(value, 2)) + 'x';
}

std::string CountOf(std::string_view counter) {
  return PlainText(ThePlayer::Get()->GetSimpleStat(counter));
}

std::string SpeedOf(std::string_view counter) {
  return Helpers::StringFormatBigNumber(ThePlayer::Get()->GetDoubleStat(counter)) + " x";
}

std::string MainStats() {
  const ThePlayer& player = *ThePlayer::Get();
  int discovered = 0, owned = 0;
  // Both counts rest on the order of the UpgradeStatus values: whatever lies above NeverDiscovered
  // counts as discovered, and Purchased or higher counts as owned too, so an owned upgrade adds to
  // both.
  for (const auto& [name, status] : player.data.UpgradeStatus) {
    discovered += status > UpgradeStatus::NeverDiscovered;
    owned += status >= UpgradeStatus::Purchased;
  }
  return "<align=center><size=160%>Main Stats</size>\n\n" +
         Line("Lifetime Launches", PlainText(player.data.LifetimeCasts)) +
         Line("Lifetime Gold Earned", Helpers::StringFormatBigNumber(player.data.LifetimeGoldEarned)) +
         Line("Best Island Level", PlainText(std::max(player.GetBestIslandLevelReached(), 1))) +
         Line("Basic Value Modifier",
              Factor(BattlefieldFilter::Get()->AdvancedFilterTribelessValue(1, true))) +
         Line("Omnira Points", Helpers::StringFormatPurse(player.data.BankedOmniraPoints)) +
         Line("Lifetime Items Collected", CountOf(Counters::LifetimeItemsCollected)) +
         Line("Coffee Beans Collected", CountOf(Counters::LifetimeCoffeeBeansCollected)) +
         Line("Times Omniraed", CountOf(Counters::LifetimeOmnirasPerformed)) +
         Line("Upgrades Discovered", PlainText(discovered)) + Line("Upgrades Owned", PlainText(owned)) +
         Line("Best Build Speed", SpeedOf(Counters::LifetimeBestBuildSpeed)) +
         Line("Best Effective Build Speed", SpeedOf(Counters::LifetimeBestEffectiveBuildSpeed)) + '\n';
}

// Nothing until one of its boxes was opened in this run.
std::string BiomeStats(const WreckTemplate& wreck) {
  const ThePlayer& player = *ThePlayer::Get();
  const std::string& name = wreck.WreckName;
  const std::string boxes = name + Counters::BoxesOpened;
  // An empty string adds nothing to the page, so wrecks that are improper, phantom or still
  // unopened leave no gap or heading.
  if (!wreck.IsProperWreck || wreck.IsPhantomWreck || player.GetSimpleStat(boxes) == 0) return {};
  const int grade = player.GetSimpleStat(WreckReport::BestGradeCounter(name));
  // The value passed in is 1, so what comes back can be shown directly as a multiplier.
  const double value = BattlefieldFilter::Get()->AdvancedFilterTribalOnlyValue(name, 1, true);
  return "<size=160%><style=" + name + '>' + name + "</style> Biome</size>\n\n" +
         Line("Best Report Card", ReportCard::GetSimpleTextForGrade(grade)) +
         Line("Net Value Modifier", Factor(value)) + Line("Boxes Opened", CountOf(boxes)) +
         Line("Lifetime Boxes Opened", CountOf(Counters::Lifetime(boxes))) + '\n';
}

}  // namespace

void StatGui::ShowYourselfYouCoward() {
  // The text is rebuilt before the base class shows the screen, so it does not come up with the
  // figures of an earlier visit.
  SyncText();
  BaseUI::ShowYourselfYouCoward();
}

void StatGui::SyncText() {
  std::string text = MainStats();
  for (const auto& [id, wreck] : Database::Get()->WreckTemplates) text += BiomeStats(*wreck);
  if (GameCoordinator::Get()->IsDebugMode)
    text += "<align=center><size=160%>Debug Info</size>\n\n" + ThePlayer::Get()->GenerateDebugString();
  BigMesh->SetText(std::move(text));
  // Any scrolling still under way is stopped before the content goes back to its origin; otherwise
  // it could carry the fresh text away from the top.
  Page->Stop();
  Page->Content->SetAnchoredPosition({});
}

void StatGui::DebugClick() {
  constexpr int PressesForDebugMode = 8;
  // A reference, so the assignment below changes the coordinator's own flag, which SyncText reads.
  bool& isDebugMode = GameCoordinator::Get()->IsDebugMode;
  // Presses one to seven end here and the eighth goes on. The count is not reset when the screen
  // is reopened, so presses from several visits add up.
  if (++DebugAccumulator < PressesForDebugMode || isDebugMode) return;
  isDebugMode = true;
  Flasher::Get()->RequestFlash({1, 0, 0}, 0.3f);
  // Must follow the change of the flag, or the debug section would be missing until the next
  // opening.
  SyncText();
}

}  // namespace omnira
