/*
 * Places the sheet beside the pressed slot, fills it for the kind of offer and aims a pointer at
 * the slot. SyncSlot does this in a fixed order: position, contents, pointer. Column and row come
 * from the slot, and the column must be 0 to 2 because it indexes the tables here.
 */
#include "upgrades/merchant/RaraInspector.h"

#include "engine/ui/CanvasGroup.h"
#include "shell/juice/Entrances.h"
#include "upgrades/merchant/RaraSlot.h"

namespace omnira {
namespace {

// By column. The sheet hangs below a slot of the upper row, and stands on one of the lower.
constexpr float SheetX[] = {-160, 0, 160}, PointerX[] = {-106, 0, 106}, LongPointerDegrees[] = {-12, 0, 12};
constexpr float BelowUpperRow = -345, AboveLowerRow = 90;

}  // namespace

void RaraInspector::SyncSlot(const RaraSlot& slot) {
  SceneObject& sheet = Object();
  const float scale = DadozudazHint ? 0.925f : 1;
  // With the longer screen the upper row's sheet stands at -285 instead of -345, and the lower
  // row's at 150 instead of 90.
  const float y = (slot.IsUpperSlot ? BelowUpperRow : AboveLowerRow) + (DadozudazHint ? 60 : 0);
  // A sheet that is already open moves to the next slot without a new entrance.
  if (!sheet.ActiveSelf()) {
    FadeIn(sheet.Get<CanvasGroup>(), 0.2f);
    PopUp(sheet, 0.2f, scale);
  }
  sheet.SetLocalPosition({SheetX[slot.Column], y});
  // This sets the paper's size and position, which PointAt then reads, so the two calls can't be
  // swapped.
  SyncPanelDetails(slot);
  PointAt(slot);
}

void RaraInspector::PointAt(const RaraSlot& slot) {
  TheTriangle->SetActive(slot.IsUpperSlot);
  LongTriangle->SetActive(!slot.IsUpperSlot);
  const float x = PointerX[slot.Column], middle = PaperBG->AnchoredPosition().Y, half = PaperBG->Size().Y / 2;
  const float degrees = LongPointerDegrees[slot.Column];
  // The pointer sits on the paper's edge. For a hook the middle is -40 and the height 620, which
  // puts the top at 270 and the bottom at -350.
  TheTriangle->SetLocalPosition({x, middle + half});
  LongTriangle->SetLocalPosition({x, middle - half});
  LongTriangle->SetLocalRotation(degrees);
  LongTriangle->SetLocalScale({degrees < 0 ? -1.f : 1.f, 1, 1});
}

void RaraInspector::SyncPanelDetails(const RaraSlot& slot) {
  const RaraOffer& offer = *slot.Offer;
  const bool isHook = offer.MyRollType == RaraOfferRollType::Hook;
  const bool isCard = offer.MyRollType == RaraOfferRollType::UpgradeCard;
  MapInspector->Object().SetActive(isHook);
  CardInspector->Object().SetActive(isCard);
  SimplePairInspector->Object().SetActive(!isHook && !isCard);
  if (isHook) {
    MapInspector->SyncToMap(offer.MyPotentialTreasureMap());
    // Returns early so that the common size below doesn't replace this one. In the left column the
    // wider paper is moved 90 to the right.
    return TweenBackgroundSize(slot.Column == 0 ? 90 : 0, -40, 540, 620);
  }
  if (isCard) {
    CardInspector->ShowWithoutButton(*offer.MyPotentialUpgradeCard());
  } else {
    SimplePairInspector->Inspect(slot);
  }
  TweenBackgroundSize(0, 0, 480, 640);
}

void RaraInspector::TweenBackgroundSize(int x, int y, int width, int height) {
  PaperBG->SetAnchoredPosition({float(x), float(y)});
  PaperBG->SetSize({float(width), float(height)});
}

}  // namespace omnira
