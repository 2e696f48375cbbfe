#pragma once
#include "engine/assets/Asset.h"

namespace Tessarin {

struct StaminaDataFields {
  std::int32_t _maxValue = 0;
  std::int32_t _value = 0;
};

// The values that a stamina bar shows. It computes and limits nothing: the player's stamina is a currency.
class StaminaData : public Asset, StaminaDataFields {
 public:
  std::int32_t GetMaxValue() const { return _maxValue; }
  std::int32_t GetValue() const { return _value; }
  void SetMaxValue(std::int32_t value);
  void SetValue(std::int32_t value);

  // Raised each time that the value is set, even if it is the same.
  Event<std::int32_t> OnMaxValueChanged;
  Event<std::int32_t> OnValueChanged;
};

}  // namespace Tessarin
