/*
 * Checks how values are written as JSON and BSON, read back and copied. The types below list their
 * members in a Fields template, and the tested functions work through that list, so one
 * description serves them all. Everything gathers the kinds of member a save can hold. Reading is
 * lenient about the form of a value but strict about broken text, and its errors name the path to
 * the place.
 */
#include <cmath>
#include <gtest/gtest.h>
#include <limits>
#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <optional>
#include <vector>

#include "engine/store/Bson.h"
#include "engine/store/DeepCopy.h"
#include "engine/store/Json.h"
#include "engine/store/OrderedMap.h"

namespace engine {

namespace {

enum class Habitat { None, Island, Park };
// None has no entry, so it has no name to be written or read by.
constexpr std::pair<Habitat, std::string_view> HabitatNames[] = {{Habitat::Island, "Island"},
                                                                 {Habitat::Park, "Park"}};
constexpr auto& NamesOf(Habitat) {
  return HabitatNames;
}

// Stored as a text of its own form.
struct Distance {
  int Metres = 0;

  std::string ToText() const { return std::to_string(Metres) + "m"; }
  // The exception thrown here reaches the caller as a BadJson that names the member, as in "Cast:
  // a distance expected".
  static Distance FromText(std::string_view text) {
    if (!text.ends_with('m')) throw std::invalid_argument("a distance expected");
    return {std::stoi(std::string(text))};
  }
};

struct Letter {
  std::string Title = "untitled";
  int Weight = 3;

  // Self may be const or not, so the same list serves writing and reading. The order of the visits
  // is the order in the text.
  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Title", self.Title);
    visit("Weight", self.Weight);
  }
};

// The defaults matter: a member that is missing from the text, or null, keeps the one given here.
struct Everything {
  bool Flag = true;
  int Count = 7;
  long long Big = 0;
  float Small = 0.1f;
  double Gold = 0;
  std::string Name;
  std::optional<std::string> Favourite;
  Habitat Home = Habitat::Park;
  Distance Cast;
  Letter First;
  std::shared_ptr<Letter> Quest;
  std::vector<std::shared_ptr<Letter>> Mailbox;
  OrderedMap<std::string, int> Counters;
  OrderedMap<int, bool> Owned;
  OrderedMap<Habitat, int> Levels;
  std::map<int, std::vector<std::string>> Tiers;
  std::optional<Letter> Draft;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Flag", self.Flag);
    visit("Count", self.Count);
    visit("Big", self.Big);
    visit("Small", self.Small);
    visit("Gold", self.Gold);
    visit("Name", self.Name);
    visit("Favourite", self.Favourite);
    visit("Home", self.Home);
    visit("Cast", self.Cast);
    visit("First", self.First);
    visit("Quest", self.Quest);
    visit("Mailbox", self.Mailbox);
    visit("Counters", self.Counters);
    visit("Owned", self.Owned);
    visit("Levels", self.Levels);
    visit("Tiers", self.Tiers);
    visit("Draft", self.Draft);
  }
};

// The weight differs from the default of 3, so losing it on the way would be noticed.
std::shared_ptr<Letter> Mail(std::string title) {
  return std::make_shared<Letter>(Letter{std::move(title), 1});
}

// Returns an empty text when reading succeeds. Only BadJson is caught, so another kind of
// exception fails the test.
std::string ErrorOf(std::string_view text) {
  try {
    FromJson<Everything>(text);
  } catch (const BadJson& error) {
    return error.what();
  }
  return "";
}

}  // namespace

