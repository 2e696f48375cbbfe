/*
 * Records what is shared and reports the focus as lost until the sheet closes. Without a dialogue,
 * close() runs inside open(); otherwise askPerson() calls it after the player's answer.
 */
#include "engine/services/ShareSheet.h"

#include "engine/device/Device.h"
#include "engine/services/PhoneDialog.h"

namespace engine {

int ShareSheet::open(SharedContent content) {
  if (!error.empty()) throw IoError(error);
  logInfo("The player shares \"" + content.text + '"');
  opened.push_back(std::move(content));
  Device::notify(DeviceNotice::FocusLost);
  if (dialog.empty())
    close(/*isPicked=*/true);
  else
    forget(askPerson(opened.back().text));
  return ++lastRequest_;
}

Task<> ShareSheet::askPerson(std::string text) { close(co_await PhoneDialog::ask(dialog, std::move(text))); }

void ShareSheet::close(bool isPicked) {
  picked_ = isPicked ? choice : "<none>";
  Device::notify(DeviceNotice::FocusGained);
}

std::string ShareSheet::pickedApp(int request) {
  // Only the latest request gets an answer, and reading it empties picked_.
  return request == lastRequest_ ? std::exchange(picked_, "") : "";
}

}  // namespace engine
