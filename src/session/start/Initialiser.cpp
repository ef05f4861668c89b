/*
 * Brings the managers up in a fixed order, pays what is still owed, hands over to GameCoordinator
 * and at last asks for gifts. StartUp wraps this and adds the place of the save to a failure. The
 * gifts arrive through a callback, ApplyGrants, which logs its failures and doesn't pass them on,
 * so a bad answer can't undo a start that has worked.
 */
#include "session/start/Initialiser.h"

#include <exception>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/device/Device.h"
#include "engine/scene/Log.h"
#include "engine/store/JsonReader.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "foundation/Configuration.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/mailbox/Grants.h"
#include "missions/mailbox/MessageController.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/island/IslandManager.h"
#include "prestige/reset/Luggage.h"
#include "session/clock/TimedEventController.h"
#include "session/start/GainPayments.h"
#include "session/start/GameCoordinator.h"
#include "shell/ads/AdManager.h"
#include "shell/juice/Jukebox.h"
#include "shell/start/Markers.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"
#include "state/saves/SaveGameManager.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/shop/ShopController.h"
#include "upgrades/shop/UpgradeWatcher.h"

namespace omnira {

namespace {

constexpr int FewestCastsForGrants = 20;

// None is left of an earlier scene only where the game didn't begin with the question of consent.
void EnsureAdManager() {
  if (AdManager::Get()) return;
  SceneObject::Create("AdManager").Add<AdManager>().InitWithConsentStatus(Device::Consent().Granted());
}

}  // namespace

// Who can't go on is told where the save lies: it is all there is to mend, or to send to support.
void Initialiser::StartUp() try { StartInOrder(); } catch (const std::exception& error) {
  const std::string& save = SaveGameManager::Get()->LatestPath();
  // With no path to name, the first exception goes on unchanged.
  if (save.empty()) throw;
  throw std::runtime_error("Your game can't go on: " + std::string(error.what()) + ". Its save is " + save);
}

void Initialiser::StartInOrder() {
  TimedEventController& clock = *TimedEventController::Get();
  // Set before clock.OnFocus is called further down, so that the flag is in place by then.
  if (Markers::Take(Markers::FromOmniraToken)) clock.DontShowSummaryOnNextReturn = true;

  Database::Get()->Init();
  ThePlayer::Get()->Init();
  ThePlayer::Get()->RunEnded.Add({this, Luggage::Pack});
  // Has to be set before PayWhatIsOwed below, which needs it to pay anything.
  PendingGains::Get()->PayOut = GainPayments::PayOut;
  Jukebox::Get()->Init();
  UpgradeWatcher::Get()->DoInit();
  BattlefieldFilter::Get()->DoInitialRegistration();
  Database::Get()->DoPostBattlefieldFilterAugments();
  IslandManager::Get()->InitialiseIsland();
  MessageController::Get()->DoStartInit();
  ShopController::Get()->Init();
  IslandManager::Get()->DoPostBuffChecks();
  EnsureAdManager();
  LeagueMechanicManager::Get()->SyncToActiveLeages();
  LeagueMechanicManager::Get()->ForceRefreshFocusBuffs();
  // Comes after the database, the player, the stats and the mailbox are ready, because
  // GainPayments reaches into them. It comes before DoStateLoad, so the game opens with the gains
  // already paid.
  PendingGains::Get()->PayWhatIsOwed();
  ThirdTutorialScheduler::Get()->LoadSchedule();
  GameCoordinator::Get()->DoStateLoad();

  Notifications& notifications = Device::Notifications();
  if (!notifications.Initialised()) notifications.Initialise();
  clock.OnFocus(true);
  EggHatchAnimator::Get()->MendAfterStart();
  notifications.ClearDelivered();
  MaybeGrant();
}

void Initialiser::MaybeGrant() {
  const PlayerData& data = ThePlayer::Get()->data;
  const Configuration& configuration = Configuration::Get();
  // Gifts need both an address and a key in the configuration, and leaving either empty turns them
  // off. A player with 19 casts isn't asked for yet, one with 20 is.
  if (data.LifetimeCasts < FewestCastsForGrants || configuration.MotdStoreBaseUrl.empty() ||
      configuration.GrantPublicKey.empty())
    return;
  // Escaped, so that a slash or a question mark in the id can't change which address is asked.
  const std::string address = configuration.MotdStoreBaseUrl + '/' + EscapeForAddress(data.id) + ".json";
  Device::Http().Get(address, {.Bytes = Grants::MostBytes}, {this, &Initialiser::ApplyGrants});
}

void Initialiser::ApplyGrants(HttpAnswer answer) {
  // Being offline is an ordinary case: it leaves a line in the log, and the next start asks again.
  if (!answer.NetworkError.empty()) return Log::Info("no answer about gifts: " + answer.NetworkError);
  Log::Info("got valid answer of " + std::to_string(answer.Body.size()) + " bytes");
  // The handler for BadJson has to stand before the general one, which would write the exception's
  // own text to the log.
  try {
    Grants::Apply(answer.Body);
  } catch (const BadJson&) {
    // What it says would quote the answer.
    Log::Info("failed to process motd: no list of gifts");
  } catch (const std::exception& error) {
    Log::Info(std::string("failed to process motd: ") + error.what());
  }
}

}  // namespace omnira
