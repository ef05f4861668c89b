/*
 * Assembles the main scene in five steps: player and saves, rules, world, screens and clock. Most
 * parts are components added by type, many of them on the shared Rules object and others on an
 * object of their own. Little is handed from one step to the next; the clock instead finds what it
 * needs by name. That is why it comes last: the snow on the island and the label for the passive
 * rate have to exist before it asks for them.
 */
#include "scenes/MainScene.h"

#include "cast/catch/CatchCalculator.h"
#include "cast/catch/CatchController.h"
#include "cast/catch/Trailer.h"
#include "cast/dormant/RobotController.h"
#include "cast/dormant/ThirdReeler.h"
#include "cast/launch/CastButton.h"
#include "cast/launch/FourthReeler.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/meter/WaiterController.h"
#include "columns/records/WreckController.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Camera.h"
#include "engine/world/Particles.h"
#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "events/season/HiddenButton.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/Constants.h"
#include "foundation/WorldOrder.h"
#include "foundation/definitions/Database.h"
#include "missions/dormant/MasterQuestTracker.h"
#include "missions/lessons/CastHints.h"
#include "missions/lessons/HomecomingLessons.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "missions/mailbox/MessageController.h"
#include "missions/mailbox/MissionGenerator.h"
#include "missions/quests/ActiveQuestDisplay.h"
#include "pets/island/IslandLife.h"
#include "pets/island/IslandManager.h"
#include "pets/treehouse/TreehouseManager.h"
#include "prestige/levels/PrestigeButton.h"
#include "prestige/reset/FromOmniraAnimator.h"
#include "scenes/IdolPage.h"
#include "scenes/IslandBackdrop.h"
#include "scenes/IslandHouse.h"
#include "session/clock/TimedEventController.h"
#include "session/hud/BuffBar.h"
#include "session/input/DebugKeys.h"
#include "session/input/InputManager.h"
#include "session/start/GameCoordinator.h"
#include "session/start/Initialiser.h"
#include "shell/bus/EventPublisher.h"
#include "shell/dialogs/DeviceDialogs.h"
#include "shell/input/DoubleTapShield.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/CameraController.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Fricter.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/juice/SimpleConstantRotate.h"
#include "shell/screens/Bossman.h"
#include "shell/screens/FloatKeeper.h"
#include "shell/screens/Floating.h"
#include "shell/screens/GivesWay.h"
#include "shell/screens/HudRetreat.h"
#include "shell/screens/WayOut.h"
#include "shell/widgets/OverchargeController.h"
#include "shell/widgets/qzReactiveButton.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"
#include "state/records/VersionRecord.h"
#include "state/saves/CloudSaveManager.h"
#include "state/saves/SaveGameManager.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/PassiveIncome.h"
#include "state/stats/RecalculationWatcher.h"
#include "upgrades/shop/ShopController.h"
#include "upgrades/shop/UpgradeWatcher.h"

