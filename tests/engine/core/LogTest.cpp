/*
 * Tests the path of a log line from the free log functions through the installed handler to the
 * console log, and on to the lines that the fixture collects in log. One handler is replaced by
 * another that forwards to consoleLog. Lines from other threads take a detour: they wait until a
 * frame runs or the loop shuts down.
 */
#include "engine/core/Log.h"

#include <thread>

#include "support/LoopTest.h"

namespace engine {
namespace {

struct Prefixing : LogHandler {
  // Only the format gets the prefix, and the arguments travel on unfilled, so consoleLog still
  // does the filling.
  void logFormat(LogType type, const Tracked* context, std::string_view format,
                 std::span<const std::string> arguments) override {
    consoleLog().logFormat(type, context, "[game] " + std::string(format), arguments);
  }
  void logException(const std::exception_ptr& error, std::string_view what, const Tracked* context) override {
    consoleLog().logException(error, what, context);
  }
};

class LogTest : public LoopTest {};

TEST_F(LogTest, AnotherHandlerMayPassItsLinesToTheOriginal) {
  setLogHandler(std::make_shared<Prefixing>());
  // Without arguments the braces are plain text and must survive both handlers.
  logWarning("{0} is no placeholder");
  log.expect("the door: engine::NotFoundError: no key");
  logError(std::make_exception_ptr(NotFoundError("no key")), "the door");
  // Null puts the original handler back, so the next line has no prefix.
  setLogHandler(nullptr);
  logInfo("plain");
  ASSERT_EQ(log.lines.size(), 3);
  EXPECT_EQ(log.lines[0].text, "[game] {0} is no placeholder");
  EXPECT_EQ(log.lines[0].type, LogType::Warning);
  EXPECT_EQ(log.lines[1].type, LogType::Exception);
  EXPECT_EQ(log.lines[2].text, "plain");
}

TEST_F(LogTest, FillsTheFormat) {
  const std::vector<std::string> arguments{"a", "{0}"};
  const auto filled = [&](std::string_view format) {
    consoleLog().logFormat(LogType::Log, nullptr, format, arguments);
    return log.lines.back().text;
  };
  // An inserted argument isn't searched again: the "{0}" that comes from argument 1 stays as it
  // is.
  EXPECT_EQ(filled("{1}{0}-{0}"), "{0}a-a");
  EXPECT_EQ(filled("{0} {2}"), "{0} {2}") << "a wrong format is shown as it is";
}

TEST_F(LogTest, LinesOfOtherThreadsArriveInTheNextFrameOrAtTheEnd) {
  std::thread([] { logInfo("from afar"); }).join();
  EXPECT_TRUE(log.lines.empty());
  frames();
  EXPECT_TRUE(log.contains("from afar"));

  log.expect("too late");
  std::thread([] { logError(std::make_exception_ptr(Error("too late")), "the last answer"); }).join();
  // No frame follows the thread's line, so shutting down has to deliver it.
  Loop::shutDown();
  EXPECT_TRUE(log.contains("the last answer"));
}

}  // namespace
}  // namespace engine
