#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Callback.h"

namespace engine {

// A named slot in the cloud.
struct SavedGame {
  std::string Name;
};

// Two devices wrote one slot: which text stays?
enum class SavedVersion { Local, Remote };
using ResolveConflict = std::function<SavedVersion(std::string_view local, std::string_view remote)>;

// Texts that the player's account keeps for all devices. A slot is opened before it is read or written;
// opening one that isn't there makes it. Every answer ends with an error text, empty if all went well.
class CloudSaves {
 public:
  Event<> SignInSucceeded, SignInFailed;

  virtual ~CloudSaves() = default;
  virtual bool SignedIn() const = 0;
  virtual void SignIn() = 0;
  virtual void SignOut() = 0;

  virtual void FetchAll(Callback<std::vector<SavedGame>, std::string> answer) = 0;
  virtual void Open(std::string name, ResolveConflict resolve, Callback<SavedGame, std::string> answer) = 0;
  virtual void Read(const SavedGame& game, Callback<std::string, std::string> answer) = 0;
  virtual void Write(const SavedGame& game, std::string text, Callback<std::string> answer) = 0;
};

}  // namespace engine
