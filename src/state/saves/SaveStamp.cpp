#include "state/saves/SaveStamp.h"

#include <algorithm>
#include <iterator>
#include <limits>
#include <set>
#include <sstream>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/store/Json.h"
#include "engine/store/KeyFiles.h"

namespace omnira {
namespace {

constexpr std::string_view NumbersName = "SaveNumbers";

// Whether `numbers` know of everything that `others` do.
bool Cover(const SaveStamp::Numbers& numbers, const SaveStamp::Numbers& others) {
  return std::ranges::all_of(others, [&](const auto& other) {
    const int* number = numbers.Find(other.first);
    return number && *number >= other.second;
  });
}

bool KnowSameGames(const SaveStamp::Numbers& some, const SaveStamp::Numbers& others) {
  return some.Size() == others.Size() &&
         std::ranges::all_of(some, [&](const auto& number) { return others.Has(number.first); });
}

// Earlier versions noted here the files of the games that another had taken over from.
std::set<std::string> RetiredFiles() {
  std::set<std::string> names;
  try {
    std::istringstream list(KeyFiles::Load("settings/retired.txt").value_or(""));
    for (std::string name; std::getline(list, name);) names.insert(name);
  } catch (const FileError& error) {
    Log::Warning(error.what());
  }
  return names;
}

std::string WithoutEnding(std::string name) {
  return name.erase(std::min(name.rfind('.'), name.size()));
}

// "<id>-Focus-9-islandLevelBackup.sav" was made of "<id>.sav" when the island rose.
std::string OriginalOf(std::string name) {
  if (!name.ends_with("-islandLevelBackup.sav")) return name;
  for (int part = 0; part < 3; ++part) name.erase(std::min(name.rfind('-'), name.size()));
  return name + ".sav";
}

bool HasOwnName(const SaveStamp& save) {
  return save.File == save.id + ".sav";
}

// Who goes back to an earlier version plays on without numbers. What that version left in the game's own file
// came after all numbered copies of it.
void NumberPlayedOn(SaveStamp& save, const std::vector<SaveStamp>& numbered) {
  const std::string own = save.id + ".sav";
  if (!HasOwnName(save)) return;
  for (const SaveStamp& copy : numbered) {
    if (copy.id != save.id && OriginalOf(copy.File) != own) continue;
    for (const auto& [id, number] : copy.SaveNumbers) {
      int& known = save.SaveNumbers[id];
      known = std::max(known, id == save.id ? SaveStamp::NumberAfter(number) : number);
    }
  }
}

}  // namespace

SaveStamp SaveStamp::Read(std::string file, std::string_view save) {
  SaveStamp stamp;
  stamp.File = std::move(file);
  JsonReader in(save);
  in.OpenObject();
  std::string_view member;
  const auto isComplete = [&] {
    return !stamp.id.empty() && stamp.SerializationVersion && stamp.LastSaveTime;
  };
  // Only what another member follows is known to be whole.
  while (in.NextMember(member) && !isComplete()) {
    if (member == NumbersName)
      ReadValue(in, stamp.SaveNumbers);
    else if (member == "id")
      ReadValue(in, stamp.id);
    else if (member == "SerializationVersion")
      ReadValue(in, stamp.SerializationVersion);
    else if (member == "LastSaveTime")
      ReadValue(in, stamp.LastSaveTime);
    else
      in.Skip();
  }
  if (stamp.id.empty() && !stamp.LastSaveTime) throw BadJson("no save of a game");
  return stamp;
}

std::string SaveStamp::Number(const Numbers& numbers, std::string save) {
  if (save.starts_with("{\"")) save.insert(1, '"' + std::string(NumbersName) + "\":" + ToJson(numbers) + ',');
  return save;
}

int SaveStamp::NumberAfter(int number) {
  return number == std::numeric_limits<int>::max() ? number : number + 1;
}

void SaveStamp::NumberEarlier(std::vector<SaveStamp>& saves) {
  const auto isNumbered = [](const SaveStamp& save) { return !save.SaveNumbers.Empty(); };
  if (std::ranges::all_of(saves, isNumbered)) return;
  std::vector<SaveStamp> numbered;
  std::ranges::copy_if(saves, std::back_inserter(numbered), isNumbered);
  const std::set<std::string> retired = RetiredFiles();
  for (SaveStamp& save : saves) {
    if (isNumbered(save)) continue;
    const std::string original = OriginalOf(save.File);
    if (!retired.contains(original))
      for (const std::string& file : retired) save.SaveNumbers.Set(WithoutEnding(file), 1);
    const bool isCopy = original != save.File;
    save.SaveNumbers.Set(isCopy ? WithoutEnding(original) : save.id, isCopy ? 0 : 1);
    NumberPlayedOn(save, numbered);
  }
}

bool SaveStamp::GoesBefore(const SaveStamp& other) const {
  // A spare one waits until the game has no other, also when the player has put back an old one.
  if (IsSpare() != other.IsSpare() && KnowSameGames(SaveNumbers, other.SaveNumbers)) return other.IsSpare();
  return Cover(SaveNumbers, other.SaveNumbers) && !Cover(other.SaveNumbers, SaveNumbers);
}

bool SaveStamp::TookOverFrom(std::string_view playerID) const {
  return playerID != id && !IsSpare() && SaveNumbers.Has(playerID);
}

std::vector<SaveStamp>::const_iterator SaveStamp::FindFirst(const std::vector<SaveStamp>& saves) {
  // A game that was played on two computers goes on where it was played last: that save has kept its name.
  std::set<std::string_view> games;
  for (const SaveStamp& save : saves)
    if (HasOwnName(save)) games.insert(save.id);
  const auto liesBeside = [&](const SaveStamp& save) { return !HasOwnName(save) && games.contains(save.id); };

  auto first = saves.end();
  for (auto save = saves.begin(); save != saves.end(); ++save) {
    if (liesBeside(*save)) continue;
    const auto goesBefore = [&](const SaveStamp& other) {
      return !liesBeside(other) && other.GoesBefore(*save);
    };
    const bool isNewest = first == saves.end() || save->LastSaveTime >= first->LastSaveTime;
    if (isNewest && std::ranges::none_of(saves, goesBefore)) first = save;
  }
  return first;
}

}  // namespace omnira
