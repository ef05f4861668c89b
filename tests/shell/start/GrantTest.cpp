/*
 * Offers grants to the player and counts the letters that come of them. The fixture replaces the
 * device's Http with a Store that answers from memory; one test uses a real local server instead.
 * Ask sets the answer and runs the same MaybeGrant that the start runs. Operator signs a grant for
 * one player id, and a grant is accepted only if its content and that id still fit the signature.
 */
#include <algorithm>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "GameFixture.h"
#include "engine/device/DesktopForms.h"
#include "engine/device/Device.h"
#include "engine/device/Server.h"
#include "engine/store/Json.h"
#include "missions/Operator.h"
#include "missions/records/MessageBase.h"
#include "session/start/Initialiser.h"

namespace omnira {
namespace {

// Serves one text to everybody and notes what was asked for.
class Store final : public Http {
 public:
  // Answers within the call itself, so the result is there when MaybeGrant returns.
  void Get(const std::string& address, const HttpLimits&, Callback<HttpAnswer> answer) override {
    Asked.push_back(address);
    answer(Answer);
  }

  std::vector<std::string> Asked;
  HttpAnswer Answer{.Status = 200, .Body = "[]"};
};

class GrantTest : public GameFixture {
 protected:
  GrantTest() {
    Open("before-reset");
    auto store = std::make_unique<Store>();
    // The device owns the store from the next line on. This pointer is good only until Http is
    // replaced, as the restart test does.
    TheStore = store.get();
    Device::Forms().Http = std::move(store);
    Configuration::Get().MotdStoreBaseUrl = "https://store.example/gifts";
  }

  // Asks the store, as each start does.
  void Ask(const std::vector<MotdGrant>& grants) {
    TheStore->Answer.Body = ToJson(grants);
    Initialiser::Get()->MaybeGrant();
    Frames(1);
  }
  static int Letters() { return int(Data().ActiveMessages.size()); }

  const Operator TheOperator;
  Store* TheStore;
};

TEST_F(GrantTest, AreAskedForFromTheTwentiethCastOn) {
  // Each character that would change the path is escaped: the slash becomes %2F, the question mark
  // %3F and the space %20. The id thus stays a single file name below the base address.
  Data().id = "../1?a b";
  Data().LifetimeCasts = 19;
  Ask({});
  EXPECT_TRUE(TheStore->Asked.empty());
  Data().LifetimeCasts = 20;
  Ask({});
  EXPECT_EQ(TheStore->Asked, std::vector<std::string>{"https://store.example/gifts/..%2F1%3Fa%20b.json"});

  Configuration::Get().GrantPublicKey = "";
  Ask({});
  EXPECT_EQ(TheStore->Asked.size(), 1u) << "without a key none could be accepted";
}

TEST_F(GrantTest, ComeOnceAndFromTheOperatorAlone) {
  const MotdGrant winter = TheOperator.Sign({.id = "winter", .GT = 1, .GV = 20}, Data().id);
  MotdGrant forged = TheOperator.Sign({.id = "summer", .GT = 1, .GV = 20}, Data().id);
  // Changed after signing, so the signature no longer fits the value.
  forged.GV = 2000;
  const int before = Letters();
  // The same grant twice in one answer still makes one letter, and asking again adds none.
  Ask({winter, forged, winter});
  EXPECT_EQ(Letters(), before + 1);
  EXPECT_TRUE(ThePlayer::Get()->HasProcessedMotd("winter"));
  EXPECT_FALSE(ThePlayer::Get()->HasProcessedMotd("summer")) << "the real one may still come";
  Ask({winter});
  EXPECT_EQ(Letters(), before + 1);
}

TEST_F(GrantTest, OnlyTheSignedOneOfAServerArrivesAndNotAgainAfterARestart) {
  const MotdGrant gift = TheOperator.Sign({.id = "gift", .message = "Enjoy", .GT = 1, .GV = 20}, Data().id);
  const MotdGrant bare{.id = "bare", .GT = 1, .GV = 20};
  const MotdGrant strangers = TheOperator.Sign({.id = "strangers", .GT = 1, .GV = 20}, "somebody else");
  MotdGrant altered = TheOperator.Sign({.id = "altered", .GT = 1, .GV = 20}, Data().id);
  // Here the type is changed after signing, where the test above changes the value.
  altered.GT = 2;
  const std::string document = ToJson(std::vector{bare, altered, gift, strangers, gift});

  for (int start = 0; start < 2; ++start) {
    // Gives no length, so the body ends where the connection closes.
    const Server store("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n" + document);
    Configuration::Get().MotdStoreBaseUrl = store.Site;
    Device::Forms().Http = OnlineHttp("http");
    Initialiser::Get()->MaybeGrant();
    Frames(2);
    // Loads the player from the save. In the second round the gift is offered to one who already
    // has it, and the count must still be 1.
    Reopen();
    const auto isGift = [](const auto& letter) { return letter->UpperText == "Enjoy"; };
    EXPECT_EQ(std::ranges::count_if(Data().ActiveMessages, isGift), 1);
    for (const char* id : {"bare", "altered", "strangers"})
      EXPECT_FALSE(ThePlayer::Get()->HasProcessedMotd(id));
  }
}

// Nothing, a web page, an object where a list belongs and a list that breaks off: none may throw
// or bring a letter, nor may a failed connection.
TEST_F(GrantTest, AnAnswerOfAnotherKindIsNoGift) {
  const int before = Letters();
  for (const char* body : {"", "<html>Not found</html>", "{\"id\": 3}", "[{\"id\":"}) {
    TheStore->Answer.Body = body;
    Initialiser::Get()->MaybeGrant();
  }
  TheStore->Answer = {.NetworkError = "offline"};
  Initialiser::Get()->MaybeGrant();
  EXPECT_EQ(Letters(), before);
}

}  // namespace
}  // namespace omnira
