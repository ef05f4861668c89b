/*
 * Reads the command line word by word into Options. Each word is looked up in the table Known,
 * whose entry says whether a value follows and how it is stored. An unknown word, a missing value
 * or a malformed number throws at once. The tie between --steps and --saves is checked after the
 * last word, so the two may come in either order.
 */
#include "app/Options.h"

#include <algorithm>
#include <charconv>
#include <cstdlib>
#include <span>
#include <stdexcept>

namespace omnira {
namespace {

// Set gets an empty text where NeedsValue is false. It is a plain function pointer, so the lambdas
// in the table can't capture anything.
struct Option {
  std::string_view Name;
  bool NeedsValue;
  void (*Set)(Options& options, const std::string& value);
};

// Takes the whole text or throws. "12x" stops at the x and fails the test of the end; an empty
// text, a sign, a leading space or a number beyond 64 bits fails too.
std::uint64_t ToNumber(const std::string& text) {
  std::uint64_t number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size())
    throw std::runtime_error(text + " is no number.");
  return number;
}

// data/help.txt tells what they mean.
constexpr Option Known[] = {
    {"--help", false, [](Options& options, const std::string&) { options.Help = true; }},
    {"--version", false, [](Options& options, const std::string&) { options.Version = true; }},
    {"--saves", true, [](Options& options, const std::string& value) { options.Saves = value; }},
    {"--silent", false, [](Options& options, const std::string&) { options.Silent = true; }},
    {"--software", false, [](Options& options, const std::string&) { options.WithoutGraphicsCard = true; }},
    {"--calendar", true,
     [](Options& options, const std::string& value) { options.Calendar = DateTime::FromText(value); }},
    {"--log", false, [](Options& options, const std::string&) { options.Log = true; }},
    {"--seed", true, [](Options& options, const std::string& value) { options.Seed = ToNumber(value); }},
    {"--developer-keys", false, [](Options& options, const std::string&) { options.DeveloperKeys = true; }},
    {"--headless", false, [](Options& options, const std::string&) { options.Headless = true; }},
    {"--steps", true, [](Options& options, const std::string& value) { options.Steps = value; }},
};

// A variable that isn't set counts as empty, since a string can't be built from null.
std::string Variable(const char* name) {
  const char* value = std::getenv(name);
  return value ? value : "";
}

}  // namespace

// With XDG_DATA_HOME at /data this is /data/omnira-island; with it unset, empty or relative, it is
// .local/share/omnira-island under HOME.
std::string Options::DefaultSaves() {
  const std::string shared = Variable("XDG_DATA_HOME");
  // A relative one is to be ignored.
  return (shared.starts_with('/') ? shared : Variable("HOME") + "/.local/share") + "/omnira-island";
}

Options Options::Read(int count, char** words) {
  Options options;
  // Word 0 is the program's own name. An option given twice keeps its last value.
  for (int i = 1; i < count; ++i) {
    const auto option = std::ranges::find(Known, std::string_view(words[i]), &Option::Name);
    if (option == std::end(Known))
      throw std::runtime_error(words[i] + std::string(" is no option. See --help."));
    // Steps on to the value only if one is needed, so that the loop doesn't take it for an option.
    // It is used as it stands: "--saves --log" names a folder "--log".
    if (option->NeedsValue && ++i == count)
      throw std::runtime_error(std::string(option->Name) + " needs a value.");
    option->Set(options, option->NeedsValue ? words[i] : "");
  }
  // Compares the texts, so a --saves that spells out the default folder is refused as well.
  if (!options.Steps.empty() && options.Saves == DefaultSaves()) {
    throw std::runtime_error("--steps needs --saves, so that nobody's own game is touched.");
  }
  return options;
}

}  // namespace omnira
