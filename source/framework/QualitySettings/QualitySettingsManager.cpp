/*
 * Picks a device filter from the configuration and applies one of its quality levels to the device
 * facts. Two indices hold the state: the active filter, set by InitializeQualityLevel(), and the
 * level within it. Cycling, stepping and initialising all end in SetQualityPropertyLevel(), the
 * one place that applies a level and raises the event. The levels are read from the configuration
 * at each use, through GetLevels().
 */
#include "framework/QualitySettings/QualitySettingsManager.h"

#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::QualitySettings {

namespace {

// With these preferences a tester chooses the levels himself.
constexpr std::string_view enableOverrideKey = "QSM_OverrideEnabled",
                           overrideFilterIndex = "QSM_OverrideFilterIndex",
                           overridePropertyIndex = "QSM_OverridePropertyIndex";

}  // namespace

void QualitySettingsManager::SetQualityConfiguration(Ref<QualitySettingsConfiguration> configuration) {
  _configuration = std::move(configuration);
  // Listeners that want the new levels to take effect must have a level set again, as nothing is
  // applied here.
  OnQualityConfigurationChange();
}

// Needs a configuration, since it is read without a check for null.
void QualitySettingsManager::InitializeQualityLevel() {
  const List<QualityDeviceFilter>& filters = _configuration->GetDeviceFilters();
  if (filters.empty()) {
    if (_logger) _logger->Log(LogType::Error, "no quality levels are configured; the quality stays as it is");
    // The active filter is left untouched, so a manager that was not initialised stays so.
    return;
  }
  const int lastFilter = static_cast<int>(filters.size()) - 1;
  const DeviceFacts& device = Device::facts();
  const Preferences& preferences = Device::preferences();
  if (preferences.getInt(enableOverrideKey) == 1) {
    // Without a stored index, the engine's present level serves as the index of the filter. The
    // clamp keeps either value inside the list.
    const int filter = preferences.getInt(overrideFilterIndex, device.qualityLevel);
    _currentActiveFilter = std::clamp(filter, 0, lastFilter);
    SetQualityPropertyLevel(preferences.getInt(overridePropertyIndex));
    return;
  }
  const auto* match = std::ranges::find_if(filters, [&](const auto& filter) { return filter.Match(device); });
  // Without a match, the search ends one past the last filter, and min leads back to it: with
  // three filters, 3 becomes 2.
  _currentActiveFilter = std::min(static_cast<int>(match - filters.begin()), lastFilter);
  // The starting level is the filter's own default index, which need not be 0.
  SetQualityPropertyLevel(filters[_currentActiveFilter]._defaultQualityPropertyIdx);
}

void QualitySettingsManager::SetQualityPropertyLevel(int newQualityLevel) {
  // The inner max keeps the upper limit at 0 when there are no levels, because clamp requires that
  // it is not below the lower one.
  _currentQualityPropertyLevel =
      std::clamp(newQualityLevel, 0, std::max(GetNumberOfQualityProperties() - 1, 0));
  // Null when the filter has no levels or the entry is empty. The device then stays as it is, but
  // the event is still raised.
  if (const auto properties = GetCurrentQualityProperties()) {
    DeviceFacts& device = Device::facts();
    if (properties->GetQualityLevel() >= 0) device.qualityLevel = properties->GetQualityLevel();
    if (properties->GetGraphicsTierOverride() >= 0)
      device.graphicsTier = properties->GetGraphicsTierOverride();
  }
  OnQualityLevelChange();
}

void QualitySettingsManager::CycleQualityPropertyLevel(bool cycleUp) {
  const int next = _currentQualityPropertyLevel + (cycleUp ? 1 : -1);
  const int count = GetNumberOfQualityProperties();
  // With three levels, going up from 2 gives 3 and wraps to 0, and going down from 0 gives -1 and
  // wraps to 2.
  SetQualityPropertyLevel(next < 0 ? count - 1 : next < count ? next : 0);
}

bool QualitySettingsManager::StepQualityPropertyLevel(bool stepUp) {
  const int next = _currentQualityPropertyLevel + (stepUp ? 1 : -1);
  // At either end nothing is applied and no event is raised, unlike in
  // CycleQualityPropertyLevel().
  if (stepUp ? next >= GetNumberOfQualityProperties() : next < 0) return false;
  SetQualityPropertyLevel(next);
  return true;
}

int QualitySettingsManager::GetNumberOfQualityProperties() const {
  return static_cast<int>(GetLevels().size());
}

Ref<QualityProperties> QualitySettingsManager::GetCurrentQualityProperties() const {
  const auto& levels = GetLevels();
  // The initial -1 becomes a huge unsigned number, so the one comparison below rejects it too.
  const auto level = static_cast<std::size_t>(_currentQualityPropertyLevel);
  return level < levels.size() ? levels[level] : nullptr;
}

Ref<Asset> QualitySettingsManager::GetCurrentExtendedQualitySettings() const {
  const auto properties = GetCurrentQualityProperties();
  return properties ? properties->GetExtendedSettings() : nullptr;
}

// Returns the levels of the active filter. A new configuration may have fewer filters than the last one.
const List<Ref<QualityProperties>>& QualitySettingsManager::GetLevels() const {
  // Static, so that the returned reference stays valid after the call.
  static const List<Ref<QualityProperties>> none;
  const auto filter = static_cast<std::size_t>(_currentActiveFilter);
  if (!_configuration || filter >= _configuration->GetDeviceFilters().size()) return none;
  return _configuration->GetDeviceFilters()[filter].QualityPropertiesLevels;
}

}  // namespace Aldoran::QualitySettings
