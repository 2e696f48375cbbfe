/*
 * Checks that Configuration reads the active config that the settings point to: "@content/Live"
 * leads to content/Live.json, and the file's name becomes the name of the environment.
 */
#include "framework/AddressableAssets/Configuration.h"

#include "engine/assets/AssetTest.h"

namespace Aldoran::AddressableAssets {
namespace {

using ConfigurationTest = engine::AssetTest;

TEST_F(ConfigurationTest, NamesTheActiveEnvironment) {
  write("resources/Aldoran.AddressableAssets.Settings.json",
        R"({"type": "Aldoran::AddressableAssets::Settings", "_projectConfig": "@content/Live"})");
  write("content/Live.json",
        R"({"type": "Aldoran::AddressableAssets::Config", "_endPoint": "https://live"})");
  EXPECT_EQ(Configuration::GetEnvironment(), "Live");
  EXPECT_EQ(Configuration::GetEndPoint(), "https://live");
  // The change is made through a provider of its own and still shows, so both must reach the same
  // config object.
  SettingsProvider().Get()->GetActiveConfig()->SetEndPoint("https://other");
  EXPECT_EQ(Configuration::GetEndPoint(), "https://other");
}

}  // namespace
}  // namespace Aldoran::AddressableAssets
