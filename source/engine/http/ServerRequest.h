#pragma once
#include "engine/http/Headers.h"

namespace engine {

// A request as HttpServer hands it to its handler.
struct ServerRequest {
  std::string method;
  std::string path, query;  // As they were sent, without the "?" between them; Url.h takes them apart.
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

// Takes the first request off what has come in from a client, or none while a part of it is missing.
// Throws RefusedRequest; the rest of the connection can't be read then.
std::optional<ServerRequest> takeRequest(std::string& received, std::size_t largestBody);

}  // namespace engine
