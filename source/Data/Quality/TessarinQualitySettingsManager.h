#pragma once
#include "Data/Quality/ExtendedQualitySettings.h"
#include "framework/QualitySettings/QualitySettingsManager.h"

namespace Tessarin {

// The game's one way to its graphics quality: remembers the level that the player has chosen, and applies
// what it means. It outlives reboots.
class TessarinQualitySettingsManager : public Tracked {
 public:
  static TessarinQualitySettingsManager& Instance();

  // Once, before anything else but HasQualitySettingsManager, GetExtendedQualitySettings and
  // ValidateExtendedSettings. Resolution and shader detail change only with the next change of the level.
  void Setup(Ref<Aldoran::QualitySettings::QualitySettingsConfiguration> qualitySettingsConfiguration);
  bool HasQualitySettingsManager() const { return _qualitySettingsManager != nullptr; }

  int GetCurrentQualityPropertyLevel() const;
  void SetQualityPropertyLevel(int newQualityLevel);
  bool IncreaseQualityPropertyLevel();  // Returns false when the level can't go any further.
  bool DecreaseQualityPropertyLevel();
  // The settings of the current level; null before Setup.
  const ExtendedQualitySettings* GetExtendedQualitySettings() const;
  // The same switches, but before Setup those of a device that supports everything.
  const ExtendedQualitySettingsFields& GetSupportedFeatures() const;
  Event<> OnExtendedQualitySettingsChanged;  // Also raised when the current level is set again.

  // Lowers the level because the device is too slow; false when it is the lowest already.
  bool TryForceDecreaseQuality();
  // Whether the quality was ever forced on this device.
  bool WasQualityForced() const { return _wasQualityForced; }

  // Other shaders for a screen that shows characters from near, until the screen or the level changes.
  void OverrideShaderLOD(int value);
  void RemoveShaderLODOverride();

  // Whether the tags of the level are all among those included and none of them among those excluded; none
  // when it has no tags of that set. So "medium and high" allows a high level, unlike what is asked of
  // templates.
  std::optional<bool> ValidateExtendedSettings(std::string_view tagSetId, MaskTuple masks) const;
  std::optional<bool> ValidateExtendedSettings(const TagTuplePairing& tags) const;

 private:
  Aldoran::QualitySettings::QualitySettingsManager& Manager() const;
  void HandleQualityLevelChange();

  std::shared_ptr<Aldoran::QualitySettings::QualitySettingsManager> _qualitySettingsManager;
  float _fullResolutionScale = 1;
  bool _wasQualityForced = false;
  bool _shaderLODOverridden = false;
};

}  // namespace Tessarin
