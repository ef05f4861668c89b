/*
 * Rebuilds the pages from the six texts, closing gaps but keeping their order.
 */
#include "missions/records/PulledMessageTemplate.h"

namespace omnira {

void PulledMessageTemplate::Compile() {
  MessagePages = {Message1Text, Message2Text, Message3Text, Message4Text, Message5Text, Message6Text};
  std::erase(MessagePages, "");
}

}  // namespace omnira
