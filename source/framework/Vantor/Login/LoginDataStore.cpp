#include "framework/Vantor/Login/LoginDataStore.h"

#include "engine/device/Device.h"
#include "framework/NetworkService/IJSONSerializer.h"
#include "framework/Vantor/Core/VantorCore.h"

namespace Aldoran::Vantor::Login {

void LoginDataStore::SetKeyValueStore(std::shared_ptr<BaseKeyValueStore> keyValueStore) {
  if (keyValueStore == _keyValueStore) return;
  _keyValueStore = std::move(keyValueStore);
  _loginData.reset();
}

bool LoginDataStore::IsPersistent() const { return _keyValueStore && _vantorCore->GetConfig(); }

std::string LoginDataStore::GetKey() const {
  return Device::facts().applicationId + "-" + _vantorCore->GetConfig()->GetId() + "-VantorLoginData";
}

LoginData& LoginDataStore::Get() {
  if (!_loginData) _loginData = IsPersistent() ? Load() : LoginData();
  return *_loginData;
}

LoginData LoginDataStore::Load() const {
  const std::string key = GetKey();
  _keyValueStore->AdoptPlainValue(key);
  if (auto data = TryToRead(key)) {
    std::ranges::sort(data->SortedHistory, std::greater(), &LoginData::HistoryEntry::Key);
    return std::move(*data);
  }
  _keyValueStore->Rename(key, key + "-unreadable");
  logError("The stored logins can't be read. They are kept as '" + key + "-unreadable'.");
  return {};
}

std::optional<LoginData> LoginDataStore::TryToRead(const std::string& key) const {
  try {
    const Text text = _keyValueStore->Get(key);
    return text.empty() ? LoginData() : _vantorCore->GetJSONSerializer()->TryDeserialize<LoginData>(text);
  } catch (const FormatError&) { return std::nullopt; }  // it can't be decrypted
}

void LoginDataStore::AddToHistory(const Text& userId, const Text& providerKey, double timestamp) {
  auto& history = Get().SortedHistory;
  const auto replaced = std::ranges::remove_if(history, [&](const LoginData::HistoryEntry& entry) {
    return entry.Value.UserId == userId || entry.Key == timestamp;
  });
  history.erase(replaced.begin(), replaced.end());
  const auto* older =
      std::ranges::lower_bound(history, timestamp, std::greater(), &LoginData::HistoryEntry::Key);
  history.insert(older, {timestamp, {userId, providerKey, timestamp}});
}

void LoginDataStore::Save() {
  if (!IsPersistent()) {
    if (!std::exchange(_hasWarned, true))
      logWarning("There is no store for logins: they are soon forgotten.");
    return;
  }
  try {
    if (const auto text = _vantorCore->GetJSONSerializer()->TrySerialize(Get()))
      _keyValueStore->Set(GetKey(), *text);
    else
      logError("The logins can't be written. What was stored before stays.");
  } catch (const Error&) { logError(std::current_exception(), "the logins can't be stored"); }
}

}  // namespace Aldoran::Vantor::Login
