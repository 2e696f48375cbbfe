/*
 * Keeps one store for the current player and passes reads and writes on to it. Initialize opens
 * the store under a name made from the player's id, and Teardown lets go of it. Numbers go into
 * the store as text and are parsed again when they are read. Text that doesn't parse leads to the
 * caller's default and an entry in the log.
 */
#include "Utilities/Device/KeyValueStoreUtils.h"

#include "Utilities/Logging/Loggers.h"
#include "engine/core/Error.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "framework/Storage/KeyValueStore/PlayerPrefsKeyValueStore.h"

namespace Tessarin::KeyValueStoreUtils {
namespace {

using Aldoran::Storage::KeyValueStore::PlayerPrefsKeyValueStore;

std::shared_ptr<PlayerPrefsKeyValueStore> sStore;

PlayerPrefsKeyValueStore& Store() {
  if (!sStore) throw StateError("no player's store is open");
  return *sStore;
}

// Uses the invariant culture, because the device's language may be different when the number is read.
std::string Write(auto number) { return formatValue(number, {}, invariantCulture); }

template <class Number>
Number OrDefault(const std::optional<Number>& number, std::string_view message, std::string_view key,
                 Number defaultValue) {
  if (number) return *number;
  Loggers::ApplicationCore->LogError("KeyValueStoreUtils", format(message, key, defaultValue));
  return defaultValue;
}

}  // namespace

// The id "42" opens the store "Tessarin_42". A second call replaces the open store, with no
// Teardown needed in between.
void Initialize(std::string_view id, bool useEncryption) {
  sStore = std::make_shared<PlayerPrefsKeyValueStore>("Tessarin_" + std::string(id), useEncryption);
}
void Teardown() { sStore = nullptr; }

bool Exists(std::string_view key) { return Store().Exists(key); }
void Delete(std::string_view key) { Store().Delete(key); }

Text GetString(std::string_view key, const Text& defaultValue) { return Store().Get(key, defaultValue); }
int GetInt(std::string_view key, int defaultValue) {
  // The default goes in as text too. When Get hands it back, it parses like a stored number, and
  // no error is logged.
  return OrDefault(parseInt(Store().Get(key, Write(defaultValue))),
                   "The key {0} isn't an int, return default value {1}", key, defaultValue);
}
float GetFloat(std::string_view key, float defaultValue) {
  return OrDefault(parseFloat(Store().Get(key, Write(defaultValue)), invariantCulture),
                   "The key {0} isn't a float, return the default value {1}", key, defaultValue);
}

void SetString(std::string_view key, const Text& value) { Store().Set(key, value); }
void SetInt(std::string_view key, int value) { Store().Set(key, Write(value)); }
void SetFloat(std::string_view key, float value) { Store().Set(key, Write(value)); }

// This is no coroutine, so without an open store the error comes out of the call itself, not out
// of the awaited task.
Task<int> TryRestore() { return Store().TryRestore(); }

}  // namespace Tessarin::KeyValueStoreUtils
