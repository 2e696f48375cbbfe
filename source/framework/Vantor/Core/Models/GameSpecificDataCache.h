#pragma once
#include "engine/reflection/Records.h"

namespace Aldoran::Vantor::Core::Models {

// Data whose form only the game knows, such as the value of an item in its rules. The game reads it as a
// record of its own, which is created once.
//
//   const auto* rules = cache.GetGameSpecificData<ItemRules>();    null when there is no data
class GameSpecificDataCache {
 public:
  explicit GameSpecificDataCache(Json data = {}) : _gameSpecificData(std::move(data)) {}

  void SetGameSpecificData(Json data) {
    Clear();
    _gameSpecificData = std::move(data);
  }

  const Json& GetRawData() const { return _gameSpecificData; }

  // Throws FormatError when the data doesn't fit. The record is valid until the data changes.
  template <class T>
  const T* GetGameSpecificData() {
    if (_gameSpecificData.isNull()) return nullptr;
    auto& record = _records[&reflect::typeOf<T>()];
    if (!record) record = std::make_shared<T>(reflect::fromJson<T>(_gameSpecificData, {.convert = true}));
    return static_cast<const T*>(record.get());
  }

  void Clear() { _records.clear(); }  // The data itself stays.

 private:
  Json _gameSpecificData;
  std::map<const reflect::Type*, std::shared_ptr<const void>> _records;
};

}  // namespace Aldoran::Vantor::Core::Models
