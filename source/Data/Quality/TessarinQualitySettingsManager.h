#pragma once
#include "Data/Quality/ExtendedQualitySettings.h"
#include "engine/frame/LoopStep.h"
#include "framework/QualitySettings/QualitySettingsManager.h"

namespace Tessarin {

// Controls the graphics quality for the whole game: it stores the level that the player has chosen, and
// applies its settings. It outlives reboots.
class TessarinQualitySettingsManager : public Tracked {
 public:
  static TessarinQualitySettingsManager& Instance();

  // Call it once, before all other functions except HasQualitySettingsManager, GetExtendedQualitySettings and
  // ValidateExtendedSettings. It doesn't change the shader detail; the next change of the level does.
  void Setup(Ref<Aldoran::QualitySettings::QualitySettingsConfiguration> qualitySettingsConfiguration);
  bool HasQualitySettingsManager() const { return _qualitySettingsManager != nullptr; }

  int GetCurrentQualityPropertyLevel() const;
  void SetQualityPropertyLevel(int newQualityLevel);
  bool IncreaseQualityPropertyLevel();  // Returns false when there is no higher level.
  bool DecreaseQualityPropertyLevel();
  // The settings of the present level; null before Setup().
  const ExtendedQualitySettings* GetExtendedQualitySettings() const;
  // The same settings, but before Setup() those of a device that supports everything.
  const ExtendedQualitySettingsFields& GetSupportedFeatures() const;
  Event<> OnExtendedQualitySettingsChanged;  // Also raised when the present level is set again.

  // Lowers the level because the device is too slow. Returns false when it is the lowest already.
  bool TryForceDecreaseQuality();
  // Whether the level was ever lowered like this on this device.
  bool WasQualityForced() const { return _wasQualityForced; }

  // Sets another shader detail for a screen that shows characters closely. It lasts until the screen or the
  // level changes.
  void OverrideShaderLOD(int value);
  void RemoveShaderLODOverride();

  // Whether all tags of the level are among the included ones and none of them is excluded; nullopt when the
  // level has no tags of that set. So "medium and high" allows a high level, whereas a template would need
  // both tags.
  std::optional<bool> ValidateExtendedSettings(std::string_view tagSetId, MaskTuple masks) const;
  std::optional<bool> ValidateExtendedSettings(const TagTuplePairing& tags) const;

 private:
  Aldoran::QualitySettings::QualitySettingsManager& Manager() const;
  void HandleQualityLevelChange();
  void LimitResolution() const;

  static const LoopHook followScreen;  // A window may change its size at any time.

  std::shared_ptr<Aldoran::QualitySettings::QualitySettingsManager> _qualitySettingsManager;
  bool _wasQualityForced = false;
  bool _shaderLODOverridden = false;
};

}  // namespace Tessarin
