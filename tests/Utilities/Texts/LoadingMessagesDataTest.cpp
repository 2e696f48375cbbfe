/*
 * Draws loading tips at random by weight, without repeating the previous one where there is a
 * choice.
 */
#include "Utilities/Texts/LoadingMessagesData.h"

#include "engine/assets/AssetTest.h"
#include "engine/assets/ResourceFolder.h"
#include "engine/maths/Random.h"

namespace Tessarin {
namespace {

class LoadingMessagesDataTest : public AssetTest {};

TEST_F(LoadingMessagesDataTest, HeavyTipsComeMoreOftenButNeverTwiceInARowUnlessThereIsOnlyOne) {
  write("resources/Tips.json", R"({"type": "LoadingMessagesData", "_messageKeys": [
    {"Value": {"Key": "a"}, "Weight": 8}, {"Value": {"Key": "b"}}, {"Value": {"Key": "c"}}]})");
  write("resources/Tip.json",
        R"({"type": "LoadingMessagesData", "_messageKeys": [{"Value": {"Key": "a"}}]})");
  write("resources/None.json", R"({"type": "LoadingMessagesData"})");
  // A fixed seed keeps the counts the same on each run.
  Random::global() = Random(1);
  const Ref<LoadingMessagesData> tips = ResourceFolder::load<LoadingMessagesData>("Tips");
  std::map<Text, int> shown;
  Text last;
  for (int i = 0; i < 400; ++i) {
    const Text next = tips->GetRandomMessage().Key;
    ASSERT_NE(next, last);
    ++shown[last = next];
  }
  // The weights are 8, 1 and 1. After "a" another must follow; after another, "a" comes with 8/9.
  // Its share p solves p = (1 - p) * 8/9, so p = 8/17, about 188 of 400.
  EXPECT_NEAR(shown["a"], 188, 10);  // Nearly every second place.

  const Ref<LoadingMessagesData> tip = ResourceFolder::load<LoadingMessagesData>("Tip");
  for (int i = 0; i < 3; ++i) EXPECT_EQ(tip->GetRandomMessage().Key, "a");
  // An empty list has nothing to return and throws.
  EXPECT_THROW(ResourceFolder::load<LoadingMessagesData>("None")->GetRandomMessage(), NotFoundError);
}

}  // namespace
}  // namespace Tessarin
