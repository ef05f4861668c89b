/*
 * Offers the operations that are valid for the held focus as wells, and carries out the one it is
 * dropped into. SyncForgeToFocus fills the wells and fades them in, HintDropwells and HintEndDrag
 * change their look around a drag, and DoOperation has the work done at once by Forge::WorkOn.
 * ShowOutcome follows 0.2 seconds later with the focus and the result that DoOperation captured,
 * and only then are slot, selection and stats brought up to date.
 */
#include "focus/forge/ForgeAnvil.h"

#include "engine/scene/Random.h"
#include "engine/tween/Tween.h"
#include "engine/ui/LayoutGroup.h"
#include "focus/forge/FocusForgeGui.h"
#include "shell/dialogs/Notices.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Jukebox.h"

namespace omnira {
namespace {

using enum ForgeOperation;

constexpr float FadeSeconds = 0.1f, SecondsOfWork = 0.2f, FlashSeconds = 0.2f;

struct Noise {
  ForgeOperation Op;
  const char* Clip;
  float PitchVariance;
};

constexpr Noise Noises[] = {{Twist, "Builder_Game_Magic_Ticking_1", 0.2f},
                            {Imbue, "Ambient_Game_Level_Up_Fairy_Flutes_3", 0.1f},
                            {Sync, "Ambient_Game_Level_Up_Fairy_Flutes_3", 0.1f},
                            {Ascend, "Ambient_Game_Pickup_Item_Magic_Block_1", 0.1f},
                            {Excise, "Ambient_Game_Power_Up_Tool_Upgrade_3", 0.1f},
                            {Sacrifice, "Ambient_Game_Pickup_Item_Junk_Part_1", 0.1f}};

void PlayNoiseOf(ForgeOperation op) {
  Jukebox& jukebox = *Jukebox::Get();
  for (const Noise& noise : Noises)
    if (noise.Op == op) return jukebox.PlayWithVariantPitch(noise.Clip, noise.PitchVariance);
  jukebox.PlayWithVariantPitch(Random::Looks().Range(1, 101) < 75 ? "Ambient_Game_Level_Up_Simple_Glisten_1"
                                                                  : "Ambient_Game_Level_Up_Simple_Glisten_2",
                               0.2f);
}

void ShowShattered() {
  FocusForgeGui::Get()->Inspector->Tell(
      "<font=qzBorder><color=red><size=130%>Shattered!</font></color></size>");
  Flasher::Get()->RequestFlash({1, 0, 0, 0.5f}, FlashSeconds, JuicePriority::VeryImportant);
  Jukebox::Get()->PlayWithVariantPitch("Ambient_Game_Explosion_Magical_Gem_Break_1", 0.1f);
}

}  // namespace

void ForgeAnvil::OnStep() {
  // Mirrors the wells' fade without a tween of its own: at a group alpha of 0.3 the idle forge
  // stands at 0.7. With no well shown it is fully visible, whatever alpha the group was left at.
  IdleForge->SetAlpha(ShownDropwells().empty() ? 1 : 1 - ForgeFocusGroup->Alpha());
}

void ForgeAnvil::SyncForgeToFocus(const std::shared_ptr<FocusItem>& focus) {
  // The empty list keeps the loop from touching the null focus.
  if (!focus) return SyncToValidOperations({}, nullptr);
  // The fade to 0 from HintEndDrag may still be running and would work against this one.
  tween::Kill(ForgeFocusGroup.Get());
  tween::FadeTo(ForgeFocusGroup.Get(), 1, FadeSeconds);
  SyncToValidOperations(Forge::ValidOperations(*focus), focus);
}

void ForgeAnvil::SyncToValidOperations(const std::vector<ForgeOperation>& operations,
                                       const std::shared_ptr<FocusItem>& focus) {
  // With three operations, the first three wells are switched on and synced and the others
  // switched off. Operations beyond the number of wells aren't shown. The focus may be null only
  // if the list is empty.
  for (std::size_t i = 0; i < ForgeDropwells.size(); ++i) {
    ForgeDropwells[i]->Object().SetActive(i < operations.size());
    if (i < operations.size())
      ForgeDropwells[i]->SyncToOp(operations[i], Forge::EvaluateOpCost(operations[i], *focus), focus);
  }
  // Comes after the loop, because the layout depends on which wells are on.
  ForgeFocusGroup->Object().Get<LayoutGroup>().Rearrange();
}

std::vector<Ref<ForgeOpDropwell>> ForgeAnvil::ShownDropwells() const {
  std::vector<Ref<ForgeOpDropwell>> shown;
  for (const auto& well : ForgeDropwells)
    if (well->Object().ActiveSelf()) shown.push_back(well);
  return shown;
}

void ForgeAnvil::HintDropwells() {
  for (const auto& well : ShownDropwells()) well->BasicPrepareToReceive();
}

void ForgeAnvil::HintEndDrag() {
  // Goes over all wells, so one that was switched off since the press gets its normal look back
  // too. The fade lowers only the group's alpha; the wells stay active and ShownDropwells still
  // lists them.
  for (const auto& well : ForgeDropwells) well->ReturnToNormal();
  tween::Kill(ForgeFocusGroup.Get());
  tween::FadeTo(ForgeFocusGroup.Get(), 0, FadeSeconds);
}

// The player sees it when the work looks done.
void ForgeAnvil::DoOperation(const ForgeOpDropwell& well, const ForgeInventorySlot& slot) {
  const ForgeOperation op = well.SyncedOp;
  const Forge::Result result = Forge::WorkOn(slot.InventoryIndexOfObservedItem, op, well.SyncedCost);
  FocusForgeGui::Get()->Inspector->ShowWork();
  // Luck means two things: here that the dust was spared, for a sacrifice that it was doubled,
  // which ShowOutcome tells. A well that costs nothing has nothing to spare, so it stays silent.
  if (op != Sacrifice && well.SyncedCost > 0 && result.IsLucky) Notices::AnnounceLuck("Free!");
  // The lambda's body doesn't use the block; capturing it makes it last until the outcome is
  // shown.
  const PressBlock block = op == Sacrifice ? qzInputModule::Get()->BlockPresses() : nullptr;
  AfterEvenIfHidden(SecondsOfWork,
                    [this, op, focus = slot.ObservedItem, result, block] { ShowOutcome(op, focus, result); });
}

void ForgeAnvil::ShowOutcome(ForgeOperation op, const std::shared_ptr<FocusItem>& focus,
                             Forge::Result result) {
  FocusForgeGui& forge = *FocusForgeGui::Get();
  forge.RefreshStats();
  // The slot still observes the old focus here, which is how SlotOf finds it even if the inventory
  // has lost it.
  if (ForgeInventorySlot* slot = forge.SlotOf(focus)) slot->Resync();
  const bool isShattered = result.Is == Forge::Outcome::Shattered;
  // The finger may be on another focus by now, whose wells stay.
  if (focus == forge.CurrentlyActiveItem) {
    // Selecting the same focus again makes the forge take in what the work changed.
    forge.Select(isShattered || op == Sacrifice ? nullptr : focus);
    // Has to follow Select, so that the wells are gone whatever Select did with them.
    if (op == Identify) SyncForgeToFocus(nullptr);
  }
  // Slot and selection are settled by now; the noise, the notices and the lesson below are for a
  // focus that didn't shatter.
  if (isShattered) return ShowShattered();

  PlayNoiseOf(op);
  if (result.Is == Forge::Outcome::ShatterAvoided) Notices::AnnounceLuck("Shatter Avoided!");
  // The lesson reads the slots to choose its next move, so it is asked after the Resync above.
  if (op == Identify) forge.Lesson->GhostCheck();
  if (op == Sacrifice && result.IsLucky) Notices::AnnounceLuck("Double <style=Dust>Dust</style>");
}

}  // namespace omnira
