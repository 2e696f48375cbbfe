#include "framework/Debug/LiveLink/WebSocketClient.h"

#include "engine/crypto/Base64.h"
#include "engine/crypto/RandomBytes.h"
#include "framework/Debug/LiveLink/WebSocketHandshake.h"

namespace Aldoran::Debug::LiveLink::ServerWebSocket {
namespace {

constexpr double pollDelay = 30;  // milliseconds
constexpr double handshakeSeconds = 10;

double After(WebSocketClient::TimeOut timeOut) {
  return Loop::exactRealTime() + timeOut.value_or(Duration::fromDays(1)).totalSeconds();
}

bool IsPast(double deadline) { return Loop::exactRealTime() >= deadline; }

}  // namespace

Task<> WebSocketClient::ClientHandshakeAsync(std::string host, int port, std::stop_token stop) {
  StartHandshake(true);
  bool isDone = false;
  const OnExit closeFailed{[&] {
    if (!isDone) Close();
  }};
  const double deadline = Loop::exactRealTime() + handshakeSeconds;
  const std::string key = toBase64(randomBytes(16));
  co_await Write(WriteUpgradeRequest(host, port, key), deadline, stop);
  while (!TakeUpgradeAnswer(_received, key))
    if (!co_await WaitForBytes(deadline, stop)) throw IoError("the server doesn't answer");
  isDone = true;
}

Task<> WebSocketClient::ServerHandshakeAsync(std::stop_token stop) {
  StartHandshake(false);
  bool isDone = false;
  const OnExit closeFailed{[&] {
    if (!isDone) Close();
  }};
  const double deadline = Loop::exactRealTime() + handshakeSeconds;
  std::optional<ServerRequest> request;
  while (!(request = takeRequest(_received, 0)))
    if (!co_await WaitForBytes(deadline, stop)) throw IoError("the client doesn't say what it wants");
  logInfo("GET rcvd: " + request->path);
  co_await Write(WriteUpgradeAnswer(*request), deadline, stop);
  isDone = true;
}

void WebSocketClient::StartHandshake(bool isClient) {
  logInfo(isClient ? "Starting client handshake..." : "Starting server handshake...");
  if (std::exchange(_hasHandshake, true)) {
    Close();
    throw StateError("Handshake already done with client. Closing connection...");
  }
  _isClient = isClient;
}

Task<std::optional<WebSocketMessage>> WebSocketClient::ReadMessageAsync(TimeOut timeOut,
                                                                        std::stop_token stop) {
  const double deadline = After(timeOut);
  if (!co_await WaitForTurn(deadline, stop)) co_return std::nullopt;
  const OnExit end{[this] { _isOperating = false; }};
  co_return co_await ReadNext(deadline, stop);
}

Task<std::optional<std::string>> WebSocketClient::ReadStringAsync(TimeOut timeOut, std::stop_token stop) {
  const double deadline = After(timeOut);
  if (!co_await WaitForTurn(deadline, stop)) co_return std::nullopt;
  const OnExit end{[this] { _isOperating = false; }};
  while (auto message = co_await ReadNext(deadline, stop)) {
    if (message->type == WebSocketMessageType::Text) co_return std::move(message->data);
    if (message->type == WebSocketMessageType::ConnectionClose) break;
  }
  co_return std::nullopt;
}

Task<bool> WebSocketClient::SendMessageAsync(std::string data, WebSocketMessageType type, TimeOut timeOut,
                                             std::stop_token stop) {
  const double deadline = After(timeOut);
  if (!co_await WaitForTurn(deadline, stop)) co_return false;
  const OnExit end{[this] { _isOperating = false; }};
  co_await Write(MakeFrame(type, std::move(data)), deadline, stop);
  co_return true;
}

Task<> WebSocketClient::SendStringAsync(std::string text, TimeOut timeOut, std::stop_token stop) {
  co_await SendMessageAsync(std::move(text), WebSocketMessageType::Text, timeOut, stop);
}

Task<bool> WebSocketClient::WaitForTurn(double deadline, std::stop_token stop) {
  while (_isOperating) {
    if (IsPast(deadline)) co_return false;
    co_await delay(pollDelay, stop);
  }
  _isOperating = true;
  co_return true;
}

Task<bool> WebSocketClient::WaitForBytes(double deadline, std::stop_token stop) {
  const std::size_t before = _received.size();
  while (true) {
    _connection.ReceiveTo(_received);
    if (_received.size() > before) co_return true;
    if (!IsConnected()) throw IoError("the connection has ended");
    if (IsPast(deadline)) co_return false;
    co_await delay(pollDelay, stop);
  }
}

Task<std::optional<WebSocketMessage>> WebSocketClient::ReadNext(double deadline, std::stop_token stop) {
  std::optional<WebSocketMessage> message;
  while (!(message = TakeNext()))
    if (!co_await WaitForBytes(deadline, stop)) co_return std::nullopt;

  switch (message->type) {
    case WebSocketMessageType::Continuation: message->type = _begunType; break;
    case WebSocketMessageType::ConnectionClose: Close(); break;
    case WebSocketMessageType::Ping:
      co_await Write(MakeFrame(WebSocketMessageType::Pong, std::exchange(message->data, {})), deadline, stop);
      break;
    case WebSocketMessageType::Pong: break;
    default: _begunType = message->type;
  }
  co_return message;
}

std::optional<WebSocketMessage> WebSocketClient::TakeNext() {
  try {
    return TakeFrame(_received, !_isClient);
  } catch (const FormatError& error) {
    logWarning(std::string("Closing connection because ") + error.what());
    Close();
    throw;
  }
}

Task<> WebSocketClient::Write(std::string bytes, double deadline, std::stop_token stop) {
  std::size_t sent = 0;
  // Nobody could read what comes behind half a message.
  const OnExit closeCut{[&] {
    if (sent != 0 && sent != bytes.size()) Close();
  }};
  while ((sent += _connection.Send(std::string_view(bytes).substr(sent))) < bytes.size()) {
    if (IsPast(deadline)) throw IoError("the peer doesn't read");
    co_await delay(pollDelay, stop);
  }
}

std::string WebSocketClient::MakeFrame(WebSocketMessageType type, std::string data) const {
  return WriteFrame({type, true, std::move(data)}, _isClient ? randomBytes(4) : "");
}

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
