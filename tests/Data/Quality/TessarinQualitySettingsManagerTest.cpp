/*
 * Checks how the quality manager picks a level from a device configuration, stores it in the
 * preferences and applies its resolution and shader limits to the device. The fixture writes the
 * assets first; Setup must then run before a level can be set. Device facts and preferences are
 * shared by the managers within a test, which is how a second manager can stand for the next run.
 */
#include "Data/Quality/TessarinQualitySettingsManager.h"

#include "engine/assets/AssetTest.h"
#include "engine/assets/ResourceFolder.h"
#include "engine/device/Preferences.h"

namespace Tessarin {
namespace {

using Aldoran::QualitySettings::QualitySettingsConfiguration;

// Three levels, of which the middle one is the usual. Low limits the width to 1000 pixels.
class TessarinQualitySettingsManagerTest : public AssetTest {
 protected:
  TessarinQualitySettingsManagerTest() {
    // The width lies between the two limits, so Low's 1000 shrinks the picture and High's 4000 has
    // no effect.
    Device::facts().screenWidth = 2400;
    write("Tiers.json", R"({"type": "TagTypeSet", "Id": "Tiers"})");
    write("LowSettings.json", R"({"type": "ExtendedQualitySettings", "PhoneMaxResolution": {"x": 1000},
                                  "ShaderLOD": 200, "TagSetList": ["@Tiers"], "MaskList": [1]})");
    write("HighSettings.json", R"({"type": "ExtendedQualitySettings", "PhoneMaxResolution": {"x": 4000},
                                   "TagSetList": ["@Tiers"], "MaskList": [4]})");
    write("Low.json", R"({"type": "QualityProperties", "ExtendedSettings": "@LowSettings"})");
    write("High.json", R"({"type": "QualityProperties", "ExtendedSettings": "@HighSettings"})");
    // The middle and the top level use the same asset, so they differ only in their index. The
    // filter's default is index 1.
    write("resources/Devices.json", R"({"type": "QualitySettingsConfiguration", "_deviceFilters": [
      {"_defaultQualityPropertyIdx": 1, "QualityPropertiesLevels": ["@Low", "@High", "@High"]}]})");
  }
  // Not part of the constructor, since some tests need a stored preference or a manager without a
  // configuration first.
  void SetUpQuality() { quality.Setup(ResourceFolder::load<QualitySettingsConfiguration>("Devices")); }

  TessarinQualitySettingsManager quality;
};

TEST_F(TessarinQualitySettingsManagerTest, RemembersTheLevel) {
  SetUpQuality();
  // Nothing was stored, so Setup took the default level and stored it.
  EXPECT_EQ(Device::preferences().getInt("Quality"), 1);
  EXPECT_EQ(Device::facts().resolutionScale, 1);
  quality.SetQualityPropertyLevel(0);
  EXPECT_EQ(Device::preferences().getInt("Quality"), 0);

  TessarinQualitySettingsManager nextRun;
  nextRun.Setup(ResourceFolder::load<QualitySettingsConfiguration>("Devices"));
  // The stored 0 wins over the configuration's default of 1.
  EXPECT_EQ(nextRun.GetCurrentQualityPropertyLevel(), 0);
}

TEST_F(TessarinQualitySettingsManagerTest, ALevelLimitsTheResolutionOnlyWhileItLasts) {
  SetUpQuality();
  int changes = 0;
  // Added after Setup, so only the two level changes below are counted.
  quality.OnExtendedQualitySettingsChanged.add(&quality, [&] { ++changes; });
  quality.SetQualityPropertyLevel(0);
  EXPECT_EQ(Device::facts().resolutionScale, 1000 / 2400.f);
  EXPECT_EQ(Device::facts().shaderDetail, 200);
  quality.SetQualityPropertyLevel(2);
  EXPECT_EQ(Device::facts().resolutionScale, 1);
  // HighSettings names no ShaderLOD, and its level must not keep the 200 that Low has set.
  EXPECT_EQ(Device::facts().shaderDetail, 600);
  EXPECT_EQ(changes, 2);
}

TEST_F(TessarinQualitySettingsManagerTest, AStoredLevelLimitsTheResolutionOfAWindowOfAnySize) {
  // Stored before Setup, which reads it. This test uses the shared instance instead of the
  // fixture's own manager.
  Device::preferences().setInt("Quality", 0);
  TessarinQualitySettingsManager::Instance().Setup(
      ResourceFolder::load<QualitySettingsConfiguration>("Devices"));
  for (const int width : {2400, 800, 4000}) {
    Device::facts().setScreenSize(width, width / 2);
    frames();
    // The scale follows the width and is capped at 1: about 0.417 for 2400, 1 for 800 and 0.25 for
    // 4000. The frames before it let the new size take effect.
    EXPECT_EQ(Device::facts().resolutionScale, std::min(1000.f / static_cast<float>(width), 1.f)) << width;
  }
}

TEST_F(TessarinQualitySettingsManagerTest, ASlowDeviceGoesDownToTheLowestLevel) {
  SetUpQuality();
  quality.SetQualityPropertyLevel(0);
  // There is no level below 0, so nothing is lowered and the flag stays unset.
  EXPECT_FALSE(quality.TryForceDecreaseQuality());
  EXPECT_FALSE(quality.WasQualityForced());
  quality.SetQualityPropertyLevel(2);
  EXPECT_TRUE(quality.TryForceDecreaseQuality());
  EXPECT_TRUE(quality.WasQualityForced());
  EXPECT_EQ(Device::preferences().getInt("WasQualityForced"), 1);
}

TEST_F(TessarinQualitySettingsManagerTest, AScreenMayHaveOtherShaders) {
  SetUpQuality();
  quality.SetQualityPropertyLevel(0);
  quality.OverrideShaderLOD(300);
  EXPECT_EQ(Device::facts().shaderDetail, 300);
  quality.RemoveShaderLODOverride();
  EXPECT_EQ(Device::facts().shaderDetail, 200);
  Device::facts().shaderDetail = 7;
  // Removing an override that isn't there must not write the level's own value over one set
  // elsewhere.
  quality.RemoveShaderLODOverride();
  EXPECT_EQ(Device::facts().shaderDetail, 7) << "nothing was overridden";
}

TEST_F(TessarinQualitySettingsManagerTest, TheTagsOfTheLevelMustAllBeAllowed) {
  EXPECT_EQ(quality.ValidateExtendedSettings("Tiers", {}), std::nullopt);
  // Without a configuration there are no levels to choose from, while a tag question is merely
  // left unanswered.
  EXPECT_THROW(quality.SetQualityPropertyLevel(1), StateError);
  SetUpQuality();
  // The current level has mask 4, 0b100. The first number must contain that bit and the second
  // must not, so 0b110 passes, 0b010 lacks it and an excluded 0b100 fails. A tag set that the
  // level doesn't list gives no answer.
  EXPECT_EQ(quality.ValidateExtendedSettings("Tiers", {0b110, 0}), true);
  EXPECT_EQ(quality.ValidateExtendedSettings("Tiers", {0b010, 0}), false);
  EXPECT_EQ(quality.ValidateExtendedSettings("Tiers", {0b110, 0b100}), false);
  EXPECT_EQ(quality.ValidateExtendedSettings("Biomes", {0, 0}), std::nullopt);
}

}  // namespace
}  // namespace Tessarin
