/*
 * Listens on a loopback port that the system picks and serves a single connection from a thread of
 * its own. The destructor joins that thread, so a Server with an answer must be asked before it is
 * destroyed, or it waits in accept.
 */
#pragma once

#include <arpa/inet.h>
#include <netinet/in.h>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace engine {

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
    // The port was left at 0 for bind to choose; this reads back the chosen one.
    getsockname(listening_, reinterpret_cast<sockaddr*>(&address), &size);
    Site = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
    Address = Site + "/id.json";
    if (!answer.empty()) thread_ = std::thread(&Server::Answer, this, std::move(answer));
  }
  ~Server() {
    if (thread_.joinable()) thread_.join();
    close(listening_);
  }
  std::string Site, Address;

 private:
  void Answer(const std::string& answer) const {
    const int client = accept(listening_, nullptr, nullptr);
    char request[4096];
    // The client may hang up early, for instance when the answer is too long. MSG_NOSIGNAL makes
    // that a failed send instead of a SIGPIPE that ends the program.
    if (recv(client, request, sizeof request, 0) > 0)
      send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
    shutdown(client, SHUT_WR);
    close(client);
  }
  int listening_ = socket(AF_INET, SOCK_STREAM, 0);
  std::thread thread_;
};

}  // namespace engine
