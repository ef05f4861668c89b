/*
 * Keeps a text list of save files, one name to a line. RetireAllBut builds it anew from the save
 * folder and Names reads it back. OriginalOf turns the name of a copy into that of its save, so
 * that both stand as one entry. File errors end in the log and don't reach the caller.
 */
#include "state/saves/RetiredSaves.h"

#include <algorithm>
#include <sstream>

#include "engine/scene/Log.h"
#include "engine/store/KeyFiles.h"
#include "foundation/Prelude.h"

namespace omnira::RetiredSaves {
namespace {

constexpr std::string_view ListPath = "settings/retired.txt";

// An old list may name the very game that is to go on. Without any, the dates decide.
void DropList() {
  try {
    if (KeyFiles::Exists(ListPath)) KeyFiles::Delete(ListPath);
  } catch (const FileError& error) {
    Log::Warning(error.what());
  }
}

}  // namespace

void RetireAllBut(std::string_view playerID) {
  const std::string live = std::string(playerID) + ".sav";
  try {
    if (!KeyFiles::Exists("save/" + live)) return;
    std::set<std::string> names;
    for (const std::string& name : KeyFiles::List("save"))
      if (name.ends_with(".sav")) names.insert(OriginalOf(name));
    // Copies have already merged with their saves in the set, so this one erase spares the live
    // player's copies too.
    names.erase(live);

    std::string list;
    for (const std::string& name : names) list += name + '\n';
    KeyFiles::Store(ListPath, list);
  } catch (const FileError& error) {
    Log::Warning(error.what());
    DropList();
  }
}

std::set<std::string> Names() {
  std::set<std::string> names;
  try {
    std::istringstream list(KeyFiles::Load(ListPath).value_or(""));
    for (std::string name; std::getline(list, name);) names.insert(name);
  } catch (const FileError& error) {
    Log::Warning(error.what());
  }
  return names;
}

std::string OriginalOf(std::string name) {
  if (!name.ends_with("-islandLevelBackup.sav")) return name;
  // Cuts at the last dash, three times, so dashes in the id stay:
  // "a-b-Focus-9-islandLevelBackup.sav" becomes "a-b-Focus-9", "a-b-Focus", then "a-b". Without a
  // dash, min turns npos into the length and nothing is erased.
  for (int part = 0; part < 3; ++part) name.erase(std::min(name.rfind('-'), name.size()));
  return name + ".sav";
}

}  // namespace omnira::RetiredSaves
