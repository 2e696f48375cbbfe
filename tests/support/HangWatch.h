#pragma once
#include <gtest/gtest.h>

#include <condition_variable>
#include <mutex>
#include <thread>

// Ends the program when a test takes too long, and tells which test it was and where it stands. The time in which the machine
// was busy with other programs doesn't count, so a test never fails because of them.
class HangWatch : public testing::EmptyTestEventListener {
 public:
  explicit HangWatch(std::chrono::seconds limit);  // Made on the thread that runs the tests.
  ~HangWatch() override;

  void OnTestStart(const testing::TestInfo& test) override;
  void OnTestEnd(const testing::TestInfo& test) override;

 private:
  void watch();
  std::chrono::duration<double> quietTime() const;

  const std::chrono::seconds limit_;
  const pthread_t testThread_ = pthread_self();
  const std::string threadStatistics_;
  std::mutex mutex_;
  std::condition_variable end_;
  bool hasEnded_ = false;
  std::string test_;  // Empty between two tests.
  std::chrono::duration<double> start_{};
  std::thread watcher_;
};
