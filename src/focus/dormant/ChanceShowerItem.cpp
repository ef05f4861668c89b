/*
 * Ties a hook picture to a wreck template, where null stands for the mystery hook, and lets the
 * picture be tinted and scaled.
 */
#include "focus/dormant/ChanceShowerItem.h"

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Texts.h"

namespace omnira {

void ChanceShowerItem::SyncTo(const AugmentedWreckTemplate* hookType) {
  SyncedWreck = hookType;
  HookImage->SetPicture(hookType ? hookType->BaseWreck->MapSpriteName : "HookType_Mystery");
}

// A template whose map sprite name contains "Mystery" counts too, not just null.
bool ChanceShowerItem::IsMystery() const {
  return !SyncedWreck || Contains(SyncedWreck->BaseWreck->MapSpriteName, "Mystery");
}

void ChanceShowerItem::ShowHook(Color tint, float scale) {
  HookImage->SetColor(tint);
  HookImage->Object().SetLocalScale(scale);
}

}  // namespace omnira
