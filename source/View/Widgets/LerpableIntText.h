#pragma once
#include "engine/canvas/Label.h"
#include "engine/maths/Curve.h"
#include "framework/Names.h"

namespace Tessarin {

struct LerpableIntTextFields {
  float _startValueRatio = 0;  // The share of the target that shows until the first frame of counting.
  float _animationDurationSeconds = 1;
  // The share of the target, from 0 to 1. It is stretched over the duration.
  Curve _normalizedAnimationCurve;
  Ref<Label> _text;
};

// A number that counts up to its target along a curve. Switched off, it stops where it is.
class LerpableIntText : public Component, LerpableIntTextFields {
 public:
  // Shows nothing yet.
  void Initialize(int targetValue, Ref<const ILocalizationProvider> localizationProvider);
  void StartAnimation();  // Ignored while it counts.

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
