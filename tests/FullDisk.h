/*
 * Swaps the disk's write call for one that fails with ENOSPC, and puts the former calls back when
 * its life ends. Saving is finished before each swap, so that a save meets the disk it was begun
 * with.
 */
#pragma once

#include <cerrno>

#include "engine/store/FileWriter.h"
#include "foundation/Prelude.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

// As long as it lives, the disk takes nothing.
class FullDisk {
 public:
  FullDisk() {
    SaveGameManager::Get()->FinishSaving();
    FileWriter::Disk.Write = [](int, const void*, std::size_t) {
      errno = ENOSPC;
      return ssize_t(-1);
    };
  }
  ~FullDisk() {
    SaveGameManager::Get()->FinishSaving();
    FileWriter::Disk = works_;
  }
  FullDisk(const FullDisk&) = delete;
  FullDisk& operator=(const FullDisk&) = delete;

 private:
  // Filled before the constructor's body runs, so it holds the calls from before the swap.
  const FileWriter::DiskCalls works_ = FileWriter::Disk;
};

}  // namespace omnira
