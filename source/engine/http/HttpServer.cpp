/*
 * Serves local clients from one thread that sleeps in poll() until a socket is ready, a
 * connection's deadline comes or the destructor signals the end. Each round builds the poll list
 * anew, advances the connections that have something to do, drops those that are finished and then
 * accepts a new client.
 */
#include "engine/http/HttpServer.h"

#include <fmt/format.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>

#include "engine/http/ServerConnection.h"

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

// Returns -1, which means no limit, when no connection has a deadline. A deadline that has passed
// gives 0.
int pollTimeout(const std::vector<ServerConnection>& connections) {
  Clock::time_point next = Clock::time_point::max();
  for (const ServerConnection& connection : connections) next = std::min(next, connection.wakeAt());
  if (next == Clock::time_point::max()) return -1;
  // Rounded up: 0.4 milliseconds left become 1. Rounding down would give 0 and keep the thread
  // spinning until the deadline.
  const auto left = std::chrono::ceil<std::chrono::milliseconds>(next - Clock::now()).count();
  return static_cast<int>(std::clamp<decltype(left)>(left, 0, 60'000));
}

}  // namespace

HttpServer::HttpServer(ServerHandler handler, std::size_t largestBody)
    : handler_(std::move(handler)),
      largestBody_(largestBody),
      listener_(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0)),
      stop_(eventfd(0, EFD_CLOEXEC)) {
  // The port stays 0, so the system picks a free one, which getsockname() then writes into the
  // address.
  sockaddr_in address{.sin_family = AF_INET, .sin_addr = {.s_addr = htonl(INADDR_LOOPBACK)}};
  socklen_t size = sizeof(address);
  auto* plain = reinterpret_cast<sockaddr*>(&address);
  if (bind(listener_.handle(), plain, size) != 0 || listen(listener_.handle(), SOMAXCONN) != 0 ||
      getsockname(listener_.handle(), plain, &size) != 0) {
    throw IoError("the local HTTP server can't listen");
  }
  url_ = fmt::format("http://127.0.0.1:{}", ntohs(address.sin_port));
  thread_ = std::thread([this] { run(); });
}

HttpServer::~HttpServer() {
  // The counter is never read back, so the signal holds even if the thread is busy and polls only
  // later.
  eventfd_write(stop_.handle(), 1);
  thread_.join();
}

void HttpServer::run() {
  std::vector<ServerConnection> connections;
  std::vector<pollfd> sockets;
  while (true) {
    sockets = {{stop_.handle(), POLLIN, 0}, {listener_.handle(), POLLIN, 0}};
    for (const ServerConnection& one : connections) sockets.push_back({one.socket(), one.waitsFor(), 0});
    poll(sockets.data(), sockets.size(), pollTimeout(connections));
    if (sockets[0].revents) return;

    const auto now = Clock::now();
    // The first two entries are the stop signal and the listener. The connections follow in their
    // own order, so the index must move on for each one, even for those that are dropped.
    std::size_t index = 2;
    std::erase_if(connections, [&](ServerConnection& one) {
      const short events = sockets[index++].revents;
      if (events & (POLLERR | POLLHUP)) return true;
      return (events || one.wakeAt() <= now) && !one.advance(now);
    });
    // Accepted only after the loop above, because a new connection has no entry in sockets yet.
    // Further clients keep the listener readable, so the next poll returns at once.
    if (sockets[1].revents) {
      const int client = accept4(listener_.handle(), nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
      if (client >= 0) connections.emplace_back(Socket(client), handler_, largestBody_);
    }
  }
}

}  // namespace engine
