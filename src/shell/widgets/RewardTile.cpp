/*
 * Puts a picture and its caption on the tile, and leaves the glow to others.
 */
#include "shell/widgets/RewardTile.h"

#include <utility>

namespace omnira {

void RewardTile::Show(std::string_view picture, std::string amount) {
  Icon->SetPicture(picture);
  Amount->SetText(std::move(amount));
}

}  // namespace omnira
