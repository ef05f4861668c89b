/*
 * Sends real requests over HTTP to a Server on this machine and checks what comes back. An answer
 * with an error status still counts as an answer, with status and body; NetworkError is for
 * requests that got no usable one.
 */
#include "engine/EngineFixture.h"
#include "engine/device/DesktopForms.h"
#include "engine/device/Http.h"
#include "engine/device/Server.h"

namespace engine {
namespace {

class HttpTest : public EngineFixture {
 protected:
  // Checks that the answer is not given inside the call, then runs the one frame that must deliver
  // it. If none came, value() throws and the test fails.
  HttpAnswer Get(const std::string& address, const HttpLimits& limits = {}, const char* protocols = "http") {
    const std::unique_ptr<Http> http = OnlineHttp(protocols);
    std::optional<HttpAnswer> answer;
    http->Get(address, limits, {&player_, [&](const HttpAnswer& given) { answer = given; }});
    EXPECT_FALSE(answer);
    Frames(1);
    return answer.value();
  }
  Referable player_;
};

TEST_F(HttpTest, AnErrorOfTheServerIsAnAnswer) {
  Server server("HTTP/1.1 404 Not Found\r\nContent-Length: 6\r\nConnection: close\r\n\r\nnobody");
  const HttpAnswer answer = Get(server.Address);
  EXPECT_EQ(answer.NetworkError, "");
  EXPECT_EQ(answer.Status, 404);
  EXPECT_EQ(answer.Body, "nobody");
}

TEST_F(HttpTest, APieceOfAnAddressStaysOnePiece) {
  EXPECT_EQ(EscapeForAddress("0a1b-ss"), "0a1b-ss");
  // Letters, digits, dots and hyphens stay. The two UTF-8 bytes of "ä" are escaped one by one, as
  // %C3%A4.
  EXPECT_EQ(EscapeForAddress("../x?y=z#\xC3\xA4 "), "..%2Fx%3Fy%3Dz%23%C3%A4%20");
  EXPECT_EQ(EscapeForAddress(""), "");
}

TEST_F(HttpTest, TooLongTooSlowAndUnsafeAreNetworkErrors) {
  Server talker("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n" + std::string(5000, 'x'));
  // The body has 5000 bytes, one more than allowed.
  EXPECT_EQ(Get(talker.Address, {.Bytes = 4999}).NetworkError, "the answer is too long");
  // An empty text means no thread accepts the connection, so only the time limit can end the
  // request.
  Server sleeper("");
  EXPECT_NE(Get(sleeper.Address, {.Seconds = 0.05}).NetworkError, "");
  EXPECT_NE(Get(sleeper.Address, {}, "https").NetworkError, "");
}

}  // namespace
}  // namespace engine
