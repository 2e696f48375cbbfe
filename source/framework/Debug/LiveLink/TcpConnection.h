#pragma once
#include "engine/http/Socket.h"

namespace Aldoran::Debug::LiveLink::ServerWebSocket {

// A connection to another program. No call waits.
class TcpConnection {
 public:
  explicit TcpConnection(Socket connected);

  bool IsOpen() const { return _socket.has_value(); }
  void Close() { _socket.reset(); }

  void ReceiveTo(std::string& received);  // appends some of what has come; closes when the peer has
  std::size_t Send(
      std::string_view bytes);  // how many of them went out; throws IoError when it can't be used

 private:
  std::optional<Socket> _socket;
};

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