namespace omnira {
namespace {

// Returns the component and not its object, so callers go through Object() when they want to place
// it or add more to it.
template <class T>
T& AddObject(std::string name) {
  return SceneObject::Create(std::move(name)).Add<T>();
}

// Kept across scene loads, so each is an object of its own.
void AddPlayer() {
  AddObject<SaveGameManager>("SaveGameManager");
  AddObject<ThePlayer>("ThePlayer");
}

// The columns of treasure maps come to stand beside the main one.
void AddColumn() {
  auto& provider = AddObject<WreckColumnProvider>("WreckColumns");
  auto& mainColumn = SceneObject::Create("MainWreckColumn", &provider.Object()).Add<WreckColumn>();
  mainColumn.IsMainColumn = true;
  // Both pointers name the same column at the start: the main one is also the active one.
  provider.MainWreckColumn = provider.ActiveWreckColumn = &mainColumn;
}

// In the order in which they take their steps.
void AddRules() {
  SceneObject& rules = SceneObject::Create("Rules");
  // A component moved up or down in this list takes its step earlier or later than its neighbours,
  // so a new one goes after those whose work it needs done first.
  rules.Add<Initialiser>();
  rules.Add<Database>();
  rules.Add<BattlefieldFilter>();
  rules.Add<EventPublisher>();
  rules.Add<PendingGains>();
  rules.Add<RecalculationWatcher>();
  rules.Add<PlayerActivity>();
  rules.Add<qzInputModule>();
  rules.Add<GameCoordinator>();
  rules.Add<ThirdTutorialScheduler>();
  rules.Add<HomecomingLessons>();
  rules.Add<CastHints>();
  rules.Add<CatchCalculator>();
  rules.Add<CatchController>();
  rules.Add<WreckController>();
  // Makes objects of its own instead of a component of Rules, yet is called here, so that the
  // columns come into being after the WreckController and before the MissionGenerator.
  AddColumn();
  rules.Add<MissionGenerator>();
  rules.Add<UpgradeWatcher>();
  rules.Add<LeagueMechanicManager>();
  rules.Add<EventControllerForJinglesTwentyOne>();
  rules.Add<RobotController>();
  rules.Add<ThirdReeler>();
  rules.Add<Jukebox>();
  rules.Add<Fricter>();
  rules.Add<DebugKeys>();
  rules.Add<VersionRecord>();
}

void AddIsland() {
  // The pregame scene puts its camera at the same HomePosition and builds the same backdrop, so
  // both scenes start from the same view. A change to one shows up as a difference between them.
  AddObject<Camera>("Camera").Object().SetLocalPosition(Constants::HomePosition);
  AddObject<CameraController>("CameraController");
  AddObject<Trailer>("Trailer");
  BuildIslandBackdrop();
  BuildIslandHouse();
  BuildIdolPage();
}

// What lies on the main canvas, from the buttons that are always there to every screen.
void AddScreens() {
  // The classes are made known before Layouts::Make builds the Bossman on the main canvas, so that
  // they are already there when the layout is put together.
  LayoutClass::Know<ActiveQuestDisplay>();
  LayoutClass::Know<BuffBar>();
  LayoutClass::Know<CastButton>();
  LayoutClass::Know<CloudSaveManager>();
  LayoutClass::Know<ColumnObserver>();
  LayoutClass::Know<CombinedLootDisplay>();
  LayoutClass::Know<DoubleTapShield>();
  LayoutClass::Know<Flasher>();
  LayoutClass::Know<Floating>();
  LayoutClass::Know<FloatKeeper>();
  LayoutClass::Know<FourthReeler>();
  LayoutClass::Know<FromOmniraAnimator>();
  LayoutClass::Know<GivesWay>();
  LayoutClass::Know<HiddenButton>();
  LayoutClass::Know<HudRetreat>();
  LayoutClass::Know<InputManager>();
  LayoutClass::Know<MasterQuestTracker>();
  LayoutClass::Know<MessageController>();
  LayoutClass::Know<OverchargeController>();
  LayoutClass::Know<PrestigeButton>();
  LayoutClass::Know<qzReactiveButton>();
  LayoutClass::Know<Shaker>();
  LayoutClass::Know<SimpleConstantRotate>();
  LayoutClass::Know<ShopController>();
  LayoutClass::Know<WayOut>();
  LayoutClass::Know<WorldPageManager>();
  LayoutClass::Know<TutorialAreaHighligher>();
  LayoutClass::Know<WaiterController>();
  Layouts::Make<Bossman>(&Canvas::Create("MainCanvas", Constants::ScreenSize).Object());
  DeviceDialogs::Create();
}

SceneObject* AddMotes(const char* effect, float height) {
  // Without a parent the motes are an object of their own, standing at x 0 and the given height.
  // Their order, AboveWater in the World layer, keeps them in front of the water. A pointer is
  // returned because that is what the clock holds.
  const Sorting inFront(Layers::World, WorldOrder::AboveWater);
  SceneObject& motes = Particles::Create(effect, nullptr, inFront).Object();
  motes.SetLocalPosition({0, height});
  return &motes;
}

void AddClock() {
  auto& clock = AddObject<TimedEventController>("TimedEventController");
  clock.Object().Add<IslandLife>();
  // The result of FindByName is used at once, so an object named PassiveRateText, with its Label,
  // has to exist before this step.
  clock.Object().Add<PassiveIncome>().PassiveRateText =
      SceneObject::FindByName("PassiveRateText")->Find<Label>();
  clock.MotesParent = AddMotes("MotesParent", 0);
  clock.JinglesMotesParent = AddMotes("JinglesMotesParent", 6);
  // This is the snow picture that AddIsland in IslandBackdrop.cpp makes and switches off. It is
  // found by name, so the two strings have to match.
  clock.SnowyMaterial = SceneObject::FindByName("SnowyMaterial");
}

}  // namespace

void BuildMainScene() {
  AddPlayer();
  AddRules();
  AddIsland();
  AddScreens();
  AddClock();
}

}  // namespace omnira
