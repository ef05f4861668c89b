/*
 * Initialises the main scene's managers in a fixed order, loads the player's state, and then asks
 * the server for gifts. The answer comes back later through ApplyGrants(), which needs the player
 * and the MissionGenerator that StartUp() has initialised by then. A failed request or a malformed
 * answer is logged and doesn't stop the game.
 */
#include "shell/Initialiser.h"

#include <exception>
#include <vector>

#include "engine/device/Device.h"
#include "engine/scene/Log.h"
#include "engine/store/Json.h"
#include "events/AdManager.h"
#include "focus/LeagueMechanicManager.h"
#include "foundation/Configuration.h"
#include "foundation/Database.h"
#include "missions/MessageController.h"
#include "missions/MissionGenerator.h"
#include "missions/MotdGrant.h"
#include "pets/IslandManager.h"
#include "shell/GameCoordinator.h"
#include "shell/Jukebox.h"
#include "shell/TimedEventController.h"
#include "state/BattlefieldFilter.h"
#include "state/ThePlayer.h"
#include "upgrades/ShopController.h"
#include "upgrades/UpgradeWatcher.h"

namespace omnira {

namespace {

constexpr int FewestCastsForGrants = 20;

// None is left of an earlier scene only where the game didn't begin with the question of consent.
void EnsureAdManager() {
  if (AdManager::Get()) return;
  SceneObject& object = SceneObject::Create("AdManager");
  object.Add<AdManager>().InitWithConsentStatus(Device::Consent().Granted());
  object.KeepAcrossLoads();
}

}  // namespace

void Initialiser::StartUp() {
  TimedEventController& clock = *TimedEventController::Get();
  if (SceneObject* token = SceneObject::FindByName("FromOmniraToken")) {
    // The token is used up here, so it silences one summary. The flag is set well before
    // OnFocus(true) is called below.
    token->Destroy();
    clock.DontShowSummaryOnNextReturn = true;
  }

  Database::Get()->Init();
  ThePlayer::Get()->Init();
  Jukebox::Get()->Init();
  UpgradeWatcher::Get()->DoInit();
  BattlefieldFilter::Get()->DoInitialRegistration();
  // Needs both the database and the registration in BattlefieldFilter, so it can't move into
  // Database::Init() above.
  Database::Get()->DoPostBattlefieldFilterAugments();
  MissionGenerator::Get()->GenerateRegistry();
  IslandManager::Get()->InitialiseIsland();
  MessageController::Get()->DoStartInit();
  ShopController::Get()->Init();
  BattlefieldFilter::Get()->DoPostBuffChecks();
  EnsureAdManager();
  LeagueMechanicManager::Get()->SyncToActiveLeages();
  LeagueMechanicManager::Get()->ForceRefreshFocusBuffs();
  GameCoordinator::Get()->DoStateLoad();

  Notifications& notifications = Device::Notifications();
  if (!notifications.Initialised()) notifications.Initialise();
  clock.OnFocus(true);
  notifications.ClearDelivered();
  MaybeGrant();
}

void Initialiser::MaybeGrant() {
  const PlayerData& data = ThePlayer::Get()->data;
  const Configuration& configuration = Configuration::Get();
  // With 19 casts nothing is asked, with 20 it is. The address and the key must both be
  // configured.
  if (data.LifetimeCasts < FewestCastsForGrants || configuration.MotdStoreBaseUrl.empty() ||
      configuration.GrantPublicKey.empty())
    return;
  const std::string address = configuration.MotdStoreBaseUrl + '/' + EscapeForAddress(data.id) + ".json";
  Device::Http().Get(address, {}, {this, &Initialiser::ApplyGrants});
}

void Initialiser::ApplyGrants(HttpAnswer answer) {
  if (!answer.NetworkError.empty()) return Log::Info("no answer about gifts: " + answer.NetworkError);
  Log::Info("got valid answer of " + std::to_string(answer.Body.size()) + " bytes");
  ThePlayer& player = *ThePlayer::Get();
  try {
    for (const MotdGrant& grant : FromJson<std::vector<MotdGrant>>(answer.Body)) {
      // The same list may arrive at every start, so a gift already handled is passed over by its
      // id.
      if (player.HasProcessedMotd(grant.id)) continue;
      // Checked against this player's id. A gift left out here isn't marked as processed, so it is
      // checked again if it comes again.
      if (!grant.IsFromOperator(player.data.id)) {
        Log::Warning("a gift that isn't from the game's operator was left out");
        continue;
      }
      // Marked before it is given: if GenerateMotd() throws, the gift counts as processed and
      // isn't given twice. The exception also ends the loop, so the gifts after it stay unmarked.
      player.SetMotdProcessed(grant.id);
      MissionGenerator::Get()->GenerateMotd(grant);
    }
  } catch (const std::exception& error) {
    Log::Info(std::string("failed to process motd: ") + error.what());
  }
}

}  // namespace omnira
