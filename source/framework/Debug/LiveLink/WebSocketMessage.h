#pragma once

namespace Aldoran::Debug::LiveLink::ServerWebSocket {

// The numbers are those of the protocol (RFC 6455). A peer may also send other numbers.
enum class WebSocketMessageType : std::uint8_t {
  Continuation = 0,  // Used only between the peers: a received message has the type of its first frame.
  Text = 1,
  Binary = 2,
  ConnectionClose = 8,
  Ping = 9,
  Pong = 10,
};

// One frame. A long message may consist of several, of which only the last one is final.
struct WebSocketMessage {
  WebSocketMessageType type = WebSocketMessageType::Text;
  bool isFinal = true;
  std::string data;
};

// Returns the bytes of a frame. A client must send each frame with a new mask of four bytes; a server uses no
// mask.
std::string WriteFrame(const WebSocketMessage& message, std::string_view mask = {});

// Removes the first frame from the received bytes. Returns nullopt while a part of it is missing. Throws
// FormatError when it is longer than allowed, or masked when it shouldn't be; the rest can't be read then.
std::optional<WebSocketMessage> TakeFrame(std::string& received, bool isMasked);
inline constexpr std::size_t largestFrame = 16 << 20;

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
