#pragma once
#include "framework/Vantor/Core/Models/GameSpecificDataCache.h"

namespace Aldoran::Vantor::Economy {

enum class OperationType { Unknown, Reward, Cost };

// What an operation changes.
enum class ItemType {
  Unknown,
  Currency,      // Its balance.
  Inventory,     // An item, or one instance of it: "item:instance".
  CurrencyTier,  // The index of its tier.
  Custom,        // Something that only the game knows.
};

// What the backend adds for the game.
struct OperationData {
  Json gameSpecific{};
  Json itemCustom{};  // The item's own data.
};

class CustomOperation;

// One change of what the player has: something is taken (a Cost) or given (a Reward). The amount is none
// where the source didn't say it.
class Operation {
 public:
  using Amount = std::optional<std::int32_t>;
  Operation(OperationType type, ItemType itemType, std::string itemId, Amount amount,
            const OperationData& data = {});
  explicit Operation(std::shared_ptr<const CustomOperation> custom);

  OperationType GetType() const { return _type; }
  ItemType GetItemType() const { return _itemType; }
  const std::string& GetItemId() const { return _itemId; }
  Amount GetAmount() const { return _amount; }
  std::optional<std::int64_t> GetDelta() const;  // Below 0 for costs.
  bool IsItemInstance() const {
    return _itemType == ItemType::Inventory && _itemId.find(':') != std::string::npos;
  }

  // None when there is no data. FormatError when it doesn't fit.
  template <class T>
  const T* GetGameSpecificData() const {
    return _gameSpecificData ? _gameSpecificData->GetGameSpecificData<T>() : nullptr;
  }
  template <class T>
  const T* GetItemCustomData() const {
    return _itemCustomData ? _itemCustomData->GetGameSpecificData<T>() : nullptr;
  }
  Json GetItemCustomData() const { return _itemCustomData ? _itemCustomData->GetRawData() : Json(); }

  // As a Cost or a Reward, or none when it is the other.
  template <class T>
  std::optional<T> As() const {
    return _type == T::type ? std::optional(T(*this)) : std::nullopt;
  }

  // The game's own operation behind this one, when that is a T; else null.
  template <class T>
  const T* IsCustomOperation() const {
    return dynamic_cast<const T*>(_custom.get());
  }
  template <class T>
  const T* IsCustomReward() const {
    return _type == OperationType::Reward ? IsCustomOperation<T>() : nullptr;
  }
  template <class T>
  const T* IsCustomCost() const {
    return _type == OperationType::Cost ? IsCustomOperation<T>() : nullptr;
  }

  std::string ToString() const;  // "CurrencyCost {Cost of 50 Currency 'gold'}"

  // Operations on the same thing can be summed up, but not those on instances or on what only the game knows.
  bool IsFlattenable() const;
  bool CanBeFlattenedWith(const Operation& other) const;
  void Multiply(std::int32_t multiplicator);  // Leaves an instance as it is: there is only one.
  // Adds the amount of another operation. The sum keeps no data.
  void AddFlattened(std::int64_t additionalAmount);

 private:
  using SharedData = std::shared_ptr<Core::Models::GameSpecificDataCache>;  // Null: no data.

  OperationType _type;
  ItemType _itemType;
  std::string _itemId;
  Amount _amount;
  SharedData _gameSpecificData, _itemCustomData;
  std::shared_ptr<const CustomOperation> _custom;
};

// Cost(ItemType::Currency, "gold", 50)
class Cost final : public Operation {
 public:
  static constexpr OperationType type = OperationType::Cost;
  Cost(ItemType itemType, std::string itemId, Amount amount, const OperationData& data = {})
      : Operation(type, itemType, std::move(itemId), amount, data) {}

 private:
  friend Operation;
  explicit Cost(const Operation& operation) : Operation(operation) {}
};
class Reward final : public Operation {
 public:
  static constexpr OperationType type = OperationType::Reward;
  Reward(ItemType itemType, std::string itemId, Amount amount, const OperationData& data = {})
      : Operation(type, itemType, std::move(itemId), amount, data) {}

 private:
  friend Operation;
  explicit Reward(const Operation& operation) : Operation(operation) {}
};

// The base of operations that the game defines. Lists hold operations by value, so one of these travels inside
// an Operation: operations.Add(Operation(std::make_shared<QuestReward>(…))).
class CustomOperation : protected Operation {
 public:
  virtual ~CustomOperation() = default;

  using Operation::GetAmount, Operation::GetGameSpecificData, Operation::GetItemId, Operation::GetType;

 protected:
  CustomOperation(OperationType type, std::string itemId, Amount amount, const Json& gameSpecificData = {})
      : Operation(type, ItemType::Custom, std::move(itemId), amount, {.gameSpecific = gameSpecificData}) {}

  virtual std::shared_ptr<const CustomOperation> CreateMultiplied(std::int32_t multiplicator) const = 0;

 private:
  friend Operation;
};

// For several units of what they belong to.
template <std::derived_from<Operation> T>
std::vector<T> Multiply(std::vector<T> operations, std::int32_t multiplicator) {
  for (T& operation : operations) operation.Multiply(multiplicator);
  return operations;
}

// Sums up the operations on the same thing. The sum stands where the first of them was.
template <std::derived_from<Operation> T>
std::vector<T> Flatten(const std::vector<T>& operations) {
  std::vector<T> flattened;
  std::vector<std::int64_t> additional;
  for (const T& operation : operations) {
    const auto first =
        std::ranges::find_if(flattened, [&](const T& other) { return other.CanBeFlattenedWith(operation); });
    if (first == flattened.end()) {
      flattened.push_back(operation);
      additional.push_back(0);
    } else {
      additional[first - flattened.begin()] += *operation.GetAmount();
    }
  }
  for (std::size_t i = 0; i < flattened.size(); ++i)
    if (additional[i] > 0) flattened[i].AddFlattened(additional[i]);
  return flattened;
}

}  // namespace Aldoran::Vantor::Economy
