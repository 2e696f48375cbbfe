#pragma once
#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/http/HttpTransfer.h"

namespace engine {

// The thread that carries all requests. Calls return at once; the thread obeys them in their order.
class HttpNetwork {
 public:
  using Exchanges = std::vector<std::shared_ptr<HttpExchange>>;

  HttpNetwork();
  ~HttpNetwork();  // whatever still runs is dropped

  void start(std::shared_ptr<HttpExchange> exchange);
  void stop(std::shared_ptr<HttpExchange> exchange);
  void forgetCookies(std::string host);

  // Those that have ended since the last call. What was sent in the present frame is kept for the next one:
  // game code relies on no answer coming within the frame that asked.
  Exchanges takeFinished(int presentFrame);

  // See the function of the same name in HttpRequest.
  bool waitForAnswers(std::chrono::milliseconds patience);

 private:
  using Command = std::function<void()>;

  void order(Command command);
  void run();
  void obey();
  void finishTransfers();

  std::mutex mutex_;
  std::vector<Command> commands_;                                                 // Guarded by mutex_.
  Exchanges finished_;                                                            // Guarded by mutex_.
  std::map<HttpExchange*, std::chrono::steady_clock::time_point> underWaySince_;  // Guarded by mutex_.
  std::condition_variable answered_;

  // The thread's own.
  CURLM* transfers_;
  CookieStore cookies_;
  std::map<HttpExchange*, std::unique_ptr<HttpTransfer>> running_;
  bool ending_ = false;

  std::thread thread_;
};

}  // namespace engine
