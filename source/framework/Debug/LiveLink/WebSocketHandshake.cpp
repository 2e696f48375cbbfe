#include "framework/Debug/LiveLink/WebSocketHandshake.h"

#include <fmt/format.h>

#include "engine/crypto/Base64.h"
#include "engine/crypto/Hash.h"
#include "engine/text/Unicode.h"

namespace Aldoran::Debug::LiveLink::ServerWebSocket {
namespace {

std::string AcceptValue(const std::string& key) {
  return toBase64(sha1(key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11"));
}

}  // namespace

std::string WriteUpgradeRequest(const std::string& host, int port, const std::string& key) {
  return fmt::format(
      "GET /chat HTTP/1.1\r\n"
      "Host: {}:{}\r\n"
      "Upgrade: websocket\r\n"
      "Connection: Upgrade\r\n"
      "Sec-WebSocket-Key: {}\r\n"
      "Sec-WebSocket-Version: 13\r\n\r\n",
      host, port, key);
}

std::string WriteUpgradeAnswer(const ServerRequest& request) {
  const std::string* upgrade = request.headers.find("Upgrade");
  const std::string* key = request.headers.find("Sec-WebSocket-Key");
  if (request.method != "GET" || !upgrade || !equalsIgnoringCase(*upgrade, "websocket") || !key ||
      fromBase64(*key).size() != 16)
    throw FormatError("this is no request for a WebSocket");
  return "HTTP/1.1 101 Switching Protocols\r\n"
         "Connection: Upgrade\r\n"
         "Upgrade: websocket\r\n"
         "Sec-WebSocket-Accept: " +
         AcceptValue(*key) + "\r\n\r\n";
}

bool TakeUpgradeAnswer(std::string& received, const std::string& key) {
  constexpr std::string_view endOfHead = "\r\n\r\n";
  constexpr std::size_t largestHead = 8 << 10;
  const std::size_t size = received.find(endOfHead);
  if (std::min(size, received.size()) > largestHead) throw FormatError("the answer is too long");
  if (size == received.npos) return false;

  const auto lines = split(std::string_view(received).substr(0, size), "\r\n");
  Headers headers;
  for (const std::string_view line : std::span(lines).subspan(1))
    if (!headers.addLine(line)) throw FormatError("the answer has a line that is no header");
  const std::string* accepted = headers.find("Sec-WebSocket-Accept");
  if (!lines[0].starts_with("HTTP/1.1 101") || !accepted || *accepted != AcceptValue(key))
    throw FormatError("the server refuses the WebSocket: " + std::string(lines[0]));
  received.erase(0, size + endOfHead.size());
  return true;
}

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
