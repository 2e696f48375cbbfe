/*
 * Checks how a device's facts choose a quality level and how that level can be changed afterwards.
 * The fixture writes level files and a configuration with device filters, then hands it to the
 * manager, which picks a filter and applies one of its levels to the shared Device::facts(). Tests
 * compare the manager's level with those facts and count change events. The last test uses the
 * configuration in the application folder instead of written ones.
 */
#include "framework/QualitySettings/QualitySettingsManager.h"

#include "engine/assets/AssetReader.h"
#include "engine/assets/AssetTest.h"
#include "engine/assets/ResourceFolder.h"
#include "engine/device/Preferences.h"

namespace Aldoran::QualitySettings {
namespace {

class QualitySettingsManagerTest : public AssetTest {
 protected:
  QualitySettingsManagerTest() {
    for (const std::string level : {"0", "1", "2"})
      write("levels/" + level + ".json",
            R"({"type": "QualityProperties", "QualityLevel": )" + level + R"(, "GraphicsTierOverride": -1})");
    manager->OnQualityLevelChange.add(&log, [this] { ++changes; });
    // 5 lies outside the levels 0 to 2, so a test can tell whether the manager has set anything.
    Device::facts().qualityLevel = 5;
    Device::facts().graphicsTier = 1;
  }

  // Can be called repeatedly: the previous configuration is destroyed before the file is rewritten
  // and loaded again. The manager needs its configuration before it can choose a level.
  void initialize(const std::string& deviceFilters) {
    if (const auto before = manager->GetQualityConfiguration()) before->destroy();
    write("resources/Quality.json",
          R"({"type": "QualitySettingsConfiguration", "_deviceFilters": [)" + deviceFilters + "]}");
    manager->SetQualityConfiguration(ResourceFolder::load<QualitySettingsConfiguration>("Quality"));
    manager->InitializeQualityLevel();
  }

  static inline const std::string oldDevices =
      R"({"DeviceModel": {"IsEnabled": true, "Comparator": "IsIn", "Values": ["A1", "A2"]},
          "QualityPropertiesLevels": ["@levels/0"]})";
  // Both conditions must hold. The default index 7 exceeds the two levels, so the last one, 1, is
  // used.
  static inline const std::string littleMemory =
      R"({"SystemMemorySize": {"IsEnabled": true, "Comparator": "IsLowerThan", "Value": 3000},
          "DeviceType": {"IsEnabled": true, "Value": "Handheld"},
          "QualityPropertiesLevels": ["@levels/0", "@levels/1"], "_defaultQualityPropertyIdx": 7})";
  // Has no conditions and so matches each device, which is why it must stay last in filters.
  static inline const std::string allOthers =
      R"({"QualityPropertiesLevels": ["@levels/0", "@levels/1", "@levels/2"], "_defaultQualityPropertyIdx": 1})";
  static inline const std::string filters = oldDevices + ',' + littleMemory + ',' + allOthers;

  std::shared_ptr<QualitySettingsManager> manager = std::make_shared<QualitySettingsManager>();
  int changes = 0;
};

TEST_F(QualitySettingsManagerTest, TheFirstFilterThatMatchesTheDeviceHolds) {
  struct Case {
    DeviceFacts device;
    int levels, level;
  };
  // A2 matches the first filter. A handheld with 2000 matches the second, but 3000 isn't lower
  // than 3000, and a desktop fails the second condition, so both of these reach the third.
  for (const auto& [device, levels, level] : {
           Case{{.model = "A2", .type = DeviceType::Handheld}, 1, 0},
           Case{{.model = "B1", .type = DeviceType::Handheld, .systemMemory = 2000}, 2, 1},
           Case{{.model = "B1", .type = DeviceType::Handheld, .systemMemory = 3000}, 3, 1},
           Case{{.model = "B1", .type = DeviceType::Desktop, .systemMemory = 2000}, 3, 1},
       }) {
    // Replacing all the facts would also lose the folder the test runs in, so it is carried over.
    const std::string folder = Device::facts().persistentFolder;
    Device::facts() = device;
    Device::facts().persistentFolder = folder;
    initialize(filters);
    EXPECT_EQ(manager->GetNumberOfQualityProperties(), levels);
    EXPECT_EQ(manager->GetCurrentQualityPropertyLevel(), level);
    EXPECT_EQ(Device::facts().qualityLevel, level);
  }
}

