#include <gtest/gtest.h>

#include <cstdlib>

int main(int argc, char** argv) {
  setenv("TESSARIN_DATA", "/dev/null/a-test-needs-its-TestDevice",
         1);  // nothing may touch the user's own data
  testing::InitGoogleTest(&argc, argv);
  return RUN_ALL_TESTS();
}
