#pragma once
#include "framework/Names.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class LoadingMessagesData;

struct LoadingBarFields {
  Ref<Picture> _loadingBar;
  Ref<Label> _percentageText, _loadingText;
  float _speed = 1;                        // Bars per second of game time.
  Ref<LoadingMessagesData> _loreMessages;  // Each step shows one of these messages.
  // The text has placeholders for the step, the number of steps and the message.
  Text _loadingStepLocalizationKey;
  Text _percentageLocalizationKey;
  Text _initialLoadingLocalizationKey;  // Shown before the first step.
};

// A bar that moves smoothly from one reported step of a loading process to the next.
class LoadingBar final : public Component, LoadingBarFields {
 public:
  void Setup(Ref<const ILocalizationProvider> localizationProvider);
  void Reset();
  void SetTotalSteps(int totalSteps) { _totalSteps = totalSteps; }  // Call it before the first step.
  void UpdateStep();     // Does nothing while the bar is switched off.
  void FinishLoading();  // Jumps to the end.

 private:
  void SetRatio(float ratio);
  Steps Glide(float target);

  Ref<const ILocalizationProvider> _localizationProvider;
  std::shared_ptr<Routine> _progress;
  float _currentRatio = 0;
  int _currentStep = 0, _totalSteps = 0;
};

}  // namespace Tessarin
