/*
 * Presents one operation of the forge as a well: its picture, name and dust, and a hint while a
 * focus hovers over it. SyncToOp comes first, as it stores the operation, cost and focus that the
 * other methods read. A well below the player's level shows the level it needs and takes no drops.
 * Whether the player can pay is asked anew each time, not stored.
 */
#include "focus/forge/ForgeOpDropwell.h"

#include <stdexcept>

#include "engine/tween/Tween.h"
#include "focus/forge/FocusForgeGui.h"
#include "focus/forge/ForgeRules.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "foundation/Texts.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

using enum ForgeOperation;

struct Sign {
  ForgeOperation Op;
  const char *Name, *Picture;
  const char* Promise;  // follows the name; "#" is the dust
};

constexpr Sign Signs[] = {
    {Identify, "Identify", "Treasure_Magnifier", " this item, discovering its modifiers</size>"},
    {Sacrifice, "Sacrifice", "Treasure_Nebula",
     "  this item, gaining <style=Dust>#</style> in exchange</size>"},
    {Twist, "Twist", "Treasure_DNA", "  this item, rolling a new set of modifiers"},
    {Imbue, "Imbue", "Treasure_ArcLamp", "  this item, adding one modifier"},
    {Ascend, "Elevate", "Treasure_Trinket", "  this item, adding one modifier"},
    {Excise, "Excise", "Treasure_Cutlass", "  this item, removing one modifier"},
    {Sync, "Sync", "Treasure_Chronograph", "  this item, updating its modifiers to the latest version"}};

const Sign& SignOf(ForgeOperation op) {
  for (const Sign& sign : Signs)
    if (sign.Op == op) return sign;
  // A new operation needs a row in Signs before a well can show it.
  throw std::invalid_argument("the forge has no operation " + PlainText(int(op)));
}

// An instability of 10 is still Stable, 11 is Unstable, 35 Volatile and 36 Critical. At 0 or below
// the hint has no such line.
std::string RiskLine(int instability) {
  if (instability <= 0) return {};
  const std::string risk = instability <= 10   ? "<color=#0F0>Stable"
                           : instability <= 20 ? "<color=#FD0>Unstable"
                           : instability < 36  ? "<color=#F90>Volatile"
                                               : "<color=#F00>Critical";
  return "\n\n<font=qzBorder>" + risk + "</font></color> - " + PlainText(Forge::ShatterPercent(instability)) +
         "% chance to Shatter";
}

}  // namespace

void ForgeOpDropwell::SyncToOp(ForgeOperation op, int opCost, std::shared_ptr<FocusItem> hintedItem) {
  // Looked up first, so an unknown operation throws before the well has changed.
  const Sign& sign = SignOf(op);
  const int level = LeagueMechanicManager::GetLevelForForgeOp(op);
  SyncedOp = op;
  acceptingDrops_ = ThePlayer::Get()->data.CurrentAdvancementLevel >= level;
  OpCost->SetText("");
  // Wells are used again for other operations, so the dimming of the last one is undone.
  Dim(1);
  // A locked well keeps the cost and focus of an earlier sync. Ask whether it accepts drops before
  // using either.
  if (!acceptingDrops_) {
    OpImage->SetPicture("FeatureLockedIcon");
    return OpName->SetText("<size=150%><style=Island>Lv. " + PlainText(level) + "</style></size>");
  }
  SyncedCost = opCost;
  SyncedHintedItem = std::move(hintedItem);
  OpImage->SetPicture(sign.Picture);
  OpName->SetText(sign.Name);
  if (!IsAffordable()) Dim(0.4f);
  if (op == Identify) return;
  // The plus marks dust that is gained, not paid.
  OpCost->SetText((op == Sacrifice ? "<style=Dust>+" : "<style=Dust>") + PlainText(opCost) + "</style>");
}

bool ForgeOpDropwell::IsAffordable() const {
  // A sacrifice pays out, so no balance is too small for it.
  return SyncedOp == Sacrifice || ThePlayer::Get()->CanAfford(SyncedCost, CurrencyType::Dust);
}

void ForgeOpDropwell::BasicPrepareToReceive() {
  Become(1.2f, 0.6f, 0.3f, 0.2f);
}

void ForgeOpDropwell::HintReception() {
  // A locked well doesn't grow, yet still tells which level it needs.
  if (acceptingDrops_) tween::ScaleTo(ButtonParent.Get(), 1.4f, 0.2f);
  FocusForgeGui::Get()->HintReception(HintText());
}

void ForgeOpDropwell::CalmDown() {
  // Back to the size from BasicPrepareToReceive and not to 1, as the focus is still held.
  tween::ScaleTo(ButtonParent.Get(), 1.2f, 0.2f);
}

void ForgeOpDropwell::ReturnToNormal() {
  Become(1, 1, 1, 0.1f);
}

std::string ForgeOpDropwell::HintText() const {
  // Has to come first, because the lines below use the cost and focus that a locked well doesn't
  // sync.
  if (!acceptingDrops_)
    return "<size=140%>Reach <style=Island>Island Level " +
           PlainText(LeagueMechanicManager::GetLevelForForgeOp(SyncedOp)) + "</style></size>";
  const Sign& sign = SignOf(SyncedOp);
  const std::string dust = PlainText(SyncedCost);
  const std::string line =
      std::string("<size=110%><b><i>") + sign.Name + "</b></i></size>" + ReplaceAll(sign.Promise, "#", dust);
  // These two go without a price in front and a risk behind; the sacrifice has its dust filled in
  // for the "#".
  if (SyncedOp == Identify || SyncedOp == Sacrifice) return line;
  const std::string price = IsAffordable() ? dust : "<color=#F99>" + dust + "</color>";
  // Reads the hinted focus unchecked, so a well for these operations must have been synced with
  // one.
  return "<size=120%><style=Dust>" + price + "</style></size>:  " + line +
         RiskLine(SyncedHintedItem->Instability);
}

// Leaves out OpImage, whose alpha is driven by Become.
void ForgeOpDropwell::Dim(float alpha) {
  ButtonParent->Get<Image>().SetAlpha(alpha);
  OpName->SetAlpha(alpha);
  OpCost->SetAlpha(alpha);
}

void ForgeOpDropwell::Become(float wellScale, float pictureScale, float pictureAlpha, float seconds) {
  // The well's scale, the picture's scale and the picture's alpha are tweens on three different
  // targets, and each has to be stopped by itself.
  tween::Kill(ButtonParent.Get());
  tween::Kill(&OpImage->Object());
  tween::Kill(OpImage.Get());
  tween::ScaleTo(ButtonParent.Get(), wellScale, seconds);
  tween::ScaleTo(&OpImage->Object(), pictureScale, seconds);
  tween::FadeTo(OpImage.Get(), pictureAlpha, seconds);
}

}  // namespace omnira
