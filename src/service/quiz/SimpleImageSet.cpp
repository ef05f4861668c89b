/*
 * Shows a list of pictures in a fixed row of slots, one name to a slot from the first on, and
 * switches off the slots left over.
 */
#include "service/quiz/SimpleImageSet.h"

#include "engine/scene/Log.h"

namespace omnira {

void SimpleImageSet::SetEmpty() {
  for (const Ref<Image>& slot : MyImageBases) slot->Object().SetActive(false);
}

void SimpleImageSet::SetToImages(std::span<const std::string> names) {
  // Too long a list is refused whole, before SetEmpty, so the former pictures stay.
  if (names.size() > MyImageBases.size())
    return Log::Error("Tried to set more Images than we have gameobjects");
  SetEmpty();
  for (std::size_t i = 0; i < names.size(); ++i) {
    Log::Info("setting to " + names[i]);
    MyImageBases[i]->Object().SetActive(true);
    MyImageBases[i]->SetPicture(names[i]);
  }
}

}  // namespace omnira
