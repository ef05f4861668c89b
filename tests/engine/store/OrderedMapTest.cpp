/*
 * Checks a map that is walked in the order in which its keys were first stored. The tests cover
 * that order, the error texts for missing and repeated keys, changes made to the map in the middle
 * of a loop, and the fate of entries when a map is copied or moved. Walked turns a whole map into
 * one string, so that a single comparison checks order, keys and values.
 */
#include <gtest/gtest.h>
#include <string>
#include <vector>

#include "engine/store/OrderedMap.h"

namespace engine {

namespace {

enum class Colour { Red, Blue = 5 };
// Blue has no name here, so the error about it further down shows its number, 5, where Red shows
// its name.
constexpr std::pair<Colour, std::string_view> ColourNames[] = {{Colour::Red, "Red"}};
constexpr auto& NamesOf(Colour) {
  return ColourNames;
}

template <class Map>
std::string Walked(const Map& map) {
  std::string text;
  for (const auto& [key, value] : map) text += KeyText(key) + '=' + std::to_string(value) + ' ';
  return text;
}

}  // namespace

TEST(OrderedMapTest, KeepsTheOrderOfFirstStoring) {
  OrderedMap<std::string, int> map{{"cherry", 1}, {"apple", 2}, {"banana", 3}};
  map.Set("cherry", 4);
  // A key that isn't there yet starts from 0, so "date" becomes 5 and goes to the end.
  map["date"] += 5;
  EXPECT_EQ(Walked(map), "cherry=4 apple=2 banana=3 date=5 ");

  EXPECT_TRUE(map.Remove("cherry"));
  EXPECT_FALSE(map.Remove("cherry"));
  // Storing a new value kept the place of "cherry", but removing it gives the place up, so it now
  // comes last.
  map.Set("cherry", 6);
  EXPECT_EQ(Walked(map), "apple=2 banana=3 date=5 cherry=6 ");
  EXPECT_EQ(map.Size(), 4u);
}

TEST(OrderedMapTest, NamesTheKeyThatIsMissingOrThereTwice) {
  OrderedMap<Colour, int> map{{Colour::Blue, 1}};
  EXPECT_EQ(map.Get(Colour::Red), 0);
  EXPECT_EQ(map.Get(Colour::Red, -200), -200);
  EXPECT_EQ(map.Find(Colour::Red), nullptr);
  try {
    map.At(Colour::Red);
    FAIL();
  } catch (const KeyNotFound& error) {
    EXPECT_STREQ(error.what(), "no entry \"Red\"");
  }
  try {
    map.Add(Colour::Blue, 2);
    FAIL();
  } catch (const DuplicateKey& error) {
    EXPECT_STREQ(error.what(), "a second entry \"5\"");
  }
  // The refused Add must leave the first value as it was.
  EXPECT_EQ(map.At(Colour::Blue), 1);
}

TEST(OrderedMapTest, EntriesComeAndGoWhileItIsWalked) {
  OrderedMap<std::string, std::string> map;
  for (char letter = 'a'; letter <= 'f'; ++letter) map.Add(std::string(30, letter), std::string(30, letter));
  const std::string* last = map.Find(std::string(30, 'f'));

  std::string met;
  for (const auto& [key, value] : map) {
    const char letter = key[0];
    // The key refers into the entry that goes away here, which is why key and value must stay
    // readable until the loop moves on.
    map.Remove(key);
    if (letter == 'b') {
      map.Remove(std::string(30, 'a'));
      map.Remove(std::string(30, 'd'));
      // A thousand times the same key makes one entry. The loop ends at 'e', before it would get
      // there, so 'f' and "new" remain.
      for (int i = 0; i < 1000; ++i) map.Set("new", "new");
    }
    met += value[0];  // readable although its entry is gone
    if (letter == 'e') break;
  }
  EXPECT_EQ(met, "abce");
  EXPECT_EQ(map.Size(), 2u);
  EXPECT_EQ(map.begin()->first[0], 'f');
  EXPECT_EQ(map.Find(std::string(30, 'f')), last);

  for (const auto& [key, value] : map) {
    // The whole content is replaced under the running loop, and the value in hand must still be
    // the old one.
    map = {{"fresh", "start"}};
    EXPECT_EQ(value[0], 'f');
    break;
  }
  EXPECT_EQ(map.Size(), 1u);
  EXPECT_EQ(map.begin()->second, "start");
}

TEST(OrderedMapTest, CopiesShareNothingAndMovesKeepEveryEntryInPlace) {
  OrderedMap<std::string, std::vector<int>> map{{"one", {1}}, {"two", {2}}};
  const std::vector<int>* one = map.Find("one");
  auto copy = map;
  copy["one"].push_back(5);
  EXPECT_EQ(one->size(), 1u);

  const auto moved = std::move(map);
  // A move hands over the entries themselves, so the pointer taken before it still points to the
  // value of "one".
  EXPECT_EQ(moved.Find("one"), one);
  EXPECT_EQ(moved.begin()->first, "one");
  EXPECT_TRUE(map.Empty());
  EXPECT_EQ(map.begin(), map.end());
}

}  // namespace engine
