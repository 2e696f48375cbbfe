// What the peer of a live link sends, in parts as a network brings them: a handshake of either side, then messages.
#include "framework/Debug/LiveLink/WebSocketHandshake.h"
#include "framework/Debug/LiveLink/WebSocketMessage.h"

namespace {

using namespace Aldoran::Debug::LiveLink::ServerWebSocket;

void check(bool holds) {
  if (!holds) std::abort();
}

// Takes out complete messages until the rest is too short for one, which stays in received for the
// next part. Each is written again with the same masking and must come back equal, with no bytes
// left over.
void readMessages(std::string& received, bool isMasked) {
  while (auto message = TakeFrame(received, isMasked)) {
    std::string again = WriteFrame(*message, isMasked ? "mask" : "");
    const auto same = TakeFrame(again, isMasked);
    check(same && again.empty() && same->data == message->data && same->type == message->type &&
          same->isFinal == message->isFinal);
  }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  if (size == 0) return 0;
  // The first byte steers the run: bit 0 picks the side, bit 1 skips the handshake, and the upper
  // six bits give parts of 1 to 64 bytes. For example, 13 is a server with a handshake and parts
  // of 4 bytes.
  const bool isServer = data[0] & 1, skipsHandshake = data[0] & 2;
  const std::string_view all(reinterpret_cast<const char*>(data) + 1, size - 1);
  const std::size_t part = 1 + (data[0] >> 2);
  bool hasHandshake = skipsHandshake;
  std::string received;
  try {
    for (std::size_t start = 0; start < all.size(); start += part) {
      received += all.substr(start, part);
      if (!hasHandshake && isServer) {
        if (const auto request = engine::takeRequest(received, 0)) {
          WriteUpgradeAnswer(*request);
          hasHandshake = true;
        }
      } else if (!hasHandshake) {
        hasHandshake = TakeUpgradeAnswer(received, "dGhlIHNhbXBsZSBub25jZQ==");
      }
      // Not an else: messages may follow the handshake within the same part.
      if (hasHandshake) readMessages(received, isServer);
    }
  } catch (const engine::FormatError&) {
    received.clear();  // the connection ends
  }
  return 0;
}
