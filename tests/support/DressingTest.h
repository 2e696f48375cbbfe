#pragma once
#include "Core/Bridge/BridgedComponentDispatcher.h"
#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "engine/audio/Audio.h"
#include "engine/device/Device.h"
#include "framework/QualitySettings/QualitySettingsConfiguration.h"
#include "support/WidgetTest.h"

namespace Tessarin {

// Base of tests for the weather and quality settings of a room, with a dispatcher for collections and the
// game's three quality levels.
class DressingTest : public WidgetTest {
 protected:
  enum Quality { Low, Medium, High };

  DressingTest() {
    Device::facts().systemMemory = 8000;
    TessarinQualitySettingsManager::Instance().Setup(
        Load<Aldoran::QualitySettings::QualitySettingsConfiguration>("application/quality/Devices"));
    SetQuality(High);
    Audio::calls.clear();
  }

  static void SetQuality(Quality level) {
    TessarinQualitySettingsManager::Instance().SetQualityPropertyLevel(level);
  }

  static void Finish(const Task<>& task) {
    for (int i = 0; i < 40 && !task.done(); ++i) frames();
    task.result();
  }

  std::shared_ptr<BridgedComponentDispatcher> dispatcher = std::make_shared<BridgedComponentDispatcher>();
};

}  // namespace Tessarin
