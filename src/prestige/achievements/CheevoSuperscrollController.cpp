/*
 * Feeds the rows from Cheevos::List to a list view that asks for heights and cells by index. A row
 * becomes an achievement panel, a line of text or a thin gap, told apart by SpecialIdentity.
 */
#include "prestige/achievements/CheevoSuperscrollController.h"

#include "engine/ui/ListView.h"
#include "foundation/definitions/Database.h"
#include "shell/widgets/ListLines.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

float HeightOf(const SuperscrollCheevoInfo& row) {
  if (row.SpecialIdentity.empty()) return 148;
  return row.SpecialIdentity == ListLines::Spacer ? 2 : 68;
}

}  // namespace

void SuperscrollCheevo::ConfigureCell(const SuperscrollCheevoInfo& info) {
  const bool isCheevo = info.SpecialIdentity.empty();
  viz->Object().SetActive(isCheevo);
  AlternateText->Object().SetActive(ListLines::IsText(info.SpecialIdentity));
  // Headings and spacers leave CheevoID at 0, so they must not reach the lookup below.
  if (!isCheevo) return AlternateText->SetText(info.SpecialIdentity);
  viz->SyncToCheev(*Database::Get()->CheevoLookup.At(info.CheevoID),
                   ThePlayer::Get()->GetAcheivementStatusFor(info.CheevoID), info.HintedButNotAllowed);
}

void CheevoSuperscrollController::OnCreated() {
  ListView& list = Object().Get<ListView>();
  list.FillWith(this, &CheevoSuperscrollController::SetCell);
  list.RowHeight = [this](int index) { return HeightOf(infoList_[std::size_t(index)]); };
}

void CheevoSuperscrollController::CompileData(std::span<const int> justClaimed) {
  // Replaced before Reload, because SetCell and the height callback read infoList_ by index
  // without a bounds check.
  infoList_ = Cheevos::List(justClaimed);
  Object().Get<ListView>().Reload(GetItemCount());
}

}  // namespace omnira
