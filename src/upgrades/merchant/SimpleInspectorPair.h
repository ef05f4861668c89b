#pragma once

#include <string>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "pets/island/PetView.h"

namespace omnira {

class RaraSlot;

// Describes an offer that has no card of its own: a name, a picture and a few words.
class SimpleInspectorPair final : public Component {
 public:
  Widget<PetView> InspectorPAB{this, "InspectorPAB"};

  void Inspect(const RaraSlot& raraSlot);

 private:
  void Describe(std::string header, std::string words);

  Widget<Label> HeaderMesh{this, "HeaderMesh"}, WordsMesh{this, "WordsMesh"}, QtyPair{this, "QtyPair"};
  Widget<Image> TheImage{this, "TheImage"};
};

}  // namespace omnira
