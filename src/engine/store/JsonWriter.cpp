/*
 * Appends numbers and escaped texts to one growing string. The comma that ends each value spares
 * the caller asking whether another one follows, and `Finish` drops the last. Both kinds of real
 * number share one template, so a float gets its own shortest digits: 0.1f is written as 0.1, not
 * as the longer double nearest to it.
 */
#include "engine/store/JsonWriter.h"

#include <charconv>
#include <cmath>
#include <utility>

namespace engine {

namespace {

// Long enough for every number.
using Digits = char[40];

template <class Real>
void AppendReal(std::string& text, Real value) {
  if (!std::isfinite(value)) {
    text += std::isnan(value) ? "\"NaN\"," : value > 0 ? "\"Infinity\"," : "\"-Infinity\",";
    return;
  }
  Digits digits;
  // Whole values below 1e15 are written out and get ".0": 5 becomes "5.0", while 0.5 stays "0.5"
  // and 1e15 becomes "1e+15".
  const bool shortWhole = std::abs(value) < Real(1e15) && value == std::trunc(value);
  const auto format = shortWhole ? std::chars_format::fixed : std::chars_format::general;
  char* end = std::to_chars(digits, std::end(digits), value, format).ptr;
  text.append(digits, end);
  text += shortWhole ? ".0," : ",";
}

}  // namespace

void JsonWriter::Number(long long value) {
  Digits digits;
  char* end = std::to_chars(digits, std::end(digits), value).ptr;
  *end++ = ',';
  text_.append(digits, end);
}

void JsonWriter::Number(float value) {
  AppendReal(text_, value);
}
void JsonWriter::Number(double value) {
  AppendReal(text_, value);
}

void JsonWriter::Text(std::string_view text) {
  text_ += '"';
  std::size_t plain = 0;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const unsigned char letter = text[i];
    if (letter >= ' ' && letter != '"' && letter != '\\') continue;
    // Copies the run of plain letters before this one in one piece. Bytes from 0x80 up count as
    // plain, so UTF-8 passes unchanged.
    text_.append(text, plain, i - plain);
    plain = i + 1;
    static constexpr std::string_view Escaped = "\"\\\n\r\t";
    static constexpr std::string_view Escapes = "\"\\nrt";
    text_ += '\\';
    if (const auto place = Escaped.find(text[i]); place != std::string_view::npos) {
      text_ += Escapes[place];
    } else {
      text_ += letter < 16 ? "u000" : "u001";
      text_ += "0123456789abcdef"[letter % 16];
    }
  }
  text_.append(text, plain);
  text_ += "\",";
}

std::string JsonWriter::Finish() && {
  // At least one value must have been written, or there is no comma to take.
  text_.pop_back();
  return std::move(text_);
}

}  // namespace engine
