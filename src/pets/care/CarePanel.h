#pragma once

#include <string_view>

#include "engine/scene/Callback.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"
#include "pets/care/CareButton.h"
#include "pets/island/PetView.h"
#include "pets/records/AffinityLevel.h"

namespace omnira {

struct LootItemTemplate;
struct PetTemplate;

// What the player can do for the watched pet: pet it, feed it and play with it. It shows how the pet likes
// that.
class CarePanel final : public Component {
 public:
  Event<> PickerOpened;  // to choose a food or a toy

  void SyncTo(const PetTemplate& pet);
  void UpdateLockVisibility();
  // The food or the toy sets out for the pet.
  void Serve(PetAction action, const LootItemTemplate& item);
  void ShowLiking(const LootItemTemplate& item, AffinityLevel liking);

  void OnCreated() override;

 private:
  void PetClick();
  void MultiAction(PetAction action);
  void ShowJoy();
  void DoAffinityPopup(std::string_view text);

  Widget<CareButton> PetButton{this, "PetButton"};
  Widget<CareButton> FeedButton{this, "FeedButton"};
  Widget<CareButton> PlayButton{this, "PlayButton"};
  Widget<PetView> Pet{this, "Pet"};
  Widget<SceneObject> Treats{this, "Treats"};
  Widget<Particles> JoyParticles{this, "JoyParticles"};

  const PetTemplate* pet_ = nullptr;
};

}  // namespace omnira
