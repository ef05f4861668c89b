/*
 * Plays the celebration of a collection as one timed routine. ShowYourself resets the screen and
 * starts DoIt, which slams the pieces in, fades the whole out with a flash, a text and coins, and
 * then takes the screen off the stack. flashAlpha_ is shared by the pieces, so that each landing
 * flashes brighter than the one before.
 */
#include "columns/dormant/JuicyFragmentCollection.h"

#include "columns/loot/Coinsplosion.h"
#include "engine/scene/Log.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "foundation/Collections.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "shell/dormant/CenterTexter.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Shaker.h"
#include "shell/screens/ScreenStack.h"

namespace omnira {

void JuicyFragmentCollection::ShowYourself() {
  // A second routine would work on the same icons and the same flashAlpha_.
  if (IsShown()) return;
  Icons->HideAll();
  Object().SetActive(true);
  // The last run left it enlarged to 1.5 and faded to 0.
  Object().SetLocalScale(1);
  Object().Get<CanvasGroup>().SetAlpha(1);
  qzCanvasManager::Get()->ManageCanvas(*this, true);
  Start(DoIt());
}

Routine JuicyFragmentCollection::DoIt() {
  co_await Seconds{1};
  const FragmentCollectionTemplate& collection = *Database::Get()->GetFragmentsForIslandLevel(1).at(0);
  const Ref<SceneObject> starts = GetRandom(PositionOptions, Random::Looks());
  flashAlpha_ = 0.1f;
  for (std::size_t place = 0; place < collection.Fragments.size(); ++place) {
    // Each position option needs a child for every piece, in the order of the pieces.
    SlamIn(collection.Fragments[place], starts->Children().at(place)->Get<Rectangle>().AnchoredPosition());
    co_await Seconds{0.25};
  }

  co_await Seconds{0.75};
  tween::ScaleTo(&Object(), 1.5f, 0.5f);
  tween::FadeTo(&Object().Get<CanvasGroup>(), 0, 0.4f);
  Flasher::Get()->RequestFlash({1, 1, 1, 0.6f}, 0.05f);
  CenterTexter::GoBasic(collection.FragmentCollectionName + " Collect!", {1, 0.7f, 0.1f});
  co_await Seconds{0.05};
  Coinsplosion::CreateOnScreen(Icons->Icons[0]->Object().Position()).Go(500);

  // With the 0.05 before, this outlasts the scaling of 0.5 and the fade of 0.4.
  co_await Seconds{0.5};
  // Screens leave the stack from its top.
  co_await Until{[this] { return ScreenStack::IsOnTop(*this); }};
  qzCanvasManager::Get()->UnmanageCanvas(*this);
  Object().SetActive(false);
}

void JuicyFragmentCollection::SlamIn(const Fragment& piece, Vec2 start) {
  Rectangle& icon = Icons->Show(piece).Frame();
  icon.SetAnchoredPosition(start);
  Log::Info("pos is " + PlainText(start.X) + ", " + PlainText(start.Y));
  // Raised before the flight and read at its end. A flight takes 0.1 and the next piece comes
  // after 0.25, so each sees its own value: 0.25, then 0.4, then 0.55.
  flashAlpha_ += 0.15f;
  const auto land = [this] {
    ShakeCamera(0.3f, 0.2f);
    Flasher::Get()->RequestFlash({1, 1, 1, flashAlpha_}, 0.05f);
  };
  tween::MoveAnchoredTo(&icon, {}, 0.1f).With(Ease::InCirc).OnEnd({this, land});
}

}  // namespace omnira
