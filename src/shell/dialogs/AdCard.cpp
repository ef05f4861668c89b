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

void AdCard::Show(Callback<bool> closed) {
  closed_ = std::move(closed);
  const Advert& advert = Adverts[Random::Looks().Range(0, int(Adverts.size()))];
  Picture->SetPicture(advert.Picture);
  Message->SetText(advert.Text);
  Collect->Object().SetActive(false);
  Collect->Clicked.Add({this, [this] { Leave(true); }});
  Close->Clicked.Add({this, [this] { Leave(false); }});
  Start(CountDown());
}

Routine AdCard::CountDown() {
  for (float left = CountdownSeconds; left > 0; left -= Time::RealDelta()) {
    Countdown->SetValue(left / CountdownSeconds);
    co_await NextFrame{};
  }
  Countdown->Object().SetActive(false);
  Close->Object().SetActive(false);
  Collect->Object().SetActive(true);
  tween::PunchScale(&Collect->Object(), {0.1f, 0.1f}, 0.3f).RealTime();
}

void AdCard::Leave(bool watched) {
  Object().Destroy();
  closed_(watched);
}

}  // namespace omnira
