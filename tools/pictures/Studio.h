#pragma once

#include <SDL2/SDL_ttf.h>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "Image.h"
#include "Recipe.h"

using FontFile = std::unique_ptr<TTF_Font, decltype(&TTF_CloseFont)>;
FontFile OpenFont(const char* path, int size);
// White, or in its own colours where the font has them. Clear if the font can't draw it.
Image DrawText(TTF_Font* font, const std::string& text);

// Draws pictures after their recipes.
class Studio {
 public:
  explicit Studio(const std::vector<Recipe>& recipes);
  // In the same order, on all processors.
  std::vector<Image> DrawAll(const std::vector<const Recipe*>& recipes) const;

 private:
  Image Draw(const Recipe& recipe) const;
  Image DrawLayer(const Layer& layer, const Recipe& recipe) const;
  Image Source(const Layer& layer) const;
  Image DrawAlone(TTF_Font* font, const std::string& text) const;

  std::map<std::string, const Recipe*> recipes_;
  FontFile emoji_, letters_;
  mutable std::mutex fontsInUse_;
};
