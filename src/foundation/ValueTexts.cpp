/*
 * Takes a description apart at its first pair of brackets and puts it together again with the
 * current value, and perhaps the next one, highlighted where the token stood.
 */
#include "foundation/ValueTexts.h"

#include "foundation/NumberTexts.h"
#include "foundation/Texts.h"

namespace omnira {

namespace {

std::string Present(std::string_view value) {
  return "<font=qzBorder><#FFF><size=110%>" + std::string(value) + "</font></size></color>";
}

}  // namespace

std::optional<BracketedText> BracketedText::Split(std::string_view text, char opening, char closing) {
  // Without an opening bracket the second search starts at npos and finds nothing either, so one
  // check covers both. "Worth [+$%] more" gives "Worth ", "+$%" and " more".
  const std::size_t open = text.find(opening), close = text.find(closing, open);
  if (close == text.npos) return std::nullopt;
  return BracketedText{std::string(text.substr(0, open)),
                       std::string(text.substr(open + 1, close - open - 1)),
                       std::string(text.substr(close + 1))};
}

std::string BracketedText::With(double value, std::string_view placeholder) const {
  // Gives the filled-in token alone, ready to be passed to Showing.
  return ReplaceAll(Token, placeholder, Helpers::StringFormatBigNumber(value, true));
}

std::string BracketedText::Showing(std::string_view now) const {
  return Before + Present(now) + After;
}

std::string BracketedText::Showing(std::string_view now, std::string_view next) const {
  return Before + Present(now) + "-><font=qzBorder><#6F6><size=140%>" + std::string(next) +
         "</color></size></font>" + After;
}

}  // namespace omnira
