#pragma once

#include <memory>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "focus/records/IdolSlotKey.h"
#include "foundation/Prelude.h"

namespace omnira {

// A place for one focus in the forge: in the inventory, or a socket of the idol.
class ForgeInventorySlot final : public Component {
 public:
  // Its key in the `FocusInventory`.
  int InventoryIndexOfObservedItem = 0;
  // None in the inventory.
  const IdolSocket* Socket = nullptr;
  std::shared_ptr<FocusItem> ObservedItem;
  // The picture of the focus, which the finger takes.
  Widget<Image> Fronter{this, "Fronter"};

  void BecomeInventoryPlace(int key);
  void BecomeSocket(const IdolSocket& socket);

  void ShowLocked();
  // Open, with what the player has there.
  void Resync();
  bool IsEmptyHanded() const;  // never in play
  bool CanAccept(const FocusItem& potential) const;

  // How a socket answers the focus that is held.
  void PrepareForIdolDrop();
  void DontAcceptThisDrop();
  void ReturnToStandardSize();
  bool IsAcceptingDrops() const { return !Socket || acceptingDrops_; }

 private:
  void ShowRarity();
  void StopTweens();

  Widget<Image> SlotBG{this, "SlotBG"}, Backer{this, "Backer"}, LockImage{this, "LockImage"};
  Widget<SceneObject> LockParent{this, "LockParent"}, Unknown{this, "Unknown"};
  OptionalWidget<Label> LockText{this, "LockText"}, SocketName{this, "SocketName"};
  bool acceptingDrops_ = false;
};

}  // namespace omnira
