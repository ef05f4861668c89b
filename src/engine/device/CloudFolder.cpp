#include "engine/device/Answers.h"
#include "engine/device/CloudSaves.h"
#include "engine/device/DesktopForms.h"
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
    auto text = SignedIn() ? KeyFiles::Load(PathOf(game.Name)) : std::nullopt;
    const std::string error = text ? "" : "the slot can't be read";
    Answers::Send(std::move(answer), std::move(text).value_or(""), error);
  }

  void Write(const SavedGame& game, std::string text, Callback<std::string> answer) override {
    const bool written = SignedIn() && KeyFiles::Store(PathOf(game.Name), text);
    Answers::Send(std::move(answer), written ? "" : "the slot can't be written");
  }

 private:
  std::string Refusal() const { return SignedIn() ? "" : "not signed in"; }
  Referable life_;
};

}  // namespace

std::unique_ptr<CloudSaves> CloudFolder() {
  return std::make_unique<SavesInFolder>();
}

}  // namespace engine