TEST(JsonTest, WritesEveryKindOfFieldInTheFormOfTheSaves) {
  Everything value;
  // As a value Home is written as its number, 2 for Park; as a key, further down, the same enum is
  // written by name. Whole doubles keep a ".0", unlike integers.
  EXPECT_EQ(ToJson(value),
            R"({"Flag":true,"Count":7,"Big":0,"Small":0.1,"Gold":0.0,"Name":"","Favourite":null,"Home":2,)"
            R"("Cast":"0m","First":{"Title":"untitled","Weight":3},"Quest":null,"Mailbox":[],)"
            R"("Counters":{},"Owned":{},"Levels":{},"Tiers":{},"Draft":null})");

  value.Name = "a \"quoted\" \\ name\nand \x01 more";
  value.Favourite = "Egghog";
  value.Quest = Mail("Quest");
  value.Mailbox = {Mail("One"), Mail("Two")};
  // An OrderedMap is written in the order of insertion, so "Zebra" stays ahead of "Apple". Tiers
  // is a std::map and comes out sorted by key.
  value.Counters = {{"Zebra \"z\"", 1}, {"Apple", -2}};
  value.Owned = {{12, true}, {-3, false}};
  value.Levels = {{Habitat::Park, 4}, {Habitat::Island, 5}};
  value.Tiers = {{2, {"b"}}, {1, {"a", "c"}}};
  value.Draft = Letter{"Draft", 5};
  const std::string text = ToJson(value);
  EXPECT_NE(text.find(R"("Name":"a \"quoted\" \\ name\nand \u0001 more")"), std::string::npos);
  EXPECT_NE(text.find(R"("Mailbox":[{"Title":"One","Weight":1},{"Title":"Two","Weight":1}],)"
                      R"("Counters":{"Zebra \"z\"":1,"Apple":-2},"Owned":{"12":true,"-3":false},)"
                      R"("Levels":{"Park":4,"Island":5},"Tiers":{"1":["a","c"],"2":["b"]},)"
                      R"("Draft":{"Title":"Draft","Weight":5})"),
            std::string::npos);
  EXPECT_EQ(ToJson(FromJson<Everything>(text)), text);
}

TEST(JsonTest, NumbersComeBackBitForBit) {
  // The texts are the shortest that still read back to the same double. 0.1 + 0.2 needs 17 digits,
  // as it is not the double nearest to 0.3.
  const std::pair<double, std::string> cases[] = {
      {0, "0.0"},
      {-0.0, "-0.0"},
      {100000, "100000.0"},
      {1e14, "100000000000000.0"},
      {1e20, "1e+20"},
      {0.1 + 0.2, "0.30000000000000004"},
      {-2.5e-9, "-2.5e-09"},
      {5e-324, "5e-324"},
      {std::numeric_limits<double>::max(), "1.7976931348623157e+308"}};
  for (const auto& [number, text] : cases) {
    EXPECT_EQ(ToJson(number), text);
    const double read = FromJson<double>(text);
    EXPECT_EQ(read, number);
    // Needed beside the comparison above, because -0.0 == 0.0.
    EXPECT_EQ(std::signbit(read), std::signbit(number));
  }
  // JSON has no way to write these, so what is written for them leaves the target as it was.
  for (const double odd : {NAN, INFINITY, -INFINITY}) {
    double kept = 7;
    ReadJson(ToJson(odd), kept);
    EXPECT_EQ(kept, 7) << "like a missing member";
  }
  // 16777216 is 2 to the 24th, where floats stop holding every whole number.
  EXPECT_EQ(FromJson<float>(ToJson(16777216.f)), 16777216.f);
  EXPECT_EQ(FromJson<long long>(ToJson(std::numeric_limits<long long>::min())),
            std::numeric_limits<long long>::min());
}

TEST(JsonTest, ReadsWhatOthersWrite) {
  // Numbers may come as strings, fractions or 0 for false, a comma may trail, and unknown members
  // are skipped whole, even with brackets inside their strings.
  const auto value = FromJson<Everything>(R"( {
    "Tiers": {"1": ["x"]}, "Unknown": {"deep": [1, {"a": "]}"}, null]}, "Count": "12", "Big": 2.5, "Flag": 0,
    "Gold": "1E+3", "Name": 12.50, "Home": 1, "First": {"Weight": 9}, "Small": null, "Mailbox": [null, {}],
    "Favourite": "\u00fc\ud83d\ude00\ud83d\/", "Levels": {"2": 1, "Moon": {"a": 1}, "Island": 3},
    "Owned": {"5": 1}, } )");
  EXPECT_EQ(value.Count, 12);
  EXPECT_EQ(value.Big, 2);
  EXPECT_FALSE(value.Flag);
  EXPECT_EQ(value.Gold, 1000);
  // A number read into a string keeps its spelling, final zero included.
  EXPECT_EQ(value.Name, "12.50");
  EXPECT_EQ(value.Home, Habitat::Island);
  EXPECT_EQ(value.First.Weight, 9);
  EXPECT_EQ(value.First.Title, "untitled");
  EXPECT_EQ(value.Small, 0.1f);
  // The null entry is dropped and {} becomes a Letter with its defaults.
  EXPECT_EQ(value.Mailbox.size(), 1u);
  // The first two escapes after "ü" are a surrogate pair and form one character. The third is half
  // a pair and becomes the replacement character U+FFFD.
  EXPECT_EQ(value.Favourite, "ü😀\uFFFD/");
  // A key may be the number of the enum value, here 2 for Park, or its name. "Moon" is neither, so
  // it is passed over together with its value.
  EXPECT_EQ(value.Levels.At(Habitat::Park), 1);
  EXPECT_EQ(value.Levels.At(Habitat::Island), 3);
  EXPECT_TRUE(value.Owned.At(5));
  // Numbers out of range end at the nearest limit instead of wrapping.
  EXPECT_EQ(FromJson<int>("1e300"), std::numeric_limits<int>::max());
  EXPECT_EQ(FromJson<int>("-1e999"), std::numeric_limits<int>::min());
  EXPECT_EQ(FromJson<float>("1e-999"), 0);
  EXPECT_EQ(FromJson<int>("\"NaN\""), 0);
}

