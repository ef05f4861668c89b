#include "scenes/MainScene.h"

#include "cast/CastButton.h"
#include "cast/CatchCalculator.h"
#include "cast/CatchController.h"
#include "cast/FourthReeler.h"
#include "cast/RobotController.h"
#include "cast/ThirdReeler.h"
#include "cast/Trailer.h"
#include "columns/ColumnObserver.h"
#include "columns/CombinedLootDisplay.h"
#include "columns/WaiterController.h"
#include "columns/WreckColumnProvider.h"
#include "columns/WreckController.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Camera.h"
#include "engine/world/Particles.h"
#include "events/EventControllerForJinglesTwentyOne.h"
#include "focus/LeagueMechanicManager.h"
#include "focus/TreasureMapGenerator.h"
#include "focus/WorldPageManager.h"
#include "foundation/Constants.h"
#include "foundation/Database.h"
#include "foundation/WorldOrder.h"
#include "missions/MessageController.h"
#include "missions/MissionGenerator.h"
#include "missions/ThirdTutorialScheduler.h"
#include "missions/TutorialAreaHighligher.h"
#include "pets/IslandManager.h"
#include "pets/TreehouseManager.h"
#include "prestige/PrestigeButton.h"
#include "scenes/IslandBackdrop.h"
#include "shell/Bossman.h"
#include "shell/CameraController.h"
#include "shell/DebugKeys.h"
#include "shell/DeviceDialogs.h"
#include "shell/EventPublisher.h"
#include "shell/Flasher.h"
#include "shell/Fricter.h"
#include "shell/GameCoordinator.h"
#include "shell/Initialiser.h"
#include "shell/InputManager.h"
#include "shell/Jukebox.h"
#include "shell/OverchargeController.h"
#include "shell/Shaker.h"
#include "shell/TimedEventController.h"
#include "shell/qzInputModule.h"
#include "shell/qzReactiveButton.h"
#include "state/BattlefieldFilter.h"
#include "state/BuffBar.h"
#include "state/CloudSaveManager.h"
#include "state/RecalculationWatcher.h"
#include "state/SaveGameManager.h"
#include "state/ThePlayer.h"
#include "upgrades/ShopController.h"
#include "upgrades/UpgradeWatcher.h"

namespace omnira {
namespace {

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
  provider.MainWreckColumn = provider.ActiveWreckColumn = &mainColumn;
}

// In the order in which they take their steps.
void AddRules() {
  SceneObject& rules = SceneObject::Create("Rules");
  rules.Add<Initialiser>();
  rules.Add<Database>();
  rules.Add<BattlefieldFilter>();
  rules.Add<EventPublisher>();
  rules.Add<RecalculationWatcher>();
  rules.Add<qzInputModule>();
  rules.Add<GameCoordinator>();
  rules.Add<ThirdTutorialScheduler>();
  rules.Add<CatchCalculator>();
  rules.Add<CatchController>();
  rules.Add<WreckController>();
  AddColumn();
  rules.Add<MissionGenerator>();
  rules.Add<UpgradeWatcher>();
  rules.Add<TreasureMapGenerator>();
  rules.Add<LeagueMechanicManager>();
  rules.Add<EventControllerForJinglesTwentyOne>();
  rules.Add<RobotController>();
  rules.Add<ThirdReeler>();
  rules.Add<Jukebox>();
  rules.Add<Fricter>();
  rules.Add<DebugKeys>();
}

void AddIsland() {
  AddObject<Camera>("Camera").Object().SetLocalPosition(Constants::HomePosition);
  AddObject<CameraController>("CameraController");
  AddObject<Trailer>("Trailer");
  SceneObject& island = SceneObject::Create("Island");
  island.Add<IslandManager>();
  island.Add<TreehouseManager>();
  BuildIslandBackdrop();
}

// What lies on the main canvas, from the buttons that are always there to every screen.
void AddScreens() {
  LayoutClass::Know<BuffBar>();
  LayoutClass::Know<CastButton>();
  LayoutClass::Know<CloudSaveManager>();
  LayoutClass::Know<ColumnObserver>();
  LayoutClass::Know<CombinedLootDisplay>();
  LayoutClass::Know<Flasher>();
  LayoutClass::Know<FourthReeler>();
  LayoutClass::Know<InputManager>();
  LayoutClass::Know<MessageController>();
  LayoutClass::Know<OverchargeController>();
  LayoutClass::Know<PrestigeButton>();
  LayoutClass::Know<qzReactiveButton>();
  LayoutClass::Know<Shaker>();
  LayoutClass::Know<ShopController>();
  LayoutClass::Know<WorldPageManager>();
  LayoutClass::Know<TutorialAreaHighligher>();
  LayoutClass::Know<WaiterController>();
  Layouts::Make<Bossman>(&Canvas::Create("MainCanvas", Constants::ScreenSize).Object());
  DeviceDialogs::Create();
}

SceneObject* AddMotes(const char* effect, float height) {
  const Sorting inFront("World", WorldOrder::AboveWater);
  SceneObject& motes = Particles::Create(effect, nullptr, inFront).Object();
  motes.SetLocalPosition({0, height});
  return &motes;
}

void AddClock() {
  auto& clock = AddObject<TimedEventController>("TimedEventController");
  clock.PassiveRateText = SceneObject::FindByName("PassiveRateText")->Find<Label>();
  clock.MotesParent = AddMotes("MotesParent", 0);
  clock.JinglesMotesParent = AddMotes("JinglesMotesParent", 6);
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
