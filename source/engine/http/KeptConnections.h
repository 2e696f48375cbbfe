#pragma once
#include <curl/curl.h>

namespace engine {

// Watches the sockets that libcurl keeps open between requests. The library reuses one on which something has
// arrived since the last answer, and takes those bytes for the answer to the next request.
//
// Belongs to the network thread, and has to outlive all connections.
class KeptConnections {
 public:
  void watch(CURL* transfer);

  // To be asked just before a request goes out on the connection with this local port. False when the connection has
  // served before and is not silent now.
  bool isClean(int localPort);

 private:
  std::map<curl_socket_t, bool> hasServed_;
};

}  // namespace engine
