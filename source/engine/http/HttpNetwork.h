#pragma once
#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/http/HttpTransfer.h"

namespace engine {

// The thread that carries all requests. Calls return at once; the thread carries them out in their order.
class HttpNetwork {
 public:
  using Exchanges = std::vector<std::shared_ptr<HttpExchange>>;

  HttpNetwork();
  ~HttpNetwork();  // Requests that are still running are dropped.

  void start(std::shared_ptr<HttpExchange> exchange);
  void stop(std::shared_ptr<HttpExchange> exchange);
  void forgetCookies(std::string host);

  Exchanges takeFinished();  // Returns the requests that have ended since the last call and are due.

  // See the functions with the same names in HttpRequest.
  bool waitForAnswers(std::chrono::milliseconds patience);
  bool isAnyUnderWay();

 private:
  using Command = std::function<void()>;

  void order(Command command);
  void run();
  void obey();
  void startTransfer(const std::shared_ptr<HttpExchange>& exchange, HttpTransfer::Connection connection);
  bool finishTransfers();  // Returns whether any has ended.

  std::mutex mutex_;
  std::vector<Command> commands_;                                                 // Guarded by mutex_.
  Exchanges finished_;                                                            // Guarded by mutex_.
  std::map<HttpExchange*, std::chrono::steady_clock::time_point> underWaySince_;  // Guarded by mutex_.
  std::condition_variable answered_;

  // Used only by the thread.
  CURLM* transfers_;
  CookieStore cookies_;
  KeptConnections connections_;
  std::map<HttpExchange*, std::unique_ptr<HttpTransfer>> running_;
  bool ending_ = false;

  std::thread thread_;
};

}  // namespace engine
