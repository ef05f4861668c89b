#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/store/OrderedMap.h"
#include "foundation/DateTime.h"
#include "foundation/Prelude.h"

namespace omnira {

// What tells which of several saves goes on. It stands at the beginning of each, and what follows is long.
//
// Every save is numbered under the id of its player, and keeps the numbers of the saves that it came from or
// took over from. So one that has all the numbers of another came after it, whatever the clock says: the game
// that is played is never replaced by a copy of it. Games that know nothing of each other go by their date.
struct SaveStamp {
  using Numbers = OrderedMap<std::string, int>;  // by player id

  std::string File;  // its name
  std::string id;
  std::optional<int> SerializationVersion;
  std::optional<DateTime> LastSaveTime;
  Numbers SaveNumbers;

  // Of a whole save or its beginning. Throws BadJson, also where that beginning is too short to tell.
  static SaveStamp Read(std::string file, std::string_view save);
  // The save with these numbers in front.
  static std::string Number(const Numbers& numbers, std::string save);
  static int NumberAfter(int number);
  // Numbers those of earlier versions, which have none, as those versions told them apart.
  static void NumberEarlier(std::vector<SaveStamp>& saves);

  bool GoesBefore(const SaveStamp& other) const;
  // Whether its game has taken over from that player's.
  bool TookOverFrom(std::string_view playerID) const;
  // The one to go on with. There must be one.
  static std::vector<SaveStamp>::const_iterator FindFirst(const std::vector<SaveStamp>& saves);

 private:
  // One of those made when the island rises: under an id that hasn't played yet.
  bool IsSpare() const { return !SaveNumbers.Has(id); }
};

}  // namespace omnira
