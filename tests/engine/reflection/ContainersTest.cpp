/*
 * Pins down how the text, list, map and shared holder behave where they differ from the standard
 * ones or are easily broken. Text and List know a state of being absent besides being empty. The
 * map is run through random changes next to a plain vector that serves as the model. Misuse, such
 * as a missing key or an empty holder, has to end in an exception.
 */
#include <gtest/gtest.h>

#include <random>

#include "engine/reflection/Map.h"
#include "engine/reflection/Shared.h"

namespace engine {
namespace {

TEST(Text, TellsAbsentFromEmpty) {
  const Text absent, empty = "";
  EXPECT_FALSE(absent);
  EXPECT_TRUE(empty);
  EXPECT_TRUE(absent.empty() && empty.empty());
  EXPECT_NE(absent, empty);
  EXPECT_NE(absent, "");
  EXPECT_EQ(empty, "");
  EXPECT_LT(absent, empty);
  EXPECT_EQ(std::string(absent), "");
  EXPECT_FALSE(Text(static_cast<const char*>(nullptr)));
}

TEST(Text, MixesWithTheStandardTexts) {
  // The explicit length keeps the zero byte inside the text, where reading up to the first zero
  // would give a size of 2.
  Text name = std::string("Mo\0rt", 5);
  EXPECT_EQ(name.size(), 5u);
  name = "Mort";
  EXPECT_EQ("Dr. " + name + "!", std::string("Dr. Mort!"));
  EXPECT_EQ(name, std::string_view("Mort"));
  // The source is a view into the very text being assigned, so its characters must outlast the
  // change.
  name.assign(name.view().substr(1));
  EXPECT_EQ(name, "ort");
  std::unordered_map<Text, int> counts{{"ort", 1}};
  EXPECT_EQ(counts[name], 1);
}

TEST(List, GrowsInsertsAndErases) {
  List<Text> names{"a", "b"};
  for (int i = 0; i < 20; ++i) names.push_back(names[0]);  // an element of its own, while it grows
  // Back to a and b. With x inserted between them and the first one erased, x and b remain.
  names.erase(names.begin() + 2, names.end());
  names.insert(names.begin() + 1, "x");
  names.erase(names.begin());
  EXPECT_EQ(names, (List<Text>{"x", "b"}));
  EXPECT_THROW(names[2], NotFoundError);
  // Clearing empties the list without making it absent.
  names.clear();
  EXPECT_TRUE(names.present());
  EXPECT_THROW(names.pop_back(), NotFoundError);
  EXPECT_THROW(names.front(), NotFoundError);
}

// Against a plain row of pairs, over sizes with and without an index.
TEST(Map, KeepsItsOrderThroughChanges) {
  std::mt19937 random(7);
  Map<Text> map;
  std::vector<std::pair<std::string, std::string>> expected;
  for (int step = 0; step < 3000; ++step) {
    const auto key = std::to_string(random() % 40);
    const auto found = std::ranges::find(expected, key, [](auto& entry) { return entry.first; });
    if (random() % 100 < 45) {
      EXPECT_EQ(map.erase(key), found != expected.end());
      if (found != expected.end()) expected.erase(found);
    } else {
      const auto value = std::to_string(step);
      map[key] = value;
      // A known key keeps its place and changes its value, while a new one goes to the end.
      if (found != expected.end()) found->second = value;
      if (found == expected.end()) expected.emplace_back(key, value);
    }
    // Going on with a copy puts whatever the copy carries through the later changes as well.
    if (step % 10 == 0) map = Map(map);
    ASSERT_TRUE(std::ranges::equal(map, expected,
                                   [](auto& a, auto& b) { return a.key == b.first && a.value == b.second; }));
    ASSERT_EQ(map.contains(key),
              std::ranges::count(expected, key, [](auto& entry) { return entry.first; }) == 1);
  }
}

TEST(Map, MissingKeys) {
  const Map<int> prices{{"sword", 5}, {"shield", 7}};
  EXPECT_EQ(prices.at("shield"), 7);
  EXPECT_EQ(prices.find("bow"), nullptr);
  EXPECT_THROW(prices.at("bow"), NotFoundError);
  // Equality ignores the order of the entries, although iteration keeps it.
  EXPECT_EQ(prices, (Map<int>{{"shield", 7}, {"sword", 5}}));
  EXPECT_NE(prices, (Map<int>{{"shield", 7}, {"bow", 5}}));
}

struct Item {
  Text id;
};
struct Prize : Item {
  std::shared_ptr<int> witness;
};

TEST(Shared, LastHolderDestroysTheWholeRecord) {
  const auto witness = std::make_shared<int>();
  Shared<Item> cost;
  {
    const Shared<Prize> reward = Prize{{"gem"}, witness};
    cost = reward;
    reward->id = "shard";
  }
  // The record outlives reward, and a change made through one holder is seen through the other.
  EXPECT_EQ(cost->id, "shard");
  EXPECT_EQ(witness.use_count(), 2);
  cost = nullptr;
  // Item has no virtual destructor, so the count falls to 1 only if the holder still destroys the
  // record as a Prize.
  EXPECT_EQ(witness.use_count(), 1);
  EXPECT_THROW(*cost, StateError);
}

}  // namespace
}  // namespace engine
