/*
 * Tests the storing of texts under short paths inside one save folder, and DevicePrefs, which is
 * built on it. Writes go through the replaceable calls in FileWriter::Disk, which the tests swap
 * to watch, delay or fail single steps. KeyFiles answers as if waiting writes were done, while
 * OnDisk reads past it to see what really lies there. A replaced call stays in force until it is
 * put back.
 */
#include <algorithm>
#include <cerrno>
#include <cstdint>
#include <filesystem>
#include <fstream>
#include <future>
#include <gtest/gtest.h>
#include <sstream>
#include <sys/file.h>

#include "engine/scene/Log.h"
#include "engine/store/DevicePrefs.h"
#include "engine/store/EmptySaveFolder.h"
#include "engine/store/FileDescriptor.h"
#include "engine/store/FileWriter.h"
#include "engine/store/KeyFiles.h"

namespace engine {

namespace {

class KeyFilesTest : public testing::Test {
 protected:
  // Disk is shared by the whole program, and the replacements refer to locals of a test that has
  // ended by now.
  ~KeyFilesTest() override { FileWriter::Disk = disk_; }

  // What lies on the disk, whatever is still waiting to be written.
  std::string OnDisk(std::string_view path) const {
    std::ostringstream text;
    text << std::ifstream(saves_.Path / path).rdbuf();
    return text.str();
  }
  // Gives the message of a failed store, or an empty text if it succeeded. Exceptions other than
  // FileError pass through and fail the test.
  static std::string ErrorOf(std::string_view path, std::string text) {
    try {
      KeyFiles::Store(path, std::move(text));
    } catch (const FileError& error) {
      return error.what();
    }
    return "";
  }

