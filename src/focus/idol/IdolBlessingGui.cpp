/*
 * Rolls a blessing, grants it at once, and then plays it back as a show that the player steps
 * through. VisuallyShowRolledRewards runs the show as a routine, and stage_ is its link to the
 * button: the routine sets WaitingForPress and sleeps, CloseClick sets Showing and so wakes it,
 * and after the last reward AllShown makes the same button close the screen.
 */
#include "focus/idol/IdolBlessingGui.h"

#include <algorithm>

#include "cast/catch/CatchController.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/tween/Tween.h"
#include "engine/world/Particles.h"
#include "focus/idol/FocusInventory.h"
#include "focus/idol/FocusLeaguePageController.h"
#include "foundation/Colors.h"
#include "foundation/Decoration.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Fricter.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/juice/SimpleConstantRotate.h"
#include "shell/screens/ScreenStack.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

constexpr float FadeSeconds = 0.1f;

struct Tremor {
  float Strength, Seconds;
  JuicePriority Priority;
  float SlowSeconds = 0;
  JuicePriority SlowPriority{};
};

// From Common to Relic.
constexpr Tremor Tremors[] = {
    {0.15f, 0.2f, JuicePriority::Important},
    {0.3f, 0.3f, JuicePriority::Important},
    {0.6f, 0.4f, JuicePriority::VeryImportant, 0.3f, JuicePriority::VeryImportant},
    {0.8f, 0.5f, JuicePriority::OutragouslyImportant, 0.3f, JuicePriority::OutragouslyImportant},
    {1.4f, 0.7f, JuicePriority::MostImportant, 0.4f, JuicePriority::CriticallyImportant}};

std::string SentenceFor(int rewardCount) {
  constexpr std::pair<int, const char*> Kinds[] = {
      {3, "a"}, {4, "a grand"}, {5, "a delightful"}, {6, "a wondrous"}};
  // Stays for a count that the table lacks, such as 7; a count of 4 gives "The Idol bestows a
  // grand blessing".
  const char* kind = "an overwhelming";
  for (const auto& [count, words] : Kinds)
    if (count == rewardCount) kind = words;
  return std::string("The Idol bestows ") + kind + " blessing";
}

}  // namespace

void IdolBlessingGui::OnCreated() {
  Rays->Add<SimpleConstantRotate>().rotaterate = 9;
}

void IdolBlessingGui::ShowYourselfYouCoward() {
  // A lesson's lock lets only its own button be pressed, so it has to end before this screen's
  // button is needed.
  FocusLeaguePageController::Get()->StopPointing();
  ScreenStack::Open(*this);
  RollRewards();
}

void IdolBlessingGui::HideYourselfYouBraver() {
  ScreenStack::Close(*this);
}

void IdolBlessingGui::CloseClick() {
  if (stage_ == Stage::AllShown) return HideYourselfYouBraver();
  // While the announcement or a reward is still coming up this changes nothing, so early presses
  // are dropped, not saved for the next reward.
  stage_ = Stage::Showing;
}

void IdolBlessingGui::RollRewards() {
  std::vector<IdolReward> rewards = Blessing::RollRewards();
  Blessing::ProcessRolledRewardsAndFlush(rewards);
  // A show still running from an earlier blessing would go on writing stage_ and the widgets
  // alongside the new one.
  StopRoutines();
  // The routine takes the vector by value, since it outlives this call and a reference to the
  // local would dangle.
  Start(VisuallyShowRolledRewards(std::move(rewards)));
}

Routine IdolBlessingGui::VisuallyShowRolledRewards(std::vector<IdolReward> rewards) {
  stage_ = Stage::Showing;
  co_await Announce(int(rewards.size()));
  co_await WaitForPress();
  tween::FadeTo(IdolHappinessText.Get(), 0, FadeSeconds);
  if (Stat(FilterRequest::IdolSmite) > 0) CatchController::Get()->ForceFinishPendingPullables();

  for (const IdolReward& reward : rewards) {
    Reveal(reward);
    // The last reward needs no wait. With three rewards, presses one to three bring them up and
    // the fourth closes the screen. Addresses are compared, so two equal rewards are not mistaken
    // for each other.
    if (&reward != &rewards.back()) co_await WaitForPress();
  }
  CollectBlessingText->SetText("Close");
  stage_ = Stage::AllShown;
}

