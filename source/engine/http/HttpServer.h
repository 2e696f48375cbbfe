#pragma once
#include <thread>

#include "engine/http/ServerAnswer.h"
#include "engine/http/ServerRequest.h"
#include "engine/http/Socket.h"

namespace engine {

// A small HTTP/1.1 server that only programs on this machine reach. Tests talk to it, and whatever stands in
// for a service of the outside world is a handler of it. It runs from its creation to its destruction, on a
// thread of its own, and serves any number of clients at once.
class HttpServer {
 public:
  explicit HttpServer(ServerHandler handler, std::size_t largestBody = 16 << 20);
  ~HttpServer();

  // "http://127.0.0.1:" and a port that was free.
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
