#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

class SuperscrollCard;

enum class CardDisplayType : int { CardViewNormals = 0, AscensionLifetimeSelectable = 1 };

// One cell of a list of cards.
struct SuperscrollCardInfo {
  std::string SpecialIdentity;  // empty for a card, else `Spacer` or a text to show
  std::string UpgradeCardName;
  CardDisplayType OriginDisplayType = CardDisplayType::CardViewNormals;
};

// A list of cards, three in a row: the whole collection, or those that an ascension can take along. Its
// template in the layouts is the list itself, 828 units wide.
class CardSuperscrollController final : public Component {
 public:
  CardDisplayType MyDisplayType = CardDisplayType::CardViewNormals;

  static std::vector<SuperscrollCardInfo> InitNormals();
  static std::vector<SuperscrollCardInfo> InitAscensionLifetimes();

  // Lists the cards as they are now, from the top.
  void CompileData();
  // Dresses the cells anew, and stays where it is scrolled to.
  void Refresh();
  int GetItemCount() const { return int(infoList_.size()); }
  void SetCell(SuperscrollCard& cell, int index);

  void OnCreated() override;

 private:
  float HeightOfRow(int firstIndex) const;

  std::vector<SuperscrollCardInfo> infoList_;
};

}  // namespace omnira
