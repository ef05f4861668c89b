#include "columns/dormant/FragmentsUI.h"

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "foundation/Texts.h"

namespace omnira {

void FragmentsUI::PopupFor(const FragmentCollectionEvent& collectionEvent) {
  const auto& [collection, attained] = collectionEvent;
  Icons->HideAll();
  for (const Fragment* piece : attained) Icons->Show(*piece);
  CollectionName->SetText(collection->FragmentCollectionName);
  CurrentCountHelper->SetText(PlainText(attained.size()) + "/" + PlainText(collection->Fragments.size()));

  Object().SetActive(true);
  qzCanvasManager::Get()->ManageCanvas(*this, true);
  auto* fadeGroup = Object().Find<CanvasGroup>();
  fadeGroup->SetAlpha(0);
  Object().SetLocalScale(0.01f);
  tween::FadeTo(fadeGroup, 1, 0.1f);
  tween::ScaleTo(&Object(), 1, 0.2f).With(Ease::OutBack);
}

void FragmentsUI::DismissClick() {
  qzCanvasManager::Get()->UnmanageCanvas(*this);
  Object().SetActive(false);
}

}  // namespace omnira
