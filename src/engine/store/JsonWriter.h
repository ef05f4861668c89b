#pragma once

#include <string>
#include <string_view>

namespace engine {

// Appends values to one JSON text. Every value is followed by a comma, which a closing bracket replaces.
class JsonWriter {
 public:
  explicit JsonWriter(std::size_t expectedLength) { text_.reserve(expectedLength); }

  void Open(char bracket) { text_ += bracket; }
  void Close(char bracket) {
    if (text_.back() == ',')
      text_.back() = bracket;
    else
      text_ += bracket;
    text_ += ',';
  }
  // Before each value of an object. Plain names need no escapes; keys of maps may.
  void PlainName(std::string_view name) {
    text_ += '"';
    text_ += name;
    text_ += "\":";
  }
  void Name(std::string_view name) {
    Text(name);
    text_.back() = ':';
  }

  void Null() { text_ += "null,"; }
  void Truth(bool value) { text_ += value ? "true," : "false,"; }
  void Number(long long value);
  // Always with a point or an exponent; what isn't finite becomes a text.
  void Number(float value);
  void Number(double value);
  void Text(std::string_view text);

  std::string Finish() &&;

 private:
  std::string text_;
};

}  // namespace engine
