#include "View/Widgets/NumberChangeEffect.h"

#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::NumberChangeEffect, engine::Component,
                               Tessarin::NumberChangeEffectFields>;

namespace Tessarin {

void NumberChangeEffect::Initialize(Ref<const ILocalizationProvider> localizationProvider, float currentValue,
                                    float targetValue) {
  _localizationProvider = std::move(localizationProvider);
  _currentValue = currentValue;
  _targetValue = targetValue;
  _countPerSecond = std::abs((targetValue - currentValue) * _animationSpeed);
}

void NumberChangeEffect::onUpdate() {
  if (!_localizationProvider) return;
  if (_currentValue == _targetValue) return object().setActive(false);
  _currentValue = moveTowards(_currentValue, _targetValue, _countPerSecond * Loop::delta());
  _valueText->setText(_localizationProvider->GetInt(toInt(_currentValue)));
}

}  // namespace Tessarin
