#include "engine/services/ShareSheet.h"

#include "engine/device/Device.h"

namespace engine {

int ShareSheet::open(SharedContent content) {
  if (!error.empty()) throw IoError(error);
  logInfo("The player shares \"" + content.text + '"');
  opened.push_back(std::move(content));
  Device::notify(DeviceNotice::FocusLost);
  Device::notify(DeviceNotice::FocusGained);
  isPicked_ = true;
  return ++lastRequest_;
}

std::string ShareSheet::pickedApp(int request) {
  return request == lastRequest_ && std::exchange(isPicked_, false) ? choice : "";
}

}  // namespace engine
