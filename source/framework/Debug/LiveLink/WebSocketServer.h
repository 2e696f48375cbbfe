#pragma once
#include "framework/Debug/LiveLink/WebSocketClient.h"

namespace Aldoran::Debug::LiveLink::ServerWebSocket {

// Lets tools on other machines look into a running game. Nothing starts one in this build.
//
//   const auto server = std::make_shared<WebSocketServer>("127.0.0.1", 9000);
//   server->Start();
//   const auto client = co_await server->AcceptClientAsync();
//   while (const auto question = co_await client->ReadStringAsync()) …
class WebSocketServer final : public Service {
 public:
  // The address of this machine, IPv4 or IPv6, that it shall be reached by. Port 0: any free one.
  WebSocketServer(std::string localAddress, int port) : _address(std::move(localAddress)), _port(port) {}

  void Start();  // Throws IoError when the address can't be used.
  void Stop() { _listener.reset(); }

  int GetPort() const { return _port; }  // The real one once it has started.
  bool Pending() const;                  // Somebody waits to be accepted.

  // The next one who comes. When its handshake fails it isn't connected any more.
  Task<std::shared_ptr<WebSocketClient>> AcceptClientAsync(std::stop_token stop = {});

 private:
  std::string _address;
  int _port;
  std::optional<Socket> _listener;  // While it has started.
};

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
