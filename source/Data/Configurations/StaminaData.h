#pragma once
#include "engine/assets/Asset.h"

namespace Tessarin {

struct StaminaDataFields {
  std::int32_t _maxValue = 0;
  std::int32_t _value = 0;
};

// What a stamina bar shows. It computes nothing and limits nothing: the player's stamina is a currency.
class StaminaData : public Asset, StaminaDataFields {
 public:
  std::int32_t GetMaxValue() const { return _maxValue; }
  std::int32_t GetValue() const { return _value; }
  void SetMaxValue(std::int32_t value);
  void SetValue(std::int32_t value);

  // Each time it is set, also to what it is.
  Event<std::int32_t> OnMaxValueChanged;
  Event<std::int32_t> OnValueChanged;
};

}  // namespace Tessarin
