/*
 * Takes log lines from any thread and passes them to one handler on the main thread. A line from
 * another thread is packed into LogQueue and goes through the same function again when the queue
 * is flushed. The handler is the one set last, or the console when none is set. ConsoleLog turns
 * both kinds of line into text, which write() prints and passes to onLine.
 */
#include "engine/core/Log.h"

#include <unistd.h>

#include <cstdio>

#include "engine/core/LogQueue.h"
#include "engine/core/TypeName.h"
#include "engine/device/LogConsole.h"
#include "engine/frame/Loop.h"
#include "engine/text/Format.h"

namespace engine {
namespace {

std::shared_ptr<LogHandler>& replacement() {
  static std::shared_ptr<LogHandler> handler;
  return handler;
}

void logText(LogType type, std::string_view text, const Tracked* context) {
  // The copy outlives the caller's view, which may be gone when a queued line runs. The context is
  // not queued, because Tracked objects belong to the main thread.
  std::string argument(text);
  if (!Loop::onMainThread())
    return LogQueue::add([type, argument = std::move(argument)] { logText(type, argument, nullptr); });
  // The text is passed as an argument and not as the format, so braces in it are not read as
  // placeholders.
  logHandler().logFormat(type, context, "{0}", {&argument, 1});
}

}  // namespace

void logInfo(std::string_view text, const Tracked* context) { logText(LogType::Log, text, context); }
void logWarning(std::string_view text, const Tracked* context) { logText(LogType::Warning, text, context); }
void logError(std::string_view text, const Tracked* context) { logText(LogType::Error, text, context); }
void logError(const std::exception_ptr& error, std::string_view what, const Tracked* context) {
  if (!Loop::onMainThread())
    return LogQueue::add([error, what = std::string(what)] { logError(error, what); });
  logHandler().logException(error, what, context);
}

// The error must not be null, since it is thrown again here to find its type.
std::string errorText(const std::exception_ptr& error) {
  try {
    std::rethrow_exception(error);
  } catch (const std::exception& e) { return typeName(typeid(e)) + ": " + e.what(); } catch (...) {
    return "an error of unknown type";
  }
}

// The reference is good only until the handler is replaced, unless somebody else shares its
// ownership.
LogHandler& logHandler() { return replacement() ? *replacement() : consoleLog(); }
void setLogHandler(std::shared_ptr<LogHandler> handler) { replacement() = std::move(handler); }

ConsoleLog& consoleLog() {
  static ConsoleLog console;
  return console;
}

void ConsoleLog::logFormat(LogType type, const Tracked*, std::string_view format,
                           std::span<const std::string> arguments) {
  const std::vector<FormatArgument> values(arguments.begin(), arguments.end());
  // When the format can't be filled in, it is written as it stands, so that the line is not lost.
  write(type, tryFormat(invariantCulture, format, values).value_or(std::string(format)));
}

void ConsoleLog::logException(const std::exception_ptr& error, std::string_view what, const Tracked*) {
  write(LogType::Exception, (what.empty() ? "" : std::string(what) + ": ") + errorText(error));
}

void ConsoleLog::write(LogType type, const std::string& text) {
  static const bool colours = isatty(STDERR_FILENO) != 0;
  if (prints) std::fputs(consoleLine(type, text, Loop::exactRealTime(), colours).c_str(), stderr);
  // Listeners get the line even when prints is false.
  onLine(type, text);
}

}  // namespace engine
