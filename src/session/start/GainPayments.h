#pragma once

namespace omnira {
struct OwedGain;
}

// What each kind of gain gives, for `PendingGains`.
namespace omnira::GainPayments {

// What the game no longer has is passed over.
void PayOut(const OwedGain& owed);

}  // namespace omnira::GainPayments
