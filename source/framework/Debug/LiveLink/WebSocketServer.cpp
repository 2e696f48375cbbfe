#include "framework/Debug/LiveLink/WebSocketServer.h"

#include <netdb.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>

namespace Aldoran::Debug::LiveLink::ServerWebSocket {

void WebSocketServer::Start() {
  const addrinfo hints{.ai_flags = AI_NUMERICHOST | AI_NUMERICSERV, .ai_socktype = SOCK_STREAM};
  addrinfo* found = nullptr;
  if (getaddrinfo(_address.c_str(), std::to_string(_port).c_str(), &hints, &found) != 0)
    throw IoError("\"" + _address + "\" is no address with a port");
  const std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> address(found, freeaddrinfo);

  Socket listener(socket(address->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
  const int yes = 1;  // or connections that have ended keep the port for another minute
  setsockopt(listener.handle(), SOL_SOCKET, SO_REUSEADDR, &yes, sizeof(yes));
  sockaddr_storage used{};
  socklen_t size = sizeof(used);
  if (bind(listener.handle(), address->ai_addr, address->ai_addrlen) != 0 ||
      listen(listener.handle(), SOMAXCONN) != 0 ||
      getsockname(listener.handle(), reinterpret_cast<sockaddr*>(&used), &size) != 0)
    throw IoError("the live link can't listen at " + _address);
  // The port stands at the same place in both kinds of address.
  _port = ntohs(reinterpret_cast<const sockaddr_in&>(used).sin_port);
  _listener = std::move(listener);
}

bool WebSocketServer::Pending() const {
  if (!_listener) return false;
  pollfd state{_listener->handle(), POLLIN, 0};
  return poll(&state, 1, 0) > 0;
}

Task<std::shared_ptr<WebSocketClient>> WebSocketServer::AcceptClientAsync(std::stop_token stop) {
  int client = -1;
  while (client < 0) {
    if (!_listener) throw StateError("the live link has not started");
    client = accept4(_listener->handle(), nullptr, nullptr, SOCK_CLOEXEC);
    if (client < 0) co_await delay(30, stop);
  }
  const auto accepted = std::make_shared<WebSocketClient>(Socket(client));
  const Task<> handshake = accepted->ServerHandshakeAsync(stop);
  co_await handshake.settled();
  if (handshake.status() == TaskStatus::Cancelled) throw TaskCancelled();
  if (handshake.error()) logWarning("Handshake failed: " + errorText(handshake.error()));
  co_return accepted;
}

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
