#pragma once

namespace omnira {

// One picture of the pieces that every screen borrows: dialogs, notices, bars, rows of pips and counters,
// each at work.
void BuildWidgetSheet();

}  // namespace omnira
