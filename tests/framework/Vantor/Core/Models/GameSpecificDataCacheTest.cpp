/*
 * Checks that a cache of raw Json hands out one parsed record per type, and that new data replaces
 * the records made from the old.
 */
#include "framework/Vantor/Core/Models/GameSpecificDataCache.h"

#include <gtest/gtest.h>

namespace Aldoran::Vantor::Core::Models {
namespace {

struct ItemRules {
  std::int32_t power = 0;
  List<Text> tags;
};
struct Other {
  double power = 0;
};

TEST(GameSpecificDataCache, MakesEachRecordOnce) {
  GameSpecificDataCache cache(Json::parse(R"({"power": "5", "unknown": 1, "tags": ["a"]})"));
  const auto* rules = cache.GetGameSpecificData<ItemRules>();
  EXPECT_EQ(rules->power, 5);
  EXPECT_EQ(cache.GetGameSpecificData<Other>()->power, 5.0);
  EXPECT_EQ(cache.GetGameSpecificData<ItemRules>(), rules);

  // An array does not fit the number `power`. The misfit shows when the record is asked for, not
  // when the data is set.
  cache.SetGameSpecificData(Json::parse(R"({"power": []})"));
  EXPECT_THROW(cache.GetGameSpecificData<ItemRules>(), FormatError);
  cache.SetGameSpecificData(nullptr);
  EXPECT_EQ(cache.GetGameSpecificData<ItemRules>(), nullptr);
}

}  // namespace
}  // namespace Aldoran::Vantor::Core::Models
