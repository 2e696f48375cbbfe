/*
 * Tests the typed store over the device's preferences: how numbers turn into text and back, what a
 * bad value gives, and how players are kept apart. The fixture opens a store for each test, and
 * after Teardown it can't be used.
 */
#include "Utilities/Device/KeyValueStoreUtils.h"

#include "Utilities/Logging/Loggers.h"
#include "engine/core/Error.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/text/Culture.h"
#include "support/FrameworkTest.h"

namespace Tessarin::KeyValueStoreUtils {
namespace {

class KeyValueStoreUtilsTest : public engine::FrameworkTest {
 protected:
  KeyValueStoreUtilsTest() { Initialize("AnonymousUser", false); }
  ~KeyValueStoreUtilsTest() override {
    Teardown();
    // The culture outlives the test and would change how later ones write numbers.
    setCurrentCulture(invariantCulture);
  }
};

TEST_F(KeyValueStoreUtilsTest, NumbersReadBackInEveryLanguageOfTheDevice) {
  // German writes a decimal comma, yet the stored text must be 0.5 to be readable under any
  // culture.
  setCurrentCulture(*findCulture("de-DE"));
  SetFloat("volume", 0.5f);
  SetInt("age", -12);
  EXPECT_EQ(GetFloat("volume", 0), 0.5f);
  setCurrentCulture(*findCulture("en-US"));
  EXPECT_EQ(GetFloat("volume", 0), 0.5f);
  EXPECT_EQ(GetInt("age", 0), -12);
  EXPECT_EQ(GetString("volume", {}), "0.5");

  // A float can't hold 16777217 and makes it 16777216, which is then written with seven digits.
  SetFloat("far", 16777217.f);
  EXPECT_EQ(GetString("far", {}), "1.677722E+07");
  // Even the default is rounded like a stored number, to 16777220.
  EXPECT_EQ(GetFloat("missing", 16777216.f), 16777220.f);
}

TEST_F(KeyValueStoreUtilsTest, WhatIsNoNumberGivesTheDefault) {
  Loggers::SetLoggerEnabled(*Loggers::ApplicationCore, true);
  // A key that was never set gives the default, with no message expected.
  EXPECT_EQ(GetInt("missing", 7), 7);
  log.expect("The key age isn't an int, return default value 5");
  SetString("age", nullptr);
  EXPECT_EQ(GetInt("age", 5), 5);
  log.expect("The key volume isn't a float, return the default value 1");
  SetString("volume", "loud");
  EXPECT_EQ(GetFloat("volume", 1), 1);
}

TEST_F(KeyValueStoreUtilsTest, EachPlayerHasAStore) {
  SetString("hero", "Mara");
  EXPECT_EQ(Device::preferences().getText("Tessarin_AnonymousUser.NE.hero"), "Mara");
  Initialize("4711", false);
  EXPECT_FALSE(Exists("hero"));
  // Opening the first player's store again finds the hero, so changing players deletes nothing.
  Initialize("AnonymousUser", false);
  EXPECT_TRUE(Exists("hero"));
  Delete("hero");
  EXPECT_FALSE(Exists("hero"));
  Teardown();
  EXPECT_THROW(SetInt("age", 1), StateError);
}

}  // namespace
}  // namespace Tessarin::KeyValueStoreUtils
