#pragma once

namespace engine {

// The terminal that the program was started from may close. From here on that ends it like the end signal,
// unless the program was told to outlive its terminal.
void EndAtHangUp();

}  // namespace engine
