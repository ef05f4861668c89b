#pragma once

#include <memory>

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Image.h"
#include "focus/dormant/MapNode.h"
#include "foundation/Prelude.h"

namespace omnira {

// A node as the map shows it, in the colour of its fog.
class MapNodeViz final : public Component {
 public:
  std::shared_ptr<MapNode> Observing;

  void OnStep() override;

 private:
  void Click();

  Widget<Image> BGSprite{this, "MapNodeViz"}, IconSprite{this, "IconSprite"};
  ButtonWidget Tappable{this, "MapNodeViz", &MapNodeViz::Click};
  NodeVisibilityClass previousVisibilityClass_ = NodeVisibilityClass::Invalid;
};

}  // namespace omnira
