#include "Studio.h"

#include <atomic>
#include <cmath>
#include <future>
#include <numbers>
#include <stdexcept>
#include <thread>

using engine::Color;
using engine::Vec2;

namespace {

constexpr int EmojiSize = 109;  // the one size that the font has
constexpr int LettersSize = 120;
constexpr float BlurringZoom = 1.3f, SteepestEdge = 3;

Pixel Dyed(Pixel pixel, Color dye) {
  if (pixel.A == 0) return pixel;
  const float light = (0.3f * pixel.R + 0.59f * pixel.G + 0.11f * pixel.B) / pixel.A;
  const auto channel = [light](float dyed) {
    return light < 0.6f ? dyed * light / 0.6f : dyed + (1 - dyed) * (light - 0.6f) / 0.4f;
  };
  return Pixel{channel(dye.R), channel(dye.G), channel(dye.B), 1} * pixel.A;
}

}  // namespace

FontFile OpenFont(const char* path, int size) {
  FontFile font(TTF_OpenFont(path, size), TTF_CloseFont);
  if (!font) throw std::runtime_error(std::string("Cannot open ") + path + ": " + TTF_GetError());
  return font;
}

Image DrawText(TTF_Font* font, const std::string& text) {
  const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface(
      TTF_RenderUTF8_Blended(font, text.c_str(), {255, 255, 255, 255}), SDL_FreeSurface);
  if (!surface) return {};
  Image image(surface->w, surface->h);
  for (int y = 0; y < surface->h; ++y) {
    const auto* row =
        reinterpret_cast<const Uint32*>(static_cast<const Uint8*>(surface->pixels) + y * surface->pitch);
    for (int x = 0; x < surface->w; ++x) {
      const float alpha = float(row[x] >> 24) / 255;
      // Emoji come multiplied by their alpha, letters as plain white.
      const auto part = [&](int shift) { return std::min(float((row[x] >> shift) & 255) / 255, alpha); };
      image.At(x, y) = {part(16), part(8), part(0), alpha};
    }
  }
  return image;
}

Studio::Studio(const std::vector<Recipe>& recipes)
    : emoji_(OpenFont(EMOJI_FONT, EmojiSize)), letters_(OpenFont(QUICKSAND_FONT, LettersSize)) {
  for (const Recipe& recipe : recipes) recipes_[recipe.Name] = &recipe;
}

std::vector<Image> Studio::DrawAll(const std::vector<const Recipe*>& recipes) const {
  std::vector<Image> images(recipes.size());
  std::atomic<std::size_t> next = 0;
  const auto work = [&] {
    for (std::size_t mine; (mine = next++) < recipes.size();) images[mine] = Draw(*recipes[mine]);
  };
  std::vector<std::future<void>> workers;
  for (unsigned i = 0; i <= std::thread::hardware_concurrency(); ++i) {
    workers.push_back(std::async(std::launch::async, work));
  }
  for (std::future<void>& worker : workers) worker.get();
  return images;
}

Image Studio::Draw(const Recipe& recipe) const try {
  Image picture(int(std::lround(recipe.Size.X * recipe.Sharpness)),
                int(std::lround(recipe.Size.Y * recipe.Sharpness)));
  for (const Layer& layer : recipe.Layers) {
    const Image drawn = DrawLayer(layer, recipe);
    if (layer.Rim && !layer.Shape) picture.Draw(Grown(drawn, layer.RimWidth, *layer.Rim));
    picture.Draw(drawn);
  }
  return picture;
} catch (const std::exception& error) {
  throw std::runtime_error(recipe.File + ".json: " + recipe.Name + ": " + error.what());
}

// Fonts serve one thread at a time.
Image Studio::DrawAlone(TTF_Font* font, const std::string& text) const {
  const std::scoped_lock alone(fontsInUse_);
  return DrawText(font, text);
}

Image Studio::Source(const Layer& layer) const {
  if (!layer.Picture.empty()) {
    const auto found = recipes_.find(layer.Picture);
    if (found == recipes_.end()) throw std::runtime_error("there is no picture \"" + layer.Picture + "\"");
    return Draw(*found->second);
  }
  const std::string& text = layer.Emoji.empty() ? layer.Letters : layer.Emoji;
  const Image drawn = DrawAlone(layer.Emoji.empty() ? letters_.get() : emoji_.get(), text);
  if (drawn.IsClear()) throw std::runtime_error("the fonts have no \"" + text + "\"");
  if (layer.Emoji.empty()) {
    int left, top;
    return drawn.Trimmed(left, top);
  }
  Image square(drawn.Height(), drawn.Height());  // the font leaves some room on both sides
  square.Draw(drawn, (drawn.Height() - drawn.Width()) / 2);
  return square;
}

Image Studio::DrawLayer(const Layer& layer, const Recipe& recipe) const {
  const Vec2 size = recipe.Size * recipe.Sharpness;
  Image drawn(int(std::lround(size.X)), int(std::lround(size.Y)));
  const float turn = -layer.Turn * std::numbers::pi_v<float> / 180;
  const Vec2 across = Vec2{std::cos(turn), std::sin(turn)}, up{-across.Y, across.X};
  const Vec2 half = size * layer.Scale * 0.5f;

  // Draws what `look` answers for a place seen from the middle of the layer's own box, `fineness` times
  // finer.
  const auto draw = [&](int fineness, auto&& look) {
    for (int y = 0; y < drawn.Height(); ++y) {
      for (int x = 0; x < drawn.Width(); ++x) {
        Pixel sum;
        for (int part = 0; part < fineness * fineness; ++part) {
          const Vec2 inPixel =
              Vec2{part % fineness + 0.5f, part / fineness + 0.5f} * (1.0f / float(fineness));
          const Vec2 place = Vec2{x + inPixel.X - size.X / 2, size.Y / 2 - y - inPixel.Y} - size * layer.At;
          const Vec2 turned = across * place.X + up * place.Y;
          sum = sum + look(Vec2{layer.Flip ? -turned.X : turned.X, turned.Y});
        }
        drawn.At(x, y) = sum * (layer.Fade / float(fineness * fineness));
      }
    }
  };

  if (layer.Shape) {
    Shape shape = *layer.Shape;
    shape.Fit(half);
    shape.Rim = layer.Rim.value_or(Color());
    shape.RimWidth = layer.RimWidth;
    draw(1, [&](Vec2 place) { return shape.At(place); });
    return drawn;
  }
  const Image source = Source(layer);
  const float zoom = std::min((half.X - layer.RimWidth) * 2 / float(source.Width()),
                              (half.Y - layer.RimWidth) * 2 / float(source.Height()));
  const int fineness = std::clamp(int(std::ceil(1 / zoom)), 1, 4);
  draw(fineness, [&](Vec2 place) {
    const float x = place.X / zoom + float(source.Width()) / 2,
                y = float(source.Height()) / 2 - place.Y / zoom;
    Pixel pixel =
        zoom < BlurringZoom ? source.Smooth(x, y) : source.Crisp(x, y, std::min(zoom, SteepestEdge));
    if (layer.Dye) pixel = Dyed(pixel, *layer.Dye);
    if (layer.Tint)
      pixel = {pixel.R * layer.Tint->R, pixel.G * layer.Tint->G, pixel.B * layer.Tint->B, pixel.A};
    return pixel;
  });
  return drawn;
}
