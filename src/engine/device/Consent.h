#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Callback.h"

namespace engine {

// Whether the player lives in the European Economic Area, where the law wants the question asked.
enum class PrivacyRegion { Unknown, InEea, Elsewhere };

struct ConsentToggle {
  std::string Id, Title, Description;
  bool On = true;
};

// The player's say over personal data: the one dialog with its toggles, and the consent as a whole.
class Consent {
 public:
  // What the dialog offers. The game fills it; changes by the player stay here.
  std::vector<ConsentToggle> Toggles;
  Event<std::string, bool> ToggleChanged;  // id, on

  virtual ~Consent() = default;
  virtual void QueryRegion(Callback<PrivacyRegion> answer) = 0;
  virtual void ShowDialog(bool dismissible) = 0;

  void Toggle(std::string_view id, bool on);
  void Grant() { granted_ = true; }
  bool Granted() const { return granted_; }

 private:
  bool granted_ = false;
};

}  // namespace engine
