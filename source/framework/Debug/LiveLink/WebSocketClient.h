#pragma once
#include "engine/time/Duration.h"
#include "framework/Debug/LiveLink/TcpConnection.h"
#include "framework/Debug/LiveLink/WebSocketMessage.h"
#include "framework/IDisposable.h"

namespace Aldoran::Debug::LiveLink::ServerWebSocket {

// Either end of a WebSocket, over a connection that is open already. WebSocketServer hands out its own ends; the
// other end calls ClientHandshakeAsync() first.
//
// It does one thing at a time: while a message is awaited, a send waits for its turn. What doesn't get so far
// before its time-out gives none or false; without a time-out that is a day. A connection that breaks fails the
// task, and so does a peer that doesn't keep to the protocol; that also ends the connection.
class WebSocketClient final : public Service, public IDisposable {
 public:
  using TimeOut = std::optional<Duration>;

  explicit WebSocketClient(Socket connected) : _connection(std::move(connected)) {}

  bool IsConnected() const { return _connection.IsOpen(); }

  // One of them, once. A failure ends the connection. The host and port are only named to the server.
  Task<> ClientHandshakeAsync(std::string host, int port, std::stop_token stop = {});
  Task<> ServerHandshakeAsync(std::stop_token stop = {});

  // A ping comes without its data, and is answered already. After a ConnectionClose the connection has ended.
  Task<std::optional<WebSocketMessage>> ReadMessageAsync(TimeOut timeOut = {}, std::stop_token stop = {});
  Task<bool> SendMessageAsync(std::string data, WebSocketMessageType type, TimeOut timeOut = {},
                              std::stop_token stop = {});

  // Skips what is no text. None also when the peer ends the connection.
  Task<std::optional<std::string>> ReadStringAsync(TimeOut timeOut = {}, std::stop_token stop = {});
  Task<> SendStringAsync(std::string text, TimeOut timeOut = {}, std::stop_token stop = {});

  void Close() { _connection.Close(); }
  void Dispose() override { Close(); }

 private:
  // Deadlines are times of Loop::exactRealTime().
  Task<bool> WaitForTurn(double deadline, std::stop_token stop);
  Task<bool> WaitForBytes(double deadline, std::stop_token stop);
  Task<std::optional<WebSocketMessage>> ReadNext(double deadline, std::stop_token stop);
  Task<> Write(std::string bytes, double deadline, std::stop_token stop);

  void StartHandshake(bool isClient);
  std::optional<WebSocketMessage> TakeNext();
  std::string MakeFrame(WebSocketMessageType type, std::string data) const;

  TcpConnection _connection;
  std::string _received;  // Bytes that belong to no finished message yet.
  bool _hasHandshake = false;
  bool _isClient = false;  // Clients mask what they send, servers don't.
  bool _isOperating = false;
  // Of the message that continuations belong to.
  WebSocketMessageType _begunType = WebSocketMessageType::Text;
};

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
