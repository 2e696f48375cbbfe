#include "framework/Utils/Enum/Extensions.h"

#include <gtest/gtest.h>

namespace Aldoran::Utils::Enum {
namespace {

enum class Flags { None };
constexpr Flags flags(int bits) { return static_cast<Flags>(bits); }

TEST(EnumExtensions, SetAndClearFlags) {
  EXPECT_EQ(WithFlag(flags(0b0101), flags(0b0010), true), flags(0b0111));
  EXPECT_EQ(WithFlag(flags(0b0111), flags(0b0110), false), flags(0b0001));
  EXPECT_EQ(WithoutFlag(flags(0b0101), flags(0b0010)), flags(0b0101));
}

}  // namespace
}  // namespace Aldoran::Utils::Enum
