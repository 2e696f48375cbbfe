#pragma once
#include <mutex>
#include <thread>

#include "engine/frame/Loop.h"
#include "engine/http/HttpRequest.h"
#include "engine/http/HttpServer.h"

namespace engine {

// Runs frames until the condition is met. Returns false if that takes longer than any local answer.
template <class Condition>
[[nodiscard]] bool turnLoopUntil(Condition condition) {
  const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (!condition()) {
    if (std::chrono::steady_clock::now() > deadline) return false;
    Loop::frame(0.01);
    std::this_thread::sleep_for(std::chrono::microseconds(200));
  }
  return true;
}

// Runs frames until the task has ended.
template <class T>
T resultOf(const Task<T>& task) {
  if (!turnLoopUntil([&] { return task.done(); })) throw StateError("the task doesn't end");
  return task.result();
}

// Sends a request and runs frames until it is completed.
inline HttpResult complete(HttpRequest& request) {
  request.send();
  (void)turnLoopUntil([&] { return request.result() != HttpResult::InProgress; });
  return request.result();
}

// An HttpServer that records its requests.
class LocalServer {
 public:
  explicit LocalServer(ServerHandler handler, std::size_t largestBody = 16 << 20)
      : server_(
            [this, handler = std::move(handler)](const ServerRequest& request) {
              {
                const std::lock_guard lock(mutex_);
                requests_.push_back(request);
              }
              return handler(request);
            },
            largestBody) {}

  std::string url(const std::string& path = "/") const { return server_.url() + path; }

  std::vector<ServerRequest> requests() const {
    const std::lock_guard lock(mutex_);
    return requests_;
  }
  void forgetRequests() {
    const std::lock_guard lock(mutex_);
    requests_.clear();
  }
  // Returns the value of this header in the latest request, or "none".
  std::string lastHeader(std::string_view name) const {
    const std::lock_guard lock(mutex_);
    const std::string* value = requests_.back().headers.find(name);
    return value ? *value : "none";
  }

 private:
  mutable std::mutex mutex_;
  std::vector<ServerRequest> requests_;
  HttpServer server_;
};

}  // namespace engine
