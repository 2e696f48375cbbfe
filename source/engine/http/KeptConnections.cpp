#include "engine/http/KeptConnections.h"

#include <netinet/in.h>
#include <poll.h>
#include <unistd.h>

namespace engine {
namespace {

int localPortOf(curl_socket_t socket) {
  sockaddr_in6 address{};  // The port has the same place in an IPv4 address.
  socklen_t size = sizeof(address);
  return getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size) == 0 ? ntohs(address.sin6_port)
                                                                                : -1;
}

bool isSilent(curl_socket_t socket) {
  pollfd watched{socket, POLLIN, 0};
  return poll(&watched, 1, 0) == 0;
}

}  // namespace

void KeptConnections::watch(CURL* transfer) {
  curl_easy_setopt(transfer, CURLOPT_SOCKOPTDATA, this);
  curl_easy_setopt(
      transfer, CURLOPT_SOCKOPTFUNCTION, +[](void* self, curl_socket_t socket, curlsocktype) -> int {
        static_cast<KeptConnections*>(self)->hasServed_[socket] = false;
        return CURL_SOCKOPT_OK;
      });
  curl_easy_setopt(transfer, CURLOPT_CLOSESOCKETDATA, this);
  curl_easy_setopt(
      transfer, CURLOPT_CLOSESOCKETFUNCTION, +[](void* self, curl_socket_t socket) {
        static_cast<KeptConnections*>(self)->hasServed_.erase(socket);
        return close(socket);
      });
}

// A new connection need not be silent: after the TLS handshake a server sends its session tickets.
bool KeptConnections::isClean(int localPort) {
  bool isClean = true;
  for (auto& [socket, hasServed] : hasServed_)
    if (localPortOf(socket) == localPort && std::exchange(hasServed, true) && !isSilent(socket))
      isClean = false;
  return isClean;
}

}  // namespace engine
