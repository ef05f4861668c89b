/*
 * Runs a notice about a card new to the shop from entrance to removal. Announce creates it and
 * starts a routine that waits, swoops the notice in, sends a card picture to the prestige button,
 * lingers and destroys the object. Meanwhile SpeakForOneMore can fold further cards into it; the
 * count it raises is what the routine watches to stay longer.
 */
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
namespace {

constexpr float Height = 200;  // of where it comes in

}  // namespace

UpgradeUnlockedNotification& UpgradeUnlockedNotification::Announce(const UpgradeTemplate& card, float delay) {
  auto& notice = Layouts::Make<UpgradeUnlockedNotification>(Bossman::Get()->FlasherCanvas.Get());
  const std::string text = card.GenerateUpgradeLineOneText() + "\n<size=75%><i>" + card.UpgradeName +
                           "</i>  added to Shop!</size>";
  notice.Go(text, delay, &card);
  return notice;
}

bool UpgradeUnlockedNotification::SpeakForOneMore() {
  if (isLeaving_) return false;
  // The count starts at 1 for its own card, so the first call writes "and 2 more".
  ++spokenFor_;
  CardPicture->SetPicture("UpgradeIcon");
  TheText->SetText("and " + std::to_string(spokenFor_) + " more\n<size=75%>added to Shop!</size>");
  return true;
}

void UpgradeUnlockedNotification::Go(std::string WithText, float delay, const UpgradeTemplate* ut) {
  Start(GoDelayed(std::move(WithText), delay, ut));
}

Routine UpgradeUnlockedNotification::GoDelayed(std::string WithText, float delay, const UpgradeTemplate* ut) {
  // With a familiar tier of 7, a card of tier 8 is loud and one of tier 7 is quiet. Without a card
  // it is loud too.
  const bool isLoud = !ut || ut->Tier > CardRules::FamiliarTier();
  Object().Get<CanvasGroup>().SetAlpha(0);
  TheText->SetText(std::move(WithText));
  CardPicture->SetPicture(ut ? ut->UpgradeIconName : "UpgradeIcon");
  co_await Frames{2};
  co_await RealSeconds{delay - 0.1};
  Jukebox::Get()->Play("smoke_whoosh_21");
  co_await RealSeconds{0.2};

  // The tweens wait for `delay` once more. With 0.4 the swoop is set up 0.5 seconds after the two
  // frames, the notice appears 0.4 later, and the card leaves 0.8 after that.
  SwoopIn(isLoud ? 6 : 2, delay);
  if (isLoud) tween::PunchScale(&Object(), {0.05f, 0.05f, 0.05f}, 0.1f).Delay(delay + 0.8f).RealTime();
  co_await RealSeconds{delay + 0.8};

  SendCardHome();
  GoParticles->InRealTime = true;
  if (isLoud) GoParticles->Emit(100);
  // Each spacing step raises the pitch by 0.1: a delay of 0.4 plays at 1.1, one of 0.8 at 1.2.
  Jukebox::Get()->PlayWithPitch("Ancestral Win", 1, 1 + 0.1f * delay / SpacingSeconds);

  // Waits two seconds at a time for as long as the count has grown since the last look. If it is
  // still 1, there is no wait at all.
  for (int toldOf = 1; std::exchange(toldOf, spokenFor_) != spokenFor_;) co_await RealSeconds{2};
  co_await RealSeconds{0.6};
  // Set before the rise, so that no card joins a notice that is destroyed a second later.
  isLeaving_ = true;
  RiseAway();
  co_await RealSeconds{1};
  Object().Destroy();
}

void UpgradeUnlockedNotification::SwoopIn(float fromScale, float delay) {
  SceneObject& notice = Object();
  notice.SetParent(notice.Parent());  // in front of the earlier ones
  notice.SetLocalPosition({0, Height});
  notice.SetLocalScale(fromScale);
  tween::ScaleTo(&notice, 1, 0.4f).With(Ease::OutBack, 0.7f).Delay(delay).RealTime();
  tween::MoveLocalYTo(&notice, Height + 50, 1).With(Ease::OutSine).Delay(delay).RealTime();
  tween::FadeTo(&notice.Get<CanvasGroup>(), 1, 0.01f).Delay(delay).RealTime();
}

void UpgradeUnlockedNotification::RiseAway() {
  tween::MoveLocalYTo(&Object(), Height + 100, 1).With(Ease::InSine).RealTime();
  tween::FadeTo(&Object().Get<CanvasGroup>(), 0, 0.3f).Delay(0.6f).RealTime();
}

// All of it fits into 0.6 seconds: the card grows to 0.7 by 0.3, shrinks to 0.2 by 0.6, and fades
// out in the last 0.05 as it arrives. The target is read once, at the start.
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
