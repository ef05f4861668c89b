#include "app/Options.h"

#include <algorithm>
#include <charconv>
#include <cstdlib>
#include <span>
#include <stdexcept>

#include "app/Steps.h"

namespace omnira {
namespace {

struct Option {
  std::string_view Name, Needs, Meaning;
  void (*Set)(Options& options, const std::string& value);
};

std::uint64_t ToNumber(const std::string& text) {
  std::uint64_t number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size())
    throw std::runtime_error(text + " is no number.");
  return number;
}

constexpr Option Known[] = {
    {"--help", "", "shows this", [](Options& options, const std::string&) { options.Help = true; }},
    {"--saves", "FOLDER", "keeps the saves there",
     [](Options& options, const std::string& value) { options.Saves = value; }},
    {"--silent", "", "makes no sound", [](Options& options, const std::string&) { options.Silent = true; }},
    {"--software", "", "draws without the graphics card",
     [](Options& options, const std::string&) { options.WithoutGraphicsCard = true; }},
    {"--calendar", "MOMENT", "starts the calendar of the seasons there: 2021-12-14T15:00:00",
     [](Options& options, const std::string& value) { options.Calendar = DateTime::FromText(value); }},
    {"--headless", "", "runs without a window",
     [](Options& options, const std::string&) { options.Headless = true; }},
    {"--steps", "FILE",
     "plays the steps written there without a window, then ends; - reads them from the input",
     [](Options& options, const std::string& value) { options.Steps = value; }},
    {"--seed", "NUMBER", "draws the same random numbers each time",
     [](Options& options, const std::string& value) { options.Seed = ToNumber(value); }},
    {"--developer-keys", "", "switches on the keys that only developers know",
     [](Options& options, const std::string&) { options.DeveloperKeys = true; }},
};

std::string Variable(const char* name) {
  const char* value = std::getenv(name);
  return value ? value : "";
}

}  // namespace

std::string Options::DefaultSaves() {
  const std::string shared = Variable("XDG_DATA_HOME");
  // A relative one is to be ignored.
  return (shared.starts_with('/') ? shared : Variable("HOME") + "/.local/share") + "/omnira-island";
}

Options Options::Read(int count, char** words) {
  Options options;
  for (int i = 1; i < count; ++i) {
    const auto option = std::ranges::find(Known, std::string_view(words[i]), &Option::Name);
    if (option == std::end(Known))
      throw std::runtime_error(words[i] + std::string(" is no option. See --help."));
    const bool needsValue = !option->Needs.empty();
    if (needsValue && ++i == count) throw std::runtime_error(std::string(option->Name) + " needs a value.");
    option->Set(options, needsValue ? words[i] : "");
  }
  if (!options.Steps.empty() && options.Saves == DefaultSaves()) {
    throw std::runtime_error("--steps needs --saves, so that nobody's own game is touched.");
  }
  return options;
}

std::string Options::HelpText() {
  constexpr std::size_t Column = 22;
  std::string text = "Omnira Island\n\n";
  for (const Option& option : Known) {
    std::string line = "  " + std::string(option.Name) + " " + std::string(option.Needs);
    line.resize(std::max(line.size() + 1, Column), ' ');
    text += line + std::string(option.Meaning) + "\n";
  }
  return text + "\nWithout --saves they lie in " + DefaultSaves() + "\n\nSteps, one a line:\n" +
         std::string(Steps::Help);
}

}  // namespace omnira
