#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "FingerFixture.h"
#include "whole/RecordLines.h"

namespace omnira {

// A long game that goes on in several ways from any frame: the process forks, the finger lets go, each twin
// goes its way and answers what still comes before it, and what their records hold in the end is compared.
// Two stay and two go, each with dice of its own: a difference counts where both of a pair agree, and do so
// again when other dice are rolled.
//
// Besides the variables of the finger:
//   LEAVE_MOMENTS=1000      looks at so many moments
//   LEAVE_STATE=late-game   begins there, and with "new" at the very start
//   LEAVE_SEASON=1          plays in the season
//   LEAVE_AT=664.7          looks at that second alone, and tells all that happens
//   LEAVE_TABLE=FILE        gets every difference
class PartingFixture : public FingerFixture {
 protected:
  // Who leaves comes back at once; who crashes does so right after a save.
  enum class Exit { Leave, Crash };

  // In the state that is asked for, or else in this one.
  void Begin(std::string_view usualState);
  void Play(Exit exit);
  // From here, for so many moments.
  void PlayOn(Exit exit, int moments);
  // Each kind of moment at which who went had less or more in the end fails once.
  void Report() const;

  // What the rules explain, by the path in the record, the kind of moment ("SimpleShop over home"), and
  // whether it wasn't there before.
  virtual bool IsExplained(const std::string& path, const std::string& moment, bool isNew) const = 0;

  std::string OpenedBy;  // the sample that opened the screen, if any

 private:
  enum Twin { Stays, StaysToo, Goes, GoesToo };

  void NoteScreen();
  std::string Moment() const;
  std::string Situation() const { return OpenedBy + Moment(); }
  void EndFrame();
  bool IsWorthALook();
  void Part();
  void SendTwins();
  [[noreturn]] void GoOwnWay();
  void EndGame();
  static bool WaitsForAnswer(std::string_view screen);
  static bool WaitsForFreeHands();
  void Wait(double seconds);
  void AnswerAll();
  void LetAllEnd();
  static void OpenSaves(const std::filesystem::path& folder);
  std::filesystem::path FolderOf(Twin twin) const;
  RecordLines Read(Twin twin) const;
  // By the path in the record.
  using Differences = std::map<std::string, std::string>;
  Differences Compare();
  void Note(const Differences& differences);

  struct Found {
    int Moments = 0, Differing = 0;
    std::string First;
  };

  Random dice_{99};
  Exit exit_ = Exit::Leave;
  std::string screens_;
  double secondsHere_ = 0;
  DateTime lastSave_;
  int moments_ = 0, rounds_ = 0;
  std::map<std::string, Found> found_;  // by the kind of moment
  std::optional<Twin> twin_;            // in its process
};

}  // namespace omnira
