/*
 * Plays a script against the running game. The first word of a line picks an entry of AllSteps,
 * which reads what it needs from the rest of that line and then acts through the StandIn or
 * straight on scenes, saves and window. Helpers throw plain sentences without knowing where they
 * are; Play adds the number and text of the line and throws on, so the first step that fails ends
 * the script.
 */
#include "app/Steps.h"

#include <algorithm>
#include <iostream>
#include <istream>
#include <sstream>
#include <stdexcept>
#include <string>

#include "engine/play/StandIn.h"
#include "engine/scene/Scenes.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/store/DevicePrefs.h"
#include "engine/store/Json.h"
#include "engine/store/KeyFiles.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/ListView.h"
#include "engine/world/SceneDrawer.h"
#include "events/season/SeasonalEventControllerBase.h"
#include "foundation/Constants.h"
#include "foundation/definitions/Database.h"
#include "scenes/ReadyStates.h"
#include "scenes/samples/ScreenSamples.h"

namespace omnira {
namespace {

// Reads one word, up to the next space, as a T. The end of the line and a text that isn't a T
// throw alike.
template <class T>
T Take(std::istream& words) {
  T word{};
  if (words >> word) return word;
  throw std::runtime_error("something is missing or unreadable");
}

// For values with spaces in them, such as a typed text or a path. Spaces in front are dropped, and
// a line with nothing left gives an empty text, where Take would throw.
std::string TakeRest(std::istream& words) {
  std::string rest;
  std::getline(words >> std::ws, rest);
  return rest;
}

// Names go first, then a single character stands for the key with its code: "a" becomes Key('a').
// Case matters, so "enter" is no key.
Key ToKey(const std::string& name) {
  constexpr std::pair<std::string_view, Key> NamedKeys[] = {
      {"Escape", Key::Escape}, {"Enter", Key::Enter}, {"Up", Key::Up}, {"Down", Key::Down},
      {"Left", Key::Left},     {"Right", Key::Right}, {"F8", Key::F8}};
  const auto named = std::ranges::find(NamedKeys, name, &std::pair<std::string_view, Key>::first);
  if (named != std::end(NamedKeys)) return named->second;
  if (name.size() == 1) return Key(name.front());
  throw std::runtime_error("no key is called " + name);
}

// Paints the scene as it stands now, without a step of the loop, in the size of the game's window.
// It brings its own painter and so works when no real window is open.
void SavePicture(const std::string& path) {
  const Vec2 size = Input::WindowSize();
  SoftPainter painter(int(size.X), int(size.Y));
  painter.Clear({0, 0, 0, 1});
  SceneDrawer::Draw(painter);
  painter.SavePng(path);
}

// Leaves a ready player among the saves, one who has flown in already.
void Prepare(const std::string& state) {
  // A script may prepare its player before anything else has made the database, and a second one
  // isn't wanted.
  if (!Database::Get()) SceneObject::Create("Database").Add<Database>().Init();
  PlayerData player = ReadyStates::Get(state);
  // Replaces whatever time the ready state carries.
  player.LastSaveTime = DateTime::Now();
  KeyFiles::Store("save/" + player.id + ".sav", ToJson(player));
  // These two belong to the device and not to the player's save, so they are set apart from it.
  for (const char* done : {"DoneInitialPrivacy", "HasDoneIntro"}) DevicePrefs::Set(done, 1);
}

void ListScreens() {
  for (const ScreenSample& sample : ScreenSamples::All())
    std::cout << "screen " << sample.Name << ' ' << sample.From << '\n';
}

// A layout alone, as it stands in its file, with some entries in its lists.
void ShowLayout(StandIn& player, const std::string& name) {
  // The name is captured by copy, since the scene keeps this function for later, when the
  // parameter may be gone.
  Scenes::Register("Layout", [name] {
    SceneObject& sheet = Canvas::Create("Sheet", Constants::ScreenSize).Object();
    Layouts::Make(name, &sheet);
    for (ListView* list : sheet.AllBelow<ListView>()) list->Reload(20);
  });
  // Waits as well, so that the next step finds the layout in place. The step "load" only asks for
  // its scene and leaves the waiting to "until".
  Scenes::Load("Layout");
  player.WaitForScene("Layout");
}

// Do gets the stream just behind the word, so it reads its own values first to last. Words that it
// leaves over are ignored.
struct Step {
  std::string_view Word;
  void (*Do)(StandIn& player, std::istream& words);
};

constexpr Step AllSteps[] = {
    {"window",
     [](StandIn&, std::istream& words) {
       const auto width = Take<float>(words);
       Input::ResizeWindow({width, Take<float>(words)});
     }},
    {"state", [](StandIn&, std::istream& words) { Prepare(Take<std::string>(words)); }},
    {"load", [](StandIn&, std::istream& words) { Scenes::Load(Take<std::string>(words)); }},
    {"until", [](StandIn& player, std::istream& words) { player.WaitForScene(Take<std::string>(words)); }},
    {"wait", [](StandIn& player, std::istream& words) { player.Wait(Take<double>(words)); }},
    {"open", [](StandIn&, std::istream& words) { ScreenSamples::Named(Take<std::string>(words)).Open(); }},
    {"screens", [](StandIn&, std::istream&) { ListScreens(); }},
    {"layout", [](StandIn& player, std::istream& words) { ShowLayout(player, Take<std::string>(words)); }},
    {"tap", [](StandIn& player, std::istream& words) { player.Tap(Take<std::string>(words)); }},
    {"press", [](StandIn& player, std::istream& words) { player.Press(Take<std::string>(words)); }},
    {"move", [](StandIn& player, std::istream& words) { player.MoveTo(Take<std::string>(words)); }},
    {"release", [](StandIn& player, std::istream&) { player.Release(); }},
    {"drag",
     [](StandIn& player, std::istream& words) {
       // Read in a statement of its own, since C++ leaves open in which order the arguments of a
       // call are evaluated. "drag A B" has to pass A first.
       const auto name = Take<std::string>(words);
       player.Drag(name, Take<std::string>(words));
     }},
    {"key", [](StandIn& player, std::istream& words) { player.Strike(ToKey(Take<std::string>(words))); }},
    {"type", [](StandIn& player, std::istream& words) { player.Type(TakeRest(words)); }},
    {"away", [](StandIn& player, std::istream& words) { player.StayAway(Take<double>(words)); }},
    {"calendar",
     [](StandIn&, std::istream& words) {
       // Takes the rest of the line, so that a date and a time with a space between them stay
       // together.
       SeasonalEventControllerBase::StartCalendarAt(DateTime::FromText(TakeRest(words)));
     }},
    {"picture", [](StandIn&, std::istream& words) { SavePicture(TakeRest(words)); }},
};

}  // namespace

void Steps::Play(std::istream& steps, StandIn& player) {
  std::string line;
  for (int number = 1; std::getline(steps, line); ++number) {
    std::istringstream words(line);
    std::string word;
    // Empty lines and those that start with # do nothing but still count, so the number in an
    // error is that of the line in the file.
    if (!(words >> word) || word.starts_with('#')) continue;
    const auto step = std::ranges::find(AllSteps, word, &Step::Word);
    try {
      // Thrown inside the try, so that an unknown word is reported with its line too.
      if (step == std::end(AllSteps)) throw std::runtime_error("no step is called so");
      step->Do(player, words);
    } catch (const std::exception& error) {
      throw std::runtime_error("step " + std::to_string(number) + ", \"" + line + "\": " + error.what());
    }
  }
}

}  // namespace omnira
