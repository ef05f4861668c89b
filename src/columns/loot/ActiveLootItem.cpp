/*
 * Builds an item that waits to be collected, rolls and shows its look, and carries it from the tap
 * to its flight to the shop's button. Create makes the bare object, and SyncToTemplate has to fill
 * it before anything dereferences BaseTemplate. A tap counts once: if collecting is done on the
 * spot, the item is counted and its box told right away, otherwise the callback from
 * WhenScreenEnds does both later and destroys the item. The latches isTapped_ and isCounted_ keep
 * these paths from collecting or counting twice.
 */
#include "columns/loot/ActiveLootItem.h"

#include <algorithm>
#include <utility>

#include "cast/catch/ActivePullable.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/loot/FoundItem.h"
#include "columns/loot/LootCollecting.h"
#include "columns/loot/LootGains.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Random.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Collider.h"
#include "engine/world/Particles.h"
#include "foundation/Rolls.h"
#include "foundation/WorldOrder.h"
#include "foundation/definitions/Database.h"
#include "session/input/InputManager.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Fricter.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/juice/SpriteFancier.h"
#include "shell/screens/Bossman.h"
#include "shell/screens/Floating.h"
#include "shell/screens/ScreenPlaces.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

using enum FilterRequest;

// Within one item the back glow is at 10, the icon at 11 and the front glow at 12. The skin of an
// ItemBubble sits at 13 and so covers all three.
Sorting AboveWater(int order) {
  return Sorting(Layers::World, WorldOrder::AboveWater + order);
}

// What is neither Epic nor Rare comes out white, a Relic too. The back layer is a little
// transparent.
Color GetColor(RarityClass rarity, bool front) {
  const float alpha = front ? 1 : 0.77f;
  if (rarity == RarityClass::Epic) return {0.95f, 0.47f, 1, alpha};
  if (rarity == RarityClass::Rare) return {0.23f, 0.53f, 1, alpha};
  return {1, 1, 1, alpha};
}

// The glow of rare items and better: particles a second.
struct Glow {
  RarityClass Rarity;
  float Front, Back;
};
// ActivateRarityParticles searches this by rarity; one without a row gets no glow.
constexpr Glow Glows[] = {
    {RarityClass::Rare, 20, 2}, {RarityClass::Epic, 60, 3}, {RarityClass::Relic, 80, 5}};

// What is felt when an item is collected, the more the rarer it is.
struct Juice {
  float CameraShake, Seconds;
  JuicePriority ShakePriority, FrictionPriority;
  float SlowestTime;  // 1: no slow motion
};
// DoJuice reads row effect - 2, so these four rows serve effects 2 to 5. Its cap of 5 has to move
// along if a row is added or removed.
constexpr Juice Juices[] = {
    {0.3f, 0.1f, JuicePriority::Important, JuicePriority::Important, 1},
    {0.6f, 0.1f, JuicePriority::VeryImportant, JuicePriority::VeryImportant, 0.5f},
    {0.8f, 0.2f, JuicePriority::OutragouslyImportant, JuicePriority::OutragouslyImportant, 0.3f},
    {1.4f, 0.3f, JuicePriority::MostImportant, JuicePriority::CriticallyImportant, 0.15f},
};

}  // namespace

// The item has no template or picture yet. The icon is a child of its own, so that it can shake or
// change size while the item itself is moved.
ActiveLootItem& ActiveLootItem::Create(SceneObject* parent) {
  SceneObject& object = SceneObject::Create("LootItem", parent);
  object.Add<Collider>(0.55f);
  auto& item = object.Add<ActiveLootItem>();
  item.tappable = &object.Add<FingerTappable>();
  item.tappable->OnTap.Add({&item, [&item](SceneObject&) { item.Tappable_OnTap(); }});
  item.IconRenderer = &SceneObject::Create("Icon", &object).Add<Sprite>();
  item.IconRenderer->Place = AboveWater(11);
  return item;
}

// A given look is taken over without a roll. Taps are accepted again afterwards, as isTapped_ is
// cleared.
void ActiveLootItem::SyncToTemplate(const LootItemTemplate& item, LootItemSource source, ItemLook look) {
  BaseTemplate = &item;
  Handled = isTapped_ = false;
  IsShiny = look == ItemLook::Shiny;
  TrinketLevel = look == ItemLook::BronzeTrinket ? 1 : 0;
  if (look == ItemLook::NotRolled) RollSpecialLook(source);
  ShowLook();
}

