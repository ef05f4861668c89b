#pragma once

#include <string>

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// The numbers of this build.
class VersionRecord : public Manager<VersionRecord> {
 public:
  VersionRecord();

  int versionMajor, versionMinor, BuildNumber;

  // As the settings show it: "1.0.1".
  std::string Text() const;
};

}  // namespace omnira
