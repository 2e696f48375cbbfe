/*
 * Runs a short message as a routine: show, fade in, hold, fade out, hide. ShowText first calls the
 * virtual ResetText, which cancels a running routine and, in FloatingTextWidget, also resets the
 * movement. BeginShowing is where a derived class starts its own motion.
 */
#include "View/Widgets/FloatingTextWidget.h"

#include "TechnicalArt/Tweeners/DooberTransformTweener.h"
#include "framework/ExtendedRoutines/SimpleRoutine.h"

template struct reflect::Class<Tessarin::FadingTextWidget, engine::Component,
                               Tessarin::FadingTextWidgetFields>;
template struct reflect::Class<Tessarin::ErrorFloatingTextWidget, Tessarin::FadingTextWidget>;
template struct reflect::Class<Tessarin::FloatingTextWidget, Tessarin::FadingTextWidget,
                               Tessarin::FloatingTextWidgetFields>;

namespace Tessarin {

void FadingTextWidget::ShowText(Text text) {
  ResetText();
  _floatingText->setText(std::move(text));
  _simpleRoutine = SimpleRoutine::StartRoutine(Show());
}

void FadingTextWidget::HideText() {
  ResetText();
  SetShown(false);
}

void FadingTextWidget::ResetText() { SafeCancel(std::exchange(_simpleRoutine, nullptr)); }

Steps FadingTextWidget::Show() {
  const Ref<const FloatingTextConfiguration> config = _floatingTextConfiguration;
  SetShown(true);
  BeginShowing();
  // Jumps to the lowest alpha, so that the fade in has a fixed start.
  Fade(config->MinAlpha, 0);
  Fade(config->MaxAlpha, config->FadeInTime);
  // The fades run by themselves, so this wait covers the fade in and the hold: 0.25 s and 1.5 s
  // make 1.75 s.
  co_yield seconds(config->FadeInTime + config->MaxAlphaTime);
  Fade(config->MinAlpha, config->FadeOutTime);
  co_yield seconds(config->FadeOutTime);
  SetShown(false);
}

void FadingTextWidget::SetShown(bool isShown) const {
  _floatingText->object().setActive(isShown);
  if (_plate) _plate->object().setActive(isShown);
}

void FadingTextWidget::Fade(float alpha, float seconds) const {
  _floatingText->crossFadeAlpha(alpha, seconds);
  if (_plate) _plate->crossFadeAlpha(alpha, seconds);
}

void FloatingTextWidget::onCreated() {
  FadingTextWidget::onCreated();
  _transformTweener->SetDooberProperties(_floatingTextConfiguration->TransformTweenerConfiguration,
                                         _endTransform);
}

void FloatingTextWidget::ResetText() {
  FadingTextWidget::ResetText();
  transform().setPosition(_startTransform->position());
  _transformTweener->ResetDoober();
}

void FloatingTextWidget::BeginShowing() {
  // ResetText moves the widget itself. The label is a child with its own offset, so it is put at
  // the start separately.
  _floatingText->transform().setPosition(_startTransform->position());
  _transformTweener->PlayDoober();
}

}  // namespace Tessarin
