#pragma once
#include "framework/QualitySettings/QualitySettingsConfiguration.h"

namespace Aldoran::QualitySettings {

// Chooses the graphics quality for the device and changes it. Set a configuration first, and then call
// InitializeQualityLevel(), which finds the levels of this device and sets the first one.
class QualitySettingsManager : public Service {
 public:
  void SetLogger(std::shared_ptr<IAldoranLogger> logger) { _logger = std::move(logger); }

  const Ref<QualitySettingsConfiguration>& GetQualityConfiguration() const { return _configuration; }
  void SetQualityConfiguration(Ref<QualitySettingsConfiguration> configuration);  // The present level stays.

  void InitializeQualityLevel();
  bool IsInitialized() const { return _currentActiveFilter != -1; }

  // Levels are counted from 0, the lowest. A number out of range gives the nearest level. Setting the present
  // level applies it again.
  void SetQualityPropertyLevel(int newQualityLevel);
  void CycleQualityPropertyLevel(bool cycleUp);  // Returns to the first level after the last one.
  bool StepQualityPropertyLevel(bool stepUp);    // Returns false when there is no further level.
  bool IncreaseQualityPropertyLevel() { return StepQualityPropertyLevel(true); }
  bool DecreaseQualityPropertyLevel() { return StepQualityPropertyLevel(false); }

  // -1 until a level has been set.
  int GetCurrentQualityPropertyLevel() const { return _currentQualityPropertyLevel; }
  int GetNumberOfQualityProperties() const;
  Ref<QualityProperties> GetCurrentQualityProperties() const;
  Ref<Asset> GetCurrentExtendedQualitySettings() const;

  Event<> OnQualityLevelChange;  // Raised after a level has been applied.
  Event<> OnQualityConfigurationChange;

 private:
  const List<Ref<QualityProperties>>& GetLevels() const;

  std::shared_ptr<IAldoranLogger> _logger;
  Ref<QualitySettingsConfiguration> _configuration;
  int _currentQualityPropertyLevel = -1;
  int _currentActiveFilter = -1;
};

}  // namespace Aldoran::QualitySettings
