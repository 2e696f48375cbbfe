#pragma once
#include <chrono>

#include "engine/http/Headers.h"

namespace engine {

struct ServerRequest;

// What a handler of HttpServer answers. Content-Length is added to the headers.
struct ServerAnswer {
  int status = 200;
  Headers headers;
  std::string body;

  // How a bad network brings it; all of this also holds for raw bytes.
  std::chrono::milliseconds delay{0};
  std::size_t delayAfter = 0;           // Bytes that go out before the delay; the others wait for its end.
  std::optional<std::size_t> cutAfter;  // The connection ends after so many bytes; 0 gives no answer at all.

  // Goes out in place of status, headers and body, and then the connection ends: for answers that are
  // damaged, repeated or no HTTP. answerBytes() gives the text to start from.
  std::optional<std::string> raw;
};

std::string answerBytes(const ServerAnswer& answer);

// Called on the server's thread, for one request at a time; while it works, nobody else is answered. An error
// that it throws becomes a status 500 with the error's text.
using ServerHandler = std::function<ServerAnswer(const ServerRequest&)>;

}  // namespace engine
