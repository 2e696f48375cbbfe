/*
 * Connects the game to the device it runs on: its facts, stored preferences and system notices.
 * Preferences open at first use, are flushed by a loop hook in each frame and are closed when the
 * loop shuts down. Notices are posted to the loop, which later runs tell() to raise the matching
 * event.
 */
#include "engine/device/Device.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "engine/device/StorageAlarm.h"
#include "engine/frame/Loop.h"

namespace engine {

namespace {

// Remembers the folder with the values, so that preferences() notices when the facts name another
// one.
struct OpenPreferences {
  std::string folder;
  Preferences values;
  bool isWritingFailing = false;
};
std::optional<OpenPreferences> openPreferences;

// A full disk is reported once, and not in every frame.
void writePreferences() {
  if (!openPreferences) return;
  try {
    openPreferences->values.flush();
    openPreferences->isWritingFailing = false;
  } catch (const IoError&) {
    StorageAlarm::raise();
    // Only the first failure in a row is logged; a successful flush clears the flag, so a later
    // failure is logged anew. The alarm is raised each time.
    if (!std::exchange(openPreferences->isWritingFailing, true))
      logError(std::current_exception(), "the device can't store the preferences; the game keeps trying");
  }
}

void closePreferences() {
  writePreferences();
  openPreferences.reset();
}

const LoopHook endOfFrame(LoopPlace::Storage, &writePreferences);
const LoopHook endOfTheLoop(LoopPlace::ShutDownStorage, &closePreferences);

// Uses callAll, so an error in one listener doesn't keep the notice from the others.
void tell(DeviceNotice notice) {
  switch (notice) {
    case DeviceNotice::FocusGained: return Device::onFocus.callAll(true);
    case DeviceNotice::FocusLost: return Device::onFocus.callAll(false);
    case DeviceNotice::Paused: return Device::onPause.callAll(true);
    case DeviceNotice::Resumed: return Device::onPause.callAll(false);
    case DeviceNotice::LowMemory: return Device::onLowMemory.callAll();
    case DeviceNotice::Quit: return Device::onQuit.callAll();
  }
}

}  // namespace

// The facts are read at the first call; changes made through the reference stay.
DeviceFacts& Device::facts() {
  static DeviceFacts facts = readDeviceFacts();
  return facts;
}

Preferences& Device::preferences() {
  const std::string& folder = facts().persistentFolder;
  if (!openPreferences || openPreferences->folder != folder) {
    // Writes the old folder's values before the new ones open. This destroys the old Preferences,
    // so references from earlier calls must not be kept.
    closePreferences();
    openPreferences.emplace(OpenPreferences{folder, Preferences(folder + "/preferences.json")});
  }
  return openPreferences->values;
}

void Device::notify(DeviceNotice notice) {
  Loop::post([notice] { tell(notice); });
}

void Device::openAddress(const std::string& address) {
  logInfo("The device opens " + address);
  openedAddresses.push_back(address);
}

void Device::sendToBackground() {
  logInfo("The game goes to the background");
  ++timesSentToBackground;
}

}  // namespace engine