// Handing the answer back to SyncToTemplate brings the same look again without a new roll.
ItemLook ActiveLootItem::Look() const {
  if (TrinketLevel > 0) return ItemLook::BronzeTrinket;
  return IsShiny ? ItemLook::Shiny : ItemLook::Ordinary;
}

// A trinket is rolled first, and shine only if that failed. Whether the item may be a trinket at
// all is checked after both: one that rolled a trinket but isn't eligible ends up ordinary, not
// shiny. With a stat of 200, the rolls 1 to 199 out of a million win.
void ActiveLootItem::RollSpecialLook(LootItemSource source) {
  TrinketLevel = Random::Rules().Range(1, 1'000'000) < Stat(BronzeTrinketChance, 200) ? 1 : 0;
  IsShiny = TrinketLevel == 0 && Helpers::Happens(Stat(ShineChance));
  if (source != LootItemSource::FromBox || !BaseTemplate->EligibleForTrinket) TrinketLevel = 0;
  if (!BaseTemplate->EligibleForShine) IsShiny = false;
  if (!IsShiny || BaseTemplate->PrimaryTribeTag.empty()) return;

  // What comes from the newest wrecks is worth enough as it is.
  const std::string& tribe = BaseTemplate->PrimaryTribeTag;
  const WreckTemplate& newest = Database::Get()->GetLauncherBasedHeadwreck(true);
  const AugmentedWreckTemplate* home = Database::Get()->GetWreckByName(tribe);
  // An unknown home wreck counts as level 0. If the newest WreckID is 10, a tribe at level 8 keeps
  // its shine (9 < 10), while one at level 9 loses it (10 >= 10).
  const int level =
      (home ? home->BaseWreck->WreckID : 0) + BattlefieldFilter::Get()->AdvancedFilterBoxLevel(tribe);
  if (level + 1 >= newest.WreckID || tribe == newest.WreckName) IsShiny = false;
}

// Reads only the fields, so the template, shine and trinket level must be set before; MakeCopy
// copies them over first.
void ActiveLootItem::ShowLook() {
  IconRenderer->SetPicture(BaseTemplate->SpriteName);
  if (IsShiny) SpriteFancier::GoFancy(*IconRenderer, "Shiny");
  if (TrinketLevel == 1) SpriteFancier::GoFancy(*IconRenderer, "BronzeTrinket");
  if (TrinketLevel == 2) SpriteFancier::GoFancy(*IconRenderer, "SilverTrinket");
}

// Both layers hang below the item, which is how LeaveWorld finds and removes them.
void ActiveLootItem::ActivateRarityParticles() {
  const auto glow = std::ranges::find(Glows, GetRarity(), &Glow::Rarity);
  if (glow == std::end(Glows)) return;
  auto& back = Particles::Create("BackRarityParticles", &Object(), AboveWater(10));
  back.Object().SetSiblingIndex(0);
  back.Rate = glow->Back;
  back.SetColor(GetColor(glow->Rarity, false));
  auto& front = Particles::Create("FrontRarityParticles", &Object(), AboveWater(12));
  front.Rate = glow->Front;
  front.SetColor(GetColor(glow->Rarity, true));
}

// Fragments and messages have no BaseTemplate, so they are refused, as are trinkets.
bool ActiveLootItem::AllowsAutoclick() const {
  return BaseTemplate && TrinketLevel <= 0 && !BaseTemplate->HasBehaviour("AutoclickForbidden");
}

std::string ActiveLootItem::GetTrinketName() const {
  return LootGains::TrinketName(*BaseTemplate, TrinketLevel);
}

void ActiveLootItem::Tappable_OnTap() {
  // Sets the latch and reads its old value in one step, so a second tap does nothing. Copies are
  // made with it already set and never react.
  if (std::exchange(isTapped_, true)) return;
  Jukebox::Get()->PlayItemGetWithAscendantPitch();
  if (BaseTemplate) LootGains::ActByName(*BaseTemplate);
  const bool isDone = BaseTemplate ? LootCollecting::Collect(*this) : CollectWithoutRecord();
  if (!isDone) return;
  Count();
  TellBox();
}

