#include <gtest/gtest.h>

#include <cstdlib>

int main(int argc, char** argv) {
  // Nothing may touch the user's own data: a test that stores something has a TestDevice.
  setenv("TESSARIN_DATA", "/dev/null/no-test-device", 1);
  testing::InitGoogleTest(&argc, argv);
  return RUN_ALL_TESTS();
}
