/*
 * Shows a long list with few cells by giving those that scroll out of sight to the entries that
 * come into it. Reload works out where each row begins and how high the content is; after that,
 * every late step compares the visible range with the cells and fills those that changed hands.
 * MakeCell and FillWith have to be set before the first Reload, which needs a cell to learn its
 * size.
 */
#include "engine/ui/ListView.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/ScrollView.h"

namespace engine {
namespace {

void EndAllThatRuns(SceneObject& part) {
  tween::Complete(&part);
  for (std::size_t i = 0; i < part.Components().size(); ++i) tween::Complete(part.Components()[i].get());
  part.StopRoutines();
  for (std::size_t i = 0; i < part.Children().size(); ++i) EndAllThatRuns(*part.Children()[i]);
}

}  // namespace

void ListView::Reload(int count) {
  count_ = count;
  if (cells_.empty()) AddCell();
  // With 5 entries in 2 columns, cells 100 high and a spacing of 10, the tops are 0, 110, 220 and
  // 330, and the content is 320 high. Without entries only the 0 remains and the height is 0.
  rowTops_.assign(1, 0);
  for (int entry = 0; entry < count; entry += Columns)
    rowTops_.push_back(rowTops_.back() + (RowHeight ? RowHeight(entry) : cellSize_.Y) + Spacing.Y);
  Content().SetSize({Content().Size().X, std::max(0.0f, rowTops_.back() - Spacing.Y)});

  const Range visible = Visible();
  for (std::size_t i = 0; i < cells_.size(); ++i) {
    if (visible.Contains(cells_[i].Entry)) Fill(cells_[i]);
  }
  ShowVisible();
}

void ListView::ScrollToTop() {
  Object().Get<ScrollView>().Stop();
  Content().SetAnchoredPosition({Content().AnchoredPosition().X, 0});
  ShowVisible();
}

SceneObject* ListView::CellOf(int entry) const {
  const auto found = std::ranges::find(cells_, entry, &Cell::Entry);
  return found == cells_.end() ? nullptr : found->Object.Get();
}

void ListView::OnLateStep() {
  if (!cells_.empty()) ShowVisible();
}

Rectangle& ListView::Content() const {
  return *Object().Get<ScrollView>().Content;
}

ListView::Cell& ListView::AddCell() {
  SceneObject& cell = MakeCell(Content().Object());
  cellSize_ = cell.Get<Rectangle>().Size();
  return cells_.emplace_back(Cell{&cell});
}

ListView::Range ListView::Visible() const {
  const Rect window = Object().Get<Rectangle>().Box();
  const float top = Content().LocalPosition().Y + Content().Box().Max.Y - window.Max.Y;
  const auto rowAt = [&](float depth) {
    // The last row that begins at or above the depth: with tops 0, 110, 220 and 330, a depth of
    // 150 gives row 1. Above the content it gives -1, which the clamp below turns into entry 0.
    return int(std::ranges::upper_bound(rowTops_, depth) - rowTops_.begin()) - 1;
  };
  return {std::clamp(rowAt(top) * Columns, 0, count_),
          std::clamp((rowAt(top + window.Size().Y) + 1) * Columns, 0, count_)};
}

void ListView::ShowVisible() {
  const Range visible = Visible();
  // Cells out of sight are freed first, so that the entries coming in can take them and AddCell is
  // needed only when none is left.
  for (Cell& cell : cells_) {
    if (!visible.Contains(cell.Entry)) cell.Entry = Free;
  }
  for (int entry = visible.First; entry < visible.End; ++entry) {
    if (CellOf(entry)) continue;
    const auto free = std::ranges::find(cells_, Free, &Cell::Entry);
    Cell& cell = free == cells_.end() ? AddCell() : *free;
    cell.Entry = entry;
    Fill(cell);
  }
  for (const Cell& cell : cells_) cell.Object->SetActive(cell.Entry != Free);
}

void ListView::Fill(Cell& cell) {
  EndAllThatRuns(*cell.Object);
  // Counts from the middle: 3 columns give -1, 0 and 1, 2 columns give -0.5 and 0.5.
  const float column = float(cell.Entry % Columns) - float(Columns - 1) / 2;
  const int row = cell.Entry / Columns;
  const float height = rowTops_[row + 1] - rowTops_[row] - Spacing.Y;
  auto& place = cell.Object->Get<Rectangle>();
  place.SetAnchors({0.5f, 1});
  place.SetPivot({0.5f, 0.5f});
  if (RowHeight) place.SetSize({cellSize_.X, height});
  place.SetAnchoredPosition({column * (cellSize_.X + Spacing.X), -rowTops_[row] - height / 2});
  cell.Object->SetActive(true);
  setCell_(*cell.Object, cell.Entry);
}

}  // namespace engine
