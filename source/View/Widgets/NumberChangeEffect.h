#pragma once
#include "engine/canvas/Label.h"
#include "framework/Names.h"

namespace Tessarin {

struct NumberChangeEffectFields {
  Ref<Label> _valueText;
  // Complete changes per second: 10 means that each change takes a tenth of a second.
  float _animationSpeed = 10;
};

// Counts a displayed number from one value to another while its object is active. Then it deactivates the
// object.
class NumberChangeEffect : public Component, NumberChangeEffectFields {
 public:
  // Activate the object afterwards.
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
