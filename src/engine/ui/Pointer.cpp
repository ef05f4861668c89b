/*
 * Turns the pointer's place and button into events for the components of scene objects. Step runs
 * once a frame: it finds the graphic under the pointer, updates the hovering, then handles press,
 * drag and release in that order. All of them share one state, whose references let go of objects
 * that are destroyed between events. Tell delivers each event to the components of one object that
 * handle it.
 */
#include "engine/ui/Pointer.h"

#include <utility>

#include "engine/input/Input.h"
#include "engine/input/PointerEvent.h"
#include "engine/scene/Guard.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/world/SceneDrawer.h"

namespace engine {
namespace {

// How far the finger must go before a press becomes a drag. On a canvas with 0.5 units per pixel
// that is more than 20 pixels.
constexpr float DragUnits = 10;

using Handler = void (Component::*)(PointerEvent&);

// Pressed gets the release and the click, Held gets the drag, and PressHit is the object of the
// graphic itself, which the rules ask about. They can be three different objects.
struct State {
  Ref<Referable> RulesOwner;
  PressRules* Rules = nullptr;

  Vec2 Place, PressPlace;
  Ref<SceneObject> Over, Hovered;
  bool IsOverWorld = true;
  Ref<SceneObject> PressHit, Pressed, Held;
  bool Dragging = false;
};

State state;

// The plain pointer counts only while its owner lives.
PressRules* Rules() {
  return state.RulesOwner ? state.Rules : nullptr;
}

bool Takes(const SceneObject& object, Hook hook) {
  for (const auto& component : object.Components()) {
    if (component->Handles(hook) && component->ActiveAndEnabled()) return true;
  }
  return false;
}

SceneObject* FindTaker(SceneObject* object, Hook hook) {
  while (object && !Takes(*object, hook)) object = object->Parent();
  return object;
}

float UnitsPerPixel(const SceneObject& widget) {
  const Canvas* canvas = Canvas::Above(widget);
  return canvas ? canvas->UnitsPerPixel() : 1;
}

void Tell(SceneObject* object, Hook hook, Handler handler, Vec2 movement = {}) {
  if (!object) return;
  PointerEvent event{state.Place, movement, state.Over.Get(), state.Pressed.Get(), state.Held.Get()};
  // Goes by index and asks for the size each time, since a handler may add components. One may
  // also destroy or disable a later component, so each is checked just before its turn.
  for (std::size_t i = 0; i < object->Components().size(); ++i) {
    Component& component = *object->Components()[i];
    if (!component.Handles(hook) || !component.IsAlive() || !component.ActiveAndEnabled()) continue;
    RunGuarded(&component, [&] { (component.*handler)(event); });
  }
}

void Hover() {
  SceneObject* now = FindTaker(state.Over.Get(), Hook::PointerEnter);
  // Moving between two graphics with the same taker sends neither exit nor enter.
  if (state.Hovered == now) return;
  Tell(state.Hovered.Get(), Hook::PointerExit, &Component::OnPointerExit);
  state.Hovered = now;
  Tell(now, Hook::PointerEnter, &Component::OnPointerEnter);
}

void Release() {
  Tell(state.Pressed.Get(), Hook::PointerUp, &Component::OnPointerUp);
}

void Press() {
  SceneObject* hit = state.Over.Get();
  if (Rules() && !Rules()->MayPress(hit)) return;
  SceneObject* pressed = FindTaker(hit, Hook::PointerDown);
  // Lift clicks only if the nearest taker of clicks is this same object. A child that takes only
  // the press therefore keeps the click from its parent.
  state.Pressed = pressed ? pressed : FindTaker(hit, Hook::PointerClick);
  state.Held = FindTaker(hit, Hook::Drag);
  state.PressHit = hit;
  state.PressPlace = state.Place;
  state.Dragging = false;
  Tell(state.Pressed.Get(), Hook::PointerDown, &Component::OnPointerDown);
}

void Drag(Vec2 pixels) {
  SceneObject* held = state.Held.Get();
  if (!held) return;
  const float scale = UnitsPerPixel(*held);
  if (!state.Dragging) {
    // The first drag event carries the whole way since the press, so the held object doesn't lag
    // behind by the threshold.
    const Vec2 way = (state.Place - state.PressPlace) * scale;
    if (way.Length() <= DragUnits) return;
    state.Dragging = true;
    if (state.Pressed != held) {
      Release();
      state.Pressed = nullptr;
    }
    Tell(held, Hook::BeginDrag, &Component::OnBeginDrag);
    return Tell(held, Hook::Drag, &Component::OnDrag, way);
  }
  if (pixels != Vec2()) Tell(held, Hook::Drag, &Component::OnDrag, pixels * scale);
}

void Lift(bool mayClick) {
  Release();
  // Fetched after the release was told, because that handler may have destroyed the object. One
  // that is both pressed and dragged still gets its click if the finger ends on it; a drop is then
  // not sent.
  SceneObject* pressed = state.Pressed.Get();
  if (mayClick && pressed && FindTaker(state.Over.Get(), Hook::PointerClick) == pressed) {
    Tell(pressed, Hook::PointerClick, &Component::OnPointerClick);
    if (Rules() && state.PressHit) Rules()->AfterClick(*state.PressHit);
  } else if (mayClick && state.Dragging) {
    Tell(FindTaker(state.Over.Get(), Hook::Drop), Hook::Drop, &Component::OnDrop);
  }
  if (state.Dragging) Tell(state.Held.Get(), Hook::EndDrag, &Component::OnEndDrag);
  state.Pressed = state.Held = state.PressHit = nullptr;
  state.Dragging = false;
}

}  // namespace

SceneObject* Pointer::Over() {
  return state.Over.Get();
}

bool Pointer::IsOverWorld() {
  return state.IsOverWorld;
}

bool Pointer::IsOver(const SceneObject& widget) {
  const SceneObject* over = Over();
  return over && (over == &widget || over->IsBelow(widget));
}

SceneObject* Pointer::Held() {
  return state.Held.Get();
}

void Pointer::Obey(Referable* owner, PressRules* rules) {
  state.RulesOwner = owner;
  state.Rules = rules;
}

void Pointer::Step() {
  const Vec2 before = std::exchange(state.Place, Input::Pointer());
  const Drawable* catcher = SceneDrawer::FindCatcher(state.Place);
  state.Over = catcher ? &catcher->Object() : nullptr;
  state.IsOverWorld = !catcher;
  Hover();
  const bool takesPresses = !Rules() || Rules()->TakePresses();
  if (Input::Pressed() && takesPresses) {
    Lift(false);  // the last press, if its end was held back
    Press();
  }
  // Also runs in the frame of the release, so that the last movement arrives before the end of the
  // drag.
  if (Input::Held() || Input::Released()) Drag(state.Place - before);
  // While the rules hold presses back, the end waits here. If the finger has gone up in the
  // meantime, Released is no longer true and the late end brings neither click nor drop.
  if (!Input::Held() && takesPresses && (state.Pressed || state.Held))
    Lift(Input::Released() && !Input::Cancelled());
}

void Pointer::Reset() {
  // Forgets the rules as well, so they have to be given again through Obey.
  state = {};
}

}  // namespace engine
