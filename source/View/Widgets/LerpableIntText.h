#pragma once
#include "engine/canvas/Label.h"
#include "engine/maths/Curve.h"
#include "framework/Names.h"

namespace Tessarin {

struct LerpableIntTextFields {
  // The share of the target value that is shown before the first frame of the animation.
  float _startValueRatio = 0;
  float _animationDurationSeconds = 1;
  // The share of the target value over time, both from 0 to 1.
  Curve _normalizedAnimationCurve;
  Ref<Label> _text;
};

// Shows a number that counts up to a target value along a curve. It stops when it is deactivated.
class LerpableIntText : public Component, LerpableIntTextFields {
 public:
  // Call StartAnimation() afterwards to show the number.
  void Initialize(int targetValue, Ref<const ILocalizationProvider> localizationProvider);
  void StartAnimation();  // Does nothing while the number is counting.

 protected:
  void onUpdate() override;
  void onDisabled() override { _isAnimationInProgress = false; }

 private:
  void Show(int value);

  Ref<const ILocalizationProvider> _localizationProvider;
  int _startValue = 0, _targetValue = 0, _currentValue = 0;
  bool _isAnimationInProgress = false;
  float _animationTimeElapsed = 0;
};

}  // namespace Tessarin