  const EmptySaveFolder saves_;
  const FileWriter::DiskCalls disk_ = FileWriter::Disk;
};

// Fails the way a system call does, with -1 and the reason in errno.
int Fail(int reason) {
  errno = reason;
  return -1;
}

}  // namespace

TEST_F(KeyFilesTest, KeepsTextsUnderTheirPaths) {
  EXPECT_FALSE(KeyFiles::Exists("save/"));
  EXPECT_TRUE(KeyFiles::List("save").empty());
  EXPECT_EQ(KeyFiles::Load("save/b.sav"), std::nullopt);

  // The length is given because the zero byte inside would otherwise end the text after "any".
  const std::string bytes("any\0byte\n", 9);
  KeyFiles::Store("save/b.sav", bytes);
  KeyFiles::Store("save/a copy (1).backup", "");
  KeyFiles::Store("settings/settings.dat", "{}");
  EXPECT_TRUE(KeyFiles::Exists("save/"));
  EXPECT_TRUE(KeyFiles::Exists("save/b.sav"));
  EXPECT_EQ(KeyFiles::Load("save/b.sav"), bytes);
  // The second argument limits how many bytes are read.
  EXPECT_EQ(KeyFiles::Load("save/b.sav", 2), bytes.substr(0, 2));
  // An empty file gives an empty text, while a missing one gives nullopt.
  EXPECT_EQ(KeyFiles::Load("save/a copy (1).backup"), "");
  EXPECT_EQ(KeyFiles::List("save/"), (std::vector<std::string>{"a copy (1).backup", "b.sav"}));

  EXPECT_THROW(KeyFiles::List("save/b.sav"), FileError);

  KeyFiles::Delete("save/b.sav");
  EXPECT_FALSE(KeyFiles::Exists("save/b.sav"));
  KeyFiles::DeleteFolder("save/");
  EXPECT_FALSE(KeyFiles::Exists("save"));
  EXPECT_TRUE(KeyFiles::Exists("settings/settings.dat"));
}

TEST_F(KeyFilesTest, OpensItsOwnFolderAgain) {
  KeyFiles::Store("save/b.sav", "text");
  // The folder is still in use by this very program, whose own hold on it must not keep it out.
  KeyFiles::Open(KeyFiles::Folder(), {"save"});
  EXPECT_EQ(KeyFiles::Load("save/b.sav"), "text");
}

TEST_F(KeyFilesTest, RefusesPathsOutOfItsFolders) {
  for (const char* path :
       {"", "/etc/passwd", "../a.sav", "save/../a.sav", "save/..", "save/a/b.sav", "other/a.sav",
        "save/.hidden", ".lock", "save\\a.sav", "save/a\nb.sav", "save/a:b.sav"}) {
    EXPECT_NE(ErrorOf(path, "text"), "") << path;
    EXPECT_THROW(KeyFiles::Load(path), FileError) << path;
    // Load and Delete must refuse the same paths as Store, since each of them could reach a file
    // outside.
    EXPECT_THROW(KeyFiles::Delete(path), FileError) << path;
  }
}

TEST_F(KeyFilesTest, TheOldTextStaysUntilTheNewOneIsWholeAndFlushed) {
  KeyFiles::Store("save/1.sav", "old");
  std::string steps;
  FileWriter::Disk.Write = [&](int file, const void* bytes, std::size_t count) {
    steps += "write " + OnDisk("save/1.sav") + ", ";
    // Takes at most two bytes at a time, so the three of "new" need a second write and the caller
    // has to go on after a short one.
    return disk_.Write(file, bytes, std::min<std::size_t>(count, 2));
  };
  FileWriter::Disk.Flush = [&](int file) {
    steps += "flush " + OnDisk("save/1.sav") + ", ";
    return disk_.Flush(file);
  };
  FileWriter::Disk.Rename = [&](const char* from, const char* to) {
    steps += "rename " + OnDisk("save/1.sav") + ", ";
    return disk_.Rename(from, to);
  };
  KeyFiles::Store("save/1.sav", "new");
  // The rename is the moment of change: each step up to it still finds "old" under the path, and
  // the flush after it finds "new".
  EXPECT_EQ(steps, "write old, write old, flush old, rename old, flush new, ");
}

TEST_F(KeyFilesTest, AFailureIsReportedAndCostsNothing) {
  KeyFiles::Store("save/1.sav", "old");

  FileWriter::Disk.Write = [&](int file, const void* bytes, std::size_t count) -> ssize_t {
    // Of the 13 bytes of "a longer text" the first call takes 13 - 4 = 9. The remaining 4 then
    // fail, so the disk runs full in the middle of a text.
    return count < 5 ? Fail(ENOSPC) : disk_.Write(file, bytes, count - 4);
  };
  EXPECT_EQ(ErrorOf("save/1.sav", "a longer text"), "save/1.sav: No space left on device");
  FileWriter::Disk = disk_;
  FileWriter::Disk.Flush = [](int) { return Fail(EIO); };
  EXPECT_EQ(ErrorOf("save/1.sav", "new"), "save/1.sav: Input/output error");
  FileWriter::Disk = disk_;
  FileWriter::Disk.Rename = [](const char*, const char*) { return Fail(EACCES); };
  EXPECT_EQ(ErrorOf("save/1.sav", "new"), "save/1.sav: Permission denied");
  FileWriter::Disk = disk_;
  FileWriter::Disk.Write = [](int, const void*, std::size_t) -> ssize_t {
    // A failure that is an exception instead of an errno also comes out as a FileError that names
    // the path.
    throw std::runtime_error("no room");
  };
  EXPECT_EQ(ErrorOf("save/1.sav", "new"), "save/1.sav: no room") << "whatever it is";

  EXPECT_EQ(KeyFiles::Load("save/1.sav"), "old");
  // No half-written file may be left in the list after the four failures.
  EXPECT_EQ(KeyFiles::List("save").size(), 1u);
  FileWriter::Disk = disk_;
  EXPECT_EQ(ErrorOf("save/1.sav", "new"), "");
  EXPECT_EQ(KeyFiles::Load("save/1.sav"), "new");
}

TEST_F(KeyFilesTest, WritesBesideTheGameInOrder) {
  std::promise<void> diskIsFree;
  const auto free = diskIsFree.get_future().share();
  // Holds the writer at its first rename, so the stores below pile up behind it.
  FileWriter::Disk.Rename = [&](const char* from, const char* to) {
    free.wait();
    return disk_.Rename(from, to);
  };
  std::vector<std::future<void>> outcomes;
  for (int i = 0; i < 10; ++i) outcomes.push_back(KeyFiles::StoreBeside("save/1.sav", std::to_string(i)));
  outcomes.push_back(KeyFiles::StoreBeside("save/2.sav", "other"));
  // StoreBeside has returned although nothing is on the disk yet; its future reports the outcome
  // later.
  EXPECT_EQ(outcomes[0].wait_for(std::chrono::seconds(0)), std::future_status::timeout);
  EXPECT_EQ(OnDisk("save/1.sav"), "");

  diskIsFree.set_value();
  // Load gives the newest text stored under the path, not whatever had reached the disk first.
  EXPECT_EQ(KeyFiles::Load("save/1.sav"), "9");
  EXPECT_EQ(KeyFiles::Load("save/2.sav"), "other");
  // Each store gets its own outcome, even where a later text for the same path has replaced it.
  for (auto& outcome : outcomes) EXPECT_NO_THROW(outcome.get());

  FileWriter::Disk.Write = [](int, const void*, std::size_t) -> ssize_t { return Fail(ENOSPC); };
  // A failure beside the game surfaces only when the future is asked.
  EXPECT_THROW(KeyFiles::StoreBeside("save/1.sav", "lost").get(), FileError);
}

// Somebody may have unpacked saves of somebody else, links and all.
TEST_F(KeyFilesTest, FollowsNoLinkOutOfItsFolder) {
  const std::filesystem::path own = saves_.Path / "own.txt";
  std::ofstream(own) << "mine";
  // Writing through this link would overwrite own.txt, so the check below shows that it was not
  // followed.
  std::filesystem::create_symlink(own, saves_.Path / ".unfinished");
  std::filesystem::create_directory(saves_.Path / "save");
  // Links to itself and can never be resolved; List must leave it out instead of failing.
  std::filesystem::create_symlink("loop.sav", saves_.Path / "save/loop.sav");
  KeyFiles::Store("save/1.sav", "text");
  EXPECT_EQ(OnDisk("own.txt"), "mine");
  EXPECT_EQ(KeyFiles::List("save"), std::vector<std::string>{"1.sav"});
}

TEST_F(KeyFilesTest, ReadsNothingOfAbsurdLength) {
  KeyFiles::Store("save/1.sav", "text");
  // Stretches the file to 2 to the 40th bytes, normally without using that space on the disk. Load
  // must refuse before it tries to make room for them.
  std::filesystem::resize_file(saves_.Path / "save/1.sav", std::uintmax_t(1) << 40);
  EXPECT_THROW(KeyFiles::Load("save/1.sav"), FileError);
}

TEST_F(KeyFilesTest, WritesNothingBeforeWhatCameFirst) {
  std::string order;
  FileWriter::Disk.Rename = [&](const char* from, const char* to) {
    order += std::string(to).back();
    return disk_.Rename(from, to);
  };
  std::promise<void> diskIsFree;
  // Holds the first store in its flush until all five are queued.
  FileWriter::Disk.Flush = [&, free = diskIsFree.get_future().share()](int file) {
    free.wait();
    return disk_.Flush(file);
  };
  for (const char* path : {"save/0", "save/1", "save/2", "save/1", "save/1"})
    static_cast<void>(KeyFiles::StoreBeside(path, ""));
  diskIsFree.set_value();
  EXPECT_TRUE(KeyFiles::Exists("save"));
  // The last two stores of save/1 become one. They are not merged into the first, because that
  // would write them ahead of save/2.
  EXPECT_EQ(order, "0121");
}

TEST_F(KeyFilesTest, OneGamePerSaveFolder) {
  const std::string folder = saves_.Path / "other";
  std::filesystem::create_directory(folder);
  {
    // A flock belongs to the opened file, not to the program, so a second descriptor here stands
    // in for another game. Closing it at the end of the block frees the lock.
    const FileDescriptor otherGame(folder + "/.lock", O_RDWR | O_CREAT);
    ASSERT_EQ(::flock(otherGame, LOCK_EX), 0);
    EXPECT_THROW(KeyFiles::Open(folder, {"save"}), FileError);
  }
  EXPECT_NO_THROW(KeyFiles::Open(folder, {"save"}));
}

TEST_F(KeyFilesTest, DevicePrefsOutliveTheProgramButNotADamagedFile) {
  EXPECT_EQ(DevicePrefs::Get("pAds", 1), 1);
  DevicePrefs::Set("pAds", 0);
  DevicePrefs::Set("HasDoneIntro", 1);
  EXPECT_EQ(OnDisk("device.json"), R"({"pAds":0,"HasDoneIntro":1})");

  std::vector<std::string> lines;
  const auto sink = Log::SetSink([&](Log::Level, std::string_view line) { lines.emplace_back(line); });
  FileWriter::Disk.Write = [](int, const void*, std::size_t) -> ssize_t { return Fail(ENOSPC); };
  DevicePrefs::Set("pAnalytics", 0);
  // The refusal holds for the running game although it could not be stored.
  EXPECT_EQ(DevicePrefs::Get("pAnalytics", 1), 0);
  // The old file lacks the refusal, and a later start reading it would fall back to the default of
  // 1. With no file the player is asked again.
  EXPECT_FALSE(KeyFiles::Exists("device.json")) << "it would grant what was refused";
  FileWriter::Disk = disk_;
  DevicePrefs::Set("HasDoneIntro", 1);
  // The next successful store writes all the settings in memory, including the one that failed
  // before.
  EXPECT_EQ(OnDisk("device.json"), R"({"pAds":0,"HasDoneIntro":1,"pAnalytics":0})");

  const EmptySaveFolder second;
  // Opening another folder must drop the settings of the first, where pAds is 0.
  EXPECT_EQ(DevicePrefs::Get("pAds", 1), 1);
  KeyFiles::Store("device.json", "{\"DoneInitialPrivacy\":1,\"pAds\":");
  // Going to the first folder and back makes the damaged file be read afresh.
  KeyFiles::Open(saves_.Path, {});
  EXPECT_EQ(DevicePrefs::Get("pAds", 1), 0);
  KeyFiles::Open(second.Path, {});
  EXPECT_EQ(DevicePrefs::Get("pAds", 1), 1);
  // This member stood whole before the cut, yet a damaged file counts for nothing, not even in
  // part.
  EXPECT_EQ(DevicePrefs::Get("DoneInitialPrivacy"), 0) << "the player is asked again";
  // The sink refers to lines, so it has to go before lines does.
  Log::SetSink(sink);
  EXPECT_EQ(lines, (std::vector<std::string>{
                       "Failed to store the device's settings: device.json: No space left on device",
                       "The device's settings start anew: pAds: the text ends early"}));
}

}  // namespace engine
