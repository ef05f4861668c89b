/*
 * Keeps cloud saves as files under "cloud/" and the sign-in as a flag in the device's preferences.
 * Each call does or starts its file work at once, but its answer goes through `Answers` and so
 * comes in a later frame. File errors and a missing sign-in reach the caller as the error text.
 */
#include "engine/device/Answers.h"
#include "engine/device/CloudSaves.h"
#include "engine/device/DesktopForms.h"
#include "engine/store/DevicePrefs.h"
#include "engine/store/KeyFiles.h"

namespace engine {
namespace {

constexpr std::string_view SignedInKey = "SignedInToCloud";

std::string PathOf(std::string_view name) {
  return "cloud/" + std::string(name);
}

// What went wrong in `action`, or an empty text.
template <class Action>
std::string ErrorOf(Action action) {
  // Only a `FileError` becomes a text; other exceptions pass through.
  try {
    action();
    return "";
  } catch (const FileError& error) {
    return error.what();
  }
}

// A folder needs no account, so the player is signed in until they sign out. It holds one version of each
// slot: there are no conflicts.
class SavesInFolder final : public CloudSaves {
 public:
  // The default of 1 makes a player who never chose count as signed in.
  bool SignedIn() const override { return DevicePrefs::Get(SignedInKey, 1) == 1; }
  void SignIn() override {
    DevicePrefs::Set(SignedInKey, 1);
    Answers::Send(Callback<>{&life_, [this] { SignInSucceeded(); }});
  }
  void SignOut() override { DevicePrefs::Set(SignedInKey, 0); }

  void FetchAll(Callback<std::vector<SavedGame>, std::string> answer) override {
    std::vector<SavedGame> games;
    std::string error = Try([&] {
      for (std::string& name : KeyFiles::List("cloud")) games.push_back({std::move(name)});
    });
    Answers::Send(std::move(answer), std::move(games), std::move(error));
  }

  // Makes no file: it only hands the name back, and the slot shows up in `FetchAll` after its
  // first write.
  void Open(std::string name, ResolveConflict, Callback<SavedGame, std::string> answer) override {
    Answers::Send(std::move(answer), SavedGame{std::move(name)}, Refusal());
  }

  void Read(const SavedGame& game, Callback<std::string, std::string> answer) override {
    std::string text;
    // Where nothing is stored the text is empty and there is no error.
    std::string error = Try([&] { text = KeyFiles::Load(PathOf(game.Name)).value_or(""); });
    Answers::Send(std::move(answer), std::move(text), std::move(error));
  }

  // Can fail at two points: when the write is started, which is answered directly, and while it
  // runs, which is known only once its future is done.
  void Write(const SavedGame& game, std::string text, Callback<std::string> answer) override {
    std::shared_future<void> written;
    std::string error = Try([&] { written = KeyFiles::StoreBeside(PathOf(game.Name), std::move(text)); });
    // If the write never started, `written` has no result to wait for.
    if (!error.empty()) return Answers::Send(std::move(answer), std::move(error));
    // The wait runs on another thread, so it takes its own copy of the future and nothing of this
    // object.
    Answers::SendFrom<std::string>([written] { return ErrorOf([&] { written.get(); }); }, std::move(answer));
  }

 private:
  std::string Refusal() const { return SignedIn() ? "" : "not signed in"; }
  template <class Action>
  std::string Try(Action action) const {
    // The action doesn't run at all while the player is signed out.
    return SignedIn() ? ErrorOf(action) : Refusal();
  }
  Referable life_;
};

}  // namespace

std::unique_ptr<CloudSaves> CloudFolder() {
  return std::make_unique<SavesInFolder>();
}

}  // namespace engine
