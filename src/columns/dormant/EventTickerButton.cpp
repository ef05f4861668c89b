/*
 * Passes a tap on to the ticker, which decides what opens.
 */
#include "columns/dormant/EventTickerButton.h"

#include "columns/dormant/EventTicker.h"

namespace omnira {

void EventTickerButton::Tap() {
  EventTicker::NotifyButtonTap(*this);
}

}  // namespace omnira
