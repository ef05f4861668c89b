/*
 * Keeps the collections that the player has begun, one button each, and answers what is still
 * missing from them. A caught piece finds or creates its collection's button, flies there from the
 * item's place on screen, and is entered in the button's event when it lands. The queries read
 * those same events, so they know of a piece only after its flight. Messages pass straight on to
 * their own screen.
 */
#include "columns/dormant/EventTicker.h"

#include <utility>

#include "columns/dormant/FragmentsUI.h"
#include "columns/loot/ActiveLootItem.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "foundation/Collections.h"
#include "missions/dormant/PulledMessageUI.h"
#include "shell/juice/Entrances.h"
#include "shell/screens/ScreenPlaces.h"

namespace omnira {

EventTicker* EventTicker::Get() {
  static Ref<EventTicker> made;
  // Made on the first call, and again if the reference has become empty.
  if (!made) {
    const SceneObject& screens = Bossman::Get()->Screens->Object();
    made = &Layouts::Make<EventTicker>(screens.Parent());
    // Takes the index of the screens among their siblings, to stand just before them.
    made->Object().SetSiblingIndex(screens.SiblingIndex());
  }
  return made.Get();
}

void EventTicker::ConsumeFragment(ActiveLootItem& item) {
  const Fragment* piece = item.FragmentTemplate;
  EventTickerButton* button = ButtonFor(*piece->ParentFragment);
  if (!button) button = &CreateFragmentButton(*piece->ParentFragment);

  Image& icon = button->Icons->Show(*piece);
  // The button's own icon does the flying. It starts where the item's icon is seen, so that place
  // must be read before the item's icon is destroyed below.
  icon.Object().SetPosition(ScreenPlaces::On(Bossman::Get()->MainCanvas(), item.IconRenderer->Object()));
  icon.Object().SetLocalScale(1.7f);
  tween::ScaleTo(&icon.Object(), 1, 0.3f);
  item.IconRenderer->Object().Destroy();
  // Holds the piece and not the item, which may be gone by then. Until this runs, the collection
  // still counts the piece as missing. A second copy of a piece changes nothing in the set.
  const auto arrive = [button, piece] {
    button->AddFragment(*piece);
    button->EventRepresented.AttainedFragments.insert(piece);
  };
  tween::MoveAnchoredTo(&icon.Frame(), {}, 0.3f).OnEnd({button, arrive});
}

void EventTicker::ConsumePulledMessage(const ActiveLootItem& item, Callback<> whenRead) {
  PulledMessageUI::Get()->ShowFreshMessage(*item.MessageTemplate, std::move(whenRead));
}

void EventTicker::NotifyButtonTap(const EventTickerButton& button) {
  // A button has no collection until CreateFragmentButton gives it one.
  if (button.EventRepresented.TargetCollection) FragmentsUI::Get()->PopupFor(button.EventRepresented);
}

EventTickerButton& EventTicker::CreateFragmentButton(const FragmentCollectionTemplate& collection) {
  EventTickerButton& button = CreateEmptyButtonAndTweenIn();
  button.EventRepresented.TargetCollection = &collection;
  // Comes after the button is placed, since its place follows from how many there were before.
  ActiveEvents.push_back(&button);
  return button;
}

EventTickerButton& EventTicker::CreateEmptyButtonAndTweenIn() {
  constexpr float Spacing = 140;
  auto& button = Layouts::Make<EventTickerButton>(&Object());
  // The first stands at 0, the third at -280.
  button.Object().SetLocalPosition({0, -Spacing * float(ActiveEvents.size())});
  button.HideAllImages();
  FadeIn(*button.ButtonBack, 0.3f);
  return button;
}

// Compares addresses, so it takes the very template that began the collection, not a copy.
EventTickerButton* EventTicker::ButtonFor(const FragmentCollectionTemplate& collection) const {
  for (const auto& button : ActiveEvents)
    if (button->EventRepresented.TargetCollection == &collection) return button.Get();
  return nullptr;
}

const FragmentCollectionEvent* EventTicker::GetCollectionEventForFragmentCollection(
    const FragmentCollectionTemplate& collection) const {
  const EventTickerButton* button = ButtonFor(collection);
  return button ? &button->EventRepresented : nullptr;
}

std::vector<const FragmentCollectionTemplate*> EventTicker::Incomplete() const {
  std::vector<const FragmentCollectionTemplate*> collections;
  for (const auto& button : ActiveEvents)
    if (!button->EventRepresented.IsComplete())
      collections.push_back(button->EventRepresented.TargetCollection);
  return collections;
}

const FragmentCollectionTemplate* EventTicker::GetRandomFragmentCollectionInProgress() const {
  const auto collections = Incomplete();
  // Null when no collection is begun or all are complete.
  return collections.empty() ? nullptr : GetRandom(collections);
}

const Fragment* EventTicker::GetUnacquiredFragmentInCollection(
    const FragmentCollectionTemplate& collection) const {
  const FragmentCollectionEvent* begun = GetCollectionEventForFragmentCollection(collection);
  // A collection not yet begun lacks everything, so any piece will do. For a complete one this is
  // null, which callers have to expect.
  return begun ? begun->GetRandomUnattainedFragmentInThisCollection() : &collection.GetRandomFragment();
}

}  // namespace omnira
