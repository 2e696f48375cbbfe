#pragma once
#include "engine/reflection/Text.h"
#include "engine/tasks/Service.h"
#include "framework/Names.h"

namespace Aldoran::Storage::KeyValueStore {

// Small texts by key that stay on the device. Stores with the same id share their values, but those of an
// encrypted store are apart from those of a plain one.
//
//   const auto store = std::make_shared<PlayerPrefsKeyValueStore>("Tessarin_" + playerId, false);
//   store->Set("promocode", code);
//
// The encryption keeps a curious player from reading or changing values, no more than that: its key follows
// from the application's name.
class BaseKeyValueStore : public Service {
 public:
  BaseKeyValueStore(std::string id, bool useEncryption) : _id(std::move(id)), _useEncryption(useEncryption) {}

  const std::string& GetId() const { return _id; }
  bool UsesEncryption() const { return _useEncryption; }

  bool Exists(std::string_view key) const { return Read(BuildKey(key)).has_value(); }
  // An absent text can be stored too; it is no reason for the default. A stored text that can't be decrypted
  // throws FormatError.
  Text Get(std::string_view key, const Text& defaultValue = {}) const;
  void Set(std::string_view key, const Text& value);
  void Delete(std::string_view key) { Remove(BuildKey(key)); }

  // Files a value under another key, also one that can't be read.
  void Rename(std::string_view key, std::string_view newKey);
  // For an encrypted store that was plain in an earlier version: unless it has a value under the key, it
  // takes over the one of the plain store with its id.
  void AdoptPlainValue(std::string_view key);

  // Brings back the values from before a reinstall. The answer is the platform's error code; -1 where there
  // is nothing to restore from.
  virtual Task<int> TryRestore() = 0;

 private:
  virtual std::optional<std::string> Read(const std::string& storedKey) const = 0;
  virtual void Write(const std::string& storedKey, const std::string& text) = 0;
  virtual void Remove(const std::string& storedKey) = 0;

  std::string BuildKey(std::string_view key) const { return BuildKey(key, _useEncryption); }
  std::string BuildKey(std::string_view key, bool useEncryption) const;

  std::string _id;
  bool _useEncryption;
};

}  // namespace Aldoran::Storage::KeyValueStore
