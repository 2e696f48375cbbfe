/*
 * Compares the framework's logger with the game's: the lines they write, the types they let
 * through, and how stored preferences override their own values. Messages go through a shared
 * handler into the test's log, where the last line can be read. Loggers are also kept in a static
 * registry by their id, from construction until they are disposed of or destroyed.
 */
#include "framework/Logger/Logger.h"

#include "Utilities/Logging/TessarinLogger.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "framework/Logger/LogHandler.h"
#include "framework/Logger/Loggers.h"
#include "support/LoopTest.h"

namespace Aldoran::Logger {
namespace {

using Tessarin::TessarinLogger;

class LoggerTest : public LoopTest {
 protected:
  // The switch is static and outlives a test, so the destructor turns it off again for the tests
  // that follow.
  LoggerTest() { Logger::sWrites = true; }
  ~LoggerTest() override { Logger::sWrites = false; }

  std::string written() const { return log.lines.empty() ? "" : log.lines.back().text; }
  std::shared_ptr<LogHandler> handler = std::make_shared<LogHandler>();
};

TEST_F(LoggerTest, WritesOnlyWhatItHas) {
  const Color red{1, 0, 0};
  const struct {
    std::string id, tag;
    Text message;
    std::optional<Color> color;
    std::string line;
  } cases[] = {
      {"Net", "Req", "hello", {}, "<b>[Net - Req]</b> hello"},
      {"Net", "", "{0}", red, "<color=#FF0000>●</color> <b>[Net]</b> {0}"},
      {"", "Req", "hello", {}, "Req: hello"},
      {"", "", "hello", red, "<color=#FF0000>●</color> hello"},
      {"", "", {}, {}, "Null"},
  };
  // With an id, the id and the tag share bold brackets; without one, the tag stands before a
  // colon. A message is no format, so "{0}" comes through as it is, and a null message is written
  // as "Null".
  for (const auto& [id, tag, message, color, line] : cases) {
    TessarinLogger(id, handler, true, LogType::Log, color).Log(tag, message);
    EXPECT_EQ(written(), line);
    Logger(id, handler, true, LogType::Log, color).Log(tag, message);
    EXPECT_EQ(written(), line);
  }
  // Two loggers for each of five cases make ten lines, so no call has written twice.
  EXPECT_EQ(log.lines.size(), 2 * std::size(cases));
}

TEST_F(LoggerTest, PutsFormatsBehindItsId) {
  const std::string arguments[] = {"one", "two"};
  // The places are filled by number, not by order: "{1}, {0}" gives "two, one". The id is put
  // before the result.
  TessarinLogger("Net", handler).logFormat(LogType::Warning, nullptr, "{1}, {0}", arguments);
  EXPECT_EQ(written(), "<b>[Net]</b> two, one");
}

// Which types pass: Error, Assert, Warning, Log, Exception.
TEST_F(LoggerTest, Filters) {
  const struct {
    bool enabled;
    LogType filter;
    std::string framework, game;
  } cases[] = {
      {true, LogType::Log, "11111", "11111"},        {true, LogType::Warning, "11101", "11101"},
      {true, LogType::Error, "10001", "10001"},      {true, LogType::Exception, "00001", "11111"},
      {false, LogType::Exception, "00000", "00000"},
  };
  // Gives one digit for each type in the order of the enum. With the filter at Warning the result
  // is "11101", since Log, the fourth, is held back.
  const auto allowed = [](const IAldoranLogger& logger) {
    std::string types;
    for (int type = 0; type < 5; ++type)
      types += logger.IsLogTypeAllowed(static_cast<LogType>(type)) ? '1' : '0';
    return types;
  };
  // The loggers differ in one row: with the filter at Exception the framework's passes exceptions
  // alone, the game's every type. The switch beats the filter in both.
  for (const auto& [enabled, filter, framework, game] : cases) {
    EXPECT_EQ(allowed(Logger("Net", nullptr, enabled, filter)), framework);
    EXPECT_EQ(allowed(TessarinLogger("Net", nullptr, enabled, filter)), game);
  }
  // An exception does not get past the switch either.
  TessarinLogger("Net", handler, false).LogException(std::make_exception_ptr(StateError("unheard")));
  EXPECT_TRUE(log.lines.empty());
}

TEST_F(LoggerTest, WhatThePlayerPrefersHoldsUntilAllPreferencesAreCleared) {
  // Its own values are off and Error. Preferences are found by the id at each question, so they
  // reach a logger that exists already.
  const Logger logger("Net", nullptr, false, LogType::Error);
  Loggers::SetPreferredLogEnabled("Net", true);
  Loggers::SetPreferredFilterLogType("Net", LogType::Warning);
  EXPECT_TRUE(logger.IsLogEnabled());
  EXPECT_EQ(logger.GetFilterLogType(), LogType::Warning);
  Loggers::ClearAllPreferences();
  EXPECT_FALSE(logger.IsLogEnabled());
  EXPECT_EQ(logger.GetFilterLogType(), LogType::Error);

  Preferences& stored = Device::preferences();
  // Clearing has left the value in the store and made it stale by its version. Without the version
  // entry the stored true counts again.
  stored.remove("com.zelt.aldoran.logger.Net.enabled.version");
  EXPECT_TRUE(logger.IsLogEnabled()) << "a value without a version is always good";
  stored.remove("com.zelt.aldoran.logger.Net.filter.version");
  // Lies beyond the five types, so it is ignored and the logger's own filter holds.
  stored.setInt("com.zelt.aldoran.logger.Net.filter", 7);
  EXPECT_EQ(logger.GetFilterLogType(), LogType::Error);
  // Clearing a single preference works for a value without a version too.
  Loggers::ClearPreferredLogEnabled("Net");
  EXPECT_FALSE(logger.IsLogEnabled());
}

TEST_F(LoggerTest, IsFoundByItsIdUntilItIsDisposed) {
  std::string change;
  {
    // Two loggers may share an id; a lookup by that id then gives a list.
    Logger logger("A", handler), gone("A", handler);
    logger.OnIdChanged.add(&logger, [&](auto&, auto& from, auto& to) { change = from + to; });
    // The listener gets the old id and then the new one, hence "AB". The registry follows at once,
    // which leaves only the other logger under "A".
    logger.SetId("B");
    EXPECT_EQ(change, "AB");
    EXPECT_EQ(Loggers::GetInstance("B"), &logger);
    EXPECT_EQ(Loggers::GetInstances("A"), std::vector{&gone});
    // Takes the logger out of the registry, and from then on logging or renaming throws.
    logger.Dispose();
    EXPECT_EQ(Loggers::GetInstance("B"), nullptr);
    EXPECT_THROW(logger.Log("too late"), StateError);
    EXPECT_THROW(logger.SetId("C"), StateError);
  }
  // The second logger was not disposed of by hand; leaving the scope was enough to remove it.
  EXPECT_TRUE(Loggers::GetInstances().empty());
}

}  // namespace
}  // namespace Aldoran::Logger
