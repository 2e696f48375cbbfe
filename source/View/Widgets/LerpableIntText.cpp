/*
 * Counts a label up to a target value. StartAnimation shows the start value, and onUpdate then
 * turns the elapsed time into a share of the target until the duration is over.
 */
#include "View/Widgets/LerpableIntText.h"

#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::LerpableIntText, engine::Component, Tessarin::LerpableIntTextFields>;

namespace Tessarin {

void LerpableIntText::Initialize(int targetValue, Ref<const ILocalizationProvider> localizationProvider) {
  _localizationProvider = std::move(localizationProvider);
  // With a ratio of 0.25 and a target of 200, the count starts at 50.
  _startValue = toInt(_startValueRatio * static_cast<float>(targetValue));
  _targetValue = targetValue;
}

void LerpableIntText::StartAnimation() {
  if (std::exchange(_isAnimationInProgress, true)) return;
  _animationTimeElapsed = 0;
  Show(_startValue);
}

void LerpableIntText::onUpdate() {
  if (!_isAnimationInProgress) return;
  _animationTimeElapsed += Loop::delta();
  // A duration of 0 counts as finished at once, which avoids a division by zero.
  const float progress =
      _animationDurationSeconds > 0 ? _animationTimeElapsed / _animationDurationSeconds : 1;
  const Curve& curve = _normalizedAnimationCurve;
  // Progress is scaled to the time of the last key: if that is 2, progress 0.5 reads the curve at
  // 1.
  const float share = curve.at(curve.keys.empty() ? 0 : progress * curve.keys.back().time);
  // A float can't hold every large score, so the end is the target itself.
  const int value = share == 1 ? _targetValue : toInt(share * static_cast<float>(_targetValue));
  if (value != _currentValue) Show(value);
  _isAnimationInProgress = progress < 1;
}

void LerpableIntText::Show(int value) {
  _currentValue = value;
  _text->setText(_localizationProvider->GetInt(value));
}

}  // namespace Tessarin
