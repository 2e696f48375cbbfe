#pragma once
#include "framework/Vantor/Core/Models/GameSpecificDataCache.h"

namespace Aldoran::Vantor::Economy {

enum class OperationType { Unknown, Reward, Cost };

// The kind of thing that an operation changes.
enum class ItemType {
  Unknown,
  Currency,      // The balance of a currency.
  Inventory,     // An item, or one instance of it: "item:instance".
  CurrencyTier,  // The index of a currency's tier.
  Custom,        // Something that only the game knows.
};

// Data that the backend adds for the game.
struct OperationData {
  Json gameSpecific{};
  Json itemCustom{};  // The item's own data.
};

class CustomOperation;

// One change of what the player has: something is taken (a Cost) or given (a Reward). The amount is absent
// when the source doesn't state it.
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
  std::optional<std::int64_t> GetDelta() const;  // Negative for costs.
  bool IsItemInstance() const {
    return _itemType == ItemType::Inventory && _itemId.find(':') != std::string::npos;
  }

  // Returns null when there is no data. Throws FormatError when it doesn't fit.
  template <class T>
  const T* GetGameSpecificData() const {
    return _gameSpecificData ? _gameSpecificData->GetGameSpecificData<T>() : nullptr;
  }
  template <class T>
  const T* GetItemCustomData() const {
    return _itemCustomData ? _itemCustomData->GetGameSpecificData<T>() : nullptr;
  }
  Json GetItemCustomData() const { return _itemCustomData ? _itemCustomData->GetRawData() : Json(); }

  // Returns the operation as a Cost or a Reward, or nullopt when it is the other one.
  template <class T>
  std::optional<T> As() const {
    return _type == T::type ? std::optional(T(*this)) : std::nullopt;
  }

  // Returns the game's own operation behind this one if it is a T, else null.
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

  // Whether it can be added up with others on the same thing. Operations on instances, or on things that only
  // the game knows, can't.
  bool IsFlattenable() const;
  bool CanBeFlattenedWith(const Operation& other) const;
  void Multiply(std::int32_t multiplicator);  // Has no effect on an instance, because there is only one.
  // Adds the amount of another operation. The sum has no data.
  void AddFlattened(std::int64_t additionalAmount);

 private:
  using SharedData = std::shared_ptr<Core::Models::GameSpecificDataCache>;  // Null when there is no data.

  OperationType _type;
  ItemType _itemType;
  std::string _itemId;
  Amount _amount;
  SharedData _gameSpecificData, _itemCustomData;
  std::shared_ptr<const CustomOperation> _custom;
};

// For example Cost(ItemType::Currency, "gold", 50).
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

// The base of operations that the game defines. Lists hold operations by value, so such an object is wrapped
// into an Operation: operations.Add(Operation(std::make_shared<QuestReward>(…))).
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

// Multiplies the operations for several units.
template <std::derived_from<Operation> T>
std::vector<T> Multiply(std::vector<T> operations, std::int32_t multiplicator) {
  for (T& operation : operations) operation.Multiply(multiplicator);
  return operations;
}

// Adds up the operations on the same thing. The sum takes the place of the first of them.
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
