/*
 * Turns a distance into text and deals its characters out to fixed labels, with the unit in one of
 * its own. Filling starts at the right, and the number of digits used picks the backing picture
 * and its width.
 */
#include "columns/meter/UniversalDistanceIndicator.h"

#include <string>
#include <string_view>
#include <utility>

#include "engine/scene/Random.h"
#include "foundation/NumberTexts.h"
#include "shell/input/DeveloperKeys.h"

namespace omnira {

namespace {

// Five digits don't fit.
constexpr std::pair<std::string_view, std::string_view> Shorter[] = {{"100.00k", "100.0k"},
                                                                     {"1000.0k", "1.00m"},
                                                                     {"100.00m", "100.0m"},
                                                                     {"100.00M", "100.0M"},
                                                                     {"100.00g", "100.0g"}};

std::string TextOf(float metres) {
  std::string text = Helpers::StringFormatBigDistance(metres);
  // Only an exact match is replaced; other texts pass unchanged.
  for (const auto& [tooLong, shorter] : Shorter)
    if (text == tooLong) return std::string(shorter);
  return text;
}

}  // namespace

void UniversalDistanceIndicator::SetDistance(float metres) {
  std::string text = TextOf(metres);
  // The last character is taken as the unit, so the text must not be empty.
  UnitText->SetText(std::string(1, text.back()));
  text.pop_back();

  // A shorter number would otherwise leave old digits standing.
  for (const auto& mark : Digits) mark->SetText("");
  for (const auto& mark : Decimals) mark->SetText("");
  std::size_t placed = 0;
  // "12.5k" without its unit puts 5 in the first place, hangs the point on it, then places 2 and
  // 1: three digits, so the narrow picture. Digits beyond the last label are dropped from the left
  // end.
  for (auto mark = text.rbegin(); mark != text.rend() && placed < Digits.size(); ++mark) {
    if (*mark != '.')
      Digits[placed++]->SetText(std::string(1, *mark));
    else if (placed > 0)
      Decimals[placed - 1]->SetText(".");
  }
  const bool isShort = placed <= 3;
  BackerImage->SetPicture(isShort ? "DepthMeter3" : "DepthMeter4");
  BackerImage->Frame().SetSize({isShort ? 160.f : 192.f, 80});
}

void UniversalDistanceIndicator::OnStep() {
  // A developer key shows a random distance, half of the time from the smaller range.
  if (!DeveloperKeys::Pressed(Key{'f'})) return;
  Random& random = Random::Looks();
  SetDistance(float(random.Range(1, random.Chance(0.5) ? 50'000 : 1'200)));
}

}  // namespace omnira
