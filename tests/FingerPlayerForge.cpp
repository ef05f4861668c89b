#include <algorithm>

#include "FingerPlayer.h"
#include "engine/input/Input.h"
#include "foundation/Texts.h"

// The player at the forge: identifies all, sockets the best, improves those, tries its luck with the spare
// ones and gives up the rest.
namespace omnira {
namespace {

constexpr int MostRisk = 15;  // percent

// The slots that hold a focus.
std::vector<Ref<SceneObject>> FilledIn(SceneObject& screen, std::string_view row) {
  std::vector<Ref<SceneObject>> slots;
  if (SceneObject* parent = Eyes::Find(screen, row))
    for (const Ref<SceneObject>& focus : Eyes::FindAll(*parent, "Fronter")) slots.push_back(focus->Parent());
  return slots;
}

// "Unstable - 14% chance to Shatter" ends the hint, if there is a risk.
double RiskIn(const std::string& hint) {
  return Contains(hint, "Shatter") ? Eyes::Amount(hint.substr(hint.rfind(" - "))) : 0;
}

}  // namespace

bool FingerPlayer::Forge(SceneObject& screen) {
  constexpr std::size_t FocusesKept = 2;
  const auto socketed = FilledIn(screen, "SocketParent"), spare = FilledIn(screen, "InventoryParent");
  const int round = presses_[screen.Name + "/tries to leave"];  // the lesson keeps it here
  const auto isUntried = [&](const SceneObject& slot, const char* work) {
    return presses_[slot.Name + work + std::to_string(round)]++ == 0;
  };
  for (const auto* slots : {&spare, &socketed})
    for (const auto& slot : *slots)
      if (Eyes::Find(*slot, "Unknown") && isUntried(*slot, "identify") &&
          DropIntoWell(screen, *slot, {"Identify"}))
        return true;
  for (const auto& slot : spare)
    if (!Eyes::Find(*slot, "Unknown") && isUntried(*slot, "socket") && DropOntoSocket(screen, *slot))
      return true;
  for (const char* work : {"Excise", "Twist"}) {
    for (const auto& slot : spare) {
      if (run_.Done.contains(work) || !isUntried(*slot, work) || !DropIntoWell(screen, *slot, {work}))
        continue;
      run_.Done.insert(work);
      return true;
    }
  }
  for (std::size_t i = FocusesKept; i < spare.size(); ++i)
    if (isUntried(*spare[i], "sacrifice") && DropIntoWell(screen, *spare[i], {"Sacrifice"})) return true;
  return std::ranges::any_of(socketed, [&](const auto& slot) {
    return isUntried(*slot, "improve") && DropIntoWell(screen, *slot, {"Imbue", "Elevate", "Sync"});
  });
}

bool FingerPlayer::Hold(SceneObject& slot) {
  SceneObject* focus = Eyes::Find(slot, "Fronter");
  if (!focus || !finger_.Reaches(*focus)) return false;
  Input::PressPointer();
  finger_.Wait(0.3);
  return true;
}

// The socket that takes it grows.
FingerPlayer::FocusReport FingerPlayer::Study(SceneObject& screen, SceneObject& slot) {
  if (!Hold(slot)) return {};
  SceneObject* stars = Eyes::Find(screen, "InspectingItemStartTrack");
  FocusReport report{{int(std::ranges::count(Eyes::WordsOn(screen, "InspectingItemDescription"), '\n')),
                      stars ? int(Eyes::FindAll(*stars, "Star").size()) : 0}};
  for (const auto& socket : Eyes::Find(screen, "SocketParent")->Children())
    if (socket->LocalScale().X > 1.1f && !Eyes::Find(*socket, "LockParent") &&
        !Eyes::Find(screen, "LevelReq"))
      report.Socket = socket.get();
  finger_.Release();
  Idle(0.15);
  return report;
}

// Where no well offers one of the works for the dust it has, or the risk is too high, it puts the focus back.
bool FingerPlayer::DropIntoWell(SceneObject& screen, SceneObject& slot,
                                const std::vector<std::string_view>& works) {
  if (!Hold(slot)) return false;
  const Vec2 start = Input::Pointer();
  bool isDropped = false;
  for (const Ref<SceneObject>& name : Eyes::FindAll(screen, "OpName")) {
    SceneObject& well = *name->Parent();
    const std::string price = Eyes::WordsOn(well, "OpCost");
    const bool isAffordable =
        Contains(price, "+") || Eyes::Amount(price) <= Eyes::AmountOn(screen, "OwnedDustText");
    if (!isAffordable || std::ranges::count(works, Eyes::Words(*name)) == 0) continue;
    MoveTo(well);
    isDropped = RiskIn(Eyes::WordsOn(screen, "InspectingItemDescription")) <= MostRisk;
    if (!isDropped) MoveTo(start);
    break;
  }
  finger_.Release();
  Idle(isDropped ? 2 : 0.3);
  return isDropped;
}

bool FingerPlayer::DropOntoSocket(SceneObject& screen, SceneObject& slot) {
  const FocusReport focus = Study(screen, slot);
  if (!focus.Socket) return false;
  if (Eyes::Find(*focus.Socket, "Fronter") && Study(screen, *focus.Socket).Worth >= focus.Worth) return false;
  if (!Hold(slot)) return false;
  MoveTo(*focus.Socket);
  finger_.Release();
  Idle(0.6);
  return true;
}

}  // namespace omnira
