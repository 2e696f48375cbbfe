#include "framework/Utils/Enum/Extensions.h"

#include <gtest/gtest.h>

namespace Aldoran::Utils::Enum {
namespace {

enum class Marks { None, New = 1, Seen = 2, Locked = 4 };
constexpr auto newAndLocked = static_cast<Marks>(5), all = static_cast<Marks>(7);

TEST(EnumExtensions, SetAndClearFlags) {
  EXPECT_EQ(WithFlag(newAndLocked, Marks::Seen, true), all);
  EXPECT_EQ(WithFlag(all, newAndLocked, false), Marks::Seen);
  EXPECT_EQ(WithoutFlag(newAndLocked, Marks::Seen), newAndLocked);
}

}  // namespace
}  // namespace Aldoran::Utils::Enum
