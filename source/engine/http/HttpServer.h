#pragma once
#include <thread>

#include "engine/http/ServerAnswer.h"
#include "engine/http/ServerRequest.h"
#include "engine/http/Socket.h"

namespace engine {

// A small HTTP/1.1 server that only programs on this machine can reach. Tests use it, and so does everything
// that stands in for an outside service. It runs on a thread of its own for as long as it exists, and serves
// any number of clients at once.
class HttpServer {
 public:
  explicit HttpServer(ServerHandler handler, std::size_t largestBody = 16 << 20);
  ~HttpServer();

  // Returns "http://127.0.0.1:" and a port that was free.
  const std::string& url() const { return url_; }

 private:
  void run();

  ServerHandler handler_;
  std::size_t largestBody_;
  Socket listener_, stop_;
  std::string url_;
  std::thread thread_;
};

}  // namespace engine
