#pragma once
#include "engine/device/Device.h"
#include "support/TemporaryFolder.h"

namespace engine {

// A separate device for one test, with simple facts, an empty persistent folder and no recorded calls.
class TestDevice {
 public:
  TestDevice() {
    Device::facts() = {};
    Device::facts().persistentFolder = folder_ / "data";
    Device::openedAddresses.clear();
    Device::timesSentToBackground = 0;
    Device::clipboard.clear();
  }
  TestDevice(const TestDevice&) = delete;
  TestDevice& operator=(const TestDevice&) = delete;
  ~TestDevice() { Device::facts() = before_; }

 private:
  TemporaryFolder folder_;
  DeviceFacts before_ = Device::facts();
};

}  // namespace engine
