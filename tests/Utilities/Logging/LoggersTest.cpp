/*
 * Covers the fixed set of log channels: they exist but stay silent until switched on, and a new
 * start silences them again. The fixture tests need a booted framework, since they resolve
 * channels by id.
 */
#include "Utilities/Logging/Loggers.h"

#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "framework/DependencyResolution/Resolver.h"
#include "support/FrameworkTest.h"

namespace Tessarin {
namespace {

using LoggersTest = FrameworkTest;

TEST_F(LoggersTest, AllChannelsAreThereAndSwitchedOff) {
  EXPECT_EQ(Loggers::GetAll().size(), 48);
  for (const auto& channel : Loggers::GetAll()) {
    ASSERT_TRUE(channel);
    EXPECT_FALSE(channel->IsLogTypeAllowed(LogType::Exception)) << channel->GetId();
  }
  EXPECT_EQ(Resolver::GetInstance<IAldoranLogger>("Game - AI"), Loggers::AI);
}

// Uses no fixture, so a channel must accept an error before any boot without writing it.
TEST(LoggersBeforeBoot, WriteNothing) {
  LogRecorder log;
  Loggers::AI->LogError("Patrol", "no way back");
  EXPECT_TRUE(log.lines.empty());
}

TEST_F(LoggersTest, OneThatIsSwitchedOnWritesEverythingUntilTheNextStart) {
  Loggers::SetLoggerEnabled(*Loggers::AI, true);
  Loggers::AI->Log("Patrol", "no way back");
  EXPECT_TRUE(log.contains("[Game - AI - Patrol]</b> no way back"));
  EXPECT_EQ(Device::preferences().getInt("/_Loggers_Game - AI"), 1);

  // The preference still holds 1 from above, yet running PreBoot again must leave the channel off.
  Loop::reset();
  Aldoran::Boot::Booter::Run(Aldoran::BootStep::PreBoot);
  EXPECT_FALSE(Loggers::AI->IsLogEnabled());
}

}  // namespace
}  // namespace Tessarin
