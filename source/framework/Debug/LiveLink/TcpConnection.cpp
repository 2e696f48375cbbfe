#include "framework/Debug/LiveLink/TcpConnection.h"

#include <fcntl.h>
#include <sys/socket.h>

namespace Aldoran::Debug::LiveLink::ServerWebSocket {

static bool MustWait(ssize_t result) { return result < 0 && (errno == EAGAIN || errno == EINTR); }

TcpConnection::TcpConnection(Socket connected) : _socket(std::move(connected)) {
  fcntl(_socket->handle(), F_SETFL, fcntl(_socket->handle(), F_GETFL) | O_NONBLOCK);
}

void TcpConnection::ReceiveTo(std::string& received) {
  if (!IsOpen()) return;
  std::array<char, 65'536> part;
  const ssize_t size = recv(_socket->handle(), part.data(), part.size(), 0);
  if (size > 0)
    received.append(part.data(), static_cast<std::size_t>(size));
  else if (!MustWait(size))
    Close();
}

std::size_t TcpConnection::Send(std::string_view bytes) {
  if (IsOpen()) {
    const ssize_t size = send(_socket->handle(), bytes.data(), bytes.size(), MSG_NOSIGNAL);
    if (size >= 0) return static_cast<std::size_t>(size);
    if (MustWait(size)) return 0;
    Close();
  }
  throw IoError("the connection has ended");
}

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
