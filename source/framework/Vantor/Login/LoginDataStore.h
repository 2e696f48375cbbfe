#pragma once
#include "framework/Storage/KeyValueStore/BaseKeyValueStore.h"
#include "framework/Vantor/Login/LoginData.h"

namespace Aldoran::Vantor::Core {
class VantorCore;
}

namespace Aldoran::Vantor::Login {

using Storage::KeyValueStore::BaseKeyValueStore;

// Stores the login data of one backend on the device. Without a key-value store, it lasts as long as this
// object.
class LoginDataStore {
 public:
  LoginDataStore() = default;
  explicit LoginDataStore(std::shared_ptr<Core::VantorCore> vantorCore)
      : _vantorCore(std::move(vantorCore)) {}

  // From then on the data is that of the new store.
  void SetKeyValueStore(std::shared_ptr<BaseKeyValueStore> keyValueStore);

  LoginData& Get();  // Reads the data at the first call.
  void AddToHistory(const Text& userId, const Text& providerKey, double timestamp);
  void Save();

 private:
  bool IsPersistent() const;
  std::string GetKey() const;
  LoginData Load() const;
  std::optional<LoginData> TryToRead(const std::string& key) const;

  std::shared_ptr<Core::VantorCore> _vantorCore;
  std::shared_ptr<BaseKeyValueStore> _keyValueStore;
  std::optional<LoginData> _loginData;
  bool _hasWarned = false;
};

}  // namespace Aldoran::Vantor::Login