TEST_F(QualitySettingsManagerTest, LevelsStayWithinTheirEnds) {
  initialize(allOthers);
  EXPECT_EQ(Device::facts().graphicsTier, 1) << "the levels leave it alone";
  EXPECT_TRUE(manager->IncreaseQualityPropertyLevel());
  changes = 0;
  EXPECT_FALSE(manager->IncreaseQualityPropertyLevel());
  EXPECT_EQ(changes, 0);
  // Cycling wraps around: up from 2 leads to 0, and down from 0 leads back to 2. Increase and
  // Decrease stop at the ends and return false.
  manager->CycleQualityPropertyLevel(true);
  EXPECT_EQ(Device::facts().qualityLevel, 0);
  EXPECT_FALSE(manager->DecreaseQualityPropertyLevel());
  manager->CycleQualityPropertyLevel(false);
  EXPECT_EQ(Device::facts().qualityLevel, 2);
  manager->SetQualityPropertyLevel(99);
  EXPECT_EQ(manager->GetCurrentQualityPropertyLevel(), 2);
  // Two cycles and the call with 99 make three. That call is cut to 2, the level already held, and
  // still reports a change.
  EXPECT_EQ(changes, 3);
}

TEST_F(QualitySettingsManagerTest, TestersChooseInsteadOfTheDevice) {
  Device::preferences().setInt("QSM_OverrideEnabled", 1);
  Device::preferences().setInt("QSM_OverridePropertyIndex", 2);
  // The present level 5 is cut to the last filter, 2, which has three levels, so the chosen index
  // 2 fits.
  initialize(filters);  // without a filter's index it is the present quality level
  EXPECT_EQ(manager->GetCurrentQualityPropertyLevel(), 2);
  Device::preferences().setInt("QSM_OverrideFilterIndex", 1);
  initialize(filters);
  // Filter 1 has only two levels, so the stored property index 2 is cut to 1.
  EXPECT_EQ(manager->GetCurrentQualityPropertyLevel(), 1);
  Device::preferences().setInt("QSM_OverrideFilterIndex", -3);
  initialize(filters);
  // -3 is raised to filter 0, whose single level leaves only 0.
  EXPECT_EQ(manager->GetCurrentQualityPropertyLevel(), 0);
}

TEST_F(QualitySettingsManagerTest, WithoutLevelsTheQualityStays) {
  // First no filter at all, then one that matches but lists no levels. Cycling must cope with a
  // count of zero in both cases.
  for (const std::string nothing : {"", "{}"}) {
    initialize(nothing);
    manager->SetQualityPropertyLevel(1);
    manager->CycleQualityPropertyLevel(false);
    EXPECT_FALSE(manager->GetCurrentQualityProperties());
    EXPECT_EQ(Device::facts().qualityLevel, 5);
  }
}

using AuthoredQualityTest = LoopTest;

TEST_F(AuthoredQualityTest, BetterDevicesStartWithMoreQuality) {
  const AssetUse devices = AssetReader().read("application/quality/Devices.json");
  QualitySettingsManager manager;
  manager.SetQualityConfiguration(devices.get<QualitySettingsConfiguration>());
  int level = 0;
  // Eight processors don't make up for little memory: the first device still gets level 0.
  for (const auto& [memory, processors] : {std::pair(2000, 8), {4000, 4}, {8000, 8}}) {
    Device::facts().systemMemory = memory;
    Device::facts().processorCount = processors;
    manager.InitializeQualityLevel();
    EXPECT_EQ(Device::facts().qualityLevel, level);
    // Level is raised only after both comparisons, so each device must reach exactly one level
    // more than the one before, with an equal graphics tier.
    EXPECT_EQ(Device::facts().graphicsTier, level++);
  }
}

}  // namespace
}  // namespace Aldoran::QualitySettings
