/*
 * Shows a burst of coins flying home and pays the promised gold once they have had two seconds to
 * arrive. Rerouting and switching to tickets belong between creation and Go, which starts the
 * routine.
 */
#include "columns/loot/Coinsplosion.h"

#include <utility>

#include "engine/scene/SceneObject.h"
#include "engine/world/Camera.h"
#include "prestige/levels/PrestigeButton.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/Bossman.h"
#include "shell/screens/Floating.h"

namespace omnira {

Coinsplosion& Coinsplosion::CreateInWorld(Vec3 place) {
  return CreateOnScreen(Bossman::Get()->MainCanvas().FromWindow(Camera::Get()->ToWindow(place)));
}

Coinsplosion& Coinsplosion::CreateOnScreen(Vec3 place) {
  SceneObject& object = SceneObject::Create("Coinsplosion", Bossman::Get()->FlasherCanvas.Get());
  object.SetPosition(place);
  object.Add<Floating>();
  auto& burst = object.Add<Coinsplosion>();
  SceneObject& coins = SceneObject::Create("CoinsplosionParticles", &object);
  // Kept asleep until Burst has set the number of coins and their target.
  coins.SetActive(false);
  burst.coins_ = &Particles::AddTo(coins, "CoinsplosionParticles");
  return burst;
}

void Coinsplosion::SwitchToTickets() {
  coins_->SetPicture("TicketIcon");
}

void Coinsplosion::Go(int amount) {
  // Promises the gold itself; for a gain that is already promised use the other overload, or it
  // would be promised twice.
  Go(amount, PendingGains::Get()->Promise({.Kind = GainKind::Gold, .Amount = double(amount)}));
}

void Coinsplosion::Go(int amount, PendingGains::Gain gold) {
  Start(Burst(amount, std::move(gold)));
}

Routine Coinsplosion::Burst(int amount, PendingGains::Gain gold) {
  Jukebox::Get()->Play("treasure_coin_drop_06");
  coins_->Burst = amount;
  coins_->Home = ReroutePositon ? ReroutePositon : PrestigeButton::Get()->CenterPoint;
  coins_->Object().SetActive(true);
  co_await Seconds{2};
  gold.Pay();
  PrestigeButton::Get()->ReceiveItem();
  DestroyAfter(Object(), 3);
}

}  // namespace omnira
