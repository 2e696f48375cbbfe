#pragma once
#include "framework/QualitySettings/QualitySettingsConfiguration.h"

namespace Aldoran::QualitySettings {

// Chooses the graphics quality for the device and changes it. Give it a configuration, then call
// InitializeQualityLevel(), which picks the levels that this device has and sets the first one.
class QualitySettingsManager : public Service {
 public:
  void SetLogger(std::shared_ptr<IAldoranLogger> logger) { _logger = std::move(logger); }

  const Ref<QualitySettingsConfiguration>& GetQualityConfiguration() const { return _configuration; }
  void SetQualityConfiguration(Ref<QualitySettingsConfiguration> configuration);  // Keeps the present level.

  void InitializeQualityLevel();
  bool IsInitialized() const { return _currentActiveFilter != -1; }

  // Levels are counted from 0, the lowest, and what is beyond the ends means the end. Setting the present one
  // applies it again.
  void SetQualityPropertyLevel(int newQualityLevel);
  void CycleQualityPropertyLevel(bool cycleUp);  // After the last one comes the first.
  bool StepQualityPropertyLevel(bool stepUp);    // False when there is no further level.
  bool IncreaseQualityPropertyLevel() { return StepQualityPropertyLevel(true); }
  bool DecreaseQualityPropertyLevel() { return StepQualityPropertyLevel(false); }

  int GetCurrentQualityPropertyLevel() const { return _currentQualityPropertyLevel; }  // -1: none yet
  int GetNumberOfQualityProperties() const;
  Ref<QualityProperties> GetCurrentQualityProperties() const;
  Ref<Asset> GetCurrentExtendedQualitySettings() const;

  Event<> OnQualityLevelChange;  // A level has been applied.
  Event<> OnQualityConfigurationChange;

 private:
  const List<Ref<QualityProperties>>& GetLevels() const;

  std::shared_ptr<IAldoranLogger> _logger;
  Ref<QualitySettingsConfiguration> _configuration;
  int _currentQualityPropertyLevel = -1;
  int _currentActiveFilter = -1;
};

}  // namespace Aldoran::QualitySettings
