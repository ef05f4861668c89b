#pragma once

#include <condition_variable>
#include <deque>
#include <filesystem>
#include <functional>
#include <future>
#include <mutex>
#include <stop_token>
#include <string>
#include <string_view>
#include <sys/types.h>
#include <thread>
#include <vector>

namespace engine {

// Replaces files of one folder by new texts, on a thread of its own. The old file stays until the new text is
// whole and on the disk, so neither a full disk nor a sudden end costs more than the last text.
class FileWriter {
 public:
  // The steps that can fail on a real disk. Tests put failing ones in their place.
  struct DiskCalls {
    std::function<ssize_t(int file, const void* bytes, std::size_t count)> Write;
    std::function<int(int file)> Flush;
    std::function<int(const char* from, const char* to)> Rename;
  };
  static DiskCalls Disk;

  // Its end waits for what is still to be written.
  explicit FileWriter(std::filesystem::path folder);

  // Texts are written in the order given. Only where the last of them hasn't been begun when another arrives
  // for its path, it is left out and shares that one's outcome.
  std::future<void> Replace(std::string path, std::string text);
  void Finish();

 private:
  struct Job {
    std::string Path;
    std::string Text;
    std::vector<std::promise<void>> Outcomes;
  };

  void Run(std::stop_token stop);
  void Write(const Job& job) const;

  const std::filesystem::path folder_;
  const std::filesystem::path unfinished_;
  std::mutex mutex_;
  std::condition_variable_any changed_;
  std::deque<Job> waiting_;
  bool writing_ = false;
  std::jthread thread_;
};

}  // namespace engine
