/*
 * Keeps the list of the framework's loggers and stores the preferences for their ids on the
 * device. A preference consists of two entries, the value and the version in which it was written.
 * A value counts only while its version equals the current one, so all of them can be cleared by
 * raising one number, without knowing the ids.
 */
#include "framework/Logger/Loggers.h"

#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "framework/Logger/Logger.h"

namespace Aldoran::Logger {

namespace {

// Each stored value has a version. ClearAllPreferences() starts a new version, which makes the old values
// invalid. A value without a version is always valid.
const std::string versionKey = "com.zelt.aldoran.logger.pref.version";
const std::string versionEnding = ".version";

int currentVersion() { return Device::preferences().getInt(versionKey); }

std::string keyOf(std::string_view id, std::string_view ending) {
  return "com.zelt.aldoran.logger." + std::string(id.empty() ? "<none>" : id) + std::string(ending);
}
std::string enabledKey(std::string_view id) { return keyOf(id, ".enabled"); }
std::string filterKey(std::string_view id) { return keyOf(id, ".filter"); }

int read(const std::string& key) {  // -1: no preference
  const int version = currentVersion();
  // The current version is also the default, which is what makes a value without a version valid.
  // A value written in version 2 is ignored once the current version is 3.
  const bool isCurrent = Device::preferences().getInt(key + versionEnding, version) == version;
  return isCurrent ? Device::preferences().getInt(key, -1) : -1;
}

void write(const std::string& key, int value) {
  Device::preferences().setInt(key, value);
  Device::preferences().setInt(key + versionEnding, currentVersion());
}

void remove(const std::string& key) {
  Device::preferences().remove(key + versionEnding);
  Device::preferences().remove(key);
}

}  // namespace

std::vector<Logger*> Loggers::GetInstances() {
  std::vector<Logger*> loggers;
  // A reference can be null here, because empty entries are erased only when the next logger is
  // registered.
  for (const auto& each : _allInstances)
    if (each) loggers.push_back(each.get());
  return loggers;
}

std::vector<Logger*> Loggers::GetInstances(std::string_view id) {
  auto loggers = GetInstances();
  std::erase_if(loggers, [&](const Logger* logger) { return logger->GetId() != id; });
  return loggers;
}

// New loggers are appended, so the first match is the one that was registered earliest.
Logger* Loggers::GetInstance(std::string_view id) {
  const auto loggers = GetInstances(id);
  return loggers.empty() ? nullptr : loggers.front();
}

std::optional<bool> Loggers::GetPreferredLogEnabled(std::string_view id) {
  const int value = read(enabledKey(id));
  // Zero means off and any other value that is not negative means on; write() stores a bool as 0
  // or 1.
  return value < 0 ? std::nullopt : std::optional(value != 0);
}
void Loggers::SetPreferredLogEnabled(std::string_view id, bool enabled) { write(enabledKey(id), enabled); }
void Loggers::ClearPreferredLogEnabled(std::string_view id) { remove(enabledKey(id)); }

std::optional<LogType> Loggers::GetPreferredFilterLogType(std::string_view id) {
  const int value = read(filterKey(id));
  // A stored number outside the enumeration counts as no preference, so the cast below cannot
  // produce an invalid type.
  const bool isLogType = value >= 0 && value <= static_cast<int>(LogType::Exception);
  return isLogType ? std::optional(static_cast<LogType>(value)) : std::nullopt;
}
void Loggers::SetPreferredFilterLogType(std::string_view id, LogType filter) {
  write(filterKey(id), static_cast<int>(filter));
}
void Loggers::ClearPreferredFilterLogType(std::string_view id) { remove(filterKey(id)); }

// The old entries stay in storage. Writing a preference again stores the new version with it and
// makes it valid.
void Loggers::ClearAllPreferences() { Device::preferences().setInt(versionKey, currentVersion() + 1); }

void Loggers::RegisterLogger(Logger& logger) {
  std::erase(_allInstances, nullptr);
  _allInstances.emplace_back(&logger);
}

void Loggers::UnregisterLogger(Logger& logger) { std::erase(_allInstances, &logger); }

}  // namespace Aldoran::Logger
