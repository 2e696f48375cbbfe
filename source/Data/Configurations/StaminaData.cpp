/*
 * Stores each new value before raising its event, so that a listener that calls the getter already
 * sees the new value.
 */
#include "Data/Configurations/StaminaData.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::StaminaData, engine::Asset, Tessarin::StaminaDataFields>;

namespace Tessarin {

void StaminaData::SetMaxValue(std::int32_t value) {
  _maxValue = value;
  OnMaxValueChanged(value);
}

void StaminaData::SetValue(std::int32_t value) {
  _value = value;
  OnValueChanged(value);
}

}  // namespace Tessarin
