#include "engine/store/Folders.h"

#include <filesystem>
#include <stdexcept>

namespace engine {

namespace fs = std::filesystem;

namespace {

// Beside the program where it was built, and where a system keeps such files once it is installed.
std::string Find(const char* name) {
  const fs::path program = fs::read_symlink("/proc/self/exe").parent_path();
  for (const fs::path& home : {program, program.parent_path() / "share/omnira-island"})
    if (fs::is_directory(home / name)) return fs::canonical(home / name);
  throw std::runtime_error("The game's files aren't beside it: the folder \"" + std::string(name) +
                           "\" is missing in " + program.native());
}

}  // namespace

const std::string& Folders::Data() {
  static const std::string folder = Find("data");
  return folder;
}

const std::string& Folders::Baked() {
  static const std::string folder = Find("baked");
  return folder;
}

}  // namespace engine
