/*
 * Plays the game and at chosen frames splits the process into four twins: two play on, two end the
 * game and start it again. Each twin lets everything come to rest, writes its record as lines of
 * path and value into its own folder and exits, while the parent waits and then compares. A
 * difference counts if both twins of a kind agree among themselves, it comes back in repeated
 * rounds, and neither a tolerance nor IsExplained covers it. EndFrame picks the moments, Part runs
 * the rounds, Note collects and Report fails the test. The parent's own game goes on from where it
 * was.
 */
#include "whole/PartingFixture.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <fstream>
#include <iostream>
#include <set>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

#include "Shortcuts.h"
#include "cast/catch/CatchController.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/store/KeyFiles.h"
#include "events/season/SeasonalEventControllerBase.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/treehouse/FurnitureGui.h"
#include "prestige/perks/Perkflow.h"
#include "scenes/AllScenes.h"
#include "session/input/InputManager.h"
#include "shell/input/PlayerActivity.h"
#include "state/records/GainKind.h"
#include "state/records/OwedGain.h"
#include "state/saves/SaveGameManager.h"
#include "state/stats/PassiveIncome.h"
#include "upgrades/merchant/RaraGui.h"

namespace omnira {
namespace {

namespace fs = std::filesystem;

// Indexed by Twin, so the order must follow that enum. The names serve as folders and as labels in
// the log.
constexpr const char* Names[] = {"stays", "stays too", "goes", "goes too"};
constexpr int CastsWithLessons = 10;  // which begin again at the last throw

// Carries a twin out of the running frame up to PlayOn. It isn't a std::exception, so handlers for
// those let it pass.
struct Parting {};

// What time brings would come to whichever twin takes longer to answer.
void LetClocksRest() {
  constexpr double Long = 1e9;
  PlayerData& data = ThePlayer::Get()->data;
  data.PowerChargeGenerationCooldown = Long;
  for (const auto& [id, status] : data.FurnitureStatus)
    status->FurnitureProcTimeRegister = status->TimeRegister = Long;
}

// Then it comes to who starts the game, and not to who stays while the clocks rest.
bool IsFurnitureDue() {
  constexpr double Soon = 0.1;
  return std::ranges::any_of(ThePlayer::Get()->data.FurnitureStatus, [](const auto& each) {
    const double left = each.second->FurnitureProcTimeRegister;
    return 0 < left && left < Soon;  // 0 is for what isn't built
  });
}

// A start opens those that nobody has hit. So they open for who stays too, once all have surfaced.
void OpenUnhitBoxes() {
  constexpr float SecondsOfSurfacing = 10;
  // The first check skips empty places in the list, and the later ones rely on it.
  for (const auto& box : CatchController::Get()->PullablesCaught)
    if (box && !box->IsOpen() && !box->IsMerchantBox() && box->HintedBackreference->hintedHP == 0)
      box->OpenAfter(SecondsOfSurfacing);
}

// The merchant was met, and a start doesn't bring her again. What a catalogue sells is up to the gold of the
// moment.
void LeaveShops() {
  // Runs between the turns of the finger in AnswerAll, so that neither kind of twin buys something
  // that the other doesn't.
  const SceneObject* screen = FingerPlayer::FrontScreen();
  if (screen && screen->Name == "RaraGui") RaraGui::Get()->HideYourselfYouBraver();
  if (screen && screen->Name == "FurnitureGui") FurnitureGui::Get()->CloseRequest();
}

const char* Text(const char* variable, const char* usual = nullptr) {
  const char* value = std::getenv(variable);
  return value ? value : usual;
}

double Number(const char* variable, double usual) {
  return Text(variable) ? std::atof(Text(variable)) : usual;
}

// A path that is missing reads as an empty string, so it equals one that is there without a value.
std::string ValueOf(const RecordLines& lines, const std::string& path) {
  const auto line = lines.find(path);
  return line == lines.end() ? "" : line->second;
}

// Pets bring gold in gusts.
bool IsClose(const std::string& path, const std::string& a, const std::string& b) {
  // The sum of the two texts is "0" when one is "0" and the other is missing: a counter that was
  // never written equals one at zero.
  if (a == b || a + b == "0") return true;
  const double x = std::atof(a.c_str()), y = std::atof(b.c_str());
  if (path.starts_with("/UpgradeStatus/")) return std::max(x, y) <= 0;  // shown, but not owned
  const bool isGold = path.find("Gold") != path.npos || path.find("OmniraPoint") != path.npos;
  // Whole numbers other than gold must be equal: 3 and 4 differ. If either has a decimal point,
  // the tolerance below applies.
  if (!isGold && a.find('.') == a.npos && b.find('.') == b.npos) return false;
  constexpr double GustSeconds = 40;
  const double gust = isGold ? GustSeconds * PassiveIncome::Get()->PetGenerationRate : 0;
  // The widest tolerance wins. Gold of 1000 at a rate of 5 may differ by 40 * 5 = 200, while
  // another value of 1000.0 may differ by 10, and small ones by 1.
  return std::abs(x - y) <= std::max({1.0, 0.01 * std::abs(x), gust});
}

}  // namespace

void PartingFixture::Begin(std::string_view usualState) {
  // Handed on as a C string, so usualState has to end with a null character, as a literal does.
  const std::string state = Text("LEAVE_STATE", usualState.data());
  state == "new" ? Launch() : Resume(state);
  if (!Text("LEAVE_SEASON")) return;
  // The seed picks a day from the 14th to the 25th: seed 30 gives 14 + 30 % 12 = 20.
  SeasonalEventControllerBase::StartCalendarAt(DateTime::Local(2021, 12, 14 + Seed % 12, 15));
  StayAway(1);
}

void PartingFixture::Play(Exit exit) {
  constexpr int MomentsOfCheck = 15;
  Begin("before-reset");
  PlayOn(exit, int(Number("LEAVE_MOMENTS", MomentsOfCheck)));
}

void PartingFixture::PlayOn(Exit exit, int moments) {
  exit_ = exit;
  secondsHere_ = 0;
  Finger.SecondsOfReaction = 0.1;
  Finger.SecondsOfPatience = 360;
  Finger.BetweenTurns = [this] { NoteScreen(); };
  Loop().Draw.push_back([this] { EndFrame(); });
  try {
    // The count of moments runs on over several calls, so the goal is set from where it stands: a
    // third call with 3 each plays from 6 to 9.
    PlayUntil([this, last = moments_ + moments] { return moments_ >= last; }, 100'000);
  } catch (const Parting&) {
    // Reached in a twin alone, and it ends that process. So the line that takes EndFrame off again
    // is for the parent, and GoOwnWay has to do the same for itself.
    GoOwnWay();
  }
  Loop().Draw.pop_back();
}

void PartingFixture::Report() const {
  // IsWorthALook makes an entry for a situation even if it isn't looked at, and those have nothing
  // to report.
  for (const auto& [situation, found] : found_)
    if (found.Differing > 0)
      ADD_FAILURE() << found.Differing << " of " << found.Moments << " moments at " << situation
                    << ", the first: " << found.First;
  std::cout << moments_ << " moments, " << Story.Seconds() << " s" << std::endl;
}

void PartingFixture::NoteScreen() {
  if (!InputManager::Get()) return;
  const SceneObject* screen = FingerPlayer::FrontScreen();
  std::string now = screen ? screen->Name : "";
  // One screen stands for several situations, which are told apart by name, up to "Perkflow's
  // watched ad". WaitsForAnswer and the exceptions of a test go by these names.
  if (screen && screen->Name == "AdCard")
    now = std::string(Perkflow::IsShown() ? "Perkflow's " : "") +
          (IsThere("Collect") ? "watched ad" : "AdCard");
  // Another screen has just begun, so its time starts anew, and with it the higher chance of a
  // look.
  if (now != screens_) secondsHere_ = 0;
  screens_ = std::move(now);
}

std::string PartingFixture::Moment() const {
  const GameState state = PlayerActivity::CurrentState();
  const char* place = state == GameState::FourthReelerExpanding    ? "the hook's way out"
                      : state == GameState::FourthReelerRetracting ? "the hook's way home"
                      : state == GameState::OpeningBooty           ? "the boxes"
                                                                   : "home";
  return screens_.empty() ? place : screens_ + " over " + place;
}

void PartingFixture::EndFrame() {
  // A twin has no business in the old loop any more. Should it still get to the end of a frame, it
  // throws again.
  if (twin_) throw std::runtime_error("part");
  if (!InputManager::Get()) return;
  // Also of a frame that isn't looked at, or the record would be ahead of the save.
  const bool hasSaved = std::exchange(lastSave_, Data().LastSaveTime) != Data().LastSaveTime;
  // Neither the early casts nor a frame with the pointer held down is looked at.
  if (Data().LifetimeCasts < CastsWithLessons || Input::Held()) return;
  secondsHere_ += Time::RealDelta();
  // A crash leaves what was saved last, so it is comparable just in the frame of a save, when the
  // record and the save agree.
  if (exit_ == Exit::Crash && !hasSaved) return;
  if (!IsFurnitureDue() && IsWorthALook()) Part();
}

// Shows are short, so what has just begun is looked at most, and what was seen often least.
bool PartingFixture::IsWorthALook() {
  // With LEAVE_AT there is a single parting, at the first frame that reaches this time.
  if (const double at = Number("LEAVE_AT", 0); at > 0) return moments_ == 0 && Story.Seconds() >= at;
  int& seen = found_[Situation()].Moments;
  // A new situation has a chance of 0.05 per frame in its first 5 seconds. After 5 looks that is
  // divided by 1 + 0.2 * 25 = 6, which leaves about 0.008. For a crash the first look is certain,
  // since frames with a save are rare enough to be filtered already.
  const double chance = exit_ == Exit::Crash ? 1 : secondsHere_ < 5 ? 0.05 : 0.01;
  return dice_.Chance(chance / (1 + 0.2 * seen * seen));
}

void PartingFixture::Part() {
  NoteScreen();
  ++moments_;
  Differences all = Compare();
  constexpr int Rounds = 3;
  // Up to two more comparisons follow, each with new twins and other seeds. What doesn't return
  // with the very same values was luck and is dropped. The rounds stop early once nothing is left.
  for (int round = 1; round < Rounds && !all.empty(); ++round) {
    const Differences again = Compare();
    std::erase_if(all, [&](const auto& each) {
      const auto found = again.find(each.first);
      return found == again.end() || found->second != each.second;
    });
  }
  Note(all);
}

void PartingFixture::SendTwins() {
  // The folder is copied below, so nothing may still be on its way to it.
  SaveGameManager::Get()->FinishSaving();
  // No thread may run in a fork: not the one that writes, and none that works out an answer of the device.
  EXPECT_THROW(KeyFiles::Open("/dev/null/closed", {}), FileError);
  while (std::distance(fs::directory_iterator("/proc/self/task"), {}) > 1) std::this_thread::yield();
  // Text left in the buffer would be copied by the fork and come out again from a twin that
  // flushes.
  std::cout.flush();
  std::vector<pid_t> twins;
  for (const Twin twin : {Stays, StaysToo, Goes, GoesToo}) {
    // Takes the record of the round before with it. A twin that crashes therefore leaves none, and
    // Compare notices.
    fs::remove_all(FolderOf(twin));
    fs::copy(Folder / "saves", FolderOf(twin), fs::copy_options::recursive);
    twins.push_back(fork());
    if (twins.back() != 0) continue;
    // Set in the child alone, which is how the rest of the code tells a twin from the parent.
    twin_ = twin;
    constexpr unsigned MostSeconds = 120;
    // Ends a twin that hangs, so that the parent doesn't wait for it forever. It then has no
    // record and counts as crashed.
    alarm(MostSeconds);
    // The guard around this frame logs what is thrown, and the log throws it on, past the finger.
    Log::SetSink([](Log::Level, std::string_view line) {
      if (line.ends_with("part")) throw Parting{};
    });
    throw std::runtime_error("part");
  }
  // The parent's files were closed before the forks, so it opens them again to play on.
  OpenSaves(Folder / "saves");
  for (const pid_t twin : twins) waitpid(twin, nullptr, 0);
  ++rounds_;
}

void PartingFixture::GoOwnWay() {
  RecordLines lines;
  // Errors go into the record like any other value, so one that comes up for just one kind of twin
  // shows as a difference.
  Log::SetSink([&](Log::Level level, std::string_view line) {
    if (level == Log::Level::Error) lines["/Errors/" + std::string(line)] = "1";
    if (Text("LEAVE_AT")) std::cout << Names[*twin_] << ": " << line << std::endl;
  });
  try {
    // From here on a twin writes to its own copy and can't disturb the others or the parent.
    OpenSaves(FolderOf(*twin_));
    // Takes EndFrame off, which throws in a twin and would end the first frame played below.
    Loop().Draw.pop_back();
    Input::ReleasePointer();
    if (*twin_ >= Goes) EndGame();
    // All twins get different seeds: in round 2 they are 9, 10, 11 and 12. So two of a kind differ
    // wherever chance decides, and Compare can leave those paths out.
    Random::Rules().Seed(std::uint64_t(4 * rounds_ + *twin_ + 1));
    *twin_ >= Goes ? Open() : OpenUnhitBoxes();
    LetClocksRest();
    Frames(1);
    LetAllEnd();
    lines.merge(ListRecord(Data()));
  } catch (const std::exception& error) {
    // What was thrown is written down too, and the twin still leaves a record.
    lines["/Errors/" + std::string(error.what())] = "1";
  }
  std::ofstream out(FolderOf(*twin_) / "record");
  for (const auto& [path, value] : lines) out << path << '\t' << value << '\n';
  out.close();
  // Leaves without running destructors or exit handlers, since the test run they belong to goes on
  // in the parent.
  std::_Exit(0);
}

void PartingFixture::EndGame() {
  // A crash skips this, so the game gets no chance to put things in order before it ends.
  if (exit_ == Exit::Leave) Loop().ToBackground();
  SaveGameManager::Get()->FinishSaving();
  // The time is kept over the restart and set again, so that none seems to have passed for who
  // goes.
  const double now = WallClock::Now();
  Restart();
  OpenSaves(FolderOf(*twin_));
  Device::Forms() = {};
  Input::ResizeWindow({750, 1334});
  RegisterAllScenes();
  WallClock::Fix(now);
}

// These give something that is there again after a start, so the boxes around it are opened too. Others would
// have the finger shop with one twin, and not with the other.
bool PartingFixture::WaitsForAnswer(std::string_view screen) {
  // Compared by ending, because NoteScreen may put "Perkflow's " in front.
  static constexpr std::string_view Screens[] = {"AdCard",           "AwayGui",  "watched ad",
                                                 "EggHatchAnimator", "Perkflow", "ReportCard"};
  return std::ranges::any_of(Screens, [screen](auto each) { return screen.ends_with(each); });
}

// What was dropped for the player, and a master chest's second round.
bool PartingFixture::WaitsForFreeHands() {
  return std::ranges::any_of(Data().OwedGains, [](const auto& owed) {
    return owed->Kind == GainKind::LiveDrop || owed->Kind == GainKind::PerkOffer;
  });
}

void PartingFixture::Wait(double seconds) {
  constexpr double Frame = 1.0 / 30;
  // Steps the loop without any finger, so 6 seconds are about 180 frames, however long they really
  // take.
  for (double passed = 0; passed < seconds; passed += Frame) Loop().Step(Frame);
}

void PartingFixture::AnswerAll() {
  constexpr double SecondsOfReturn = 6, MostSeconds = 300;
  FingerPlayer player(Loop(), 1);
  player.BetweenTurns = LeaveShops;
  const double end = Time::Real() + MostSeconds;
  const auto isDone = [end] {
    // Gives up after the time limit by claiming to be done, which ends the loop below as well.
    if (Time::Real() > end) return true;
    const SceneObject* screen = FingerPlayer::FrontScreen();
    const bool isAsked = screen && (WaitsForAnswer(screen->Name) || screen->Name == "YesNoBox" ||
                                    screen->Name == "ReviewDialog");
    return FingerPlayer::IsHome() && !isAsked;
  };
  // Asks again after the wait, because something new may have come up in the meantime.
  do {
    player.PlayUntil(isDone, 1);
    Wait(SecondsOfReturn);  // combos pay, the cast's bonuses end, and what was offered comes again
  } while (!isDone());
}

// What flies lands, shows end, and what waits for a press gets it.
void PartingFixture::LetAllEnd() {
  constexpr double SecondsOfShows = 25, SecondsOfPickup = 2;
  Wait(SecondsOfShows);
  // Goes by the screen at the moment of parting, which the twins have in common, and not by what
  // each shows now. So either all of them answer or none does.
  const bool answers = WaitsForAnswer(screens_);
  if (answers) AnswerAll();
  for (int tries = 0; tries < 3 && WaitsForFreeHands(); ++tries) {
    Player.Strike(Key::Escape);
    Wait(SecondsOfPickup);
    if (answers) AnswerAll();
  }
  // Who stays goes to the background at the end as well, so both kinds are recorded after the same
  // last step.
  Loop().ToBackground();
}

void PartingFixture::OpenSaves(const fs::path& folder) {
  KeyFiles::Open(folder, {"save", "settings", "cloud"});
}

fs::path PartingFixture::FolderOf(Twin twin) const {
  return Folder / Names[twin];
}

RecordLines PartingFixture::Read(Twin twin) const {
  RecordLines lines;
  std::ifstream in(FolderOf(twin) / "record");
  // Cut at the first tab, so a value may contain tabs itself. Lines without one are skipped, and a
  // missing file gives an empty record.
  for (std::string line; std::getline(in, line);)
    if (const std::size_t tab = line.find('\t'); tab != line.npos)
      lines[line.substr(0, tab)] = line.substr(tab + 1);
  return lines;
}

PartingFixture::Differences PartingFixture::Compare() {
  SendTwins();
  const RecordLines stays = Read(Stays), staysToo = Read(StaysToo), goes = Read(Goes),
                    goesToo = Read(GoesToo);
  EXPECT_FALSE(stays.empty() || staysToo.empty() || goes.empty() || goesToo.empty())
      << "a twin crashed at " << Story.Seconds();
  std::set<std::string> paths;
  for (const RecordLines* twin : {&stays, &goes})
    for (const auto& [path, value] : *twin) paths.insert(path);

  // The parent hasn't moved since the parting, so its record shows what was there before. A path
  // missing in it is passed on as new.
  const RecordLines before = ListRecord(Data());
  Differences found;
  for (const std::string& path : paths) {
    const std::string a = ValueOf(stays, path), b = ValueOf(goes, path);
    // With 3 and 3 for who stays and 4 and 5 for who goes, the path is skipped, as leaving alone
    // doesn't settle it. With 4 and 4 it goes on to the next check.
    if (a == b || a != ValueOf(staysToo, path) || b != ValueOf(goesToo, path)) continue;
    // With LEAVE_AT, differences that are explained or close are listed too.
    if (Text("LEAVE_AT") || !(IsClose(path, a, b) || IsExplained(path, Moment(), !before.contains(path))))
      found[path] = a + ", who goes: " + b;
  }
  return found;
}

void PartingFixture::Note(const Differences& differences) {
  std::string when(60, '\0');
  when.resize(std::size_t(std::snprintf(when.data(), when.size(), "%s, seed %d, %.1f s",
                                        Text("LEAVE_STATE", "usual state"), Seed, Story.Seconds())));
  // Without LEAVE_TABLE the lines go nowhere; with it they are added to what the file already
  // holds.
  std::ofstream table(Text("LEAVE_TABLE", "/dev/null"), std::ios::app);
  table << when << '\t' << Situation() << '\t' << FingerPlayer::Describe() << '\n';
  const RecordLines before = ListRecord(Data());
  std::string lines;
  std::map<std::string, int> told;
  for (const auto& [path, values] : differences) {
    const std::string line = path + ": " + values + ", before: " + ValueOf(before, path);
    table << "  " << line << '\n';
    constexpr int Most = 3;
    // At most three lines are told for each first part of a path, so many changes under
    // "/ActiveBuffs" don't bury the rest. The table has them all.
    if (++told[path.substr(0, path.find('/', 1))] <= Most || Text("LEAVE_AT")) lines += "\n  " + line;
  }
  Found& found = found_[Situation()];
  // This count lowers the chance that IsWorthALook picks the same situation again.
  ++found.Moments;
  // Differing grows with each moment that has differences, but the text is kept from the first
  // one.
  if (!differences.empty() && found.Differing++ == 0) found.First = when + lines;
}

}  // namespace omnira
