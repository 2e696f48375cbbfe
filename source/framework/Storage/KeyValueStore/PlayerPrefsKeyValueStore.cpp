/*
 * Keeps the values of a key-value store in the device's preferences, under the complete keys that
 * BaseKeyValueStore builds.
 */
#include "framework/Storage/KeyValueStore/PlayerPrefsKeyValueStore.h"

#include "engine/device/Device.h"
#include "engine/device/Preferences.h"

namespace Aldoran::Storage::KeyValueStore {

// Preferences have no backup to restore from.
Task<int> PlayerPrefsKeyValueStore::TryRestore() { co_return -1; }

std::optional<std::string> PlayerPrefsKeyValueStore::Read(const std::string& storedKey) const {
  const Preferences& preferences = Device::preferences();
  // Asking has() first keeps a missing key apart from a stored empty text.
  return preferences.has(storedKey) ? std::optional(preferences.getText(storedKey)) : std::nullopt;
}

void PlayerPrefsKeyValueStore::Write(const std::string& storedKey, const std::string& text) {
  Device::preferences().setText(storedKey, text);
}

void PlayerPrefsKeyValueStore::Remove(const std::string& storedKey) {
  Device::preferences().remove(storedKey);
}

}  // namespace Aldoran::Storage::KeyValueStore
