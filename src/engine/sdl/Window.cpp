/*
 * Sets SDL up, picks one of two painters and turns SDL's events into calls on Input, Keyboard and
 * the frame loop. The constructor decides once: with a usable renderer cardPainter_ is filled and
 * draws, otherwise softPainter_ draws into memory that is copied to the window. Run then repeats
 * events first, step second, and the step reaches Draw through the loop's Draw list. TakeSize
 * gives the painter's size to Input, and ToPixels relies on that to place the pointer.
 */
#include "engine/sdl/Window.h"

#include <SDL2/SDL.h>
#include <algorithm>
#include <stdexcept>
#include <string_view>
#include <utility>

#include "engine/input/Input.h"
#include "engine/input/Keyboard.h"
#include "engine/sdl/FramePace.h"
#include "engine/sdl/HangUp.h"
#include "engine/world/AtlasPage.h"

namespace engine {

namespace {

constexpr float PartOfDisplay = 0.92f;
constexpr Vec2 Smallest{270, 480};

constexpr std::pair<SDL_Keycode, Key> NamedKeys[] = {
    {SDLK_AC_BACK, Key::Escape}, {SDLK_KP_ENTER, Key::Enter},    {SDLK_UP, Key::Up},
    {SDLK_DOWN, Key::Down},      {SDLK_LEFT, Key::Left},         {SDLK_RIGHT, Key::Right},
    {SDLK_PAGEUP, Key::PageUp},  {SDLK_PAGEDOWN, Key::PageDown}, {SDLK_END, Key::End}};

std::optional<Key> ToKey(SDL_Keycode code) {
  // Named keys go first, because SDL's codes for arrows and the keypad lie far above the letters.
  // F1 to F12 follow each other in SDL, so SDLK_F3 becomes Key::F1 + 2.
  const auto named = std::ranges::find(NamedKeys, code, &std::pair<SDL_Keycode, Key>::first);
  if (named != std::end(NamedKeys)) return named->second;
  if (code >= SDLK_F1 && code <= SDLK_F12) return Key(int(Key::F1) + code - SDLK_F1);
  // What is left below Key::Up keeps SDL's number, so Key must number those keys as SDL does.
  if (code > 0 && code < int(Key::Up)) return Key(code);
  return std::nullopt;
}

// Without a session there is no Wayland display either, and its library would say so by itself.
void AvoidWaylandWithoutSession() {
  if (SDL_getenv("XDG_RUNTIME_DIR")) return;
  for (int i = 0; i < SDL_GetNumVideoDrivers(); ++i) {
    // SDL picks its driver in SDL_Init, so the hint has to be set before that.
    if (SDL_GetVideoDriver(i) == std::string_view("wayland")) SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11");
  }
}

// SDL picks drivers that show nothing by itself where there is no display.
bool HasDisplay() {
  AvoidWaylandWithoutSession();
  if (SDL_Init(SDL_INIT_VIDEO) != 0) return false;
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  return driver != "offscreen" && driver != "dummy";
}

// Keeps the shape, within the part of the display that is free of bars.
Vec2 FitDisplay(Vec2 size) {
  // With 1920 x 1040 free and 750 x 1334 wanted, 92% leaves 1766 x 957. The height is tighter at
  // 0.717, which gives about 538 x 957. The 1.0 keeps a small window from growing.
  SDL_Rect room;
  if (SDL_GetDisplayUsableBounds(0, &room) != 0) return size;
  const Vec2 most = Vec2{float(room.w), float(room.h)} * PartOfDisplay;
  return size * std::min({1.0f, most.X / size.X, most.Y / size.Y});
}

// Some systems show a text on a single line, however long it is.
std::string BreakLines(std::string text) {
  // Turns the last space that leaves a line of at most 80 letters into a line break. A longer word
  // stays whole and the break comes at the next space after it; without one the rest stays as it
  // is. Letters are only swapped, so the length never changes.
  constexpr std::size_t Longest = 80;
  std::size_t lineBegins = 0;
  while (text.size() - lineBegins > Longest) {
    std::size_t space = text.rfind(' ', lineBegins + Longest);
    if (space == text.npos || space < lineBegins) space = text.find(' ', lineBegins);
    if (space == text.npos) break;
    text[space] = '\n';
    lineBegins = space + 1;
  }
  return text;
}

}  // namespace

Window::Window(WindowOptions options)
    : options_(std::move(options)), window_(nullptr, SDL_DestroyWindow), card_(nullptr, SDL_DestroyRenderer) {
  // SDL reads this as its video part starts, so it comes before HasDisplay.
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  if (!HasDisplay()) {
    // A constructor that throws gets no destructor call, so SDL is ended by hand here.
    SDL_Quit();
    throw std::runtime_error(options_.Title + " needs a display to open its window on.");
  }
  EndAtHangUp();
  const Vec2 size = FitDisplay(options_.Size);
  window_.reset(SDL_CreateWindow(options_.Title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                 int(size.X), int(size.Y),
                                 SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI));
  if (!window_) throw std::runtime_error(options_.Title + " can't open its window: " + SDL_GetError());
  SDL_SetWindowMinimumSize(window_.get(), int(Smallest.X), int(Smallest.Y));
  // SDL may start with text input on. FollowKeyboard turns it on again when a text is typed.
  SDL_StopTextInput();
  if (!options_.WithoutGraphicsCard) {
    card_.reset(SDL_CreateRenderer(window_.get(), -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC));
    // A renderer that fails the test must go before the window's surface is asked for: SDL allows
    // a window only one of the two.
    if (card_ && !CardPainter::CanUse(*card_)) card_.reset();
    if (card_) cardPainter_.emplace(*card_);
  }
  // Asked for while the window is still hidden; DrawByItself fetches the surface anew for each
  // frame.
  if (!card_) SDL_GetWindowSurface(window_.get());
  ShowIcon();
  SDL_ShowWindow(window_.get());  // only now: what draws in it may have replaced it
  // Must come before the first frame, since softPainter_ is empty until then.
  TakeSize();
}

Window::~Window() {
  // The painter draws with the renderer and the renderer belongs to the window, so they go in this
  // order. Left to the members' own end, they would go after SDL_Quit.
  cardPainter_.reset();
  card_.reset();
  window_.reset();
  SDL_Quit();
}

void Window::Tell(const std::string& title, const std::string& sentence) {
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), BreakLines(sentence).c_str(), nullptr);
}

