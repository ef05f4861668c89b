#pragma once

#include <map>
#include <set>
#include <string>

namespace omnira {

// What a press can spend, buy, claim or throw away, counted.
class Holdings {
 public:
  // "more cards", "less tickets". What comes by itself, like more gold, is no change.
  using Changes = std::set<std::string>;

  static Holdings Now();
  Changes Since(const Holdings& earlier) const;

 private:
  std::map<std::string, double> amounts_;
  // By their kinds, so that one that comes doesn't hide one that has gone.
  std::multiset<int> letters_;
};

}  // namespace omnira
