#pragma once

// What is the player's already, but still waits to be taken: in boxes, in letters and with furniture.
namespace omnira::Luggage {

// Takes all that outlasts the run, as if the player had done so before its end. Gold stays behind, and so
// does whatever opens a screen. An egg is hatched in the next run.
void Pack();

}  // namespace omnira::Luggage
