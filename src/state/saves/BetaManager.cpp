/*
 * Finds the newest .sav and the snapshot of an earlier one, makes the snapshot if there is none,
 * and shows the buttons that the outcome allows. ContinueButton goes on to the main scene, while
 * RevertButton asks again and again before it begins anew from the snapshot.
 */
#include "state/saves/BetaManager.h"

#include <iterator>

#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/store/Json.h"
#include "state/records/PlayerData.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

namespace {

constexpr std::string_view SnapshotEnding = ".FocusBetaSnapshot";
constexpr const char* RevertLabels[] = {"No seriously", "Pls revert", "I'm very sure", "Final Answer"};

std::optional<PlayerData> GetBetaSnapshot() {
  return SaveGameManager::Get()->GetLatestSave(SnapshotEnding);
}

}  // namespace

void BetaManager::OnFirstRun() {
  RevertButton->Clicked.Add({this, &BetaManager::RevertClick});
  ContinueButton->Clicked.Add({this, &BetaManager::ContinueClick});
  InitBetaStatus();
}

void BetaManager::InitBetaStatus() {
  std::optional<PlayerData> snapshot;
  try {
    // Looked up before the save: if that lookup throws, the handler still sees the snapshot and
    // can offer it. If this call itself throws, nothing is offered.
    snapshot = GetBetaSnapshot();
    const auto save = SaveGameManager::Get()->GetLatestSave(".sav");
    if (!save) return snapshot ? DoLatestGameFailButWeHaveBeta() : DoLatestGameFail();
    if (!snapshot) {
      // Only when there is none, so later starts leave the first copy as it is. It is then read
      // back; if that finds nothing, value() below throws and the handler reports a problem.
      CreateBetaSnapshot(*save);
      snapshot = GetBetaSnapshot();
    }
    BetaText->SetText(
        "A snapshot has been created to before the beta update. This snapshot has " +
        std::to_string(snapshot.value().LifetimeCasts) +
        " lifetime launches. If something has gone terribly wrong, you can revert to that snapshot");
  } catch (const std::exception& error) {
    Log::Warning(error.what());
    return snapshot ? DoExceptionFailButWeHaveBeta() : DoExceptionFail();
  }
}

void BetaManager::DoLatestGameFail() {
  // Has to come first, since it hides ContinueButton, which is shown again below if no save was
  // unreadable.
  ShowProblem("Couldn't find your save game. You should not proceed so nothing weird happens", false);
  // Who has never played has nothing to lose.
  ContinueButton->Object().SetActive(SaveGameManager::Get()->UnreadableSaves.empty());
}

void BetaManager::DoLatestGameFailButWeHaveBeta() {
  ShowProblem("Can't find your save game which is weird, but I did find your beta snapshot.", true);
}

void BetaManager::DoExceptionFail() {
  ShowProblem(
      "Ran into some problems loading your save game. You should not proceed so nothing weird happens",
      false);
}

void BetaManager::DoExceptionFailButWeHaveBeta() {
  ShowProblem(
      "Something went wrong loading your save game, we should try to fix this. I did find your beta snapshot "
      "though",
      true);
}

void BetaManager::CreateBetaSnapshot(const PlayerData& save) {
  const std::string text = ToJson(save);
  // The second copy is named by a random number and has another ending, so GetBetaSnapshot doesn't
  // look for it.
  const std::string number = std::to_string(Random::Rules().Range(1, 99'999'999));
  SaveGameManager::CustomSave(save.id + std::string(SnapshotEnding), text);
  SaveGameManager::CustomSave(number + ".SuperBackup", text);
}

void BetaManager::ShowProblem(std::string text, bool hasSnapshot) {
  BetaText->SetText(std::move(text));
  ContinueButton->Object().SetActive(false);
  RevertButton->Object().SetActive(hasSnapshot);
}

void BetaManager::ContinueClick() {
  cg->SetAlpha(0);
  Scenes::Load("MainScene");
}

void BetaManager::RevertClick() {
  // Counts the labels shown so far. Presses one to four show labels 0 to 3; at the fifth the count
  // is 4, the size of the list, and the revert goes ahead.
  if (revertClicks_ < std::size(RevertLabels)) {
    RevertText->SetText(RevertLabels[revertClicks_++]);
    return;
  }
  if (SaveGameManager::Get()->BeginAgainWith(GetBetaSnapshot().value(), "MainScene"))
    cg->SetAlpha(0);
  else
    BetaText->SetText(SaveGameManager::CouldNotBeginAgain);
}

}  // namespace omnira
