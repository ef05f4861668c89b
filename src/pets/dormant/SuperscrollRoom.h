#pragma once

#include <string>

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"

namespace omnira {

struct BuildingTemplate;

// What a cell of the room list shows: a blueprint, a text, or nothing.
struct SuperscrollRoomInfo {
  std::string SpecialIdentity;  // empty for a blueprint
  std::string RoomName;
};

// A cell of the room list.
class SuperscrollRoom final : public Component {
 public:
  const BuildingTemplate* MyTemplate = nullptr;

  void ConfigureCell(const SuperscrollRoomInfo& info);

 private:
  void ButtonListener();

  ButtonWidget RoomSelector{this, "RoomSelector", &SuperscrollRoom::ButtonListener};
  Widget<Image> MainImage{this, "MainImage"};
  Widget<Label> AlternateText{this, "AlternateText"};
};

}  // namespace omnira
