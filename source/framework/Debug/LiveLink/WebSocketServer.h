#pragma once
#include "framework/Debug/LiveLink/WebSocketClient.h"

namespace Aldoran::Debug::LiveLink::ServerWebSocket {

// Lets tools on other machines inspect a running game. Nothing in this build starts one.
//
//   const auto server = std::make_shared<WebSocketServer>("127.0.0.1", 9000);
//   server->Start();
//   const auto client = co_await server->AcceptClientAsync();
//   while (const auto question = co_await client->ReadStringAsync()) …
class WebSocketServer final : public Service {
 public:
  // The address is one of this machine's, IPv4 or IPv6, at which clients can reach it. Port 0 uses any free
  // port.
  WebSocketServer(std::string localAddress, int port) : _address(std::move(localAddress)), _port(port) {}

  void Start();  // Throws IoError when the address can't be used.
  void Stop() { _listener.reset(); }

  int GetPort() const { return _port; }  // The port that is really used, once the server has started.
  bool Pending() const;                  // Whether a client waits to be accepted.

  // Waits for the next client. If its handshake fails, it is returned disconnected.
  Task<std::shared_ptr<WebSocketClient>> AcceptClientAsync(std::stop_token stop = {});

 private:
  std::string _address;
  int _port;
  std::optional<Socket> _listener;  // Absent until the server has started.
};

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
