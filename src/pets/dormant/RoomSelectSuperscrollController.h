#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"
#include "pets/dormant/SuperscrollRoom.h"

namespace omnira {

// Fills the room list, five cells a row: the first levels of all buildings, tier by tier from the highest.
// Sits on the list.
class RoomSelectSuperscrollController final : public Component {
 public:
  std::vector<SuperscrollRoomInfo> infoList;

  void CompileData();
  void InitData();
  int GetItemCount() const { return int(infoList.size()); }
  void SetCell(SuperscrollRoom& cell, int index) { cell.ConfigureCell(infoList[std::size_t(index)]); }

 private:
  // In the middle of a row of its own.
  void AddSpacedTextLine(std::string spacerText);
};

}  // namespace omnira
