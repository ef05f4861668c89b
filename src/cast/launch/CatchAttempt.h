#pragma once

#include "foundation/Prelude.h"

namespace omnira {

class ColumnOccupantVisualisation;
class FourthReeler;

// One press while the hook is on its way. What is level with the hook is used, or hangs on it from now on.
class CatchAttempt {
 public:
  // How the cast goes on.
  enum class Result : int {
    Missed,
    FliesOn,
    ComesHome,
    OpensScreen  // which leads home when it closes
  };

  explicit CatchAttempt(FourthReeler& cast) : cast_(cast) {}
  Result Do();

 private:
  using Node = ColumnOccupantVisualisation;

  void MissCatch() const;
  void SplinterNearestNode() const;
  void ScanWith(Node& sonar) const;
  void RechargeWith(Node& node) const;
  void ConsumeNode(Node& node) const;
  void RemoveFromColumn(const Node& node) const;
  void EnterShopAt(const Node& shop) const;
  void VisitPetAt(const Node& node) const;
  bool HookAndMaybeClutch(Node& wreck) const;
  void SnapCatchWindow() const;

  FourthReeler& cast_;
};

}  // namespace omnira
