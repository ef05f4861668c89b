#include "columns/loot/ActiveLootItem.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "cast/catch/ActivePullable.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Collider.h"
#include "engine/world/Particles.h"
#include "foundation/Collections.h"
#include "foundation/Rolls.h"
#include "foundation/WorldOrder.h"
#include "foundation/definitions/Database.h"
#include "missions/mailbox/MessageController.h"
#include "shell/clock/OverchargeController.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/input/InputManager.h"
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
#include "upgrades/cards/CardRules.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"
#include "upgrades/shop/ShopController.h"

namespace omnira {
namespace {

using enum FilterRequest;

constexpr int CastsBeforeCombos = 3;

Sorting AboveWater(int order) {
  return Sorting(Layers::World, WorldOrder::AboveWater + order);
}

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
constexpr Glow Glows[] = {
    {RarityClass::Rare, 20, 2}, {RarityClass::Epic, 60, 3}, {RarityClass::Relic, 80, 5}};

// Items that a card was waiting for.
struct Validation {
  std::string_view Item;
  FilterRequest Unlocked;
  std::string_view Counter;
};
constexpr Validation Validations[] = {
    {"Ice Cube", OnTheRocksUnlocked, Counters::OnTheRocksValidated},
    {"Wizard Hat", PreventerUnlocked, Counters::PreventerValidated},
    {"Satellite", ISSUnlocked, Counters::ISSValidated},
    {"Elixir", AmbrosiaUnlocked, Counters::AmbrosiaValidated},
    {"Dragonscale", LiveshipUnlocked, Counters::LiveshipValidated},
    {"Full Moon", NightwolfUnlocked, Counters::NightwolfValidated},
    {"Gaming Chair", SixDOFUnlocked, "6DOFValidated"},
};

// What is felt when an item is collected, the more the rarer it is.
struct Juice {
  float CameraShake, Seconds;
  JuicePriority ShakePriority, FrictionPriority;
  float SlowestTime;  // 1: no slow motion
};
constexpr Juice Juices[] = {
    {0.3f, 0.1f, JuicePriority::Important, JuicePriority::Important, 1},
    {0.6f, 0.1f, JuicePriority::VeryImportant, JuicePriority::VeryImportant, 0.5f},
    {0.8f, 0.2f, JuicePriority::OutragouslyImportant, JuicePriority::OutragouslyImportant, 0.3f},
    {1.4f, 0.3f, JuicePriority::MostImportant, JuicePriority::CriticallyImportant, 0.15f},
};

}  // namespace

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

void ActiveLootItem::SyncToTemplate(const LootItemTemplate& item, LootItemSource source) {
  BaseTemplate = &item;
  Handled = isTapped_ = false;
  RollSpecialLook(source);
  ShowLook();
}

void ActiveLootItem::RollSpecialLook(LootItemSource source) {
  TrinketLevel = Random::Rules().Range(1, 1'000'000) < Stat(BronzeTrinketChance, 200) ? 1 : 0;
  IsShiny = TrinketLevel == 0 && Helpers::PercentRoll() <= Stat(ShineChance);
  if (source != LootItemSource::FromBox || !BaseTemplate->EligibleForTrinket) TrinketLevel = 0;
  if (!BaseTemplate->EligibleForShine) IsShiny = false;
  if (!IsShiny || BaseTemplate->PrimaryTribeTag.empty()) return;

  // What comes from the newest wrecks is worth enough as it is.
  const std::string& tribe = BaseTemplate->PrimaryTribeTag;
  const WreckTemplate& newest = Database::Get()->GetLauncherBasedHeadwreck(true);
  const AugmentedWreckTemplate* home = Database::Get()->GetWreckByName(tribe);
  const int level =
      (home ? home->BaseWreck->WreckID : 0) + BattlefieldFilter::Get()->AdvancedFilterBoxLevel(tribe);
  if (level + 1 >= newest.WreckID || tribe == newest.WreckName) IsShiny = false;
}

void ActiveLootItem::ShowLook() {
  IconRenderer->SetPicture(BaseTemplate->SpriteName);
  if (IsShiny) SpriteFancier::GoFancy(*IconRenderer, "Shiny");
  if (TrinketLevel == 1) SpriteFancier::GoFancy(*IconRenderer, "BronzeTrinket");
  if (TrinketLevel == 2) SpriteFancier::GoFancy(*IconRenderer, "SilverTrinket");
}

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

bool ActiveLootItem::AllowsAutoclick() const {
  return BaseTemplate && TrinketLevel <= 0 && !BaseTemplate->HasBehaviour("AutoclickForbidden");
}

std::string ActiveLootItem::GetTrinketName() const {
  constexpr std::string_view Metals[] = {"Bronze", "Silver", "Gold", "Platinum"};
  if (TrinketLevel < 1 || TrinketLevel > 4) return "???";
  return BaseTemplate->DisplayName + "-" + std::string(Metals[TrinketLevel - 1]) + "Trinket";
}

void ActiveLootItem::Tappable_OnTap() {
  if (std::exchange(isTapped_, true)) return;
  Jukebox::Get()->PlayItemGetWithAscendantPitch();
  if (BaseTemplate) DoNamedBehaviour();
  if ((BaseTemplate ? Dispatch() : DispatchWithoutRecord()) == Collection::Deferred) return;
  Count();
  TellBox();
}

void ActiveLootItem::TellBox() {
  if (PullableParent) PullableParent->NotifyCollected(*this, false);
}

void ActiveLootItem::GainTickets() {
  const int tickets = Stat(LootItemTicketGain);
  if (tickets <= 0) return;
  GenericCentralNotification::SelfInstantiateAndGoWithText("Ticket Fever! <style=Ticket>+" +
                                                           std::to_string(tickets) + "</style>");
  ThePlayer::Get()->data.BankedTickets += tickets;
}

void ActiveLootItem::DoNamedBehaviour() {
  ThePlayer& player = *ThePlayer::Get();
  const std::string& name = BaseTemplate->DisplayName;
  if (name == "Coffee Bean") {
    player.IncrementSimpleMaximumStat(Counters::LifetimeCoffeeBeansCollected);
    if (Helpers::PercentRoll() >= Stat(WiredChance)) return;
    OverchargeController::Get()->Recharge();
    BattlefieldFilter::Get()->RegisterBuff({.IsVisibleBuff = true,
                                            .FriendlyName = "Wired",
                                            .BuffSpriteName = "Treasure_CoffeeBean",
                                            .BuffIdentifier = "Wired",
                                            .ExpiryType = BuffExpiryType::Time,
                                            .ExpiryValue = float(Stat(WiredTime) * 60),
                                            .FilterTag = "OverchargerFreeChanceFlat",
                                            .FilterValue = 100});
    return;
  }
  const auto validation = std::ranges::find(Validations, name, &Validation::Item);
  if (validation != std::end(Validations) && Stat(validation->Unlocked) > 0)
    player.RegisterSimpleMaximumStat(validation->Counter, 1);
}

void ActiveLootItem::CollectWithCopies() {
  const double tripleRoll = Random::Rules().Range(1.0, 101.0), doubleRoll = Random::Rules().Range(1.0, 101.0);
  int copies = 0;
  if (doubleRoll < Stat(DoubleUpChance)) copies = 1;
  if (tripleRoll < Stat(TripleUpChance)) copies = 2;

  const bool joinsCombos = BattlefieldFilter::Get()->AdvancedFilterAllowCombinations(*BaseTemplate) &&
                           !IsShiny && ThePlayer::Get()->data.LifetimeCasts > CastsBeforeCombos;
  for (int number = 1; number <= copies; ++number) MakeCopy(number).DoNormalCollect(joinsCombos);
  DoNormalCollect(joinsCombos);
}

ActiveLootItem& ActiveLootItem::MakeCopy(int number) {
  ActiveLootItem& copy = Create(Object().Parent());
  copy.BaseTemplate = BaseTemplate;
  copy.PullableParent = PullableParent;
  copy.IsShiny = IsShiny;
  copy.TrinketLevel = TrinketLevel;
  copy.copyNumber_ = number;
  copy.Handled = copy.isTapped_ = true;
  copy.ShowLook();
  copy.Object().SetLocalPosition(Object().LocalPosition() + Vec3(0.3f * float(number), 0));
  copy.Object().SetLocalScale(Object().LocalScale());
  return copy;
}

void ActiveLootItem::DoNormalCollect(bool joinsCombos) {
  if (joinsCombos) {
    RememberAsClaimed();
    CombinedLootDisplay::Get()->ConsumeMe(*this);
  } else {
    ShopController::Get()->ConsumeMe(*this, false);
  }
  DoJuice();
  PopNotification(1, false, SpecialLootItemNotificationType::Normal);

  const int rainbowSeconds = Stat(GemRainbowTrail);
  if (!joinsCombos && BaseTemplate->PrimaryTribeTag == "Gem" && rainbowSeconds > 0)
    BattlefieldFilter::Get()->ProlongTrailCollector(rainbowSeconds);

  ThePlayer::Get()->AddInventoryItem(*this);
  DestroyLater(8);
}

// The batch is made anew from this list when the game is started again.
void ActiveLootItem::RememberAsClaimed() const {
  if (!PullableParent || !PullableParent->HintedBackreference) return;
  auto& pendingCatch = ThePlayer::Get()->data.nPendingCatch;
  if (pendingCatch &&
      std::ranges::count(pendingCatch->HintedPullables, PullableParent->HintedBackreference)) {
    pendingCatch->ComboItemsClaimedThisCatch.push_back(BaseTemplate->DisplayName);
  } else if (copyNumber_ == 0) {
    Log::Error("Hmm. I have a hinted back reference, but its not in the catch");
  }
}

void ActiveLootItem::CollectTrinket() {
  ShopController::Get()->ConsumeMe(*this, true);
  DoJuice();
  PopNotification(1, false, SpecialLootItemNotificationType::Trinket)->SetColorsForRarity(RarityClass::Relic);
  ++ThePlayer::Get()->data.TrinketInventory[GetTrinketName()];
  BattlefieldFilter::Get()->RefreshTrinkets();
  DestroyLater(8);
}

// Gives back a card of the box's wreck that a reset took away.
void ActiveLootItem::RecoverCard() {
  const Database& database = *Database::Get();
  ThePlayer& player = *ThePlayer::Get();
  std::vector<const UpgradeTemplate*> lost;
  if (const WreckTemplate* wreck = WreckOfBox()) {
    for (const auto& [name, status] : player.data.UpgradeStatus) {
      const UpgradeTemplate* card = database.UpgradeTemplates.Get(name);
      if (status == UpgradeStatus::OwnedButInRecovery && card && card->DisplayTier == wreck->WreckID)
        lost.push_back(card);
    }
  }
  std::string name = "???";
  if (!lost.empty()) {
    const UpgradeTemplate& card = *GetRandom(lost);
    name = card.UpgradeName;
    CardRules::Grant(card);
  }
  GenericCentralNotification::SelfInstantiateAndGoWithText("Recovered!\n<color=#f79ac0>" + name + "</color>");
  Object().Destroy();
}

void ActiveLootItem::CollectJingles() {
  ShopController::Get()->ConsumeMe(*this, true);
  DoJuice();
  PopNotification(1, false, SpecialLootItemNotificationType::Jingles);
  ThePlayer::Get()->data.OwnedJingle +=
      BattlefieldFilter::Get()->SimpleFilter(JingleValue, BaseTemplate->GoldValue);
  DestroyLater(8);
}

void ActiveLootItem::BankAtOnce() {
  ThePlayer::Get()->AddInventoryItem(*this);
  if (BaseTemplate->HasBehaviour("UnlockMailbox")) MessageController::Get()->DoInitialMessageBehaviour();
  LeaveWorld();
  if (BaseTemplate->HasBehaviour("VeryFancyReveal")) {
    Start(RevealAndBank());
    return;
  }
  SceneObject& object = Object();
  const Vec3 size = object.LocalScale();
  PopNotification(1.2f, false, SpecialLootItemNotificationType::Normal);
  tween::FadeTo(IconRenderer.Get(), 0, 0.3f).Delay(0.1f);
  tween::ScaleTo(&object, size * 2, 0.1f).With(Ease::OutCirc);
  tween::ScaleTo(&object, 0, 0.3f).With(Ease::InCirc).Delay(0.1f);
  tween::MoveTo(&object, InputManager::Get()->ShopButton->Object().Position(), 0.4f);
  DestroyLater(1);
}

Routine ActiveLootItem::RevealAndBank() {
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
  sparks.Object().Child("SpecialCollectRays")->Find<Particles>()->SetColor(GetColor(GetRarity(), true));
  DestroyAfter(sparks.Object(), 1);
  PopNotification(1.8f, false, SpecialLootItemNotificationType::Normal);
  co_await Seconds{1.2};

  tween::ScaleTo(&object, 0, 0.5f).With(Ease::InCirc);
  tween::MoveTo(&object, InputManager::Get()->ShopButton->Object().Position(), 0.5f);
  DestroyLater(2);
}

void ActiveLootItem::DestroyLater(double seconds) {
  DestroyAfter(Object(), seconds);
}

void ActiveLootItem::LeaveWorld() {
  Object().Find<Collider>()->SetEnabled(false);
  for (Particles* glow : Object().AllBelow<Particles>()) glow->Object().Destroy();
  ScreenPlaces::Lift(Object(), *Bossman::Get()->FlasherCanvas);
  Object().Add<Floating>();
}

void ActiveLootItem::DoJuice() {
  const int tier = BaseTemplate->WreckHelper +
                   BattlefieldFilter::Get()->AdvancedFilterBoxLevel(BaseTemplate->PrimaryTribeTag);
  // What a player has long outgrown makes less of a stir.
  const int outgrown =
      std::min(0, tier - ThePlayer::Get()->GetSimpleStat(Counters::LifetimeBestIslandLevelCompleted) + 3);
  const int effect = IsShiny ? 5 : std::min(5, int(GetRarity()) + outgrown);
  if (effect < 2) {
    const float strength = effect < 1 ? 0.04f : 0.06f;
    return Shaker::RequestObjectShake(IconRenderer->Object(), {strength, strength, strength},
                                      effect < 1 ? 0.06f : 0.1f);
  }
  const Juice& juice = Juices[effect - 2];
  ShakeCamera(juice.CameraShake, juice.Seconds, juice.ShakePriority);
  if (juice.SlowestTime < 1)
    Fricter::Get()->RequestFriction({{0, juice.SlowestTime}, {1, 1}}, juice.Seconds, juice.FrictionPriority);
}

LootItemNotification* ActiveLootItem::PopNotification(float scaleBonus, bool sourceIgnoresBoxPrestige,
                                                      SpecialLootItemNotificationType specialType) {
  constexpr float PopupHeight = 1.1f;
  auto& popup = Layouts::Make<LootItemNotification>(Bossman::Get()->FlasherCanvas.Get());
  popup.Object().SetPosition(ScreenPlaces::On(Bossman::Get()->MainCanvas(), Object()) +
                             Vec3(0, PopupHeight * float(copyNumber_)));
  popup.SpecialType = specialType;
  popup.SetTo(*this, PullableParent ? LootItemSource::FromBox : LootItemSource::Other,
              sourceIgnoresBoxPrestige);
  popup.Pop(scaleBonus);
  return &popup;
}

}  // namespace omnira
