/*
 * Tests random choice from a list, popping from a stack that may be empty, and a stack of limited
 * size.
 */
#include "Utilities/Collections/CollectionExtensions.h"

#include <gtest/gtest.h>

#include <list>

#include "Utilities/Collections/ShiftingStack.h"

namespace Tessarin {
namespace {

TEST(CollectionExtensionsTest, EveryElementCanComeUp) {
  Random::global() = Random(1);
  const std::list<char> letters{'a', 'b', 'c'};
  std::map<char, int> drawn;
  // 900 draws from three letters should give about 300 each. A std::list has no access by index,
  // so the function must do without it.
  for (int i = 0; i < 900; ++i) ++drawn[GetRandomElement(letters)];
  for (const char letter : letters) EXPECT_NEAR(drawn[letter], 300, 60) << letter;
  const std::list<char> none;
  EXPECT_THROW(GetRandomElement(none), NotFoundError);
}

TEST(CollectionExtensionsTest, AnEmptyStackGivesNewElements) {
  std::vector<std::string> stack{"a", "b"};
  EXPECT_EQ(PopOrCreateNewElement(stack), "b");
  EXPECT_EQ(PopOrCreateNewElement(stack), "a");
  // With nothing left to pop, a new default string comes back and nothing is thrown.
  EXPECT_EQ(PopOrCreateNewElement(stack), "");
}

TEST(ShiftingStackTest, ForgetsTheOldest) {
  ShiftingStack<char> stack(2);
  // The third push exceeds the size of 2 and pushes out 'a'.
  for (const char each : {'a', 'b', 'c'}) stack.Push(each);
  EXPECT_EQ(stack.GetCount(), 2);
  EXPECT_EQ(stack.Pop(), 'c');
  EXPECT_EQ(stack.Pop(), 'b');
  EXPECT_THROW(stack.Pop(), StateError);
}

}  // namespace
}  // namespace Tessarin
