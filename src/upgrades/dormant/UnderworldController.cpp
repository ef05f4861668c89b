/*
 * Builds the cave in code when it is first asked for: backdrop layers, a repeated row of scenery,
 * and three tappable boards. Everything hangs from one object, so places are relative to the
 * middle of the cave. A tap on a board opens the screen that was given as its template argument.
 */
#include "upgrades/dormant/UnderworldController.h"

#include "engine/world/Caption.h"
#include "engine/world/Collider.h"
#include "engine/world/Particles.h"
#include "engine/world/Sprite.h"
#include "foundation/WorldOrder.h"
#include "shell/juice/Scenery.h"
#include "upgrades/dormant/SUFGui.h"
#include "upgrades/dormant/SwitchboardGui.h"
#include "upgrades/dormant/UnderworldResearchGui.h"

namespace omnira {
namespace {

// Wider than any window, and than the way that the camera comes.
void AddLayer(SceneObject& cave, const char* picture, float bottom, float top, int order, unsigned tint) {
  constexpr float Width = 300;
  // The sprite is placed by its centre: a layer from 8 to 990 sits at 499 and is 982 high.
  Sprite& layer = AddSprite(cave, picture, {0, (bottom + top) / 2}, InWorld(order));
  layer.Stretches = true;
  layer.SetSize({Width, top - bottom});
  layer.SetColor(Color::Hex(tint));
}

void AddCave(SceneObject& cave) {
  AddLayer(cave, "WhitePixel", 8, 990, WorldOrder::Sea + 3, 0x0A2C4F);
  // Overlaps the layer above between 8 and 10, and its higher order puts it in front, so no gap
  // shows at the seam.
  AddLayer(cave, "WhitePixel", -20, 10, WorldOrder::Sea + 4, 0x1B1433);
  AddLayer(cave, "CaveLight", -6, 6, WorldOrder::Sea + 5, 0xFFFFFF);
  for (int i = -4; i <= 4; ++i) {
    // Nine columns from -18.4 to 18.4. In odd ones the crystals sit 0.3 lower and shrink to 0.7;
    // the test against 0 also works for negative i, where the remainder is -1.
    const float x = 4.6f * float(i), jitter = i % 2 == 0 ? 0 : 0.3f;
    AddSprite(cave, "CaveRoof", {x, 5.5f}, InWorld(WorldOrder::Island));
    AddSprite(cave, "CaveFloor", {x, -5.7f}, InWorld(WorldOrder::Island));
    AddSprite(cave, "CaveCrystals", {x + 2.3f, -4.35f - jitter}, InWorld(WorldOrder::Island + 1), 1 - jitter);
    AddSprite(cave, "CaveMushroom", {x + 0.9f, -5.1f}, InWorld(WorldOrder::Island + 1), 0.7f);
  }
  Particles::Create("MotesParent", &cave, InWorld(WorldOrder::Floating));
}

// Gui is known at compile time, so the tap handler needs to capture nothing and finds the screen
// only when tapped.
template <class Gui>
FingerTappable& AddBoard(SceneObject& cave, const char* name, const char* sign, Vec2 place) {
  Sprite& picture = AddSprite(cave, "CaveBoard", place, InWorld(WorldOrder::OnIsland));
  SceneObject& board = picture.Object();
  board.Name = name;
  AddSprite(board, "Glow", {}, InWorld(WorldOrder::OnIsland - 1), 5)
      .SetColor(Color::Hex(0xFFC97A).WithAlpha(0.45f));
  AddSprite(board, sign, {0, 0.32f}, InWorld(WorldOrder::OnIsland + 1), 1.15f);
  AddWords(board, name, {0, -0.62f}, InWorld(WorldOrder::OnIsland + 1), 50);

  // The tappable area is the size of the board's picture; glow, sign and words add nothing to it.
  board.Add<Collider>(picture.Size());
  auto& tappable = board.Add<FingerTappable>();
  tappable.reaction = ReactionType::Punch;
  tappable.OnTap.Add({&board, [](SceneObject&) { Gui::Get()->ShowYourselfYouCoward(); }});
  return tappable;
}

}  // namespace

// Hides the base's Get, which is asked first so that a second cave is not made.
UnderworldController* UnderworldController::Get() {
  if (const auto& made = Manager::Get()) return made.Get();
  return &SceneObject::Create("Underworld").Add<UnderworldController>();
}

void UnderworldController::OnCreated() {
  SceneObject& cave = Object();
  cave.SetLocalPosition(Middle);
  AddCave(cave);
  SwitchboardWS = &AddBoard<SwitchboardGui>(cave, "Switchboard", "SwitchboardSign", {-1.3f, 2.7f});
  ResearchWS = &AddBoard<UnderworldResearchGui>(cave, "Research", "ResearchSign", {1.3f, 0.1f});
  EngineeringWS = &AddBoard<SUFGui>(cave, "Engineering", "EngineeringSign", {-1.3f, -2.5f});
}

}  // namespace omnira
