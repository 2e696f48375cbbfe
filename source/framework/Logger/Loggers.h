#pragma once
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::Logger {

class Logger;

// All existing loggers of the framework, and the player's preferences for each id. Preferences outlive the
// run.
class Loggers {
 public:
  static std::vector<Logger*> GetInstances();
  static std::vector<Logger*> GetInstances(std::string_view id);
  static Logger* GetInstance(std::string_view id);  // Returns the first one with this id, or null.

  // Nullopt means that the code decides.
  static std::optional<bool> GetPreferredLogEnabled(std::string_view id);
  static void SetPreferredLogEnabled(std::string_view id, bool enabled);
  static void ClearPreferredLogEnabled(std::string_view id);

  static std::optional<LogType> GetPreferredFilterLogType(std::string_view id);
  static void SetPreferredFilterLogType(std::string_view id, LogType filter);
  static void ClearPreferredFilterLogType(std::string_view id);

  static void ClearAllPreferences();  // Makes all stored preferences invalid.

 private:
  friend Logger;
  static void RegisterLogger(Logger& logger);
  static void UnregisterLogger(Logger& logger);
  static inline std::vector<Ref<Logger>> _allInstances;
};

}  // namespace Aldoran::Logger
