#pragma once
#include <gtest/gtest.h>

#include "engine/frame/Loop.h"
#include "support/LogRecorder.h"
#include "support/TestDevice.h"

namespace engine {

// Base of tests that need frames. Each test starts with a fresh loop and its own device, runs the frames
// itself, and fails on unexpected errors in the log.
class LoopTest : public testing::Test {
 protected:
  LoopTest() { Loop::reset(); }
  ~LoopTest() override { Loop::reset(); }

  static void frames(int count = 1, double seconds = 0.05) {
    for (int i = 0; i < count; ++i) Loop::frame(seconds);
  }

  TestDevice device;
  LogRecorder log;
};

}  // namespace engine
