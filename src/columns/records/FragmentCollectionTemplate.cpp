/*
 * Gathers the named pieces of a set into one list, from which a random one can be drawn.
 */
#include "columns/records/FragmentCollectionTemplate.h"

#include "engine/scene/Random.h"
#include "foundation/Prelude.h"

namespace omnira {

void FragmentCollectionTemplate::Compile() {
  // Lets Compile run again without doubling the pieces.
  Fragments.clear();
  const auto add = [this](int index, const std::string& name, const std::string& spriteName) {
    if (!name.empty()) Fragments.push_back({this, index, name, spriteName});
  };
  add(1, Piece1Name, Piece1SpriteName);
  add(2, Piece2Name, Piece2SpriteName);
  add(3, Piece3Name, Piece3SpriteName);
  add(4, Piece4Name, Piece4SpriteName);
  add(5, Piece5Name, Piece5SpriteName);
}

const Fragment& FragmentCollectionTemplate::GetRandomFragment() const {
  // The index must stay below the size; a set without pieces throws here.
  return Fragments.at(std::size_t(Random::Rules().Range(0, int(Fragments.size()))));
}

}  // namespace omnira
