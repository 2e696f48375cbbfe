#pragma once
#include "engine/http/Socket.h"

namespace Aldoran::Debug::LiveLink::ServerWebSocket {

// A connection to another program. No call blocks.
class TcpConnection {
 public:
  explicit TcpConnection(Socket connected);

  bool IsOpen() const { return _socket.has_value(); }
  void Close() { _socket.reset(); }

  // Appends what has arrived. Closes the connection when the peer has closed it.
  void ReceiveTo(std::string& received);
  // Returns how many bytes were sent. Throws IoError when the connection can't be used.
  std::size_t Send(std::string_view bytes);

 private:
  std::optional<Socket> _socket;
};

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
