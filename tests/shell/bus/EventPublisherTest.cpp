/*
 * Checks actions that EventPublisher runs once for an event named by a text. Actions and the
 * AllOneshots listener write into the same list, Heard, so its order tells who ran when. An action
 * is registered first, runs at the next firing of its event and is then used up.
 */
#include <gtest/gtest.h>
#include <stdexcept>

#include "engine/EngineFixture.h"
#include "engine/scene/SceneObject.h"
#include "shell/bus/EventPublisher.h"

namespace omnira {

using Texts = std::vector<std::string>;

class EventPublisherTest : public EngineFixture {
 protected:
  EventPublisher& Publisher = SceneObject::Create("Events").Add<EventPublisher>();
  // Only the owner named in the callbacks; no event is fired on it.
  EventPublisher& Listener = SceneObject::Create("Listener").Add<EventPublisher>();
  Texts Heard;

  // The callback keeps the pointer and not a copy of the text, so the word must outlive it, as a
  // literal does.
  Callback<> Say(const char* word) {
    return {&Listener, [this, word] { Heard.push_back(word); }};
  }
};

TEST_F(EventPublisherTest, ARegisteredActionRunsOnceAfterTheListeners) {
  Publisher.AllOneshots.Add({&Listener, [this](std::string_view event) { Heard.emplace_back(event); }});
  Publisher.RegisterOneshotForStringEvent("PrestretchBegin", Say("stop"));
  // Registering the same word again is no mistake: both actions are kept, and "stop" is heard
  // twice.
  Publisher.RegisterOneshotForStringEvent("PrestretchBegin", Say("stop"));
  Publisher.RegisterOneshotForStringEvent("FullExtensionBegin", Say("launched"));

  Publisher.FireStringEvent("PrestretchBegin");
  // An event without actions is still told to the AllOneshots listener.
  Publisher.FireStringEvent("PrestretchAborted");
  // The second firing adds the event's name but no further "stop".
  Publisher.FireStringEvent("PrestretchBegin");
  Publisher.FireStringEvent("FullExtensionBegin");
  EXPECT_EQ(Heard, (Texts{"PrestretchBegin", "stop", "stop", "PrestretchAborted", "PrestretchBegin",
                          "FullExtensionBegin", "launched"}));
}

TEST_F(EventPublisherTest, AnActionForTheEventThatRunsItWaitsForTheNextOne) {
  Publisher.RegisterOneshotForStringEvent(
      "EggHatched",
      {&Listener, [this] { Publisher.RegisterOneshotForStringEvent("EggHatched", Say("next")); }});
  // The running action adds another for the same event. That one must not run in this firing, or
  // the list would already hold "next".
  Publisher.FireStringEvent("EggHatched");
  EXPECT_EQ(Heard, Texts{});
  Publisher.FireStringEvent("EggHatched");
  EXPECT_EQ(Heard, Texts{"next"});
}

TEST_F(EventPublisherTest, AnActionThatFailsStopsNobody) {
  ExpectError("no highlighter");
  Publisher.RegisterOneshotForStringEvent("PrestretchBegin",
                                          {&Listener, [] { throw std::runtime_error("no highlighter"); }});
  Publisher.RegisterOneshotForStringEvent("PrestretchBegin", Say("still here"));
  Publisher.FireStringEvent("PrestretchBegin");
  // The first firing reached "still here" despite the exception before it. This one adds nothing,
  // so the failure did not leave that action behind for another run.
  Publisher.FireStringEvent("PrestretchBegin");
  EXPECT_EQ(Heard, Texts{"still here"});
}

}  // namespace omnira
