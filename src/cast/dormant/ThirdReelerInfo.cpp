#include "cast/dormant/ThirdReelerInfo.h"

#include <map>

namespace omnira {
namespace {

// It shoots off and slows down; half of the time takes it so far.
Curve Flight(float halfWay) {
  return {{0, 0}, {0.5f, halfWay}, {1, 1}};
}

}  // namespace

const AccuracyInfo& ThirdReelerInfo::Of(ClinkAccuracy accuracy) {
  using enum ClinkAccuracy;
  static const std::map<ClinkAccuracy, AccuracyInfo> lookup = {
      {Bad, {Flight(0.6f), Flight(0.5f), 1.8f, 0.9f}},
      {OK, {Flight(0.64f), Flight(0.55f), 1.6f, 0.95f}},
      {Good, {Flight(0.68f), Flight(0.6f), 1.4f, 1}},
      {Great, {Flight(0.72f), Flight(0.65f), 1.2f, 1.05f}},
      {Excellent, {Flight(0.76f), Flight(0.7f), 1, 1.1f}},
      {Perfect, {Flight(0.8f), Flight(0.75f), 0.8f, 1.2f}}};
  return lookup.at(accuracy);
}

}  // namespace omnira
