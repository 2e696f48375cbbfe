#pragma once
#include "engine/core/Log.h"
#include "engine/maths/Color.h"
#include "engine/reflection/Text.h"
#include "framework/IDisposable.h"

namespace Aldoran::Logger {

// A channel of the log. The framework gets its channels from GetLoggerInstance(), the game gets its own from
// Loggers.
//
//   logger->LogError("WorldMap", "no such region");      "[UI - WorldMap] no such region"
//
// The channel's id and the tag, which names the writer, are put in front of the message; an empty one is left
// out. The context is the object that the line is about.
class IAldoranLogger : public engine::LogHandler, public IDisposable {
 public:
  virtual const std::string& GetId() const = 0;
  virtual void SetId(const std::string& id) = 0;
  // Passes the old and the new id.
  Event<IAldoranLogger&, const std::string&, const std::string&> OnIdChanged;

  virtual const std::optional<Color>& GetColor() const = 0;
  virtual void SetColor(const std::optional<Color>& color) = 0;

  // Sets where the lines go. Without a handler, nothing is written.
  virtual void SetLogHandler(std::shared_ptr<engine::LogHandler> handler) = 0;
  virtual bool IsLogEnabled() const = 0;
  virtual void SetLogEnabled(bool enabled) = 0;
  virtual LogType GetFilterLogType() const = 0;
  virtual void SetFilterLogType(LogType filter) = 0;  // The least severe type that is written.
  virtual bool IsLogTypeAllowed(LogType type) const = 0;

  virtual void Log(LogType type, std::string_view tag, const Text& message,
                   const Tracked* context = nullptr) = 0;
  void Log(LogType type, const Text& message) { Log(type, {}, message); }
  void Log(const Text& message) { Log(LogType::Log, {}, message); }
  void Log(std::string_view tag, const Text& message, const Tracked* context = nullptr) {
    Log(LogType::Log, tag, message, context);
  }
  void LogWarning(std::string_view tag, const Text& message, const Tracked* context = nullptr) {
    Log(LogType::Warning, tag, message, context);
  }
  void LogError(std::string_view tag, const Text& message, const Tracked* context = nullptr) {
    Log(LogType::Error, tag, message, context);
  }
  void LogException(const std::exception_ptr& error, const Tracked* context = nullptr) {
    logException(error, {}, context);
  }
};

}  // namespace Aldoran::Logger
