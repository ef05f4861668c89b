#pragma once

#include <chrono>
#include <functional>
#include <future>
#include <tuple>
#include <utility>

#include "engine/scene/Callback.h"

namespace engine {

// The way back from the device: its services answer on the game's thread, and never before the next frame.
class Answers {
 public:
  template <class... Args>
  static void Send(Callback<Args...> answer, std::type_identity_t<Args>... args) {
    Wait([answer = std::move(answer), args = std::make_tuple(std::move(args)...)] {
      std::apply(answer, args);
      return true;
    });
  }

  // Answers with what `work` comes to, which runs beside the game and must not touch it.
  template <class Result>
  static void SendFrom(std::function<Result()> work, Callback<Result> answer) {
    Wait([future = std::async(std::launch::async, std::move(work)).share(), answer = std::move(answer)] {
      if (!WaitForWork && future.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
      answer(future.get());
      return true;
    });
  }

  // Where the clock is fixed, a frame waits for the work begun before it: the same play takes the same
  // course.
  static inline bool WaitForWork = false;

  // Starts a frame with the answers that are there.
  static void Deliver();

 private:
  // `deliver` is tried once a frame until it answers true.
  static void Wait(std::function<bool()> deliver);
};

}  // namespace engine
