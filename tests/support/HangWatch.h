#pragma once
#include <gtest/gtest.h>

// Ends the program when a test takes too long, and prints the test's name and what it was doing. Time in
// which the machine was busy with other programs is not counted, so that these don't make a test fail. It
// uses the alarm signal instead of a thread, because some tests fork.
class HangWatch : public testing::EmptyTestEventListener {
 public:
  explicit HangWatch(std::chrono::seconds limit);  // Create it on the thread that runs the tests.

  void OnTestStart(const testing::TestInfo& test) override;
  void OnTestEnd(const testing::TestInfo& test) override;
};
