/*
 * Shows a collection's pieces, each in its fixed place, for the ticker's buttons and the
 * collection screens.
 */
#pragma once

#include "columns/records/FragmentCollectionTemplate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// Five places for the pieces of a collection.
class FragmentIcons final : public Component {
 public:
  Widgets<Image> Icons{this, "Icon"};

  void HideAll() {
    for (const auto& icon : Icons) icon->Object().SetActive(false);
  }
  Image& Show(const Fragment& piece) {
    // FragmentIndex counts from 1: piece 1 takes icon 0. Showing a piece again reuses its icon.
    Image& icon = *Icons.at(std::size_t(piece.FragmentIndex - 1));
    icon.Object().SetActive(true);
    icon.SetPicture(piece.FragmentSpriteName);
    return icon;
  }
};

}  // namespace omnira
