/*
 * Fills a button with an item's picture and count, and blocks it at a count of 0. It keeps a
 * pointer to the item, which must outlive that use.
 */
#include "pets/care/ItemButton.h"

#include "columns/records/LootItemTemplate.h"
#include "pets/care/Offer.h"

namespace omnira {

void ItemButton::SyncTo(const LootItemTemplate& item, int count) {
  MyLit = &item;
  MainImage->SetPicture(item.SpriteName);
  MainImage->SetColor(count > 0 ? Color() : Color::Hex(0));
  CountText->SetText("x" + std::to_string(count));
  Offer(TheButton(), *CountText, count > 0);
}

}  // namespace omnira
