// What a client sends to the local HTTP server, in parts as a network brings them.
#include "engine/http/ServerRequest.h"
#include "engine/http/Url.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  const std::string_view all(reinterpret_cast<const char*>(data), size);
  std::string received;
  try {
    for (std::size_t start = 0; start < size; start += 32) {
      received += all.substr(start, 32);
      while (const auto request = engine::takeRequest(received, 100)) {
        if (request->body.size() > 100 || !request->path.starts_with('/')) std::abort();
        engine::queryValues(request->query);
        engine::unescapeUrl(request->path);
      }
    }
  } catch (const engine::RefusedRequest&) {
    received.clear();  // the server ends the connection
  }
  return 0;
}
