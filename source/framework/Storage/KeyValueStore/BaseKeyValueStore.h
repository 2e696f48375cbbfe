#pragma once
#include "engine/reflection/Text.h"
#include "engine/tasks/Service.h"
#include "framework/Names.h"

namespace Aldoran::Storage::KeyValueStore {

// Small texts by key that are stored on the device. Stores with the same id share their values, but an
// encrypted store and a plain one don't.
//
//   const auto store = std::make_shared<PlayerPrefsKeyValueStore>("Tessarin_" + playerId, false);
//   store->Set("promocode", code);
//
// The encryption only keeps a curious player from reading or changing values, because its key is derived from
// the application's name.
class BaseKeyValueStore : public Service {
 public:
  BaseKeyValueStore(std::string id, bool useEncryption) : _id(std::move(id)), _useEncryption(useEncryption) {}

  const std::string& GetId() const { return _id; }
  bool UsesEncryption() const { return _useEncryption; }

  bool Exists(std::string_view key) const { return Read(BuildKey(key)).has_value(); }
  // Returns the default only when nothing is stored; a stored value may itself be absent. Throws FormatError
  // when the stored text can't be decrypted.
  Text Get(std::string_view key, const Text& defaultValue = {}) const;
  void Set(std::string_view key, const Text& value);
  void Delete(std::string_view key) { Remove(BuildKey(key)); }

  // Moves a value to another key, even one that can't be read.
  void Rename(std::string_view key, std::string_view newKey);
  // For an encrypted store that was plain in an earlier version. When it has no value for the key, it takes
  // over the value of the plain store with the same id.
  void AdoptPlainValue(std::string_view key);

  // Restores the values from before a reinstall. Returns the platform's error code, or -1 where there is
  // nothing to restore from.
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
