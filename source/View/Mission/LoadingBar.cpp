/*
 * Shows the progress of a loading process as a bar, a percentage and a text. Setup() has to come
 * first, because all texts come from the localization provider, and the total must be set before
 * UpdateStep() divides by it. Each counted step starts a routine that moves the bar on from where
 * it stands.
 */
#include "View/Mission/LoadingBar.h"

#include "Utilities/Texts/LoadingMessagesData.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::LoadingBar, engine::Component, Tessarin::LoadingBarFields>;

namespace Tessarin {

void LoadingBar::Setup(Ref<const ILocalizationProvider> localizationProvider) {
  _localizationProvider = std::move(localizationProvider);
  Reset();
}

void LoadingBar::Reset() {
  // A glide that is still running would move the bar away from 0 again.
  stopRoutine(_progress);
  SetRatio(0);
  _currentStep = 0;
  _loadingText->setText(_localizationProvider->GetText(_initialLoadingLocalizationKey));
}

void LoadingBar::UpdateStep() {
  if (!activeAndEnabled()) return;
  ++_currentStep;
  const ILocalizationProvider& texts = *_localizationProvider;
  _loadingText->setText(
      texts.GetText(_loadingStepLocalizationKey, {texts.GetInt(_currentStep), texts.GetInt(_totalSteps),
                                                  texts.GetText(_loreMessages->GetRandomMessage().Key)}));
  stopRoutine(_progress);
  // With 4 steps in total, the first one aims at 0.25, which takes a quarter of a second at a
  // speed of 1.
  _progress = startRoutine(Glide(static_cast<float>(_currentStep) / static_cast<float>(_totalSteps)));
}

// Changes only the bar and the percentage; the text of the last step stays.
void LoadingBar::FinishLoading() {
  stopRoutine(_progress);
  SetRatio(1);
}

Steps LoadingBar::Glide(float target) {
  // Exact comparison is enough, since moveTowards() doesn't overshoot and ends on the target
  // itself. The target must lie between 0 and 1, the range to which SetRatio() limits the ratio.
  while (_currentRatio != target) {
    SetRatio(moveTowards(_currentRatio, target, _speed * Loop::delta()));
    co_yield frame;
  }
}

void LoadingBar::SetRatio(float ratio) {
  _currentRatio = clamp01(ratio);
  _loadingBar->setFillAmount(_currentRatio);
  const ILocalizationProvider& texts = *_localizationProvider;
  _percentageText->setText(
      texts.GetText(_percentageLocalizationKey, {texts.GetInt(roundToInt(_currentRatio * 100))}));
}

}  // namespace Tessarin
