/*
 * Tests that device notices wait in a queue until a frame begins and then reach the listeners in
 * the order they were given, even from another thread. It also checks that requests only a phone
 * can carry out are recorded instead.
 */
#include "engine/device/Device.h"

#include <thread>

#include "support/LoopTest.h"

namespace engine {

namespace {

class DeviceTest : public LoopTest {};

TEST_F(DeviceTest, TellsNoticesAtTheStartOfTheNextFrame) {
  std::vector<std::string> heard;
  Device::onPause.add(&log, [&](bool paused) { heard.emplace_back(paused ? "paused" : "resumed"); });
  Device::onFocus.add(&log, [&](bool focus) { heard.emplace_back(focus ? "focus" : "no focus"); });
  Device::onLowMemory.add(&log, [&] { heard.emplace_back("low memory"); });
  Device::onQuit.add(&log, [&] { heard.emplace_back("quit"); });

  using enum DeviceNotice;
  for (const DeviceNotice notice : {FocusLost, Paused, Resumed, FocusGained, LowMemory})
    Device::notify(notice);
  // The thread is joined before Quit is given, which fixes the order. Its notice is the second
  // "low memory" below: equal notices aren't merged.
  std::thread([] { Device::notify(LowMemory); }).join();
  Device::notify(Quit);
  // The listeners haven't run inside notify itself.
  EXPECT_TRUE(heard.empty());
  frames(2);
  EXPECT_EQ(heard, (std::vector<std::string>{"no focus", "paused", "resumed", "focus", "low memory",
                                             "low memory", "quit"}));
}

TEST_F(DeviceTest, RecordsWhatOnlyAPhoneCanDo) {
  // The address is compared letter by letter, so neither & nor $(id) may be interpreted on the
  // way.
  Device::openAddress("https://example.com/?a=1&b=$(id)");
  Device::sendToBackground();
  EXPECT_EQ(Device::openedAddresses, std::vector<std::string>{"https://example.com/?a=1&b=$(id)"});
  EXPECT_EQ(Device::timesSentToBackground, 1);
}

}  // namespace

}  // namespace engine
