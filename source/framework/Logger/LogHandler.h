#pragma once
#include "engine/core/Log.h"
#include "engine/tasks/Service.h"

namespace Aldoran::Logger {

// Where the lines of all loggers end: the engine's own log, also after this has taken that one's place.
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
