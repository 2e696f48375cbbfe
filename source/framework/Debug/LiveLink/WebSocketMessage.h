#pragma once

namespace Aldoran::Debug::LiveLink::ServerWebSocket {

// The numbers are those of the protocol (RFC 6455). A peer may send others.
enum class WebSocketMessageType : std::uint8_t {
  Continuation = 0,  // Only on the wire: a received message has the type of its beginning.
  Text = 1,
  Binary = 2,
  ConnectionClose = 8,
  Ping = 9,
  Pong = 10,
};

// One frame. Long messages may come in several, of which only the last one is final.
struct WebSocketMessage {
  WebSocketMessageType type = WebSocketMessageType::Text;
  bool isFinal = true;
  std::string data;
};

// As the client of a connection sends it with a mask of four bytes, which must be new each time; the server has
// none.
std::string WriteFrame(const WebSocketMessage& message, std::string_view mask = {});

// Takes the first frame off what has come in, or none while a part of it is missing. Throws FormatError for one
// that is longer than the peer may send, or masked when it shouldn't be: the rest can't be read then.
std::optional<WebSocketMessage> TakeFrame(std::string& received, bool isMasked);
inline constexpr std::size_t largestFrame = 16 << 20;

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
