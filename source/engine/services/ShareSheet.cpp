#include "engine/services/ShareSheet.h"

#include "engine/device/Device.h"
#include "engine/services/PhoneDialog.h"

namespace engine {

int ShareSheet::open(SharedContent content) {
  if (!error.empty()) throw IoError(error);
  logInfo("The player shares \"" + content.text + '"');
  Device::notify(DeviceNotice::FocusLost);
  ++lastRequest_;
  dialog.empty() ? close(choice) : forget(ask(content.text));
  opened.push_back(std::move(content));
  return lastRequest_;
}

Task<> ShareSheet::ask(std::string text) {
  const bool isSent = co_await PhoneDialog::ask(dialog, std::move(text));
  close(isSent ? choice : "<none>");
}

void ShareSheet::close(std::string picked) {
  picked_ = std::move(picked);
  isPicked_ = true;
  Device::notify(DeviceNotice::FocusGained);
}

std::string ShareSheet::pickedApp(int request) {
  return request == lastRequest_ && std::exchange(isPicked_, false) ? picked_ : "";
}

}  // namespace engine
