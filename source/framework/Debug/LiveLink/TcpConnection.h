#pragma once
#include "engine/http/Socket.h"

namespace Aldoran::Debug::LiveLink::ServerWebSocket {

// A connection to another program. No call waits.
class TcpConnection {
 public:
  explicit TcpConnection(Socket connected);

  bool IsOpen() const { return _socket.has_value(); }
  void Close() { _socket.reset(); }

  void ReceiveTo(std::string& received);  // Appends what has arrived. Closes when the peer has closed.
  // How many of them went out; throws IoError when it can't be used.
  std::size_t Send(std::string_view bytes);

 private:
  std::optional<Socket> _socket;
};

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
