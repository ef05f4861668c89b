/*
 * Fills the three version numbers from the build's constants and joins them with dots for display
 * as text.
 */
#include "state/records/VersionRecord.h"

#include "foundation/Texts.h"

namespace omnira {

VersionRecord::VersionRecord()
    : versionMajor(VERSION_MAJOR), versionMinor(VERSION_MINOR), BuildNumber(BUILD_NUMBER) {}

std::string VersionRecord::Text() const {
  return PlainText(versionMajor) + '.' + PlainText(versionMinor) + '.' + PlainText(BuildNumber);
}

}  // namespace omnira
