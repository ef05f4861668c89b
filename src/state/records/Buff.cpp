/*
 * Writes one buff as a line of text for debugging, with its expiry and its filter.
 */
#include "state/records/Buff.h"

#include "foundation/Texts.h"

namespace omnira {

std::string Buff::DebugString() const {
  // Indexed by the number of the `BuffExpiryType`, so the order must follow the enum and a value
  // must lie between 0 and 2.
  constexpr const char* expiryTypes[] = {"Casts", "Time", "IndefiniteSpecial"};
  return std::string("Buff: ExpiryType:") + expiryTypes[static_cast<int>(ExpiryType)] +
         " ExpiryValue:" + PlainText(ExpiryValue) + " FilterTag:" + FilterTag +
         " FilterTagValue:" + PlainText(FilterValue);
}

}  // namespace omnira
