#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Callback.h"
#include "engine/ui/Rectangle.h"

namespace engine {

// A long list in a `ScrollView` of the same widget. It has only as many cells as can be seen, all of one
// size, and fills them anew while they pass by:
//
//   Cheevos->SetCell = {this, &CheevoGui::SetCell};
//   Cheevos->Reload(int(infoList.size()));
class ListView final : public Component {
 public:
  int Columns = 1;
  Vec2 Spacing;
  // Makes an empty cell, last among the parent's children.
  std::function<SceneObject&(SceneObject& parent)> MakeCell;
  // Fills a cell with the entry of that number. Tweens and routines of what it showed before have ended.
  Callback<SceneObject&, int> SetCell;

  // Shows so many entries, each filled anew. It stays where it is scrolled to.
  void Reload(int count);
  void ScrollToTop();
  int Count() const { return count_; }
  // The cell that shows the entry now, or none.
  SceneObject* CellOf(int entry) const;

  void OnLateStep() override;

 private:
  static constexpr int kFree = -1;
  struct Cell {
    Ref<SceneObject> Object;
    int Entry = kFree;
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

  std::vector<Cell> cells_;
  Vec2 cellSize_;
  int count_ = 0;
};

}  // namespace engine
