#pragma once

namespace omnira {

// Ends a cast, after the last box or an empty hook: combos pay, letters and quests that are due are found,
// the column and the pets are brought up to date, and the next cast is offered. Saves a second later, unless
// told not to or while the first lessons last.
void ComeHome(bool forceNoSave);

}  // namespace omnira
