#include "engine/reflection/Records.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

enum class Rarity { Common, Rare, Epic = 5 };

struct MetaData {
  Text groupId;
};
struct Cost {
  Text id;
  std::int32_t amount = 1;
  Text operator_;
};
struct Reward : Cost {
  Shared<MetaData> itemSpecificData;
  List<Text> tags;
  Map<float> odds;
  Rarity rarity = Rarity::Rare;
  std::optional<std::int64_t> expiry;
  Json custom;
  using Fields = reflect::Derived<Cost, &Reward::itemSpecificData, &Reward::tags, &Reward::odds,
                                  &Reward::rarity, &Reward::expiry, &Reward::custom>;
};

TEST(Records, ComeBackAsTheyWereWritten) {
  for (
      std::string text : {
          R"({"amount":1,"rarity":"Rare"})",
          R"({"id":"","amount":-5,"operator":"AND","rarity":"Epic","expiry":9007199254740993})",
          R"({"amount":1,"itemSpecificData":{},"tags":[],"odds":{},"rarity":"Common","custom":false})",
          R"({"amount":1,"itemSpecificData":{"groupId":"\"\\\n\u0001ä"},"tags":["x",null],"odds":{"b":0.1,"a":3.0},"rarity":7})",
          R"({"amount":1,"rarity":"Rare","custom":{"z":[1,2.5,1.2e-06,1e+300,[],{}],"a":{"":"b"}}})",
      })
    EXPECT_EQ(reflect::toJson(reflect::fromJson<Reward>(text)), text);
}

}  // namespace
}  // namespace engine
