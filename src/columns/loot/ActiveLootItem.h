#pragma once

#include <string>

#include "columns/loot/LootItemNotification.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/scene/Component.h"
#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"
#include "shell/input/FingerTappable.h"

namespace omnira {

class ActivePullable;
struct Fragment;
struct PulledMessageTemplate;
struct WreckTemplate;

// An item that came out of a box, or floats in a bubble, and waits to be collected.
class ActiveLootItem final : public Component {
 public:
  const LootItemTemplate* BaseTemplate = nullptr;
  // It may be one of these instead, which no catch holds.
  const Fragment* FragmentTemplate = nullptr;
  const PulledMessageTemplate* MessageTemplate = nullptr;
  Ref<ActivePullable> PullableParent;  // the box that it came from
  Ref<Sprite> IconRenderer;
  Ref<FingerTappable> tappable;
  bool Handled = false;          // its box needn't wait for it any more
  bool IsInPendingCatch = true;  // a restarted game would bring it again
  bool IsShiny = false;
  int TrinketLevel = 0;  // 0: none, 1: bronze

  static ActiveLootItem& Create(SceneObject* parent);
  // May turn out shiny, or a trinket.
  void SyncToTemplate(const LootItemTemplate& item, LootItemSource source);
  void SyncToFragment(const Fragment& fragment);
  void SyncToMessage(const PulledMessageTemplate& message);
  void ActivateRarityParticles();

  // Collects it.
  void Tappable_OnTap();
  bool AllowsAutoclick() const;
  RarityClass GetRarity() const { return BaseTemplate ? BaseTemplate->Rarity : RarityClass::Rare; }
  std::string GetTrinketName() const;
  void DoJuice();
  LootItemNotification* PopNotification(float scaleBonus, bool sourceIgnoresBoxPrestige,
                                        SpecialLootItemNotificationType specialType);
  // It was collected: nobody taps it again, and it flies over the screen.
  void LeaveWorld();

 private:
  // Deferred: a screen is open, and the box waits until that has finished.
  enum class Collection { Done, Deferred };

  void RollSpecialLook(LootItemSource source);
  void ShowLook();

  void Count();
  void GainTickets();
  void DoNamedBehaviour();
  Collection Dispatch();
  Collection DispatchWithoutRecord();
  void TellBox();

  // What opens a screen.
  Callback<> WhenScreenEnds();
  void LeavePendingCatch();
  const WreckTemplate* WreckOfBox() const;
  void HatchEgg();
  void ChoosePerk();
  void ShowReportCard();
  void OpenEventShop();
  void OpenCatalog();
  void OpenShop();
  void OfferMap();
  void OpenEnchantments();

  void ReceiveCombiner();
  void Vanish() { Object().Destroy(); }
  void CollectFocus();
  void CollectWithCopies();
  ActiveLootItem& MakeCopy(int number);
  void DoNormalCollect(bool joinsCombos);
  void RememberAsClaimed() const;
  void CollectTrinket();
  void RecoverCard();
  void CollectJingles();
  void BankAtOnce();
  Routine RevealAndBank();
  void DestroyLater(double seconds);

  bool isTapped_ = false, isCounted_ = false;
  int copyNumber_ = 0;  // of those that a bonus made; 0: the item itself
};

}  // namespace omnira
