/*
 * Keeps the chosen quality level in the preferences and carries its settings over to
 * Device::facts(). Setup() creates the framework's manager, restores the stored level and then
 * subscribes to changes. From then on a change of the level arrives in HandleQualityLevelChange(),
 * which stores and applies it and tells the listeners. The resolution is also computed again from
 * the loop hook, because it depends on the screen as well as on the level.
 */
#include "Data/Quality/TessarinQualitySettingsManager.h"

#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/DeviceRatioUtils.h"
#include "Utilities/Logging/Loggers.h"
#include "engine/device/Preferences.h"
#include "engine/frame/Static.h"

namespace Tessarin {

using Aldoran::QualitySettings::QualitySettingsConfiguration;
using Aldoran::QualitySettings::QualitySettingsManager;

// The hook may run before Setup(). LimitResolution() then finds no settings and returns without a
// change.
const LoopHook TessarinQualitySettingsManager::followScreen(LoopPlace::Input,
                                                            [] { Instance().LimitResolution(); });

TessarinQualitySettingsManager& TessarinQualitySettingsManager::Instance() {
  static Static<std::unique_ptr<TessarinQualitySettingsManager>> instance;
  if (!*instance) *instance = std::make_unique<TessarinQualitySettingsManager>();
  return **instance;
}

void TessarinQualitySettingsManager::Setup(Ref<QualitySettingsConfiguration> qualitySettingsConfiguration) {
  _qualitySettingsManager = std::make_shared<QualitySettingsManager>();
  _qualitySettingsManager->SetLogger(Loggers::QualitySettings);
  _qualitySettingsManager->SetQualityConfiguration(std::move(qualitySettingsConfiguration));
  // This has to come before the preferences are read: when no level is stored yet, the level that
  // results from this call is the one that gets saved below.
  _qualitySettingsManager->InitializeQualityLevel();

  Preferences& preferences = Device::preferences();
  if (preferences.has(Constants::PlayerPrefStrings::Quality)) {
    SetQualityPropertyLevel(preferences.getInt(Constants::PlayerPrefStrings::Quality));
  } else {
    preferences.setInt(Constants::PlayerPrefStrings::Quality, GetCurrentQualityPropertyLevel());
  }
  _wasQualityForced = preferences.getInt(Constants::PlayerPrefStrings::WasQualityForced) != 0;
  // Subscribing last keeps the restored level from running HandleQualityLevelChange(), so Setup()
  // raises no event and leaves the shader detail alone.
  _qualitySettingsManager->OnQualityLevelChange.add(
      this, &TessarinQualitySettingsManager::HandleQualityLevelChange);
}

QualitySettingsManager& TessarinQualitySettingsManager::Manager() const {
  if (!_qualitySettingsManager) throw StateError("the quality settings are not set up yet");
  return *_qualitySettingsManager;
}

int TessarinQualitySettingsManager::GetCurrentQualityPropertyLevel() const {
  return Manager().GetCurrentQualityPropertyLevel();
}
void TessarinQualitySettingsManager::SetQualityPropertyLevel(int newQualityLevel) {
  Manager().SetQualityPropertyLevel(newQualityLevel);
}
bool TessarinQualitySettingsManager::IncreaseQualityPropertyLevel() {
  return Manager().IncreaseQualityPropertyLevel();
}
bool TessarinQualitySettingsManager::DecreaseQualityPropertyLevel() {
  return Manager().DecreaseQualityPropertyLevel();
}

// The result is also null when the present level has no extended settings or has some of another
// type, so callers must check it even after Setup(). The pointer doesn't own the settings.
const ExtendedQualitySettings* TessarinQualitySettingsManager::GetExtendedQualitySettings() const {
  if (!_qualitySettingsManager) return nullptr;
  return dynamic_cast<const ExtendedQualitySettings*>(
      _qualitySettingsManager->GetCurrentExtendedQualitySettings().get());
}

const ExtendedQualitySettingsFields& TessarinQualitySettingsManager::GetSupportedFeatures() const {
  // The defaults of the fields switch every effect on. The object is static because the function
  // returns a reference to it.
  static constexpr ExtendedQualitySettingsFields kEverything;
  const ExtendedQualitySettings* settings = GetExtendedQualitySettings();
  return settings ? static_cast<const ExtendedQualitySettingsFields&>(*settings) : kEverything;
}

// The event comes last, so that listeners already find the new resolution scale and shader detail
// in Device::facts().
void TessarinQualitySettingsManager::HandleQualityLevelChange() {
  Device::preferences().setInt(Constants::PlayerPrefStrings::Quality, GetCurrentQualityPropertyLevel());
  LimitResolution();
  if (const ExtendedQualitySettings* settings = GetExtendedQualitySettings())
    Device::facts().shaderDetail = settings->ShaderLOD;
  OnExtendedQualitySettingsChanged();
}

// Only the width counts. With a limit of 1980, a screen 2400 wide gets the scale 1980 / 2400 =
// 0.825, while one 1920 wide gets 1. Writing the 1 matters too, because it undoes an earlier
// reduction when the window shrinks or the level changes.
void TessarinQualitySettingsManager::LimitResolution() const {
  const ExtendedQualitySettings* settings = GetExtendedQualitySettings();
  if (!settings) return;
  DeviceFacts& device = Device::facts();
  const float width =
      (DeviceRatioUtils::HasTabletRatio() ? settings->TabletMaxResolution : settings->PhoneMaxResolution).x;
  const auto screenWidth = static_cast<float>(device.screenWidth);
  device.resolutionScale = 0 < width && width < screenWidth ? width / screenWidth : 1;
}

bool TessarinQualitySettingsManager::TryForceDecreaseQuality() {
  // Returning here keeps a device that is already at the lowest level from being marked as forced.
  if (!DecreaseQualityPropertyLevel()) return false;
  _wasQualityForced = true;
  Device::preferences().setInt(Constants::PlayerPrefStrings::WasQualityForced, 1);
  return true;
}

void TessarinQualitySettingsManager::OverrideShaderLOD(int value) {
  Device::facts().shaderDetail = value;
  _shaderLODOverridden = true;
}

void TessarinQualitySettingsManager::RemoveShaderLODOverride() {
  // Without an override nothing is written, so an unmatched or repeated call is harmless. If the
  // level has changed since the override, this just writes the new level's value again.
  if (!std::exchange(_shaderLODOverridden, false)) return;
  if (const ExtendedQualitySettings* settings = GetExtendedQualitySettings())
    Device::facts().shaderDetail = settings->ShaderLOD;
}

std::optional<bool> TessarinQualitySettingsManager::ValidateExtendedSettings(std::string_view tagSetId,
                                                                             MaskTuple masks) const {
  const ExtendedQualitySettings* settings = GetExtendedQualitySettings();
  const std::int32_t* mask = settings ? settings->GetTagSetToMaskDict().find(tagSetId) : nullptr;
  if (!mask) return std::nullopt;
  // The first test fails for a tag outside the include mask, the second for a tag inside the
  // exclude mask. With the level's mask 100 in binary, include 110 and exclude 000, both results
  // are 0 and the level passes; a level with 001 fails the first test. A mask of 0 passes both.
  return (*mask & ~masks.IncludeMask) == 0 && (*mask & masks.ExcludeMask) == 0;
}

std::optional<bool> TessarinQualitySettingsManager::ValidateExtendedSettings(
    const TagTuplePairing& tags) const {
  // Without a tag set there is no id to look up, so the answer is the same as for a level without
  // tags of the set.
  if (!tags.TagTypeSet) return std::nullopt;
  return ValidateExtendedSettings(tags.TagTypeSet->Id, tags.GetMasks());
}

}  // namespace Tessarin
