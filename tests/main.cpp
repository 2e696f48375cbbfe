#include <gtest/gtest.h>

#include <cstdlib>

#include "support/HangWatch.h"

int main(int argc, char** argv) {
  // Nothing may touch the user's own data: a test that stores something has a TestDevice.
  setenv("TESSARIN_DATA", "/dev/null/no-test-device", 1);
  testing::InitGoogleTest(&argc, argv);
  const char* minutes = std::getenv("MINUTES_FOR_A_TEST");
  testing::UnitTest::GetInstance()->listeners().Append(
      new HangWatch(std::chrono::minutes(minutes ? std::atoi(minutes) : 10)));
  return RUN_ALL_TESTS();
}
