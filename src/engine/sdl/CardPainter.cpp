/*
 * Draws batches of triangles through an SDL renderer, with textures that are filled on demand.
 * Draw picks a page level and turns the vertices into SDL's form; TextureOf finds or makes the
 * texture for that level and uploads the parts that shelf_ asks for under the current clip. Clear
 * opens a frame and Show closes it, which is also when the textures that shelf_ gives up are let
 * go. Colours are multiplied by their alpha beforehand, so ToCard and the blend mode from
 * Multiplied have to agree.
 */
#include "engine/sdl/CardPainter.h"

#include <SDL2/SDL.h>
#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/world/AtlasPage.h"

namespace engine {

namespace {

SDL_BlendMode Multiplied() {
  return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                    SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                    SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

// White at alpha 0.5 becomes 128 in all four parts. With Blend::Add its alpha is 0, so nothing
// below is dimmed.
SDL_Color ToCard(Color color, Blend blend) {
  const auto byte = [](float part) { return Uint8(std::lround(std::clamp(part, 0.0f, 1.0f) * 255)); };
  // Colour that covers nothing is added to what is there, so both kinds can be drawn in one go.
  return {byte(color.R * color.A), byte(color.G * color.A), byte(color.B * color.A),
          blend == Blend::Add ? Uint8(0) : byte(color.A)};
}

std::shared_ptr<SDL_Texture> MakeTexture(SDL_Renderer& card, int side) {
  return {SDL_CreateTexture(&card, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, side, side),
          [](SDL_Texture* texture) {
            // A shared_ptr calls its deleter for a null pointer too, which is what a failed
            // creation leaves.
            if (texture) SDL_DestroyTexture(texture);
          }};
}

}  // namespace

bool CardPainter::CanUse(SDL_Renderer& card) {
  const auto texture = MakeTexture(card, 1);
  return texture && SDL_SetTextureBlendMode(texture.get(), Multiplied()) == 0;
}

void CardPainter::Clear(Color ground) {
  // Otherwise the last clip of the frame before would still cut the first draws of this one.
  SetClip(std::nullopt);
  const SDL_Color color = ToCard(ground.WithAlpha(1), Blend::Normal);
  SDL_SetRenderDrawColor(&card_, color.r, color.g, color.b, color.a);
  SDL_RenderClear(&card_);
}

void CardPainter::Show() {
  SDL_RenderPresent(&card_);
  for (const PageShelf::Copy copy : shelf_.EndFrame()) pages_.erase(copy);
}

Vec2 CardPainter::WindowSize() const {
  int width = 0, height = 0;
  SDL_GetRendererOutputSize(&card_, &width, &height);
  return {float(width), float(height)};
}

SDL_Texture* CardPainter::TextureOf(PageShelf::Copy copy, std::span<const Vertex> vertices,
                                    std::span<const std::uint16_t> corners) {
  const AtlasPage& atlas = AtlasPage::Get(copy.Page);
  Texture& texture = pages_[copy];
  if (!texture) {
    texture = MakeTexture(card_, atlas.Side(copy.Level));
    if (!texture)
      throw std::runtime_error(std::string("The graphics card takes no more pictures: ") + SDL_GetError());
    SDL_SetTextureBlendMode(texture.get(), Multiplied());
    SDL_SetTextureScaleMode(texture.get(), SDL_ScaleModeLinear);
  }
  for (const AtlasPage::Part& part :
       shelf_.Need(copy, vertices, corners, clip_.value_or(Rect{{}, WindowSize()}))) {
    // The pitch below is in bytes: a part 10 pixels wide has rows of 40.
    const SDL_Rect place{part.Left, part.Top, part.Width, part.Height};
    SDL_UpdateTexture(texture.get(), &place, atlas.Cut(copy.Level, part).data(),
                      part.Width * int(sizeof(std::uint32_t)));
  }
  return texture.get();
}

void CardPainter::Draw(int page, Blend blend, std::span<const Vertex> vertices,
                       std::span<const std::uint16_t> corners) {
  if (corners.empty()) return;
  // The first triangle sets the level for the whole batch, so there must be at least one.
  const int level =
      AtlasPage::Get(page).LevelFor(vertices[corners[0]], vertices[corners[1]], vertices[corners[2]]);
  const float height = WindowSize().Y;
  std::vector<SDL_Vertex> points;
  points.reserve(vertices.size());
  for (const Vertex& vertex : vertices) {
    // SDL counts Y from the top, the vertices count it from the bottom.
    points.push_back({{vertex.Place.X, height - vertex.Place.Y},
                      ToCard(vertex.Tint, blend),
                      {vertex.Texel.X, vertex.Texel.Y}});
  }
  const std::vector<int> indices(corners.begin(), corners.end());
  SDL_RenderGeometry(&card_, TextureOf({page, level}, vertices, corners), points.data(), int(points.size()),
                     indices.data(), int(indices.size()));
}

void CardPainter::SetClip(std::optional<Rect> clip) {
  clip_ = clip;
  if (!clip) {
    SDL_RenderSetClipRect(&card_, nullptr);
    return;
  }
  // Edges are rounded one by one and the size is their difference, so clips that share an edge
  // meet without a gap: X from 10.4 to 20.6 gives left 10, right 21 and width 11.
  const int left = int(std::lround(clip->Min.X)), right = int(std::lround(clip->Max.X));
  const float height = WindowSize().Y;
  const int top = int(std::lround(height - clip->Max.Y)), bottom = int(std::lround(height - clip->Min.Y));
  const SDL_Rect part{left, top, std::max(0, right - left), std::max(0, bottom - top)};
  SDL_RenderSetClipRect(&card_, &part);
}

}  // namespace engine
