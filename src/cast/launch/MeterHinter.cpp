/*
 * Gives a tick of the depth meter the picture of its grade and a colour worked out from the wrecks
 * around its depth. The result stays in MyCalcedColor as well as on the image.
 */
#include "cast/launch/MeterHinter.h"

#include <algorithm>
#include <stdexcept>

#include "columns/records/WreckTemplate.h"
#include "foundation/Colors.h"
#include "foundation/definitions/Database.h"

namespace omnira {

namespace {

// In the order of `MeterHintType`.
constexpr const char* Pictures[] = {"MeterZeta", "MeterOmega", "MeterKappa", "MeterIota",  "MeterDelta",
                                    "MeterBeta", "MeterAlpha", "MeterMajor", "MeterMinor", "MeterMinor"};

// Near the end of a wreck its colour turns into that of the next one.
Color ColorBetween(const WreckTemplate& before, const WreckTemplate& after, float depth) {
  // For wrecks that start at 100 and 200, a depth of 150 has passed 0.5 and keeps the first
  // colour, while 190 has passed 0.9 and gets an even mix.
  constexpr float BlendsFrom = 0.8f;
  const auto length = float(after.StartDepth - before.StartDepth);
  // A forced wreck comes in as both ends, so the length is 0 and the division has to be avoided.
  const float passed = length == 0 ? 0 : (depth - float(before.StartDepth)) / length;
  const float blend = std::clamp((passed - BlendsFrom) / (1 - BlendsFrom), 0.f, 1.f);
  return Lerp(Helpers::GetSimpleColorForWreck(before.WreckName),
              Helpers::GetSimpleColorForWreck(after.WreckName), blend);
}

}  // namespace

void MeterHinter::SyncTo(MeterHintType grade, double depth, const WreckTemplate* forcedWreck) {
  HomeDepth = depth;
  HinterImage->SetPicture(GetSpriteForMHT(grade));
  const auto [before, after] = forcedWreck ? std::pair(forcedWreck, forcedWreck)
                                           : Database::Get()->GetBeforeAndAfterWreckForDepth(float(depth));
  MyCalcedColor = ColorBetween(*before, *after, float(depth));
  HinterImage->SetColor(MyCalcedColor);
}

const char* MeterHinter::GetSpriteForMHT(MeterHintType meterHintType) {
  // A negative value turns into a huge index here, so the one comparison below covers both ends.
  const auto index = std::size_t(meterHintType);
  if (index >= std::size(Pictures)) throw std::out_of_range("meterHintType");
  return Pictures[index];
}

}  // namespace omnira