// One whose screen is left with the game comes back, and counts then.
void ActiveLootItem::Count() {
  // Taps, ending screens and popped bubbles all come through here, and one item may pass twice:
  // once when it leaves the pending catch and again when its screen ends.
  if (std::exchange(isCounted_, true)) return;
  if (const int tickets = LootGains::Register(BaseTemplate); tickets > 0)
    GenericCentralNotification::SelfInstantiateAndGoWithText("Ticket Fever! <style=Ticket>+" +
                                                             std::to_string(tickets) + "</style>");
}

void ActiveLootItem::TellBox() {
  if (PullableParent) PullableParent->NotifyCollected(*this, false);
}

// Handled is set before the box is told, so that the box finds the item finished if it looks at
// that moment. Destroying comes last, because the steps before still use the item.
Callback<> ActiveLootItem::WhenScreenEnds() {
  return {this, [this] {
            Handled = true;
            Count();
            TellBox();
            Object().Destroy();
          }};
}

void ActiveLootItem::LeavePendingCatch() {
  Count();
  if (PullableParent) PullableParent->NotifyCollected(*this, true);
}

// Needs a BaseTemplate. The result refers to the template and doesn't own it.
FoundItem ActiveLootItem::Found() const {
  return {*BaseTemplate, WreckOfBox(), IsShiny, TrinketLevel};
}

// Also none if the box's primary tag names no wreck, so callers must check even for an item with a
// box.
const WreckTemplate* ActiveLootItem::WreckOfBox() const {
  if (!PullableParent) return nullptr;
  const auto* wreck =
      Database::Get()->GetWreckByName(PullableParent->PullableTemplate->BaseTemplate->PrimaryTag);
  return wreck ? wreck->BaseWreck : nullptr;
}

// Fields are copied instead of calling SyncToTemplate, which would make the copy tappable again.
// As it is born handled and tapped, no box waits for it. Copy 2 stands 0.6 to the side of the
// item.
ActiveLootItem& ActiveLootItem::MakeCopy(int number) {
  ActiveLootItem& copy = Create(Object().Parent());
  copy.BaseTemplate = BaseTemplate;
  copy.PullableParent = PullableParent;
  copy.IsShiny = IsShiny;
  copy.TrinketLevel = TrinketLevel;
  copy.CopyNumber = number;
  copy.Handled = copy.isTapped_ = true;
  copy.ShowLook();
  copy.Object().SetLocalPosition(Object().LocalPosition() + Vec3(0.3f * float(number), 0));
  copy.Object().SetLocalScale(Object().LocalScale());
  return copy;
}

void ActiveLootItem::ShowKept() {
  LeaveWorld();
  if (BaseTemplate->HasBehaviour("VeryFancyReveal")) {
    Start(RevealAndFly());
    return;
  }
  // The item doubles in size within 0.1 seconds, then shrinks to nothing by 0.4, just as it
  // reaches the button. The popup is placed before the flight starts, while the item is still
  // where it was collected.
  SceneObject& object = Object();
  const Vec3 size = object.LocalScale();
  PopNotification(1.2f, false, SpecialLootItemNotificationType::Normal);
  tween::FadeTo(IconRenderer.Get(), 0, 0.3f).Delay(0.1f);
  tween::ScaleTo(&object, size * 2, 0.1f).With(Ease::OutCirc);
  tween::ScaleTo(&object, 0, 0.3f).With(Ease::InCirc).Delay(0.1f);
  tween::MoveTo(&object, InputManager::Get()->ShopButton->Object().Position(), 0.4f);
  DestroyAfter(object, 1);
}

