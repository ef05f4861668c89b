#pragma once

#include <string>

#include "cast/records/HintedCatch.h"
#include "columns/loot/LootItemNotification.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/scene/Component.h"
#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"
#include "shell/input/FingerTappable.h"

namespace omnira {

class ActivePullable;
struct FoundItem;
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
  int CopyNumber = 0;    // of those that a bonus made; 0: the item itself

  static ActiveLootItem& Create(SceneObject* parent);
  // May turn out shiny, or a trinket, unless it has its look already.
  void SyncToTemplate(const LootItemTemplate& item, LootItemSource source, ItemLook look = {});
  ItemLook Look() const;
  void SyncToFragment(const Fragment& fragment);
  void SyncToMessage(const PulledMessageTemplate& message);
  void ActivateRarityParticles();

  // Collects it.
  void Tappable_OnTap();
  bool AllowsAutoclick() const;
  RarityClass GetRarity() const { return BaseTemplate ? BaseTemplate->Rarity : RarityClass::Rare; }
  std::string GetTrinketName() const;  // never in play
  void DoJuice();
  LootItemNotification* PopNotification(float scaleBonus, bool sourceIgnoresBoxPrestige,
                                        SpecialLootItemNotificationType specialType);
  // It was collected: nobody taps it again, and it flies over the screen.
  void LeaveWorld();
  // Flies to the shop's button as what is kept at once; some are shown around first.
  void ShowKept();
  // It was found. Only the first time matters.
  void Count();
  // One more of it, beside it.
  ActiveLootItem& MakeCopy(int number);

  FoundItem Found() const;
  // None for what comes from no box.
  const WreckTemplate* WreckOfBox() const;
  // What its screen gives can't be had again by starting the game anew.
  void LeavePendingCatch();
  // The box has waited for the screen that this item opened.
  Callback<> WhenScreenEnds();

 private:
  void RollSpecialLook(LootItemSource source);
  void ShowLook();
  bool CollectWithoutRecord();
  void TellBox();
  Routine RevealAndFly();

  bool isTapped_ = false, isCounted_ = false;
};

}  // namespace omnira
