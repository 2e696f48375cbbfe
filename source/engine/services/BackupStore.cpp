/*
 * Keeps texts in a preferences file that each call opens anew, so no texts are held in memory
 * between calls. restore() reads nothing and only passes on restoreError.
 */
#include "engine/services/BackupStore.h"

#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/services/Phone.h"

namespace engine {

Preferences BackupStore::values() {
  // The suffix joins the folder's own name: "/data/game" gives "/data/game-backup/values.json",
  // which lies outside the persistent folder.
  return Preferences(Device::facts().persistentFolder + "-backup/values.json");
}

std::optional<std::string> BackupStore::get(const std::string& key) const {
  const Preferences stored = values();
  return stored.has(key) ? std::optional(stored.getText(key)) : std::nullopt;
}

void BackupStore::set(const std::string& key, std::string_view value) {
  Preferences stored = values();
  stored.setText(key, value);
  stored.flush();
}

void BackupStore::remove(const std::string& key) {
  Preferences stored = values();
  stored.remove(key);
  stored.flush();
}

Task<int> BackupStore::restore() {
  return answerLater([this] { return restoreError; });
}

}  // namespace engine
