#pragma once

#include <string_view>

#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

// How the shared dialogs come and go. There is one of each, and it keeps its texts and callbacks until
// somebody replaces them: whoever shows one sets all that he relies on.
class DialogManner {
 public:
  // Without it a click only calls back, and the dialog stays.
  bool useDefaultDisappearanceBehaviour = true;

  static void Appear(const Component& dialog);
  // The caller may ask the next question with the same dialog at once.
  void Answer(const Component& dialog, std::string_view sound, Callback<> answer) const;
};

}  // namespace omnira