int Window::Run(FrameLoop& loop) {
  // The loop keeps a pointer to this window, so the window has to outlive the loop's drawing.
  // Another Run with the same loop would add a second Draw.
  loop.Draw.push_back([this] { Draw(); });
  FramePace pace;
  while (!loop.ExitCode()) {
    HandleEvents(loop);
    loop.Step(pace.WaitForFrame());
  }
  return *loop.ExitCode();
}

void Window::ShowIcon() {
  const Picture* icon = Pictures::Find(options_.Icon);
  if (!icon) return;
  AtlasPage& page = AtlasPage::Get(icon->Page);
  const auto side = float(page.Side(0));
  // Texels are fractions of the page's side: with a side of 1024, a corner at (0.25, 0.5) is pixel
  // (256, 512), at index 512 * 1024 + 256.
  const Vec2 corner = icon->Texels.Min * side, size = icon->Texels.Size() * side;
  auto* pixels =
      const_cast<std::uint32_t*>(&page.Pixels(0)[std::size_t(corner.Y) * page.Side(0) + int(corner.X)]);
  // The surface borrows the page's pixels without copying them. Its rows are a whole page apart,
  // which cuts the icon out of the page. SDL makes its own copy for the window, so the surface can
  // go at the end.
  const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface(
      SDL_CreateRGBSurfaceWithFormatFrom(pixels, int(size.X), int(size.Y), 32, page.Side(0) * 4,
                                         SDL_PIXELFORMAT_RGBA32),
      SDL_FreeSurface);
  SDL_SetWindowIcon(window_.get(), surface.get());
}

void Window::TakeSize() {
  if (cardPainter_) return Input::ResizeWindow(cardPainter_->WindowSize());
  int width = 0, height = 0;
  SDL_GetWindowSize(window_.get(), &width, &height);
  // The painter is built anew for each size, so nothing drawn before is kept.
  softPainter_.emplace(width, height);
  Input::ResizeWindow(softPainter_->WindowSize());
}

void Window::Draw() {
  if (!cardPainter_) return DrawByItself();
  cardPainter_->Clear(options_.Ground);
  options_.DrawScene(*cardPainter_);
  cardPainter_->Show();
}

