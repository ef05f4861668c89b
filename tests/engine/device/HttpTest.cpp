#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

#include "engine/EngineFixture.h"
#include "engine/device/DesktopForms.h"
#include "engine/device/Http.h"

namespace engine {
namespace {

// Answers one request on this machine with the given text, or never if that is empty.
class Server {
 public:
  explicit Server(std::string answer) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    bind(listening_, reinterpret_cast<sockaddr*>(&address), size);
    listen(listening_, 1);
    getsockname(listening_, reinterpret_cast<sockaddr*>(&address), &size);
    Address = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/id.json";
    if (!answer.empty()) thread_ = std::thread(&Server::Answer, this, std::move(answer));
  }
  ~Server() {
    if (thread_.joinable()) thread_.join();
    close(listening_);
  }
  std::string Address;

 private:
  void Answer(const std::string& answer) const {
    const int client = accept(listening_, nullptr, nullptr);
    char request[4096];
    if (recv(client, request, sizeof request, 0) > 0)
      send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
    shutdown(client, SHUT_WR);
    close(client);
  }
  int listening_ = socket(AF_INET, SOCK_STREAM, 0);
  std::thread thread_;
};

class HttpTest : public EngineFixture {
 protected:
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
  EXPECT_EQ(EscapeForAddress("../x?y=z#\xC3\xA4 "), "..%2Fx%3Fy%3Dz%23%C3%A4%20");
  EXPECT_EQ(EscapeForAddress(""), "");
}

TEST_F(HttpTest, TooLongTooSlowAndUnsafeAreNetworkErrors) {
  Server talker("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n" + std::string(5000, 'x'));
  EXPECT_EQ(Get(talker.Address, {.Bytes = 4999}).NetworkError, "the answer is too long");
  Server sleeper("");
  EXPECT_NE(Get(sleeper.Address, {.Seconds = 0.05}).NetworkError, "");
  EXPECT_NE(Get(sleeper.Address, {}, "https").NetworkError, "");
}

}  // namespace
}  // namespace engine
