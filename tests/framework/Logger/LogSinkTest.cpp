/*
 * Checks that a sink filters messages before it has a logger, and that its own settings hold once
 * one is set.
 */
#include "framework/Logger/LogSink.h"

#include "framework/DependencyResolution/Utils.h"
#include "support/FrameworkTest.h"

namespace Aldoran::Logger {
namespace {

using LogSinkTest = FrameworkTest;

TEST_F(LogSinkTest, KeepsItsSwitchAndFilterForTheLoggerThatComes) {
  LogSink sink;
  sink.Log("too slight");
  sink.LogWarning("without a logger");
  EXPECT_FALSE(log.contains("too slight"));
  EXPECT_TRUE(log.contains("without a logger"));

  // The filter is set before the logger arrives. That logger comes switched off, yet the message
  // gets through, because the sink's own switch is still on.
  sink.SetFilterLogType(LogType::Log);
  sink.SetLogger(GetLoggerInstance("Sink", {.enabled = false}));
  sink.Log("through the logger");
  sink.SetLogEnabled(false);
  sink.LogError("switched off");
  EXPECT_TRUE(log.contains("[Sink]</b> through the logger"));
  EXPECT_FALSE(log.contains("switched off"));
}

}  // namespace
}  // namespace Aldoran::Logger
