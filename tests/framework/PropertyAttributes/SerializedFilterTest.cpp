/*
 * Checks each comparator of a filter against numbers and texts, and then a filter read from JSON.
 * The shared helper copies one filter, swaps its comparator and compares which of three values
 * pass.
 */
#include "framework/PropertyAttributes/SerializedFilter.h"

#include <gtest/gtest.h>

#include "engine/reflection/Enumeration.h"
#include "engine/reflection/Records.h"

namespace Aldoran::PropertyAttributes {
namespace {

// Which of the three values pass a filter with each comparator.
template <class T>
void checkComparators(const std::array<T, 3>& values, const SerializedFilter<T>& authored) {
  const std::map<ComparatorType, std::string> passing = {
      {ComparatorType::IsEqualTo, "010"},
      {ComparatorType::IsNotEqualTo, "101"},
      {ComparatorType::IsLowerThan, "100"},
      {ComparatorType::IsLowerOrEqualTo, "110"},
      {ComparatorType::IsGreaterOrEqualTo, "011"},
      {ComparatorType::IsGreaterThan, "001"},
      {ComparatorType::IsIn, "101"},
      {ComparatorType::IsNotIn, "010"},
  };
  for (const auto& [comparator, expected] : passing) {
    auto filter = authored;
    filter.Comparator = comparator;
    std::string passed;
    for (const T& value : values) passed += filter.Validate(value, false) ? '1' : '0';
    EXPECT_EQ(passed, expected) << reflect::nameOf(comparator);
  }
}

TEST(SerializedFilter, ComparesNumbersAndTexts) {
  checkComparators<std::int32_t>({3, 4, 5}, {.IsEnabled = true, .Value = 4, .Values = {5, 3}});
  // Texts aren't ordered by their bytes: "ab" comes before "Ab", "a_1" before "a1", and "é" before
  // "f".
  checkComparators<Text>({"ab", "Ab", "B"}, {.IsEnabled = true, .Value = "Ab", .Values = {"ab", "B"}});
  checkComparators<Text>({"a_1", "a1", "é"}, {.IsEnabled = true, .Value = "a1", .Values = {"a_1", "é"}});
  checkComparators<Text>({"é", "f", "g"}, {.IsEnabled = true, .Value = "f", .Values = {"é", "g"}});
}

TEST(SerializedFilter, IsAuthored) {
  const auto filter = reflect::fromJson<SerializedStringFilter>(
      R"({"IsEnabled": true, "Comparator": "IsIn", "Values": ["ABC", "XYZ"]})");
  EXPECT_TRUE(filter.Validate("XYZ", false));
  // The second argument is the answer of a disabled filter. This one is enabled, so true is
  // ignored and the difference in case decides.
  EXPECT_FALSE(filter.Validate("xyz", true));
  EXPECT_TRUE(SerializedStringFilter().Validate("xyz", true));
  EXPECT_FALSE(SerializedStringFilter().Validate(nullptr, false));
}

}  // namespace
}  // namespace Aldoran::PropertyAttributes
