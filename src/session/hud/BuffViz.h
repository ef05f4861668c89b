#pragma once

#include <memory>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct Buff;

// One buff on the buff bar: as a picture, or as words.
class BuffViz final : public Component {
 public:
  void SyncToBuff(std::shared_ptr<const Buff> b);
  void SetMode(bool textMode);
  void UpdateTimeValue();
  // Folded words have no name, and what is left stands on the picture beside them.
  void SetFolded(bool folded);

 private:
  Widget<SceneObject> Background{this, "Background"};
  Widget<Image> Icon{this, "Icon"};
  Widget<Label> BuffName{this, "BuffName"}, TimeMesh{this, "TimeMesh"};

  std::shared_ptr<const Buff> syncedBuff_;
  bool isFolded_ = false;
};

}  // namespace omnira
