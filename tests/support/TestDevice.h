#pragma once
#include "engine/device/Device.h"
#include "support/TemporaryFolder.h"

namespace engine {

// A device of its own for one test: plain facts, an empty persistent folder, nothing recorded.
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
