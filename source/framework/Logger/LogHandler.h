#pragma once
#include "engine/core/Log.h"
#include "engine/tasks/Service.h"

namespace Aldoran::Logger {

// Receives the lines of all loggers and passes them to the engine's original log, even when this handler has
// replaced it.
class LogHandler final : public Service, public engine::LogHandler {
 public:
  void logFormat(LogType type, const Tracked* context, std::string_view format,
                 std::span<const std::string> arguments) override {
    consoleLog().logFormat(type, context, format, arguments);
  }
  void logException(const std::exception_ptr& error, std::string_view what, const Tracked* context) override {
    consoleLog().logException(error, what, context);
  }
};

}  // namespace Aldoran::Logger
