/*
 * Turns a click on a star into a logged rating and then goes; Close goes without a rating.
 */
#include "shell/dialogs/ReviewDialog.h"

#include "engine/scene/Log.h"
#include "engine/scene/SceneObject.h"

namespace omnira {

void ReviewDialog::OnCreated() {
  for (std::size_t i = 0; i < Stars.size(); ++i) {
    // Indexes start at 0 and ratings at 1: the third star, index 2, gives 3.
    Stars[i]->Clicked.Add({this, [this, i] { Rate(int(i) + 1); }});
  }
  Close->Clicked.Add({this, [this] { Object().Destroy(); }});
}

void ReviewDialog::Rate(int stars) {
  Log::Info("review: " + std::to_string(stars) + " of 5 stars");
  Object().Destroy();
}

}  // namespace omnira