TEST(JsonTest, ErrorsNameThePlace) {
  EXPECT_EQ(ErrorOf(R"({"Count": 1, "First": {"Title": "x:y,{", "Weight": "heavy"}})"),
            "First.Weight: a number expected");
  EXPECT_EQ(ErrorOf(R"({"Mailbox": [{}, {"Title": "a"}, {"Weight": [1]}]})"),
            "Mailbox[2].Weight: a single value expected");
  EXPECT_EQ(ErrorOf(R"({"Owned": {"first": true}})"), "Owned.first: a key of another kind expected");
  // An unknown name is an error as a value, though as a key it is merely skipped.
  EXPECT_EQ(ErrorOf(R"({"Home": "Palace"})"), "Home: a number expected");
  EXPECT_EQ(ErrorOf(R"({"Cast": "far"})"), "Cast: a distance expected");
  EXPECT_EQ(ErrorOf(R"({"Name": Egghog})"), "Name: a value expected");
  EXPECT_EQ(ErrorOf(R"({"Count": 1 "Big": 2})"), "Count: a comma expected");
  EXPECT_EQ(ErrorOf(R"({"Count": 1}])"), "nothing more expected");
  EXPECT_EQ(ErrorOf("[]"), "an object expected");
  // Nesting this deep has to end in an error before it exhausts the stack. The path would be very
  // long, so only its first 13 characters are compared.
  EXPECT_EQ(ErrorOf(R"({"Unknown":)" + std::string(100000, '[')).substr(0, 13), "Unknown[0][0]");
}

TEST(JsonTest, ATextCutOffAnywhereIsAnError) {
  Everything value;
  value.Name = "back\\slash \x02 ü";
  value.Mailbox = {Mail("One")};
  value.Counters = {{"a", 1}};
  const std::string text = ToJson(value);
  // Starts at length 0, so the empty text has to be an error too. The escapes and the two-byte "ü"
  // make some cuts fall inside a character.
  for (std::size_t length = 0; length < text.size(); ++length)
    EXPECT_NE(ErrorOf(text.substr(0, length)), "") << text.substr(0, length);
}

TEST(JsonTest, BsonHasTheMembersOfTheJson) {
  Everything value;
  value.Name = "ü";
  value.Counters = {{"Zebra", 1}, {"Apple", -2}};
  value.Mailbox = {Mail("One")};
  // nlohmann's reader is independent of the writer under test, and its ordered form keeps "Zebra"
  // ahead of "Apple" for the comparison.
  const auto read = nlohmann::ordered_json::from_bson(ToBson(value));
  EXPECT_EQ(ToJson(FromJson<Everything>(read.dump())), ToJson(value));
}

TEST(JsonTest, ADeepCopySharesNothing) {
  Everything value;
  value.Quest = Mail("Quest");
  value.Mailbox = {Mail("One"), nullptr};

  const Everything copy = DeepCopy(value);
  // Changes the original after copying; a shared Letter would show the new title in the copy.
  value.Quest->Title = value.Mailbox[0]->Title = "changed";
  EXPECT_EQ(copy.Quest->Title, "Quest");
  EXPECT_EQ(copy.Mailbox[0]->Title, "One");
  // Unlike reading from JSON, copying keeps a null entry in its place.
  EXPECT_EQ(copy.Mailbox[1], nullptr);
}

}  // namespace engine
