#pragma once

namespace engine {

class Referable;

// Logs the exception that is being handled, with its owner's class and object.
void LogCaught(const Referable* owner);
// For what runs every frame: a message is logged once and from then on counted.
void LogCaughtOnce(const Referable* owner);
// Forgets the counts; each message that came again gets one line.
void LogRepeatedErrors();

// Runs `call` and logs what it throws: one failure never stops its neighbours or the frame. Answers whether
// it went well.
template <class Call>
bool RunGuarded(const Referable* owner, Call&& call) {
  try {
    call();
    return true;
  } catch (...) {
    LogCaught(owner);
    return false;
  }
}

template <class Call>
bool RunGuarded(Call&& call) {
  return RunGuarded(nullptr, call);
}

template <class Call>
void RunGuardedEachFrame(const Referable* owner, Call&& call) {
  try {
    call();
  } catch (...) {
    LogCaughtOnce(owner);
  }
}

}  // namespace engine
