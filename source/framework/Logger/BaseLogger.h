#pragma once
#include "engine/tasks/Service.h"
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::Logger {

// The base of all loggers: id, colour, and the form of a line.
class BaseLogger : public Service, public IAldoranLogger {
 public:
  BaseLogger(std::string id, std::shared_ptr<engine::LogHandler> handler, const std::optional<Color>& color)
      : _id(std::move(id)), _logHandler(std::move(handler)), _color(color) {}

  const std::string& GetId() const override { return _id; }
  void SetId(const std::string& id) override;
  const std::optional<Color>& GetColor() const override { return _color; }
  void SetColor(const std::optional<Color>& color) override { _color = color; }
  void SetLogHandler(std::shared_ptr<engine::LogHandler> handler) override {
    _logHandler = std::move(handler);
  }

  using IAldoranLogger::Log;
  void Log(LogType type, std::string_view tag, const Text& message, const Tracked* context) override;
  // `format` is inserted into a longer format, and so is the id.
  void logFormat(LogType type, const Tracked* context, std::string_view format,
                 std::span<const std::string> arguments) override;
  // Exceptions pass every filter.
  void logException(const std::exception_ptr& error, std::string_view what, const Tracked* context) override;

 protected:
  virtual bool CanWrite() const { return _logHandler != nullptr; }

 private:
  std::string GetColorTag() const;  // Returns a dot in the logger's colour, as rich text.

  std::string _id;
  std::shared_ptr<engine::LogHandler> _logHandler;
  std::optional<Color> _color;
};

}  // namespace Aldoran::Logger
