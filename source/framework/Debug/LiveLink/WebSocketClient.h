#pragma once
#include "engine/time/Duration.h"
#include "framework/Debug/LiveLink/TcpConnection.h"
#include "framework/Debug/LiveLink/WebSocketMessage.h"
#include "framework/IDisposable.h"

namespace Aldoran::Debug::LiveLink::ServerWebSocket {

// One end of a WebSocket, on a connection that is open already. WebSocketServer creates its own ends; the
// other end has to call ClientHandshakeAsync() first.
//
// It does one thing at a time: while it waits for a message, a send waits for its turn. When the time-out
// passes first, the result is nullopt or false; the default time-out is a day. When the connection breaks, or
// the peer violates the protocol, the task fails and the connection ends.
class WebSocketClient final : public Service, public IDisposable {
 public:
  using TimeOut = std::optional<Duration>;

  explicit WebSocketClient(Socket connected) : _connection(std::move(connected)) {}

  bool IsConnected() const { return _connection.IsOpen(); }

  // Call it once, on the client's end only. A failure ends the connection. The host and the port are only
  // sent to the server.
  Task<> ClientHandshakeAsync(std::string host, int port, std::stop_token stop = {});
  Task<> ServerHandshakeAsync(std::stop_token stop = {});

  // A ping is returned without its data, and has been answered already. After a ConnectionClose the
  // connection has ended.
  Task<std::optional<WebSocketMessage>> ReadMessageAsync(TimeOut timeOut = {}, std::stop_token stop = {});
  Task<bool> SendMessageAsync(std::string data, WebSocketMessageType type, TimeOut timeOut = {},
                              std::stop_token stop = {});

  // Skips messages that are no text. Also returns nullopt when the peer ends the connection.
  Task<std::optional<std::string>> ReadStringAsync(TimeOut timeOut = {}, std::stop_token stop = {});
  Task<> SendStringAsync(std::string text, TimeOut timeOut = {}, std::stop_token stop = {});

  void Close() { _connection.Close(); }
  void Dispose() override { Close(); }

 private:
  // Deadlines are compared with Loop::exactRealTime().
  Task<bool> WaitForTurn(double deadline, std::stop_token stop);
  Task<bool> WaitForBytes(double deadline, std::stop_token stop);
  Task<std::optional<WebSocketMessage>> ReadNext(double deadline, std::stop_token stop);
  Task<> Write(std::string bytes, double deadline, std::stop_token stop);

  void StartHandshake(bool isClient);
  std::optional<WebSocketMessage> TakeNext();
  std::string MakeFrame(WebSocketMessageType type, std::string data) const;

  TcpConnection _connection;
  std::string _received;  // Bytes of a message that is not complete yet.
  bool _hasHandshake = false;
  bool _isClient = false;  // Clients mask what they send, servers don't.
  bool _isOperating = false;
  // The type of the message to which continuations belong.
  WebSocketMessageType _begunType = WebSocketMessageType::Text;
};

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
