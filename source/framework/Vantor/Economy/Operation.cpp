/*
 * Implements the value type for costs and rewards: how it is built, printed, multiplied and added
 * up. Amounts are stored in 32 bits but calculated in 64, and an absent amount stays absent
 * throughout.
 */
#include "framework/Vantor/Economy/Operation.h"

#include "engine/text/Format.h"
#include "framework/Vantor/Core/Utils.h"

namespace Aldoran::Vantor::Economy {

using Core::ConvertUnsupportedLong;

Operation::Operation(OperationType type, ItemType itemType, std::string itemId, Amount amount,
                     const OperationData& data)
    : _type(type), _itemType(itemType), _itemId(std::move(itemId)), _amount(amount) {
  // Null JSON becomes a null pointer, which the getters report as no data. Otherwise copies of the
  // operation share one cache.
  const auto share = [](const Json& json) {
    return json.isNull() ? nullptr : std::make_shared<Core::Models::GameSpecificDataCache>(json);
  };
  _gameSpecificData = share(data.gameSpecific);
  _itemCustomData = share(data.itemCustom);
}

// custom must not be null. Its type, id and amount are copied first, and the pointer is kept so
// that IsCustomOperation can still reach the game's class.
Operation::Operation(std::shared_ptr<const CustomOperation> custom)
    : Operation(static_cast<const Operation&>(*custom)) {
  _custom = std::move(custom);
}

std::optional<std::int64_t> Operation::GetDelta() const {
  if (!_amount) return std::nullopt;
  // Widened before the negation, because the negative of the lowest 32-bit value doesn't fit into
  // 32 bits.
  return _type == OperationType::Cost ? -std::int64_t{*_amount} : *_amount;
}

std::string Operation::ToString() const {
  return format("{0}{1} {{{1} of {2} {0} '{3}'}}", _itemType, _type,
                _amount ? std::to_string(*_amount) : "unknown amount of", _itemId);
}

bool Operation::IsFlattenable() const {
  return _amount && _itemType != ItemType::Unknown && _itemType != ItemType::Custom && !IsItemInstance();
}

bool Operation::CanBeFlattenedWith(const Operation& other) const {
  return IsFlattenable() && other.IsFlattenable() && _type == other._type && _itemType == other._itemType &&
         _itemId == other._itemId;
}

void Operation::Multiply(std::int32_t multiplicator) {
  if (multiplicator == 1 || IsItemInstance()) return;
  // The copied fields can't scale what a derived class adds, so the game's object creates its own
  // multiplied version.
  if (_custom) {
    *this = Operation(_custom->CreateMultiplied(multiplicator));
    return;
  }
  // The 64-bit product can't overflow: 50000 times 50000 is 2500000000, too much for 32 bits, and
  // reaches the conversion intact.
  if (_amount) _amount = ConvertUnsupportedLong(std::int64_t{*_amount} * multiplicator);
  _itemCustomData = nullptr;
}

void Operation::AddFlattened(std::int64_t additionalAmount) {
  if (_amount) _amount = ConvertUnsupportedLong(*_amount + additionalAmount);
  _gameSpecificData = _itemCustomData = nullptr;
}

}  // namespace Aldoran::Vantor::Economy
