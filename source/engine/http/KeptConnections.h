#pragma once
#include <curl/curl.h>

namespace engine {

// Watches the sockets that libcurl keeps open between requests. When something has arrived on one since the
// last answer, the library still uses it again, and takes those bytes for the answer to the next request.
//
// Used by the network thread only. It has to outlive all connections.
class KeptConnections {
 public:
  void watch(CURL* transfer);

  // Call it just before a request is sent on the connection with this local port. Returns false when the
  // connection was used before and has unread bytes now.
  bool isClean(int localPort);

 private:
  std::map<curl_socket_t, bool> hasServed_;
};

}  // namespace engine
