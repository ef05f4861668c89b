#pragma once

namespace omnira {

// What lives and grows on the island: the palm, the treehouse with its floors and furniture, and the managers
// of pets and furniture.
void BuildIslandHouse();

}  // namespace omnira
