/*
 * Shows one buff as a picture or as a name with what is left of it. SyncToBuff has to come first,
 * because UpdateTimeValue reads the buff that it keeps. After that UpdateTimeValue can be called
 * alone to renew the text and move the name clear of it.
 */
#include "session/hud/BuffViz.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Rectangle.h"
#include "foundation/NumberTexts.h"
#include "foundation/Texts.h"
#include "state/records/Buff.h"

namespace omnira {
namespace {

std::string WhatIsLeft(const Buff& buff) {
  switch (buff.ExpiryType) {
    case BuffExpiryType::Casts:
      return PlainText(std::nearbyint(buff.ExpiryValue));
    case BuffExpiryType::Time:
      // Rounded up: 61 gives "2m", and 5 still gives "1m".
      return PlainText(std::ceil(buff.ExpiryValue / 60)) + "m";
    case BuffExpiryType::IndefiniteSpecial:
      break;
  }
  if (Contains(buff.BuffIdentifier, "Focus")) {
    return "<size=70%>" + buff.FilterTag + ":" + PlainText(buff.FilterValue) + "</size>";
  }
  return "+" + Helpers::StringFormatBigNumber(buff.FilterValue) + "%";  // what combos have added up
}

}  // namespace

void BuffViz::SyncToBuff(std::shared_ptr<const Buff> b) {
  syncedBuff_ = std::move(b);
  if (!syncedBuff_->FriendlyName.empty()) BuffName->SetText(syncedBuff_->FriendlyName);
  Icon->SetPicture(syncedBuff_->BuffSpriteName);
  UpdateTimeValue();
}

void BuffViz::SetMode(bool textMode) {
  Background->SetActive(!textMode);
  BuffName->Object().SetActive(textMode);
  TimeMesh->Object().SetActive(textMode);
}

void BuffViz::SetFolded(bool folded) {
  constexpr Vec2 OnThePicture{-104, -30};
  constexpr float Seconds = 0.25f;
  // Stores the new state and stops if it is the old one, so repeated calls don't start the tweens
  // again.
  if (std::exchange(isFolded_, folded) == folded) return;
  tween::FadeTo(BuffName.Get(), folded ? 0 : 1, Seconds);
  tween::MoveAnchoredTo(&TimeMesh->Object().Get<Rectangle>(), folded ? OnThePicture : Vec2{}, Seconds);
}

void BuffViz::UpdateTimeValue() {
  constexpr float UsualNameX = 94, Gap = 8;
  TimeMesh->SetText(WhatIsLeft(*syncedBuff_));
  TimeMesh->Settle();
  // A text 100 wide puts the name at 108; one 80 wide would give 88, so the name stays at 94.
  BuffName->Frame().SetAnchoredPosition({std::max(UsualNameX, TimeMesh->Frame().Size().X + Gap), 0});
}

}  // namespace omnira
