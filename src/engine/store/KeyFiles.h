#pragma once

#include <cstddef>
#include <future>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/store/FileError.h"

namespace engine {

// The texts that outlive the program, under short relative paths ("save/<id>.sav") below the save folder. A
// text replaces the old one only when it is whole and on the disk. What fails throws FileError, and so does a
// path that leaves the declared folders or holds characters that file systems give a meaning.
class KeyFiles {
 public:
  // Once at the program's start. Throws when another running program has the save folder open.
  static void Open(std::string saveFolder, std::vector<std::string> folders);
  // Once what is still to be written is on the disk.
  static void Close();
  static const std::string& Folder();

  static void Store(std::string_view path, std::string text);
  // Writes beside the game. The future's `get` throws what went wrong; texts of one path arrive in order.
  [[nodiscard]] static std::future<void> StoreBeside(std::string_view path, std::string text);

  // The whole text, or its first `most` bytes.
  static std::optional<std::string> Load(std::string_view path, std::size_t most = std::string::npos);
  static bool Exists(std::string_view pathOrFolder);
  // Names of the files directly in the folder, in ascending order.
  static std::vector<std::string> List(std::string_view folder);
  // Replaces what has the new name.
  static void Rename(std::string_view path, std::string_view newPath);
  static void Delete(std::string_view path);
  static void DeleteFolder(std::string_view folder);
};

}  // namespace engine
