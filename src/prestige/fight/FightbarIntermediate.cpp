/*
 * Puts the presents of a fight on its ring and pays out what they hold. SyncToTemplate turns a
 * present to its place, or hides it when the player has claimed it before. ProcCollect later opens
 * it: Pay grants the reward, marks it as claimed and saves, and the words it answers go to
 * ShowReward. SyncToTemplate must come first, as ProcCollect reads SyncedTemplate.
 */
#include "prestige/fight/FightbarIntermediate.h"

#include <algorithm>
#include <cmath>

#include "columns/records/LootItemTemplate.h"
#include "engine/tween/Tween.h"
#include "foundation/Decoration.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/Transforms.h"
#include "foundation/definitions/Database.h"
#include "prestige/records/FightbarIntermediateTemplate.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/Bossman.h"
#include "shell/screens/Floating.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

struct Wrapping {
  const char* Picture;
  float Scale;
};
// Indexed by rarity minus one, so a new rarity needs a row here and a wider clamp in
// SyncToTemplate.
constexpr Wrapping WrappingByRarity[] = {
    {"Present", 1.5f}, {"Present2", 1.5f}, {"Present3", 2}, {"Present3", 2}, {"Present3", 2.5f}};

struct BuffReward {
  std::string_view Reward;
  const char *Identifier, *Picture, *Tag;
  float Value;
  bool IsVisible = true;
};
// A reward may have several rows, and each row with its name is registered. "Speed Buff" has two
// for its two effects, and the second, "sbr", is registered as not visible.
constexpr BuffReward BuffRewards[] = {
    {"Speed Buff", "Speed Buff", "Treasure_Clock", "LauncherFlightSpeedMulti", 1.3f},
    {"Speed Buff", "sbr", "Treasure_Clock", "RetractSpeedMulti", 1.5f, false},
    {"Touch Buff", "Touch Buff", "TouchPowerIcon", "TouchPowerMulti", 1.5f},
    {"Quicktap Buff", "Quicktap Buff", "TouchPowerIcon", "EchoingTouchIntervalPercent", 10},
    {"Build Buff", "Build Buff", "Treasure_Warhammer", "CatalogBuildSpeedMulti", 2}};
constexpr int BuffSeconds = 30 * 60;

void GrantBuffs(std::string_view name) {
  if (name == "Trail Collector") return BattlefieldFilter::Get()->UpdateTrailCollector(BuffSeconds);
  for (const BuffReward& reward : BuffRewards) {
    // There is no return after a match, because a later row may carry the same name. A name that
    // is in no row registers nothing.
    if (reward.Reward != name) continue;
    BattlefieldFilter::Get()->RegisterBuff({.IsVisibleBuff = reward.IsVisible,
                                            .FriendlyName = reward.Identifier,
                                            .BuffSpriteName = reward.Picture,
                                            .BuffIdentifier = reward.Identifier,
                                            .ExpiryType = BuffExpiryType::Time,
                                            .ExpiryValue = BuffSeconds,
                                            .FilterTag = reward.Tag,
                                            .FilterValue = reward.Value});
  }
}

std::string GrantItems(const FightbarIntermediateTemplate& present) {
  const LootItemTemplate& item = Database::Get()->GetLootItemByName(present.StringRewardValue);
  ThePlayer::Get()->AddInventoryItem(item, present.IntRewardValue);
  // A single item goes without a number, while 3 of them get "3x " before the name.
  const std::string count = present.IntRewardValue == 1 ? "" : std::to_string(present.IntRewardValue) + "x ";
  return Helpers::GenericDecorateString(item.PrimaryTribeTag, count + item.DisplayName);
}

