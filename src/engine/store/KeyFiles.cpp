/*
 * Keeps one save folder open for the whole process, with a lock file against a second program and
 * a writer that works beside the game. Each path is checked before it touches the disk. Storing
 * hands the text to the writer; everything else goes through `Settled`, which first waits for the
 * writer, so that reads, renames and deletions see what was stored before them. `Open` must come
 * first, since `Saves` throws while no folder is open.
 */
#include "engine/store/KeyFiles.h"

#include <algorithm>
#include <cerrno>
#include <cstdint>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <memory>
#include <sys/file.h>
#include <system_error>
#include <utility>

#include "engine/store/FileDescriptor.h"
#include "engine/store/FileWriter.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

// Many times the longest save, and still read at once. A broken disk gives files any size.
constexpr std::uintmax_t LongestText = 64 << 20;

// The order of the members matters: `Root` is needed to build the two below it, and `Writer` is
// destroyed before `Lock`, so the folder stays locked until the writer is gone.
struct SaveFolder {
  SaveFolder(const std::string& root, std::vector<std::string> folders)
      : Root(root), Folders(std::move(folders)), Lock(Root / ".lock", O_RDWR | O_CREAT), Writer(Root) {
    if (Lock < 0) throw FileError("The saves can't be kept in " + root + ": " + std::strerror(errno));
    // Doesn't wait for the other holder. Only a lock held elsewhere is refused; where locking
    // fails for another reason, the folder opens all the same.
    if (::flock(Lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
      throw FileError("Another game is running with the saves in " + root);
  }

  const fs::path Root;
  const std::vector<std::string> Folders;
  const FileDescriptor Lock;  // held as long as this program has the folder open
  FileWriter Writer;
};

std::unique_ptr<SaveFolder>& Opened() {
  static std::unique_ptr<SaveFolder> folder;
  return folder;
}

SaveFolder& Saves() {
  if (!Opened()) throw FileError("no save folder is open");
  return *Opened();
}

void Check(const std::error_code& error, std::string_view path) {
  if (error) throw FileError(std::string(path) + ": " + error.message());
}

bool IsPlain(std::string_view name) {
  const auto isOdd = [](unsigned char letter) {
    // The control character test must come first: `strchr` would also find a zero letter, at the
    // end of its list.
    return letter < ' ' || std::strchr("/\\:*?\"<>|\x7f", letter);
  };
  return !name.empty() && !name.starts_with('.') && name.find("..") == name.npos &&
         std::ranges::none_of(name, isOdd);
}

// Allows a name directly in the save folder, or one declared folder and a name: "save/a.sav"
// passes if "save" is declared, "save/a/b" doesn't, because the rest holds a slash. The ban on a
// leading dot also keeps callers off ".lock".
void CheckPath(std::string_view path) {
  const std::size_t slash = path.find('/');
  const bool declared = slash == path.npos || std::ranges::count(Saves().Folders, path.substr(0, slash)) > 0;
  const std::string_view name = slash == path.npos ? path : path.substr(slash + 1);
  if (!declared || !IsPlain(name)) throw FileError(std::string(path) + ": no path of the save folder");
}

// The place of a path on the disk, once what was asked to be written is there.
fs::path Settled(std::string_view path) {
  if (path.ends_with('/')) path.remove_suffix(1);
  CheckPath(path);
  Saves().Writer.Finish();
  return Saves().Root / path;
}

}  // namespace

void KeyFiles::Open(std::string saveFolder, std::vector<std::string> folders) {
  // The old folder must go first: its lock would refuse a second one on the same folder, even
  // within this program. If opening then fails, no folder is open.
  Close();
  std::error_code error;
  fs::create_directories(saveFolder, error);
  Check(error, "The saves can't be kept in " + saveFolder);
  Opened() = std::make_unique<SaveFolder>(saveFolder, std::move(folders));
}

void KeyFiles::Close() {
  Opened().reset();
}

const std::string& KeyFiles::Folder() {
  return Saves().Root.native();
}

void KeyFiles::Store(std::string_view path, std::string text) {
  // Waits until the text is written and rethrows what went wrong.
  StoreBeside(path, std::move(text)).get();
}

std::future<void> KeyFiles::StoreBeside(std::string_view path, std::string text) {
  // A bad path throws here at once, not from the future.
  CheckPath(path);
  return Saves().Writer.Replace(std::string(path), std::move(text));
}

std::optional<std::string> KeyFiles::Load(std::string_view path, std::size_t most) {
  const fs::path file = Settled(path);
  std::error_code error;
  const auto size = fs::file_size(file, error);
  if (error == std::errc::no_such_file_or_directory) return {};
  Check(error, path);
  // Judges the whole file, even when only its first bytes are asked for.
  if (size > LongestText) throw FileError(std::string(path) + ": far too long for a text of this game");
  std::string text(std::min<std::size_t>(size, most), '\0');
  // A file that can't be opened, or ends before the expected size, fails here too.
  if (!std::ifstream(file, std::ios::binary).read(text.data(), std::streamsize(text.size())))
    throw FileError(std::string(path) + ": can't be read");
  return text;
}

bool KeyFiles::Exists(std::string_view pathOrFolder) {
  std::error_code error;
  const bool exists = fs::exists(Settled(pathOrFolder), error);
  Check(error, pathOrFolder);
  return exists;
}

std::vector<std::string> KeyFiles::List(std::string_view folder) {
  std::vector<std::string> names;
  if (!Exists(folder)) return names;
  std::error_code error, ignored;  // a link may lead nowhere
  // After a failed step the loop ends, and the check below it reports the error.
  for (fs::directory_iterator entry(Settled(folder), error), end; !error && entry != end;
       entry.increment(error))
    if (entry->is_regular_file(ignored)) names.push_back(entry->path().filename().string());
  Check(error, folder);
  std::ranges::sort(names);
  return names;
}

void KeyFiles::Rename(std::string_view path, std::string_view newPath) {
  std::error_code error;
  fs::rename(Settled(path), Settled(newPath), error);
  Check(error, path);
}

void KeyFiles::Delete(std::string_view path) {
  std::error_code error;
  // A missing file is no error.
  fs::remove(Settled(path), error);
  Check(error, path);
}

void KeyFiles::DeleteFolder(std::string_view folder) {
  std::error_code error;
  fs::remove_all(Settled(folder), error);
  Check(error, folder);
}

}  // namespace engine
