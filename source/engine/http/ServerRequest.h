#pragma once
#include "engine/http/Headers.h"

namespace engine {

// A request as a handler of HttpServer gets it.
struct ServerRequest {
  std::string method;
  // As they were sent, without the "?" between them. Url.h has functions to read them.
  std::string path, query;
  Headers headers;
  std::string body;
  bool keepAlive = true;
};

// A request that can't be served, with the HTTP status that says why.
class RefusedRequest : public FormatError {
 public:
  RefusedRequest(int status, const char* reason) : FormatError(reason), status(status) {}
  int status;
};

// Removes the first request from the bytes of a client. Returns nullopt while a part of it is missing. Throws
// RefusedRequest; the rest of the connection can't be read after that.
std::optional<ServerRequest> takeRequest(std::string& received, std::size_t largestBody);

}  // namespace engine
