/*
 * Fills the collection popup from an event, opens it, and closes it again.
 */
#include "columns/dormant/FragmentsUI.h"

#include "engine/ui/CanvasGroup.h"
#include "foundation/Texts.h"
#include "shell/juice/Entrances.h"

namespace omnira {

void FragmentsUI::PopupFor(const FragmentCollectionEvent& collectionEvent) {
  // Bound by position, so it relies on the order of the event's two fields.
  const auto& [collection, attained] = collectionEvent;
  // The screen is reused, and would otherwise still show pieces of the collection before.
  Icons->HideAll();
  for (const Fragment* piece : attained) Icons->Show(*piece);
  CollectionName->SetText(collection->FragmentCollectionName);
  CurrentCountHelper->SetText(PlainText(attained.size()) + "/" + PlainText(collection->Fragments.size()));

  Object().SetActive(true);
  qzCanvasManager::Get()->ManageCanvas(*this, true);
  FadeIn(Object().Get<CanvasGroup>(), 0.1f);
  PopUp(Object(), 0.2f);
}

void FragmentsUI::DismissClick() {
  qzCanvasManager::Get()->UnmanageCanvas(*this);
  Object().SetActive(false);
}

}  // namespace omnira