void Window::DrawByItself() {
  softPainter_->Clear(options_.Ground);
  options_.DrawScene(*softPainter_);
  SDL_Surface* target = SDL_GetWindowSurface(window_.get());
  const auto pixels = softPainter_->Finish();
  const Vec2 size = softPainter_->WindowSize();
  // The copy below takes its measures from the target, so a larger target would read past the end
  // of the painter's pixels. This frame is left out instead.
  if (!target || target->w != int(size.X) || target->h != int(size.Y))
    return;  // the new size comes with an event
  // The window may order its colours differently and pad its rows, hence its own format and pitch.
  SDL_ConvertPixels(target->w, target->h, SDL_PIXELFORMAT_RGBA32, pixels.data(), target->w * 4,
                    target->format->format, target->pixels, target->pitch);
  SDL_UpdateWindowSurface(window_.get());
}

void Window::HandleEvents(FrameLoop& loop) {
  SDL_Event event;
  // In the background this sleeps until something happens instead of turning round idly. The event
  // that ends the sleep is handled first, then those queued behind it.
  if (loop.InBackground() && SDL_WaitEvent(&event)) Handle(event, loop);
  while (SDL_PollEvent(&event)) Handle(event, loop);
  FollowKeyboard();
}

void Window::Handle(const SDL_Event& event, FrameLoop& loop) {
  switch (event.type) {
    case SDL_QUIT:
      return loop.Quit();
    case SDL_WINDOWEVENT:
      switch (event.window.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
          return TakeSize();
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN:
          // A hidden window may not hear of keys let go meanwhile, and they would stay pressed.
          Input::ReleaseAll();
          return loop.ToBackground();
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN:
          return loop.ToForeground();
      }
      return;
    case SDL_RENDER_TARGETS_RESET:
    case SDL_RENDER_DEVICE_RESET:
      // After a device reset SDL wants textures made anew.
      if (cardPainter_) cardPainter_->ForgetPages();
      return;
    case SDL_MOUSEMOTION:
      return Input::MovePointer(ToPixels(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      if (event.button.button != SDL_BUTTON_LEFT) return;
      // The pointer moves first, so that a press counts where it happened even if no motion came
      // before it.
      Input::MovePointer(ToPixels(event.button.x, event.button.y));
      return event.type == SDL_MOUSEBUTTONDOWN ? Input::PressPointer() : Input::ReleasePointer();
    case SDL_MOUSEWHEEL:
      return Input::TurnWheel(event.wheel.preciseY);
    case SDL_TEXTINPUT:
      return Keyboard::Type(event.text.text);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      return HandleKey(event);
  }
}

void Window::HandleKey(const SDL_Event& event) {
  const SDL_Keysym& pressed = event.key.keysym;
  const std::optional<Key> key = ToKey(pressed.sym);
  if (!key) return;
  // Releases pass while typing too, so a key pressed before the typing began doesn't stay down.
  if (event.type == SDL_KEYUP) return Input::ReleaseKey(*key);
  const bool isTyping = Keyboard::Now() == Keyboard::State::Typing;
  if (isTyping && pressed.sym == SDLK_v && (pressed.mod & (KMOD_CTRL | KMOD_GUI))) {
    // SDL hands over the clipboard's text as memory to be given back with SDL_free. The V itself
    // isn't passed on as a pressed key.
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return Keyboard::Type(text.get());
  }
  // Held keys repeat themselves only for a text.
  if (!event.key.repeat || isTyping) Input::PressKey(*key);
}

// Opens and closes the on-screen keyboard with the text that is typed.
void Window::FollowKeyboard() {
  const bool isTyping = Keyboard::Now() == Keyboard::State::Typing;
  // Runs after each round of events but calls SDL only when the two states differ.
  if (isTyping == bool(SDL_IsTextInputActive())) return;
  isTyping ? SDL_StartTextInput() : SDL_StopTextInput();
}

// SDL counts from the top left in window units, Input from the bottom left in the painter's
// pixels. The half aims at the middle of a unit: in a 400 x 800 window with 800 x 1600 pixels, (0,
// 0) becomes (1, 1599).
Vec2 Window::ToPixels(int x, int y) const {
  int width = 1, height = 1;
  SDL_GetWindowSize(window_.get(), &width, &height);
  const Vec2 pixels = Input::WindowSize();
  return {(float(x) + 0.5f) * pixels.X / float(width),
          pixels.Y - (float(y) + 0.5f) * pixels.Y / float(height)};
}

}  // namespace engine
