#pragma once
#include <gtest/gtest.h>

// Ends the program when a test takes too long, and tells which test it was and where it stands. The time in which the machine
// was busy with other programs doesn't count, so a test never fails because of them. It uses the alarm signal and no thread,
// because some tests fork.
class HangWatch : public testing::EmptyTestEventListener {
 public:
  explicit HangWatch(std::chrono::seconds limit);  // Made on the thread that runs the tests.

  void OnTestStart(const testing::TestInfo& test) override;
  void OnTestEnd(const testing::TestInfo& test) override;
};
