#include "framework/Debug/LiveLink/WebSocketMessage.h"

namespace Aldoran::Debug::LiveLink::ServerWebSocket {
namespace {

constexpr std::uint8_t finalFlag = 128, maskFlag = 128, typeBits = 15, lengthBits = 127;
constexpr std::size_t twoByteLength = 126, eightByteLength = 127;  // stand for a length in the bytes behind
constexpr std::size_t largestControlFrame = 125;

// Masks the data; a second call removes the mask. Does nothing without a mask.
void Mask(std::span<char> data, std::string_view mask) {
  for (std::size_t i = 0; i < data.size() && !mask.empty(); ++i)
    data[i] = static_cast<char>(data[i] ^ mask[i % mask.size()]);
}

bool IsControl(WebSocketMessageType type) { return type >= WebSocketMessageType::ConnectionClose; }

}  // namespace

std::string WriteFrame(const WebSocketMessage& message, std::string_view mask) {
  const std::size_t size = message.data.size();
  const std::size_t length = size < twoByteLength ? size : size < 65'536 ? twoByteLength : eightByteLength;
  std::string frame;
  frame += static_cast<char>(static_cast<std::uint8_t>(message.type) | (message.isFinal ? finalFlag : 0));
  frame += static_cast<char>(length | (mask.empty() ? 0 : maskFlag));
  for (int shift = length == eightByteLength ? 56 : length == twoByteLength ? 8 : -1; shift >= 0; shift -= 8)
    frame += static_cast<char>(size >> shift);
  frame += mask;
  frame += message.data;
  Mask(std::span(frame).last(size), mask);
  return frame;
}

std::optional<WebSocketMessage> TakeFrame(std::string& received, bool isMasked) {
  const auto byte = [&](std::size_t i) { return static_cast<std::uint8_t>(received[i]); };
  if (received.size() < 2) return std::nullopt;
  const bool hasMask = byte(1) & maskFlag;
  if (hasMask != isMasked) throw FormatError("the message uses incorrect masking");

  std::size_t length = byte(1) & lengthBits, start = 2;
  if (length >= twoByteLength) {
    start += length == twoByteLength ? 2 : 8;
    if (received.size() < start) return std::nullopt;
    length = 0;
    for (std::size_t i = 2; i < start; ++i) length = length << 8 | byte(i);
  }
  WebSocketMessage message{
      static_cast<WebSocketMessageType>(byte(0) & typeBits), (byte(0) & finalFlag) != 0, {}};
  if (length > (IsControl(message.type) ? largestControlFrame : largestFrame))
    throw FormatError("the message is too long");

  const std::string mask = received.substr(start, isMasked ? 4 : 0);
  start += isMasked ? 4 : 0;
  if (received.size() < start + length) return std::nullopt;
  message.data = received.substr(start, length);
  received.erase(0, start + length);
  Mask(message.data, mask);
  return message;
}

}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
