#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "pets/care/CooldownCount.h"
#include "pets/records/PetAction.h"

namespace omnira {

struct PetTemplate;

// The button to pet, to feed or to play, with its cooldown and the lock that lies over it at first.
class CareButton final : public Component {
 public:
  Widget<Button> TheButton{this, "TheButton"};
  Widget<CooldownCount> Cooldown{this, "Cooldown"};

  void SyncTo(const PetTemplate& pet, PetAction action);

 private:
  Widget<Label> Words{this, "TheButton"}, LockText{this, "LockText"};
  Widget<SceneObject> LockPanel{this, "LockPanel"};
};

}  // namespace omnira
