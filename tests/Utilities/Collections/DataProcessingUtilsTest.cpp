/*
 * Checks the sort order of news and the lookup of values in a list of pairs.
 */
#include "Utilities/Collections/DataProcessingUtils.h"

#include <gtest/gtest.h>

#include "engine/reflection/Records.h"

namespace Tessarin::DataProcessingUtils {
namespace {

TEST(DataProcessingUtils, NewsComeByPriorityAndThenTheLatestFirst) {
  const DataModels::News old{.id = "old", .priority = 1, .startDate = 100},
      recent{.id = "recent", .priority = 1, .startDate = 200},
      minor{.id = "minor", .priority = 2, .startDate = 900};
  std::vector<const DataModels::News*> news{&minor, &old, nullptr, &recent};
  std::ranges::sort(news, [](auto* a, auto* b) { return NewsComparator(a, b) < 0; });
  // The empty pointer comes first, then lower priority numbers. Within priority 1 the later start,
  // 200, goes before 100, while minor stays last despite its start of 900.
  EXPECT_EQ(news, (std::vector<const DataModels::News*>{nullptr, &recent, &old, &minor}));
  EXPECT_TRUE(NewsComparator(&old, &old) == 0);
}

TEST(DataProcessingUtils, TheFirstEntryOfAKeyCounts) {
  const List<SerializedKeyValue<int>> list{{"de", 1}, {"de", 2}, {"en", 3}};
  EXPECT_EQ(*TryGetValueByKey(list, "de"), 1);
  EXPECT_EQ(*TryGetValueByKey(list, "en"), 3);
  // Keys are matched by case, and an unknown one gives a null pointer, so callers must check
  // before they read.
  EXPECT_EQ(TryGetValueByKey(list, "EN"), nullptr);
}

}  // namespace
}  // namespace Tessarin::DataProcessingUtils
