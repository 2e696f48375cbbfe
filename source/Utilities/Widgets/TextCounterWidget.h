#pragma once
#include "Utilities/Widgets/IAnimatableCounter.h"
#include "engine/scene/Component.h"
#include "framework/Names.h"

namespace engine {
class ClipPlayer;
class Label;
}  // namespace engine

namespace Tessarin {

struct TextCounterWidgetFields {
  Ref<Label> _countText;
  Ref<ClipPlayer> _animation;  // On the same object, so that its events reach TriggerIncrement.
  Text _clipName;
};

// Shows a count as a fraction: "2/4". It ignores values and animations until it is set up.
class TextCounterWidget : public Component, public IAnimatableCounter, TextCounterWidgetFields {
 public:
  void Setup(int maxValue, Ref<const ILocalizationProvider> localizationProvider);

  void SetValue(int staticValue) override;
  // Plays the clip once. Only the clip's events change the number, each by one.
  Steps AnimateToValueCR(int initialValue, int finalValue) override;
  void CancelAnimation() override;
  void ClearValue() override { _currentValue = 0; }  // The label keeps its text.
  int GetMaxValue() const override { return _maxValue; }
  int GetCurrentValue() const override { return _currentValue; }

  void TriggerIncrement() { SetValue(_currentValue + 1); }

 private:
  Steps PlayClip();

  Ref<const ILocalizationProvider> _localizationProvider;
  int _currentValue = 0, _maxValue = 0;
  std::shared_ptr<Routine> _routine;
};

}  // namespace Tessarin
