/*
 * Keeps the one line being typed and the state of its typing. Open starts it, and the calls that
 * change or end it do nothing unless it is in progress.
 */
#include "engine/input/Keyboard.h"

namespace engine {
namespace {

Keyboard::State now = Keyboard::State::Closed;
std::string line;

void End(Keyboard::State how) {
  if (now == Keyboard::State::Typing) now = how;
}

}  // namespace

void Keyboard::Open(std::string_view text) {
  now = State::Typing;
  line = text;
}

// The text stays readable until the next Open.
void Keyboard::Close() {
  now = State::Closed;
}
Keyboard::State Keyboard::Now() {
  return now;
}
const std::string& Keyboard::Text() {
  return line;
}

void Keyboard::Type(std::string_view text) {
  if (now != State::Typing) return;
  for (const char letter : text) {
    // Leaves out control characters. Without the cast, bytes of UTF-8 characters could count as
    // negative and be lost.
    if (static_cast<unsigned char>(letter) >= ' ') line += letter;
  }
}

void Keyboard::Erase() {
  if (now != State::Typing) return;
  // Finds UTF-8 continuation bytes: of "é", C3 A9, the loop removes A9 and the line after it C3.
  const auto inCharacter = [](char part) { return (part & 0xC0) == 0x80; };
  while (!line.empty() && inCharacter(line.back())) line.pop_back();
  if (!line.empty()) line.pop_back();
}

void Keyboard::Finish() {
  End(State::Done);
}
void Keyboard::Cancel() {
  End(State::Cancelled);
}

}  // namespace engine
