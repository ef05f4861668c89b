/*
 * Callers queue jobs under one mutex, and a single thread takes them from the front. Each text
 * goes to a scratch file, is flushed and then renamed over its target. The job's promises then
 * report success or a FileError, and changed_ signals both new work and finished work.
 */
#include "engine/store/FileWriter.h"

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <exception>
#include <system_error>
#include <utility>

#include "engine/store/FileDescriptor.h"
#include "engine/store/FileError.h"

namespace engine {

namespace fs = std::filesystem;

FileWriter::DiskCalls FileWriter::Disk = {::write, ::fsync, std::rename};

namespace {

void Check(bool done) {
  if (!done) throw std::system_error(errno, std::generic_category());
}

void WriteAll(int file, std::string_view text) {
  while (!text.empty()) {
    // A write may take only a part: of 10 bytes with 4 written, the next round offers the other 6.
    const ssize_t written = FileWriter::Disk.Write(file, text.data(), text.size());
    if (written < 0 && errno == EINTR) continue;
    Check(written >= 0);
    text.remove_prefix(written);
  }
}

std::string ReasonOf(const std::exception& error) {
  const auto* ofDisk = dynamic_cast<const std::system_error*>(&error);
  // Only the bare reason is kept, as Run puts the path before it.
  return ofDisk ? ofDisk->code().message() : error.what();
}

// A new name is lost with the power as long as its folder isn't flushed.
void FlushFolder(const fs::path& folder) {
  const FileDescriptor descriptor(folder, O_RDONLY | O_DIRECTORY);
  Check(descriptor >= 0);
  const bool flushed = FileWriter::Disk.Flush(descriptor) == 0;
  Check(flushed || errno == EINVAL);  // some file systems flush no folders
}

}  // namespace

// The thread uses the other members at once, so thread_ has to stay the last one declared.
FileWriter::FileWriter(fs::path folder)
    : folder_(std::move(folder)),
      unfinished_(folder_ / ".unfinished"),
      thread_([this](std::stop_token stop) { Run(stop); }) {}

std::future<void> FileWriter::Replace(std::string path, std::string text) {
  const std::lock_guard lock(mutex_);
  // Only the newest job can be replaced: with A and B waiting, another A goes behind B.
  if (waiting_.empty() || waiting_.back().Path != path) waiting_.push_back({std::move(path), {}, {}});
  Job& job = waiting_.back();
  job.Text = std::move(text);
  changed_.notify_all();
  return job.Outcomes.emplace_back().get_future();
}

void FileWriter::Finish() {
  std::unique_lock lock(mutex_);
  // The job being written has already left waiting_, so writing_ must be asked too.
  changed_.wait(lock, [&] { return waiting_.empty() && !writing_; });
}

void FileWriter::Run(std::stop_token stop) {
  std::unique_lock lock(mutex_);
  // When asked to stop, this still answers true while jobs wait, so the queue is emptied first.
  while (changed_.wait(lock, stop, [&] { return !waiting_.empty(); })) {
    Job job = std::move(waiting_.front());
    waiting_.pop_front();
    writing_ = true;
    // Unlocked during the disk's work, so Replace never waits for it.
    lock.unlock();
    try {
      Write(job);
      for (auto& outcome : job.Outcomes) outcome.set_value();
    } catch (const std::exception& error) {
      std::error_code ignored;
      fs::remove(unfinished_, ignored);
      const FileError failure(job.Path + ": " + ReasonOf(error));
      for (auto& outcome : job.Outcomes) outcome.set_exception(std::make_exception_ptr(failure));
    }
    lock.lock();
    writing_ = false;
    changed_.notify_all();
  }
}

void FileWriter::Write(const Job& job) const {
  const fs::path target = folder_ / job.Path;
  if (fs::create_directories(target.parent_path())) FlushFolder(folder_);
  // Whatever lies there isn't ours: a link would lead the text out of the folder.
  fs::remove_all(unfinished_);
  {
    const FileDescriptor file(unfinished_, O_WRONLY | O_CREAT | O_EXCL);
    Check(file >= 0);
    WriteAll(file, job.Text);
    // Flushed before the rename, or a power cut could leave the new name with an incomplete text.
    Check(Disk.Flush(file) == 0);
  }
  Check(Disk.Rename(unfinished_.c_str(), target.c_str()) == 0);
  // The new text is already in place here, so a failure now reports an error for a file that was
  // replaced.
  FlushFolder(target.parent_path());
}

}  // namespace engine
