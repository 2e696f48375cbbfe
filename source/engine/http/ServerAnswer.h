#pragma once
#include <chrono>

#include "engine/http/Headers.h"

namespace engine {

struct ServerRequest;

// The answer of a handler of HttpServer. Content-Length is added to the headers.
struct ServerAnswer {
  int status = 200;
  Headers headers;
  std::string body;

  // Simulates a bad network. These settings also apply to `raw`.
  std::chrono::milliseconds delay{0};
  std::size_t delayAfter = 0;  // The number of bytes that are sent before the delay.
  // The connection ends after this many bytes; 0 gives no answer at all.
  std::optional<std::size_t> cutAfter;

  // Sent in place of status, headers and body, and then the connection ends. For answers that are damaged,
  // repeated or no HTTP. answerBytes() gives a text to start from.
  std::optional<std::string> raw;
};

std::string answerBytes(const ServerAnswer& answer);

// Called on the server's thread, for one request at a time; meanwhile all others wait. If it throws, the
// answer is a status 500 with the error's text.
using ServerHandler = std::function<ServerAnswer(const ServerRequest&)>;

}  // namespace engine
