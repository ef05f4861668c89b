#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Callback.h"
#include "engine/ui/LayoutClass.h"
#include "engine/ui/Rectangle.h"

namespace engine {

// A long list in a `ScrollView` of the same widget. It has only as many cells as can be seen, all of one
// size, and fills them anew while they pass by:
//
//   Cheevos->FillWith(this, &CheevoGui::SetCell);  // void SetCell(CheevoRow& cell, int entry);
//   Cheevos->Reload(int(infoList.size()));
class ListView final : public Component {
 public:
  int Columns = 1;
  Vec2 Spacing;
  // How high the row is that begins with this entry, for a list with headings. Without it, as high as a cell.
  std::function<float(int entry)> RowHeight;
  // Makes an empty cell, last among the parent's children.
  std::function<SceneObject&(SceneObject& parent)> MakeCell;

  // `setCell` shows the entry of that number in a cell, given as its component. Tweens and routines of what
  // it showed before have ended.
  template <class Owner, class Base, class Cell>
  void FillWith(Owner* owner, void (Base::*setCell)(Cell&, int)) {
    LayoutClass::Know<Cell>();
    setCell_ = {owner, [owner, setCell](SceneObject& cell, int entry) {
                  (owner->*setCell)(cell.Get<Cell>(), entry);
                }};
  }

  // Shows so many entries, each filled anew. It stays where it is scrolled to.
  void Reload(int count);
  void ScrollToTop();
  int Count() const { return count_; }
  // The cell that shows the entry now, or none.
  SceneObject* CellOf(int entry) const;

  void OnLateStep() override;

 private:
  static constexpr int Free = -1;
  struct Cell {
    Ref<SceneObject> Object;
    int Entry = Free;
  };

  struct Range {
    int First, End;
    bool Contains(int entry) const { return entry >= First && entry < End; }
  };

  Rectangle& Content() const;
  Cell& AddCell();
  Range Visible() const;
  void ShowVisible();
  void Fill(Cell& cell);

  Callback<SceneObject&, int> setCell_;
  std::vector<Cell> cells_;
  Vec2 cellSize_;
  std::vector<float> rowTops_;  // below the top of the content; one more than there are rows
  int count_ = 0;
};

}  // namespace engine
