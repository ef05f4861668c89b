/*
 * Holds a set of pieces as flat name and picture fields, which is how they are read, and as a list
 * that Compile builds from them. The list isn't among the visited fields, so Compile has to run
 * once they are filled.
 */
#pragma once

#include <string>
#include <vector>

namespace omnira {

struct FragmentCollectionTemplate;

struct Fragment {
  // Points at the collection that compiled it. If that is copied or moved, the pieces still point
  // to the old place until Compile runs again.
  const FragmentCollectionTemplate* ParentFragment = nullptr;
  // The number of the field, not the place in the list: without a second piece, the third is at
  // position 1 but keeps index 3.
  int FragmentIndex = 0;  // 1 to 5
  std::string FragmentName;
  std::string FragmentSpriteName;
};

// A set of up to five pieces that belong together.
struct FragmentCollectionTemplate {
  std::string FragmentCollectionName;
  int MinimumIslandLevel = 0, MaximumIslandLevel = 0;  // both included
  std::string Piece1Name, Piece1SpriteName;            // no name: no piece
  std::string Piece2Name, Piece2SpriteName;
  std::string Piece3Name, Piece3SpriteName;
  std::string Piece4Name, Piece4SpriteName;
  std::string Piece5Name, Piece5SpriteName;
  std::vector<Fragment> Fragments;  // built by Compile; they point back here

  void Compile();
  const Fragment& GetRandomFragment() const;  // never in play

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("FragmentCollectionName", self.FragmentCollectionName);
    visit("MinimumIslandLevel", self.MinimumIslandLevel);
    visit("MaximumIslandLevel", self.MaximumIslandLevel);
    visit("Piece1Name", self.Piece1Name);
    visit("Piece1SpriteName", self.Piece1SpriteName);
    visit("Piece2Name", self.Piece2Name);
    visit("Piece2SpriteName", self.Piece2SpriteName);
    visit("Piece3Name", self.Piece3Name);
    visit("Piece3SpriteName", self.Piece3SpriteName);
    visit("Piece4Name", self.Piece4Name);
    visit("Piece4SpriteName", self.Piece4SpriteName);
    visit("Piece5Name", self.Piece5Name);
    visit("Piece5SpriteName", self.Piece5SpriteName);
  }
};

}  // namespace omnira
