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

// A folder needs no account, so the player is signed in until they sign out. It holds one version of each
// slot: there are no conflicts.
class SavesInFolder final : public CloudSaves {
 public:
  bool SignedIn() const override { return DevicePrefs::Get(SignedInKey, 1) == 1; }
  void SignIn() override {
    DevicePrefs::Set(SignedInKey, 1);
    Answers::Send(Callback<>{&life_, [this] { SignInSucceeded(); }});
  }
  void SignOut() override { DevicePrefs::Set(SignedInKey, 0); }

  void FetchAll(Callback<std::vector<SavedGame>, std::string> answer) override {
    std::vector<SavedGame> games;
    if (SignedIn())
      for (std::string& name : KeyFiles::List("cloud")) games.push_back({std::move(name)});
    Answers::Send(std::move(answer), std::move(games), Refusal());
  }

  void Open(std::string name, ResolveConflict, Callback<SavedGame, std::string> answer) override {
    Answers::Send(std::move(answer), SavedGame{std::move(name)}, Refusal());
  }

  void Read(const SavedGame& game, Callback<std::string, std::string> answer) override {
    std::optional<std::string> text;
    std::string error = Try([&] { text = KeyFiles::Load(PathOf(game.Name)); });
    if (!text && error.empty()) error = "the slot can't be read";
    Answers::Send(std::move(answer), std::move(text).value_or(""), std::move(error));
  }

  void Write(const SavedGame& game, std::string text, Callback<std::string> answer) override {
    Answers::Send(std::move(answer), Try([&] { KeyFiles::Store(PathOf(game.Name), std::move(text)); }));
  }

 private:
  std::string Refusal() const { return SignedIn() ? "" : "not signed in"; }
  // Answers what went wrong, or an empty text.
  template <class Action>
  std::string Try(Action action) const {
    if (!SignedIn()) return Refusal();
    try {
      action();
      return "";
    } catch (const FileError& error) {
      return error.what();
    }
  }
  Referable life_;
};

}  // namespace

std::unique_ptr<CloudSaves> CloudFolder() {
  return std::make_unique<SavesInFolder>();
}

}  // namespace engine
