/*
 * Fills the panel that describes the selected focus and plays the effects of work done on it.
 * SyncToFocus first settles which parts are seen, then fills them; stars and the level requirement
 * appear only for an identified focus. Tell replaces the description until the next sync.
 */
#include "focus/forge/ForgeInspector.h"

#include "focus/idol/FocusInventory.h"
#include "foundation/Decoration.h"
#include "foundation/Texts.h"
#include "foundation/Transforms.h"
#include "shell/juice/Entrances.h"

namespace omnira {

void ForgeInspector::SyncToFocus(const FocusItem* focus) {
  const bool isKnown = focus && focus->IsIdentified;
  InspectingItemName->Object().SetActive(focus != nullptr);
  InspectingItemReminderImage->Object().SetActive(focus != nullptr);
  InspectingItemStartTrack->Object().SetActive(isKnown);
  // A null focus is never known, so the test on the left keeps it from being dereferenced.
  LevelReq->SetActive(isKnown && !FocusInventory::IsAllowedInIdol(*focus));
  if (!focus) return Tell("<size=130%>No Focus selected</size>\n\n\n");

  InspectingItemName->SetText(
      Helpers::DecorateRarity(focus->GetHeaderText(), focus->RarityAndHenceInferredModCount));
  Tell(focus->GetCombinedModText());
  InspectingItemStartTrack->SetStars(focus->FocusQuality);
  InspectingItemReminderImage->Show(*focus);
  LevelReqText->SetText("\n<style=Island>  </style><color=#A00><i>Requires Island Level " +
                        PlainText(focus->GetLevelRequirement()) + "</i>");
}

void ForgeInspector::ShowWork() {
  SceneObject& sparks = ActionParticles->Object();
  // Work may begin again within the 0.6 seconds of the last fall. The sparks are stopped, switched
  // off, lifted to the top and switched on again, so they start afresh from there.
  tween::Kill(&sparks);
  sparks.SetActive(false);
  SetLocalY(sparks, 350);
  ActionParticles->Emits = true;
  sparks.SetActive(true);
  tween::MoveLocalYTo(&sparks, 50, 0.6f).With(Ease::Linear).OnEnd({this, [this] {
                                                                     // Ends only the emission; the object stays on until
                                                                     // the panel is deactivated or work starts again.
                                                                     ActionParticles->Emits = false;
                                                                   }});

  Glimpse(*ActionOverlay, {.In = 0.3f, .GoesAt = 0.4f, .Out = 0.2f})
      .OnEnd({this, [this] { ActionOverlay->Object().SetActive(false); }});
}

void ForgeInspector::ShakeLevelRequirement() {
  tween::ShakePosition(LevelReq.Get(), {100, 0}, 1);
}

void ForgeInspector::OnDeactivated() {
  // Completed and not killed, so that the label doesn't stay where the shake had pushed it.
  tween::Complete(LevelReq.Get());
  ActionParticles->Object().SetActive(false);
}

}  // namespace omnira
