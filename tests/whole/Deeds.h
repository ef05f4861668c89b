#pragma once

#include <cstddef>
#include <map>
#include <memory>
#include <set>
#include <string>

#include "foundation/Prelude.h"

namespace omnira {

struct FocusItem;

// Counts what a player has really done, by what each turn changed in the record. That a screen was open
// proves little.
class Deeds {
 public:
  std::map<std::string, int> Counts;

  // Between two turns, with the screen that the next one is spent on.
  void Note(const std::string& screen);

 private:
  struct Glance {
    std::string Screen;
    std::size_t Cards = 0, Maps = 0, Favourites = 0, Heirlooms = 0;
    std::string Outfits, FavouriteNames;
    int Tickets = 0, Dust = 0, Teams = 0, Achievements = 0, SeasonXp = 0, SeasonPurchases = 0;
    std::map<std::shared_ptr<FocusItem>, int> Instabilities;
  };

  static Glance Take(const std::string& screen);
  void Compare(const Glance& before, const Glance& after);
  void NoteFurniture();

  Glance last_;
  std::set<std::string> droppers_;
};

}  // namespace omnira
