#pragma once

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// The numbers of this build, as the settings show them: "1.0.1".
class VersionRecord : public Manager<VersionRecord> {
 public:
  int versionMajor = 1;
  int versionMinor = 0;
  int BuildNumber = 1;
};

}  // namespace omnira
