/*
 * Lets pets blow bubbles with an item inside, which drift upwards until they are tapped or leave
 * the sky. Spawn rolls an item from a box of the pet's home wreck and wraps it in a bubble that
 * takes the taps in its place. A tap does for the item what its own tap would have started: it
 * shows the popup, counts it and then either hatches it or banks it. Banked items enter the
 * inventory at once, while their gold is promised and paid when the icon reaches the shop's
 * button.
 */
#include "columns/loot/ItemBubble.h"

#include <algorithm>

#include "cast/records/AugmentedPullableTemplate.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/loot/LootBank.h"
#include "columns/loot/LootGains.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "engine/world/Collider.h"
#include "foundation/WorldOrder.h"
#include "foundation/definitions/Database.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/island/CreatureIslandActor.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "session/input/InputManager.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/BuffIdentifiers.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/records/JobTemplate.h"

namespace omnira {
namespace {

// The height at which OnStep destroys an untapped bubble, along with its item.
constexpr float TopOfSky = 12;
// Starts as soon as an egg is put into a bubble, whether or not it is ever popped.
constexpr float EggCooldownSeconds = 900;
constexpr int CastsBeforeEggs = 40;

// World units, and a second; wobbles a second.
constexpr float Rise = 0.55f, RiseWobble = 1.6f, SideWobble = 2.4f, WobblePace = 0.35f;

// Something could hatch that isn't on the island already.
bool MayHatch(const LootItemTemplate& egg) {
  // Both conditions on the player come first; then one pet of the egg's job with no visit time
  // left is enough. A job without outputs never hatches.
  ThePlayer& player = *ThePlayer::Get();
  if (player.data.BubbleEggCooldown > 0 || player.data.LifetimeCasts < CastsBeforeEggs) return false;
  return std::ranges::any_of(
      Database::Get()->GetJobByName(egg.BlueprintProvided).JobOutputParameters,
      [&](const std::string& pet) { return player.SafeGetPetStatus(pet)->VisitTimeRemaining <= 0; });
}

bool FitsBubble(const LootItemTemplate& item) {
  return item.EligibleForBubble && (!item.HasIdentityTag("Egg") || MayHatch(item));
}

}  // namespace

// Gives null if the pet has no known home wreck, the wreck yields no box, or nothing in the box
// fits a bubble. The egg cooldown begins only once an item is certain.
ItemBubble* ItemBubble::Spawn(const PetTemplate& spawner, Vec3 place) {
  const AugmentedWreckTemplate* home = Database::Get()->GetWreckByName(spawner.HomeWreckName);
  const AugmentedPullableTemplate* box = home ? home->RollPrimaryPullable(-1, false) : nullptr;
  const LootItemTemplate* item = box ? RollItem(*box) : nullptr;
  if (!item) return nullptr;
  if (item->HasIdentityTag("Egg")) ThePlayer::Get()->data.BubbleEggCooldown = EggCooldownSeconds;

  SceneObject& object = SceneObject::Create("ItemBubble");
  object.SetPosition(place);
  auto& bubble = object.Add<ItemBubble>();
  // Shifts each bubble to another stretch of the noise, so that bubbles blown together don't move
  // alike.
  bubble.seed_ = float(Random::Looks().Range(1, 1000));
  bubble.ContainedItem = &ActiveLootItem::Create(&object);
  // As its source is no box, the item can't become a trinket, though it may be shiny.
  bubble.ContainedItem->SyncToTemplate(*item, LootItemSource::Other);
  // Taps must reach the bubble's own collider, not the item's, or the item would be collected
  // without the bubble popping.
  bubble.ContainedItem->Object().Get<Collider>().SetEnabled(false);
  bubble.ContainedItem->Object().SetLocalScale(0.7f);
  bubble.BubbleSprite =
      &SceneObject::Create("BubbleSprite", &object)
           .Add<Sprite>("BubbleSprite", Sorting(Layers::World, WorldOrder::AboveWater + 13));
  object.Add<Collider>(0.7f);
  object.Add<FingerTappable>().OnTap.Add({&bubble, [&bubble](SceneObject&) { bubble.Tappable_OnTap(); }});
  return &bubble;
}

// Swells from nothing, a little beyond full size depending on overshoot, and settles within half a
// second.
void ItemBubble::Blow(const PetTemplate& spawner, Vec3 place, float overshoot) {
  const ItemBubble* bubble = Spawn(spawner, place);
  if (!bubble) return;
  SceneObject& object = bubble->Object();
  object.SetLocalScale(0);
  tween::ScaleTo(&object, 1, 0.5f).With(Ease::OutBack, overshoot);
  tween::MoveLocalBy(&object, {0, 1}, 0.5f);
}

// The first rolls of common items may be taken back by a bonus.
const LootItemTemplate* ItemBubble::RollItem(const AugmentedPullableTemplate& box) {
  // Limits the search in a box where little or nothing fits; unsuitable items use up these rolls,
  // but no rerolls.
  constexpr int MostRolls = 200;
  int rerolls = BattlefieldFilter::Get()->SimpleFilter(FilterRequest::BubbleSpecialGenerationChance, 3);
  for (int roll = 0; roll < MostRolls; ++roll) {
    const LootItemTemplate& item = box.RollLootItem();
    if (!FitsBubble(item)) continue;
    // With 3 rerolls, the first three fitting items up to Uncommon are thrown back and the fourth
    // is kept. Anything rarer is taken at once.
    if (item.Rarity > RarityClass::Uncommon || rerolls-- <= 0) return &item;
  }
  // After so many rolls without success the odds no longer matter: the first entry that fits is
  // taken.
  for (const auto& [key, item] : box.LootChart.Entries())
    if (FitsBubble(*item)) return item;
  return nullptr;
}

void ItemBubble::OnStep() {
  const float time = (seed_ + float(Time::SinceSceneLoad())) * WobblePace;
  // Not quite even: on the whole they drift to one side.
  const float side = (Random::Noise(time, 0) - 0.46f) * SideWobble;
  // At a noise of 0.5 the bubble rises by 0.55 a second and drifts sideways by 0.04 * 2.4 = 0.096.
  // If the noise drops to 0 it sinks for a moment, at 0.25 a second.
  const float rise = (Random::Noise(0, time) - 0.5f) * RiseWobble + Rise;
  Object().SetLocalPosition(Object().LocalPosition() + Vec3(side, rise) * Time::Delta());
  if (Object().Position().Y > TopOfSky) Object().Destroy();
}

void ItemBubble::Tappable_OnTap() {
  // The bubble takes a second to fade and must not be popped again meanwhile.
  Object().Get<Collider>().SetEnabled(false);
  Jukebox::Get()->Play("pop2d");
  ContainedItem->PopNotification(1, true, SpecialLootItemNotificationType::Normal);
  ContainedItem->DoJuice();
  ThePlayer::Get()->IncrementSimpleMaximumStat("BubblesPopped");
  ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::LifetimeBubblesPopped);
  // The item's own tap handler is never run for a bubble, so its named effects and its counting
  // are done here.
  LootGains::ActByName(*ContainedItem->BaseTemplate);
  ContainedItem->Count();
  ContainedItem->BaseTemplate->HasIdentityTag("Egg") ? Hatch() : BankItem();
  FadeItem();