// The item grows in the middle, pops its notification after 1.6 seconds and sets off for the
// button after 2.8. It must stay alive throughout, since each step after a wait uses it again.
Routine ActiveLootItem::RevealAndFly() {
  SceneObject& object = Object();
  const Vec3 size = object.LocalScale();
  tween::ScaleTo(&object, size * 2, 0.6f).With(Ease::OutCirc);
  tween::MoveTo(&object, {0, -1.6f}, 0.6f);
  co_await Seconds{1};
  tween::ScaleTo(&object, size * 1.5f, 0.5f);
  co_await Seconds{0.6};

  Jukebox::Get()->Play("Correct Answer 2");
  tween::PunchScale(&object, size * 2, 0.6f);
  auto& sparks = Particles::Create("SpecialCollectParticles", Bossman::Get()->FlasherCanvas.Get());
  sparks.Object().SetPosition(object.Position());
  sparks.SetColor(GetColor(GetRarity(), false));
  sparks.Object().Child("SpecialCollectRays")->Get<Particles>().SetColor(GetColor(GetRarity(), true));
  DestroyAfter(sparks.Object(), 1);
  PopNotification(1.8f, false, SpecialLootItemNotificationType::Normal);
  co_await Seconds{1.2};

  tween::ScaleTo(&object, 0, 0.5f).With(Ease::InCirc);
  tween::MoveTo(&object, InputManager::Get()->ShopButton->Object().Position(), 0.5f);
  DestroyAfter(object, 2);
}

// Called before the item is sent towards the shop's button, by ShowKept as well as by
// ItemBubble::BankItem.
void ActiveLootItem::LeaveWorld() {
  Object().Get<Collider>().SetEnabled(false);
  for (Particles* glow : Object().AllBelow<Particles>()) glow->Object().Destroy();
  ScreenPlaces::Lift(Object(), *Bossman::Get()->FlasherCanvas);
  Object().Add<Floating>();
}

void ActiveLootItem::DoJuice() {
  // Up to three levels below the player's best nothing is lost. At tier 4 with a best of 9,
  // outgrown is 4 - 9 + 3 = -2, so a rarity of 4 has effect 2. Shine ignores all this and has
  // effect 5.
  const int tier = BaseTemplate->WreckHelper +
                   BattlefieldFilter::Get()->AdvancedFilterBoxLevel(BaseTemplate->PrimaryTribeTag);
  // What a player has long outgrown makes less of a stir.
  const int outgrown =
      std::min(0, tier - ThePlayer::Get()->GetSimpleStat(Counters::LifetimeBestIslandLevelCompleted) + 3);
  const int effect = IsShiny ? 5 : std::min(5, int(GetRarity()) + outgrown);
  // Below 2 there is no row in Juices, and outgrown items can even fall below 0. Only the icon
  // trembles then, not the camera.
  if (effect < 2) {
    const float strength = effect < 1 ? 0.04f : 0.06f;
    return Shaker::RequestObjectShake(IconRenderer->Object(), {strength, strength, strength},
                                      effect < 1 ? 0.06f : 0.1f);
  }
  const Juice& juice = Juices[effect - 2];
  ShakeCamera(juice.CameraShake, juice.Seconds, juice.ShakePriority);
  // Time starts at its slowest and is back to full speed at the end. The first row has 1 here and
  // skips it.
  if (juice.SlowestTime < 1)
    Fricter::Get()->RequestFriction({{0, juice.SlowestTime}, {1, 1}}, juice.Seconds, juice.FrictionPriority);
}

LootItemNotification* ActiveLootItem::PopNotification(float scaleBonus, bool sourceIgnoresBoxPrestige,
                                                      SpecialLootItemNotificationType specialType) {
  constexpr float PopupHeight = 1.1f;
  auto& popup = Layouts::Make<LootItemNotification>(Bossman::Get()->FlasherCanvas.Get());
  // Popups of copies are stacked: the one for copy 2 is 2.2 higher than the item's own.
  popup.Object().SetPosition(ScreenPlaces::On(Bossman::Get()->MainCanvas(), Object()) +
                             Vec3(0, PopupHeight * float(CopyNumber)));
  popup.SpecialType = specialType;
  // What a bubble holds is worth as much as from a box, but for what boxes have gained.
  const bool isFromBox = PullableParent || sourceIgnoresBoxPrestige;
  // An item in a bubble has no PullableParent, so ItemBubble passes true to have it valued as from
  // a box. The popup is returned so that callers can still change its text and colours.
  popup.SetTo(*this, isFromBox ? LootItemSource::FromBox : LootItemSource::Other, sourceIgnoresBoxPrestige);
  popup.Pop(scaleBonus);
  return &popup;
}

}  // namespace omnira
