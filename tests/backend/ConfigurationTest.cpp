/*
 * Asks the backend for configuration items by name, by prefix with several keys, and as raw text.
 * The fixture sets two items at the start, one a text and one an object, while the raw one has its
 * value without being set here.
 */
#include "backend/Configuration.h"

#include "support/BackendTest.h"

namespace backend {
namespace {

class BackendConfigurationTest : public BackendTest {
 protected:
  BackendConfigurationTest()
      : BackendTest(
            {.configuration = {{"VER_SPRITES", "7"}, {"VER_ANDROID", Json::parse(R"({"M": "2.0"})")}}}) {}

  // A failed request becomes a null Json.
  Json find(const char* name, Text keys = {}) {
    const auto request = ask<API::Config::GetConfigItem>([&](auto& asked) {
      asked.path.keyName = name;
      asked.query.keys = keys;
    });
    return request->GetSuccess() ? *request->GetSuccess() : Json();
  }
};

TEST_F(BackendConfigurationTest, AnswersOneItemOrSeveral) {
  EXPECT_EQ(find("VER_ANDROID")["M"], Json("2.0"));
  // The name is a prefix for each key: VER_SPRITES is found, VER_CONTENT is left out.
  EXPECT_EQ(find("VER_", "SPRITES,CONTENT").toText(), R"([{"keyName":"VER_SPRITES","value":"7"}])");
  EXPECT_TRUE(find("VER_CONTENT").isNull());
  const auto raw = ask<API::Config::GetConfigItemRaw>(
      [](auto& asked) { asked.path.keyName = "useDDNASegmentationRoute"; });
  EXPECT_EQ(*raw->GetSuccess(), "false");
}

}  // namespace
}  // namespace backend
