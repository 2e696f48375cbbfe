#pragma once
#include <condition_variable>
#include <mutex>
#include <thread>

namespace engine {

// Threads that help their owner with work that can be split. They sleep while there is none.
class Crew {
 public:
  explicit Crew(int helpers);
  Crew(const Crew&) = delete;

  // Calls `work` once with each number below `parts`, in any order, and returns when all calls have ended. If
  // one of them throws, its error is thrown then.
  void share(int parts, const std::function<void(int)>& work);

 private:
  void takeParts(std::unique_lock<std::mutex>& lock);

  std::mutex mutex_;
  std::condition_variable_any begins_, ends_;
  const std::function<void(int)>* work_ = nullptr;
  int parts_ = 0, taken_ = 0, done_ = 0;
  std::exception_ptr error_;
  std::vector<std::jthread> helpers_;  // The last member, so that they end first.
};

}  // namespace engine
