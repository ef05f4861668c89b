/*
 * Shows a house advert in place of a real one and pays for watching it. Show keeps both callbacks,
 * draws an advert and starts the countdown routine; when that runs out, watched_ is called and
 * Close gives way to Collect. Both buttons end in Leave, which calls closed_, so the caller hears
 * of the close with or without a reward.
 */
#include "shell/dialogs/AdCard.h"

#include <array>

#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"

namespace omnira {
namespace {

constexpr float CountdownSeconds = 5;

struct Advert {
  const char *Picture, *Text;
};

constexpr std::array Adverts = {
    Advert{"SunsetAdvert", "<b>Sunset on Omnira Island</b>\nEvery evening. Free of charge."},
    Advert{"CrabAdvert", "<b>Sideways Walking Tours</b>\nSee the whole beach, one half at a time."},
    Advert{"CoconutAdvert", "<b>The Falling Coconut</b>\nFresh drinks. Helmets at the bar."},
    Advert{"FerryAdvert", "<b>Slow Ferries</b>\nYou will get there. Probably by Tuesday."},
    Advert{"ShellAdvert", "<b>Shells by Shelly</b>\nHold one to your ear: it's for you."},
};

}  // namespace

void AdCard::Show(Callback<> watched, Callback<> closed) {
  watched_ = std::move(watched);
  closed_ = std::move(closed);
  const Advert& advert = Adverts[Random::Looks().Range(0, int(Adverts.size()))];
  Picture->SetPicture(advert.Picture);
  Message->SetText(advert.Text);
  Collect->Object().SetActive(false);
  Collect->Clicked.Add({this, &AdCard::Leave});
  Close->Clicked.Add({this, &AdCard::Leave});
  Start(CountDown());
}

Routine AdCard::CountDown() {
  // Real time keeps this running while game time stands still. With 2 of the 5 seconds left the
  // slider gets 0.4.
  for (float left = CountdownSeconds; left > 0; left -= Time::RealDelta()) {
    Countdown->SetValue(left / CountdownSeconds);
    co_await NextFrame{};
  }
  watched_();
  co_await NextFrame{};  // the reward is noted before it is shown
  Countdown->Object().SetActive(false);
  Close->Object().SetActive(false);
  Collect->Object().SetActive(true);
  tween::PunchScale(&Collect->Object(), {0.1f, 0.1f}, 0.3f).RealTime();
}

void AdCard::OnStep() {
  // Also ends a card that was made without Show, as closed_ is then unset.
  if (!closed_) Object().Destroy();
}

void AdCard::Leave() {
  Object().Destroy();
  closed_();
}

}  // namespace omnira
