#pragma once
#include <exception>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/core/Event.h"

namespace engine {

// Lower is more severe. The numbers are stored in preferences.
enum class LogType { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

// Every line goes through the present handler. Lines of other threads arrive there in the next frame. The
// context is the object that the line is about, or null.
void logInfo(std::string_view text, const Tracked* context = nullptr);
void logWarning(std::string_view text, const Tracked* context = nullptr);
void logError(std::string_view text, const Tracked* context = nullptr);
// Logs a caught error. `what` says what failed because of it, such as "the scene could not be loaded".
void logError(const std::exception_ptr& error, std::string_view what = {}, const Tracked* context = nullptr);

// Returns a text such as "engine::NotFoundError: no such scene".
std::string errorText(const std::exception_ptr& error);

// Receives all log lines. Main thread only.
class LogHandler {
 public:
  virtual ~LogHandler() = default;
  // "{0}", "{1}" in the format stand for the arguments, as in engine/text/Format.h.
  virtual void logFormat(LogType type, const Tracked* context, std::string_view format,
                         std::span<const std::string> arguments) = 0;
  virtual void logException(const std::exception_ptr& error, std::string_view what,
                            const Tracked* context) = 0;
};

LogHandler& logHandler();
void setLogHandler(std::shared_ptr<LogHandler> handler);  // Null sends the log to the console again.

// The original handler. It can still be reached when another one has taken its place.
class ConsoleLog final : public LogHandler {
 public:
  // Raised for every line that arrives here, for tests and log views.
  Event<LogType, const std::string&> onLine;
  bool prints = true;

  void logFormat(LogType type, const Tracked* context, std::string_view format,
                 std::span<const std::string> arguments) override;
  void logException(const std::exception_ptr& error, std::string_view what, const Tracked* context) override;

 private:
  void write(LogType type, const std::string& text);
};
ConsoleLog& consoleLog();

}  // namespace engine
