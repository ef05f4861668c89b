#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct MessageDefiner;

// One line of a letter as a picture with words: what to deliver, what to achieve, or what is given.
class ItemDefinerPair final : public Component {
 public:
  Widget<Image> TheImage{this, "TheImage"};
  Widget<Label> TheText{this, "TheText"};
  bool LongTextInsteadOfMultiLine = false;  // a delivery's count stands above its name

  void SyncDefiner(const MessageDefiner& line);
  // What a pet leaves behind: "3x Compass".
  void SyncToKeepsake(const MessageDefiner& line);

 private:
  std::string DeliveryText(const MessageDefiner& line) const;
  void ShowWords(std::string words);
};

}  // namespace omnira
