#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/maths/Random.h"
#include "support/HangWatch.h"

namespace {

// Each test draws the same numbers as when it runs alone.
class SameRandomNumbers : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override { engine::Random::global() = engine::Random(0); }
};

}  // namespace

int main(int argc, char** argv) {
  // Nothing may touch the user's own data: a test that stores something has a TestDevice.
  setenv("TESSARIN_DATA", "/dev/null/no-test-device", 1);
  testing::InitGoogleTest(&argc, argv);
  testing::UnitTest::GetInstance()->listeners().Append(new SameRandomNumbers);
  const char* minutes = std::getenv("MINUTES_FOR_A_TEST");
  testing::UnitTest::GetInstance()->listeners().Append(
      new HangWatch(std::chrono::minutes(minutes ? std::atoi(minutes) : 10)));
  return RUN_ALL_TESTS();
}
