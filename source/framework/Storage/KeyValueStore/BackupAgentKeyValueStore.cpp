/*
 * Passes the operations of a key-value store on to the phone's BackupStore, which is fetched in
 * each call; no value is cached here.
 */
#include "framework/Storage/KeyValueStore/BackupAgentKeyValueStore.h"

#include "engine/services/BackupStore.h"
#include "engine/services/Phone.h"

namespace Aldoran::Storage::KeyValueStore {

Task<int> BackupAgentKeyValueStore::TryRestore() { return phone<BackupStore>().restore(); }

// The key arrives complete from BaseKeyValueStore, and an encrypted text is returned as it is
// stored.
std::optional<std::string> BackupAgentKeyValueStore::Read(const std::string& storedKey) const {
  return phone<BackupStore>().get(storedKey);
}

void BackupAgentKeyValueStore::Write(const std::string& storedKey, const std::string& text) {
  phone<BackupStore>().set(storedKey, text);
}

void BackupAgentKeyValueStore::Remove(const std::string& storedKey) {
  phone<BackupStore>().remove(storedKey);
}

}  // namespace Aldoran::Storage::KeyValueStore
