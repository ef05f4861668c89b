/*
 * Writes an amount with the icon and colour of its currency into a label. The setters share one
 * path: Differs compares the request with shown_, Write builds the text only if something changed,
 * and SetColor runs every time, since being able to pay isn't part of that comparison. ShowWord
 * leaves this path and clears shown_, so the next amount is written even if it equals the last.
 */
#include "upgrades/shop/UniversalCurrencyDisplay.h"

#include <iterator>
#include <stdexcept>

#include "foundation/NumberTexts.h"

namespace omnira {
namespace {

constexpr Color Yellow = Color::Hex(0xFFD93B), Grey = Color::Hex(0x9A9A9A);

struct CurrencyLook {
  std::string_view Icon;
  Color Ink;
};
// By the number of the currency. Those beyond have labels of their own.
constexpr CurrencyLook CurrencyLooks[] = {
    {"GoldIcon", Yellow},
    {"LoveIcon", {0.9f, 0.25f, 0.25f}},
    {"TicketIcon", {1, 0.78f, 1}},
    {"GoldIcon", Yellow},
    {"GoldIcon", Yellow},
    {"IslandIcon", {0.7f, 0.9f, 1}},
    {"OmniraIcon", {0.75f, 0.6f, 1}},
};

const CurrencyLook& LookOf(CurrencyType currencyType) {
  // The numbers 0 to 6 have a look and 7 throws. A negative one would turn into a huge number and
  // fail the same check.
  const auto number = std::size_t(currencyType);
  if (number >= std::size(CurrencyLooks)) throw std::out_of_range("currencyType");
  return CurrencyLooks[number];
}

}  // namespace

void UniversalCurrencyDisplay::SetGoldValue(int to, UCDDisplayOptions options, CurrencyType currencyType) {
  // Passes as affordable, so what the player has is never greyed.
  SetGoldCost(to, true, options, currencyType);
}

void UniversalCurrencyDisplay::SetGoldValue(double to, CurrencyType currencyType, UCDDisplayOptions options) {
  if (Differs({to, false, options, currencyType, !ForceNoIcon}))
    Write(options == UCDDisplayOptions::ExtraPrecise ? Helpers::StringFormatPurseWithExtraPrecision(to)
                                                     : Helpers::StringFormatPurse(to),
          options, currencyType);
  SetColor(true, currencyType);
}

void UniversalCurrencyDisplay::SetGoldCost(int amount, bool canAfford, UCDDisplayOptions options,
                                           CurrencyType currencyType) {
  if (Differs({double(amount), true, options, currencyType, !ForceNoIcon}))
    Write(std::to_string(amount), options, currencyType);
  SetColor(canAfford, currencyType);
}

void UniversalCurrencyDisplay::SetGoldCost(double amount, bool canAfford, UCDDisplayOptions options,
                                           CurrencyType currencyType) {
  if (Differs({amount, false, options, currencyType, !ForceNoIcon}))
    Write(options == UCDDisplayOptions::ExtraPrecise
              ? Helpers::StringFormatBigNumberWithExtraPrecision(amount)
              : Helpers::StringFormatBigNumber(amount),
          options, currencyType);
  SetColor(canAfford, currencyType);
}

void UniversalCurrencyDisplay::ShowWord(std::string word, Color color) {
  shown_.reset();
  CostText->SetText(std::move(word));
  CostText->SetColor(color);
}

bool UniversalCurrencyDisplay::Differs(const Shown& amount) {
  if (shown_ == amount) return false;
  // Remembers the amount at once, so whoever gets true must write it, or later calls would take
  // the label to be up to date.
  shown_ = amount;
  return true;
}

void UniversalCurrencyDisplay::Write(const std::string& amount, UCDDisplayOptions options,
                                     CurrencyType currencyType) {
  const char* sign = options == UCDDisplayOptions::Signed ? "+" : "";
  CostText->SetText(sign + GetSpriteMarkupForCurrency(currencyType) + amount);
}

std::string UniversalCurrencyDisplay::GetSpriteMarkupForCurrency(CurrencyType currencyType) const {
  // A currency beyond the table needs ForceNoIcon, and CaresAboutCanAfford off as well, since
  // SetColor looks up the ink of an affordable amount.
  return ForceNoIcon ? "" : "<sprite name=" + std::string(LookOf(currencyType).Icon) + ">";
}

void UniversalCurrencyDisplay::SetColor(bool canAfford, CurrencyType currencyType) {
  if (CaresAboutCanAfford) CostText->SetColor(canAfford ? LookOf(currencyType).Ink : Grey);
}

}  // namespace omnira
