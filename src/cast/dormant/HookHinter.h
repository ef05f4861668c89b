#pragma once

#include <memory>

#include "engine/scene/Manager.h"
#include "engine/world/Caption.h"
#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"

namespace omnira {

struct TreasureMap;

// A sign in the world that shows the top treasure map and its charges, as the cast button does.
class HookHinter final : public Manager<HookHinter> {
 public:
  std::shared_ptr<TreasureMap> displayedMap;
  Ref<Caption> ChargeText;

  // Shows the top map, if there is one.
  void Init();
  void VisuallyHintHookGain(std::shared_ptr<TreasureMap> map);
  void VisuallyHintTotalHookLoss();
  void NotifyCastAction();

  void OnCreated() override;
  void OnStep() override;

 private:
  void DropIcon();

  Ref<Sprite> BoxSprite, icon_;
};

}  // namespace omnira
