#include "support/HangWatch.h"

#include <csignal>
#include <fstream>
#include <iostream>

#include <unistd.h>

HangWatch::HangWatch(std::chrono::seconds limit)
    : limit_(limit),
      threadStatistics_("/proc/self/task/" + std::to_string(gettid()) + "/schedstat"),
      watcher_([this] { watch(); }) {}

HangWatch::~HangWatch() {
  {
    const std::lock_guard lock(mutex_);
    hasEnded_ = true;
  }
  end_.notify_all();
  watcher_.join();
}

void HangWatch::OnTestStart(const testing::TestInfo& test) {
  const std::lock_guard lock(mutex_);
  test_ = std::string(test.test_suite_name()) + "." + test.name();
  start_ = quietTime();
}

void HangWatch::OnTestEnd(const testing::TestInfo&) {
  const std::lock_guard lock(mutex_);
  test_.clear();
}

void HangWatch::watch() {
  std::unique_lock lock(mutex_);
  while (!end_.wait_for(lock, std::chrono::seconds(1), [this] { return hasEnded_; })) {
    if (test_.empty() || quietTime() - start_ < limit_) continue;
    std::cerr << "[  HANGS   ] " << test_ << ": no end after " << limit_.count() << " seconds" << std::endl;
    pthread_kill(testThread_, SIGABRT);  // The sanitizer then tells where it stands.
    return;
  }
}

std::chrono::duration<double> HangWatch::quietTime() const {
  // How long the thread has run, and how long it would have run had there been a free core, in nanoseconds.
  double running = 0, waitingForACore = 0;
  std::ifstream(threadStatistics_) >> running >> waitingForACore;
  return std::chrono::steady_clock::now().time_since_epoch() -
         std::chrono::duration<double, std::nano>(waitingForACore);
}
