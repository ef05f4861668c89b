#pragma once

#include <map>
#include <memory>
#include <optional>

#include "engine/world/PageShelf.h"
#include "engine/world/Painter.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace engine {

// Draws with the graphics card.
class CardPainter : public Painter {
 public:
  explicit CardPainter(SDL_Renderer& card) : card_(card) {}

  // Starts a frame.
  void Clear(Color ground);
  // Puts the frame on the window, when the display is ready for it.
  void Show();
  // After the card lost them.
  void ForgetPages() { pages_.clear(), shelf_.Clear(); }

  Vec2 WindowSize() const override;
  void Draw(int page, Blend blend, std::span<const Vertex> vertices,
            std::span<const std::uint16_t> corners) override;
  void SetClip(std::optional<Rect> clip) override;

  // Whether the card can draw colours that are multiplied by their alpha.
  static bool CanUse(SDL_Renderer& card);

 private:
  using Texture = std::shared_ptr<SDL_Texture>;

  // With all that these triangles show of it.
  SDL_Texture* TextureOf(PageShelf::Copy copy, std::span<const Vertex> vertices,
                         std::span<const std::uint16_t> corners);

  SDL_Renderer& card_;
  std::optional<Rect> clip_;
  PageShelf shelf_;
  std::map<PageShelf::Copy, Texture> pages_;
};

}  // namespace engine