Routine IdolBlessingGui::Announce(int rewardCount) {
  constexpr float RumbleSeconds = 3;
  MainRewardCG->SetAlpha(0);
  CloseOrProgressCanvasGroup->SetAlpha(0);
  CollectBlessingText->SetText("Collect");
  IdolHappinessText->SetAlpha(0);
  // Lives until this routine ends, so presses are blocked for the 3 seconds of rumble and the 4 of
  // the sentence.
  const PressBlock block = qzInputModule::Get()->BlockPresses();
  Jukebox::Get()->Play("Fantasy_Game_Distant_Soft_Rumble_1");
  Shaker::Get()->RequestCameraShake({0.8f, 0.8f, 0.8f}, RumbleSeconds, JuicePriority::VeryImportant,
                                    {.Vibrato = 20});
  co_await Seconds{RumbleSeconds};

  IdolHappinessText->SetText(SentenceFor(rewardCount));
  tween::FadeTo(IdolHappinessText.Get(), 1, FadeSeconds);
  TypeOut(*IdolHappinessText, 3);
  co_await Seconds{4};

  tween::FadeTo(CloseOrProgressCanvasGroup.Get(), 1, FadeSeconds);
}

Routine IdolBlessingGui::WaitForPress() {
  stage_ = Stage::WaitingForPress;
  co_await Until{[this] { return stage_ != Stage::WaitingForPress; }};
}

void IdolBlessingGui::Reveal(const IdolReward& reward) {
  constexpr float PopSeconds = 5;
  Jukebox::Get()->PlayGoalerGetWithAscendantPitch();
  ShakeForRarity(reward.rarity);

  const Color color = Helpers::GetBetterParticleColorForRarity(reward.rarity);
  RewardLight->SetColor(color);
  SceneObject& pop = Particles::Create("PopParticles", PopParent.Get()).Object();
  for (Particles* particles : pop.AllBelow<Particles>()) particles->SetColor(color);
  DestroyAfter(pop, PopSeconds);

  SceneObject& display = MainRewardCG->Object();
  // A quick press can come while the last reward is still growing; that tween has to end before
  // the scale goes back to 0.5, or both would pull at it.
  tween::Kill(&display);
  display.SetLocalScale(0.5f);
  SetRewardDisplayToReward(reward);
  FadeIn(*MainRewardCG, 0.2f);
  tween::ScaleTo(&display, 1.1f, 0.5f).With(Ease::OutBack);
}

void IdolBlessingGui::ShakeForRarity(RarityClass rarity) {
  if (rarity < RarityClass::Common) return;
  // The row is the rarity's number less one: 2 takes the second row, a shake of 0.3 for 0.3
  // seconds. Rarities above Relic share its row, and those below Common have already left, so the
  // index stays inside the table.
  const Tremor& tremor = Tremors[int(std::min(rarity, RarityClass::Relic)) - 1];
  ShakeCamera(tremor.Strength, tremor.Seconds, tremor.Priority);
  if (tremor.SlowSeconds > 0)
    Fricter::Get()->RequestFriction(Fricter::BasicRampCurve, tremor.SlowSeconds, tremor.SlowPriority);
}

void IdolBlessingGui::SetRewardDisplayToReward(const IdolReward& reward) {
  const auto show = [this](std::string_view picture, std::string words) {
    IdolRewardImage->SetPicture(picture);
    IdolRewardText->SetText(std::move(words));
  };
  // A quantity of 3 reads "3x ", while 1 gets no number.
  const std::string times = reward.Qty > 1 ? PlainText(reward.Qty) + "x " : "";
  switch (reward.RewardType) {
    case IdolRewardType::Item: {
      const LootItemTemplate& item = Database::Get()->GetLootItemByName(reward.RewardDefiner);
      return show(item.SpriteName, times + Helpers::DecorateRarity(reward.RewardDefiner, item.Rarity));
    }
    case IdolRewardType::Dust:
      return show("DustIcon", "<style=Dust>" + times + " Dust </style>");
    case IdolRewardType::Focus: {
      // A reward of this type has to carry MaybeFocusDef, as it is dereferenced here.
      const FocusItem& focus = *reward.MaybeFocusDef;
      std::string words =
          Helpers::DecorateRarity(focus.GetUnidentifiedName(), focus.RarityAndHenceInferredModCount);
      if (reward.DustInstead) words += "\n<size=75%>" + FocusInventory::FullNoticeWith(*reward.DustInstead);
      return show(focus.GetBaseSpriteName(), std::move(words));
    }
    case IdolRewardType::FocusInventorySlot:
      return show("FocusInventorySlot", "+1 Focus Inventory Slot");
  }
}

}  // namespace omnira
