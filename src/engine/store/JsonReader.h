#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

// Says which member could not be read, and why: "[12].GoldValue: a number expected".
struct BadJson : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Walks a JSON text once, value by value. Texts that it hands out are good until the next call.
// Unlike nlohmann-json, it fills the fields without a tree between, and says where a text is wrong.
class JsonReader {
 public:
  explicit JsonReader(std::string_view text) : text_(text) {}

  // An object is opened, then read member by member: each name is followed by reading or skipping its value.
  void OpenObject() { Open('{', "an object expected"); }
  bool NextMember(std::string_view& name);
  void OpenList() { Open('[', "a list expected"); }
  bool NextItem() { return Next(']'); }

  // Takes the next value if it is null.
  bool Null();
  void Truth(bool& value);
  void Number(float& value);
  void Number(double& value);
  // Rounds to the nearest whole number within the bounds.
  long long Number(long long lowest, long long highest);
  // A text, or a number or truth value as it is written.
  std::string_view Text();
  void Skip();
  // The same, with a line in the log: the member is named after something that the program doesn't know.
  void PassOver(std::string_view name);
  // Nothing may follow the outermost value.
  void Finish();

  [[noreturn]] void Fail(std::string_view reason) const;

 private:
  char Peek();
  void Open(char bracket, std::string_view expected);
  bool Next(char closing);
  std::string_view Quoted();
  std::string_view Escaped(std::size_t start);

  std::string_view text_;
  std::size_t at_ = 0;
  std::string unescaped_;
  int depth_ = 0;
  bool first_ = false;  // right behind an opening bracket
};

}  // namespace engine
