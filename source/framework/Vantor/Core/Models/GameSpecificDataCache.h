#pragma once
#include "engine/reflection/Records.h"

namespace Aldoran::Vantor::Core::Models {

// Data whose form only the game knows, such as what an item is worth in its rules. The game reads it as its
// own record, which is made once.
//
//   const auto* rules = cache.GetGameSpecificData<ItemRules>();    none when there is no data
class GameSpecificDataCache {
 public:
  explicit GameSpecificDataCache(Json data = {}) : _gameSpecificData(std::move(data)) {}

  void SetGameSpecificData(Json data) {
    Clear();
    _gameSpecificData = std::move(data);
  }

  const Json& GetRawData() const { return _gameSpecificData; }

  // Throws FormatError when the data doesn't fit. The record stays until the next change of the data.
  template <class T>
  const T* GetGameSpecificData() {
    if (_gameSpecificData.isNull()) return nullptr;
    auto& record = _records[&reflect::typeOf<T>()];
    if (!record) record = std::make_shared<T>(reflect::fromJson<T>(_gameSpecificData, {.convert = true}));
    return static_cast<const T*>(record.get());
  }

  void Clear() { _records.clear(); }  // Keeps the data itself.

 private:
  Json _gameSpecificData;
  std::map<const reflect::Type*, std::shared_ptr<const void>> _records;
};

}  // namespace Aldoran::Vantor::Core::Models
