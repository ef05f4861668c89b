/*
 * Builds the page of the Idol beside the home island and hands its parts to a
 * FocusLeaguePageController. The rock stays the same throughout, while the awake idol and the lock
 * panel are separate objects, so that each state can be switched as a whole. Small helpers create
 * the pieces, and BuildIdolPage wires the results into the controller's fields.
 */
#include "scenes/IdolPage.h"

#include "engine/tween/Tween.h"
#include "engine/world/Caption.h"
#include "engine/world/Collider.h"
#include "engine/world/Particles.h"
#include "engine/world/Sprite.h"
#include "focus/idol/FocusLeaguePageController.h"
#include "focus/idol/IdolCooldownButton.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "foundation/Texts.h"
#include "foundation/WorldOrder.h"
#include "scenes/Sway.h"
#include "shell/input/FingerTappable.h"
#include "shell/juice/Scenery.h"

namespace omnira {
namespace {

// Shared by the sleeping and the waking idol, the rays and the particles, so nothing jumps when
// one state replaces the other.
constexpr Vec2 IdolPlace{0, 0.35f};
// Above the button pictures at AboveWater and the lock icon at AboveWater + 1, so that words
// aren't covered.
constexpr int WordsOrder = WorldOrder::AboveWater + 2;

WorldSpaceButton& AddButton(SceneObject& page, const char* name, const char* picture, Vec2 place) {
  SceneObject& button = AddPlace(page, name, place);
  // The sprite is created first, since its size becomes the area that can be tapped.
  button.Add<Collider>(button.Add<Sprite>(picture, InWorld(WorldOrder::AboveWater)).Size());
  button.Add<FingerTappable>().reaction = ReactionType::Punch;
  return button.Add<WorldSpaceButton>();
}

void AddRock(SceneObject& page) {
  AddSprite(page, "IdolRock", {0, -2.75f}, InWorld(WorldOrder::Island));
  // One step in front of both idols, which stand at Island + 2, so the plinth covers their feet.
  AddSprite(page, "IdolPlinth", {0, -1.85f}, InWorld(WorldOrder::Island + 3));
  float phase = 0;
  for (const Vec2 place : {Vec2{-1.75f, -2.3f}, Vec2{1.7f, -2.35f}, Vec2{1.15f, -2.55f}})
    AddSprite(page, "GrassTuft", place, InWorld(WorldOrder::OnIsland))
        .Object()
        .Add<Sway>(4, 3.1f, phase += 0.3f);
  for (const float x : {-2.1f, 2.1f})
    AddSprite(page, "IdolBrazier", {x, -1.6f}, InWorld(WorldOrder::Island + 2));
}

SceneObject& AddAwakeIdol(SceneObject& page) {
  SceneObject& idol = AddPlace(page, "AwakeIdol");
  Sprite& rays = AddSprite(idol, "Rays", IdolPlace, InWorld(WorldOrder::Sea - 1), 3.6f);
  rays.SetColor(Color::Hex(0xFFF3C4).WithAlpha(0.75f));
  rays.Object().Add<Sway>(14, 16);
  AddSprite(idol, "Idol", IdolPlace, InWorld(WorldOrder::Island + 2));
  Particles::Create("IdolParticles", &idol, InWorld(WorldOrder::OnIsland))
      .Object()
      .SetLocalPosition(IdolPlace);
  // The flames share the x values of the braziers in AddRock and stand one step behind them.
  // Whoever moves a brazier must move its flame too.
  for (const float x : {-2.1f, 2.1f})
    Particles::Create("IdolFlame", &idol, InWorld(WorldOrder::Island + 1))
        .Object()
        .SetLocalPosition({x, -1.05f});
  return idol;
}

SceneObject& AddLockPanel(SceneObject& page) {
  SceneObject& lock = AddPlace(page, "MainLockPanel");
  AddSprite(lock, "IdolAsleep", IdolPlace, InWorld(WorldOrder::Island + 2));
  AddSprite(lock, "IdolLockPanel", {0, 3.9f}, InWorld(WorldOrder::AboveWater));
  AddSprite(lock, "FeatureLockedIcon", {0, 4.85f}, InWorld(WorldOrder::AboveWater + 1));
  // The level is read once, while the page is built, and the words aren't updated here afterwards.
  AddWords(lock,
           "The Idol sleeps\n<size=75%>Reach <style=Island>Island Level " +
               PlainText(LeagueMechanicManager::GetHeartSlotUnlockIdolLevel()) + "</style></size>",
           {0, 3.75f}, InWorld(WordsOrder), 52);
  return lock;
}

}  // namespace

void BuildIdolPage() {
  SceneObject& page = SceneObject::Create("FocusLeaguePage");
  // The page starts switched off and appears only when something activates it.
  page.SetActive(false);
  page.SetLocalPosition({-7, 0});
  auto& controller = page.Add<FocusLeaguePageController>();
  AddRock(page);
  // These two fields need the same page as the rock, since all their places are measured from it.
  controller.AwakeIdol = &AddAwakeIdol(page);
  controller.MainLockPanel = &AddLockPanel(page);

  controller.FocusesButton = &AddButton(page, "FocusesButton", "IdolFocusesButton", {0, 3.3f});
  AddWords(controller.FocusesButton->Object(), "<sprite=Treasure_HeartCrystal> Focuses", {0, 0.05f},
           InWorld(WordsOrder), 52);

  controller.BlessingButton = &AddButton(page, "BlessingButton", "IdolBlessingButton", {0, 4.85f});
  SceneObject& blessing = controller.BlessingButton->Object();
  // The words are added below this object, so they are scaled along with the button.
  blessing.SetLocalScale(FocusLeaguePageController::BlessingButtonScale);
  auto& countdown = blessing.Add<IdolCooldownButton>();
  // Finds the picture that AddButton has put on the button, so this must come after that call.
  countdown.ButtonSprite = blessing.Find<Sprite>();
  countdown.BlessingText = &AddWords(blessing, "Seek Blessing", {0, 0.05f}, InWorld(WordsOrder), 58);
}

}  // namespace omnira
