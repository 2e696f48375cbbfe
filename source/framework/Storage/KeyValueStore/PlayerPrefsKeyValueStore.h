/*
 * Declares the key-value store that works on the device's preferences and takes its constructor
 * from the base.
 */
#pragma once
#include "framework/Storage/KeyValueStore/BaseKeyValueStore.h"

namespace Aldoran::Storage::KeyValueStore {

// Stores values in the device's preferences.
class PlayerPrefsKeyValueStore final : public BaseKeyValueStore {
 public:
  using BaseKeyValueStore::BaseKeyValueStore;
  Task<int> TryRestore() override;

 private:
  // Reached only through the base's public methods, which have already built the key and encrypted
  // the text.
  std::optional<std::string> Read(const std::string& storedKey) const override;
  void Write(const std::string& storedKey, const std::string& text) override;
  void Remove(const std::string& storedKey) override;
};

}  // namespace Aldoran::Storage::KeyValueStore
