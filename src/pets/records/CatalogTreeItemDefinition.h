#pragma once

#include <string>
#include <vector>

namespace omnira {

enum class TreePickerUnlockState : int {
  TreeReqsNotMet = 0,
  UnownedButDoneTreeReqs = 1,
  OwnedAndDeveloped = 2
};

// A piece of furniture in its catalogue's tree, and the pieces that open it.
struct CatalogTreeItemDefinition {
  int xPos = 0, yPos = 0;
  std::string FurnitureName;
  std::vector<std::string> Dependents;
};

}  // namespace omnira