std::string Grant(const FightbarIntermediateTemplate& present) {
  ThePlayer& player = *ThePlayer::Get();
  const double amount = present.DoubleRewardValue;
  const auto gainOf = [amount](const std::string& style) {
    return "<style=" + style + ">+" + Helpers::StringFormatBigNumber(amount) + "</style>";
  };
  switch (present.RewardType) {
    case IntermediateRewardType::Gold:
      player.AddBankedGold(amount, false);
      return gainOf("Gold");
    case IntermediateRewardType::Tickets:
      // Cuts the fraction off before the conversion, so 2.9 gives 2 tickets and not 3.
      player.AddTickets(RoundToInt(std::trunc(amount)));
      return gainOf("Ticket");
    case IntermediateRewardType::Enchantment:
      player.data.TechnologyPoints += amount;
      return gainOf("Enchantment");
    case IntermediateRewardType::Items:
      return GrantItems(present);
    case IntermediateRewardType::Buff:
      GrantBuffs(present.StringRewardValue);
      player.data.TechnologyPoints += amount;
      return "<color=green>" + present.StringRewardValue + "</color>";
  }
  // A type that no case handles grants nothing and has empty words.
  return {};
}

}  // namespace

std::string FightbarIntermediate::Pay(const FightbarIntermediateTemplate& present) {
  std::string words = Grant(present);
  // Set before the flush, so that the reward and the claim are saved together. Without the mark
  // SyncToTemplate would offer the same present again.
  ThePlayer::Get()->data.ClaimedIslandLevelUpIntermeidates.Set(present.IntermediateID, true);
  ThePlayer::Get()->Flush();
  return words;
}

void FightbarIntermediate::SyncToTemplate(const FightbarIntermediateTemplate& present) {
  SyncedTemplate = &present;
  if (ThePlayer::Get()->HasClaimedIslandLevelIntermediateTemplate(present.IntermediateID))
    return Object().SetActive(false);

  // A rarity outside 1 to 5 takes the nearest end, which keeps the index within the table.
  const Wrapping& wrapping = WrappingByRarity[std::clamp(present.DeclaredRarity, 1, 5) - 1];
  PresentImage->SetPicture(wrapping.Picture);
  PresentImage->Object().SetLocalScale(wrapping.Scale);
  // A position of 0.25 gives a turn of about -90 degrees. The image and the reward note turn back
  // by the same amount, so they stay upright wherever the present sits.
  const float turn = Lerp(0, -359.9f, present.BarPosition);
  Object().SetLocalRotation(turn);
  PresentImage->Object().SetLocalRotation(-turn);
  CollectGroup->Object().SetLocalRotation(-turn);
}

void FightbarIntermediate::ProcCollect() {
  // Only the first call gets past this, so a present that is reached again neither pays nor plays
  // twice.
  if (std::exchange(handled_, true)) return;
  tween::FadeTo(HelperLine.Get(), 0, 0.1f);
  // The fade waits until 0.4 seconds and ends at 0.6, together with the growth below.
  tween::FadeTo(PresentImage.Get(), 0, 0.2f).Delay(0.4f);
  tween::ScaleTo(&PresentImage->Object(), PresentImage->Object().LocalScale() * 10, 0.6f).With(Ease::InQuad);
  Jukebox::Get()->PlayFightbarIntermediateGetWithAscendantPitch();
  DestroyAfter(Object(), 4);
  ShowReward(Pay(*SyncedTemplate));
}

// Above everything, so that it can still be read when the fight ends.
void FightbarIntermediate::ShowReward(std::string words) {
  constexpr float Scale = 1.6f;
  CollectText->SetText(std::move(words));
  SceneObject& note = CollectGroup->Object();
  note.SetParentKeepingPlace(Bossman::Get()->FlasherCanvas.Get());
  note.Get<Floating>().FullScale = Scale;
  note.SetActive(true);
  note.SetLocalScale(0.5f);
  tween::ScaleTo(&note, Scale, 0.5f);
  tween::MoveLocalBy(&note, {0, 110}, 0.5f);
  // The fade out ends at 2 seconds, just when the note is destroyed.
  Glimpse(*CollectGroup, {.In = 0.1f, .GoesAt = 1.8f, .Out = 0.2f});
  DestroyAfter(note, 2);
}

}  // namespace omnira
