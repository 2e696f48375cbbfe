/*
 * Turns keys and values into the stored form and back, and leaves the storage itself to the
 * derived class through Read, Write and Remove.
 */
#include "framework/Storage/KeyValueStore/BaseKeyValueStore.h"

#include "framework/Storage/KeyValueStore/ValueCipher.h"

namespace Aldoran::Storage::KeyValueStore {

namespace {

constexpr std::string_view nullStringValue = "<null>";  // an absent text; it can't be stored as a text itself

}  // namespace

std::string BaseKeyValueStore::BuildKey(std::string_view key, bool useEncryption) const {
  // With the id "Tessarin_7", "promocode" becomes "Tessarin_7.NE.promocode", or
  // "Tessarin_7.E.promocode" when encrypted.
  return _id + (useEncryption ? ".E." : ".NE.") + std::string(key);
}

Text BaseKeyValueStore::Get(std::string_view key, const Text& defaultValue) const {
  const std::optional<std::string> stored = Read(BuildKey(key));
  if (!stored) return defaultValue;
  const Text value = _useEncryption ? DecryptValue(*stored) : Text(*stored);
  return value == nullStringValue ? Text() : value;
}

void BaseKeyValueStore::Set(std::string_view key, const Text& value) {
  const std::string text(value ? value.view() : nullStringValue);
  Write(BuildKey(key), _useEncryption ? EncryptValue(text) : text);
}

void BaseKeyValueStore::Rename(std::string_view key, std::string_view newKey) {
  // Copies the stored text without decrypting it, which works because both keys belong to the same
  // store.
  if (const auto stored = Read(BuildKey(key))) Write(BuildKey(newKey), *stored);
  Delete(key);
}

void BaseKeyValueStore::AdoptPlainValue(std::string_view key) {
  const std::string plainKey = BuildKey(key, false);
  const auto plain = _useEncryption && !Exists(key) ? Read(plainKey) : std::nullopt;
  if (!plain) return;
  // An absent value stays absent, since its marker is encrypted like any text. The plain value is
  // removed only after this write.
  Write(BuildKey(key), EncryptValue(*plain));
  Remove(plainKey);
}

}  // namespace Aldoran::Storage::KeyValueStore
