#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// A row that says what something is now and what it will be next, and can hand the one over to the other.
class ProfileViewLine final : public Component {
 public:
  Widget<engine::Label> Label{this, "Label"};
  Widget<engine::Label> CurrentValue{this, "CurrentValue"}, PostValue{this, "PostValue"};

  void GoWithWreck(std::string label, std::string now, std::string next);
  void GoWithDistance(std::string label, std::string now, const std::string& next);
  // The next value becomes the current one, and `newText` the next.
  void DoTheMoveBoost(std::string newText, float withDelay);
  void OnCreated() override;

 private:
  Routine ReallyDoTheMoveBoost(std::string newText, float withDelay);

  Vec3 currentHome_, postHome_;
};

}  // namespace omnira