  tween::FadeTo(BubbleSprite.Get(), 0, 0.2f);
  tween::ScaleTo(&BubbleSprite->Object(), 0.5f, 0.25f);
  CheckBubbleFrenzy();
  DestroyAfter(Object(), 1);
}

// No callback is passed, since no box waits for this egg.
void ItemBubble::Hatch() {
  EggHatchAnimator::Get()->RollAndShow(*ContainedItem->BaseTemplate);
}

void ItemBubble::BankItem() {
  ThePlayer::Get()->AddInventoryItem(*ContainedItem->BaseTemplate, 1);
  ContainedItem->LeaveWorld();
  const LootItemTemplate& item = *ContainedItem->BaseTemplate;
  const bool isShiny = ContainedItem->IsShiny;
  // Shine is fixed in the promise now, because the item will be gone soon after the gold is paid.
  const auto gold = PendingGains::Get()->Promise({.Kind = GainKind::BubbleItem,
                                                  .Name = item.DisplayName,
                                                  .Amount = LootBank::WorthInBubble(item, isShiny),
                                                  .Type = isShiny ? 1 : 0});
  // The callback belongs to the bubble, so the flight has to end before the bubble is destroyed
  // one second after the tap. It holds its own copy of the gain, as this method has long returned
  // by then.
  tween::MoveTo(&ContainedItem->Object(), InputManager::Get()->ShopButton->Object().Position(), 0.5f)
      .With(Ease::InOutSine)
      .OnEnd({this, [gold] {
                InputManager::Get()->PunchShopButton();
                gold.Pay();
              }});
}

// Only the icon changes size, so this doesn't disturb the flight of the item around it. It has
// shrunk by 0.5 seconds, when the flight ends. The item gets its own end here, because LeaveWorld
// may have taken it out of the bubble.
void ItemBubble::FadeItem() {
  SceneObject& object = ContainedItem->Object();
  SceneObject& icon = ContainedItem->IconRenderer->Object();
  tween::FadeTo(ContainedItem->IconRenderer.Get(), 0, 0.2f).Delay(0.6f);
  tween::ScaleTo(&icon, 1.8f, 0.1f).With(Ease::OutSine);
  tween::ScaleTo(&icon, 0.1f, 0.3f).With(Ease::InSine).Delay(0.2f);
  DestroyAfter(object, 1);
}

// Every pet blows bubbles for half a minute.
void ItemBubble::CheckBubbleFrenzy() {
  BattlefieldFilter& stats = *BattlefieldFilter::Get();
  if (stats.SimpleFilter(FilterRequest::BubbleFrenzyEnabled, 0) <= 0) return;
  // With a chance of 4 only the rolls 1, 2 and 3 get through, about 3 in 1400. A frenzy that is
  // still running is not extended.
  if (Random::Rules().Range(1, 1400) >= stats.SimpleFilter(FilterRequest::BubbleFrenzyChance, 4)) return;
  if (ThePlayer::Get()->data.ActiveBuffs.Has(BuffIdentifiers::BubbleFrenzyBuffIdentifier)) return;
  stats.RegisterBuff({.IsVisibleBuff = true,
                      .FriendlyName = "Bubble Frenzy!",
                      .BuffSpriteName = "BubbleSprite",
                      .BuffIdentifier = BuffIdentifiers::BubbleFrenzyBuffIdentifier,
                      .ExpiryType = BuffExpiryType::Time,
                      .ExpiryValue = 30,
                      .FilterTag = "BubbleTimerFlat",
                      .FilterValue = 99});
  // The buff is registered first, so that it is already in force when the timers are reset. An
  // entry may have no actor.
  for (const auto& [name, actor] : IslandManager::Get()->LiveActors)
    if (actor) actor->ResetBubbleTimer();
  GenericCentralNotification::SelfInstantiateAndGoWithText("Bubble Frenzy!");
}

}  // namespace omnira
