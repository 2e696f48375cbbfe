#pragma once
#include "engine/canvas/Label.h"
#include "framework/Names.h"

namespace Tessarin {

struct NumberChangeEffectFields {
  Ref<Label> _valueText;
  float _animationSpeed = 10;  // Whole changes per second: at 10 any change takes a tenth of a second.
};

// Counts a shown number from one value to another while its object is active, and then switches that off.
class NumberChangeEffect : public Component, NumberChangeEffectFields {
 public:
  // The owner activates the object afterwards.
  void Initialize(Ref<const ILocalizationProvider> localizationProvider, float currentValue,
                  float targetValue);

 protected:
  void onUpdate() override;

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
  float _currentValue = 0, _targetValue = -1;
  float _countPerSecond = 0;
};

}  // namespace Tessarin
