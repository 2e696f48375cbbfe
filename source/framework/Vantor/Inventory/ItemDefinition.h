#pragma once
#include "framework/Vantor/API/Models/Catalog.h"
#include "framework/Vantor/Core/Models/GameSpecificDataCache.h"

namespace Aldoran::Vantor::Inventory {

// An item's definition in the catalogue, such as definition->displayName and definition->assets.
class ItemDefinition {
 public:
  explicit ItemDefinition(API::Models::Item item)
      : _item(std::move(item)), _metaData(_item.metaData), _initialCustomData(_item.initialCustomData) {}

  const API::Models::Item* operator->() const { return &_item; }
  const API::Models::Item& operator*() const { return _item; }

  std::int32_t GetInitialAmount() const { return _item.initialQuantity.value_or(0); }
  bool IsConsumable() const { return _item.consumable.value_or(false); }
  bool IsSecured() const { return !_item.nonSecure; }
  bool IsIn(std::string_view category) const {
    return std::ranges::any_of(_item.categories, [&](const Text& each) { return each == category; });
  }

  // These return data that only the game knows, or null when there is none. They throw FormatError when it doesn't fit.
  template <class T>
  const T* GetGameSpecificDefinition() const {
    return _metaData.GetGameSpecificData<T>();
  }
  template <class T>
  const T* GetGameSpecificInitialCustomData() const {  // With which each new instance of the item begins.
    return _initialCustomData.GetGameSpecificData<T>();
  }

 private:
  API::Models::Item _item;
  mutable Core::Models::GameSpecificDataCache _metaData, _initialCustomData;
};

}  // namespace Aldoran::Vantor::Inventory
