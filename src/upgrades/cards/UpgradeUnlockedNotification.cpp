#include "upgrades/cards/UpgradeUnlockedNotification.h"

#include <utility>

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Layouts.h"
#include "prestige/levels/PrestigeButton.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/Bossman.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

void UpgradeUnlockedNotification::Announce(const UpgradeTemplate& card, float delay) {
  auto& notice = Layouts::Make<UpgradeUnlockedNotification>(Bossman::Get()->FlasherCanvas.Get());
  const std::string text = card.GenerateUpgradeLineOneText() + "\n<size=75%><i>" + card.UpgradeName +
                           "</i>  added to Shop!</size>";
  notice.Go(text, delay, &card);
}

void UpgradeUnlockedNotification::Go(std::string WithText, float delay, const UpgradeTemplate* ut) {
  Start(GoDelayed(std::move(WithText), delay, ut));
}

Routine UpgradeUnlockedNotification::GoDelayed(std::string WithText, float delay, const UpgradeTemplate* ut) {
  const bool isLoud = !ut || ut->Tier > CardRules::FamiliarTier();
  Object().Find<CanvasGroup>()->SetAlpha(0);
  TheText->SetText(std::move(WithText));
  CardPicture->SetPicture(ut ? ut->UpgradeIconName : "UpgradeIcon");
  co_await Frames{2};
  co_await RealSeconds{delay - 0.1};
  Jukebox::Get()->Play("smoke_whoosh_21");
  co_await RealSeconds{0.2};

  SwoopIn(isLoud ? 6 : 2, delay);
  if (isLoud) tween::PunchScale(&Object(), {0.05f, 0.05f, 0.05f}, 0.1f).Delay(delay + 0.8f).RealTime();
  AfterRealEvenIfHidden(delay + 5, [this] { Object().Destroy(); });
  co_await RealSeconds{delay + 0.8};

  SendCardHome();
  GoParticles->InRealTime = true;
  if (isLoud) GoParticles->Emit(100);
  Jukebox::Get()->PlayWithPitch("Ancestral Win", 1, 1 + 0.1f * delay / SpacingSeconds);
}

void UpgradeUnlockedNotification::SwoopIn(float fromScale, float delay) {
  constexpr float Height = 200;
  SceneObject& notice = Object();
  notice.SetParent(notice.Parent());  // in front of the earlier ones
  notice.SetLocalPosition({0, Height});
  notice.SetLocalScale(fromScale);
  tween::ScaleTo(&notice, 1, 0.4f).With(Ease::OutBack, 0.7f).Delay(delay).RealTime();
  tween::MoveLocalYTo(&notice, Height + 50, 1).With(Ease::OutSine).Delay(delay).RealTime();
  tween::MoveLocalYTo(&notice, Height + 100, 1).With(Ease::InSine).Delay(delay + 1.4f).RealTime();
  auto* group = notice.Find<CanvasGroup>();
  tween::FadeTo(group, 1, 0.01f).Delay(delay).RealTime();
  tween::FadeTo(group, 0, 0.3f).Delay(delay + 2).RealTime();
}

void UpgradeUnlockedNotification::SendCardHome() {
  SceneObject& card = CardSprite->Object();
  tween::FadeTo(CardSprite.Get(), 1, 0.1f).RealTime();
  tween::FadeTo(CardSprite.Get(), 0, 0.05f).Delay(0.55f).RealTime();
  tween::ScaleTo(&card, 0.7f, 0.3f).With(Ease::OutCirc).RealTime();
  tween::ScaleTo(&card, 0.2f, 0.3f).With(Ease::InCirc).Delay(0.3f).RealTime();
  const Vec3 home = PrestigeButton::Get()->CenterPoint->Position();
  tween::MoveTo(&card, home, 0.6f).With(Ease::InBack).RealTime();
}

}  // namespace omnira
