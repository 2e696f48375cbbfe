#pragma once
#include "framework/Logger/BaseLogger.h"

namespace Tessarin {

// The class of all loggers in the game, including those that the framework requests.
class TessarinLogger final : public Aldoran::Logger::BaseLogger {
 public:
  TessarinLogger() : TessarinLogger({}, nullptr) {}
  TessarinLogger(std::string id, std::shared_ptr<LogHandler> handler, bool enabled = true,
                 LogType filterLogType = LogType::Log, const std::optional<Color>& color = {})
      : BaseLogger(std::move(id), std::move(handler), color),
        _filterLogType(filterLogType),
        _logEnabled(enabled) {}

  bool IsLogEnabled() const override { return _logEnabled; }
  void SetLogEnabled(bool enabled) override { _logEnabled = enabled; }
  LogType GetFilterLogType() const override { return _filterLogType; }
  void SetFilterLogType(LogType filter) override { _filterLogType = filter; }
  // The filter Exception allows everything.
  bool IsLogTypeAllowed(LogType type) const override {
    return _logEnabled && (type == LogType::Exception || _filterLogType >= type);
  }

  void Dispose() override {}  // Does nothing, because the channels outlive every container.

 private:
  LogType _filterLogType;
  bool _logEnabled;
};

}  // namespace Tessarin
