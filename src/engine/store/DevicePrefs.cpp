#include "engine/store/DevicePrefs.h"

#include <optional>
#include <string>

#include "engine/scene/Log.h"
#include "engine/store/Json.h"
#include "engine/store/KeyFiles.h"
#include "engine/store/OrderedMap.h"

namespace engine {

namespace {

constexpr std::string_view Path = "device.json";

struct Prefs {
  std::string Folder;
  OrderedMap<std::string, int> Values;
};

// Kept here as well, so that a refused consent holds even when the disk takes no more.
Prefs& Current() {
  static Prefs prefs;
  if (prefs.Folder == KeyFiles::Folder()) return prefs;
  prefs = {KeyFiles::Folder(), {}};
  try {
    if (const auto text = KeyFiles::Load(Path))
      prefs.Values = FromJson<decltype(prefs.Values)>(*text);  // whole, or not at all
  } catch (const std::exception& error) {
    Log::Warning(std::string("The device's settings start anew: ") + error.what());
  }
  return prefs;
}

// Without its last change the file would grant what was just refused. Without the file, the player is asked
// again.
void ForgetStored() {
  try {
    KeyFiles::Delete(Path);
  } catch (const FileError& error) {
    Log::Warning(error.what());
  }
}

}  // namespace

int DevicePrefs::Get(std::string_view key, int absent) {
  return Current().Values.Get(key, absent);
}

void DevicePrefs::Set(std::string_view key, int value) {
  Current().Values.Set(key, value);
  try {
    KeyFiles::Store(Path, ToJson(Current().Values));
  } catch (const FileError& error) {
    Log::Error(std::string("Failed to store the device's settings: ") + error.what());
    ForgetStored();
  }
}

}  // namespace engine
