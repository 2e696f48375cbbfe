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
  _floatingText->object().setActive(false);
}

void FadingTextWidget::ResetText() { SafeCancel(std::exchange(_simpleRoutine, nullptr)); }

Steps FadingTextWidget::Show() {
  const Ref<const FloatingTextConfiguration> config = _floatingTextConfiguration;
  _floatingText->object().setActive(true);
  BeginShowing();
  _floatingText->setAlpha(config->MinAlpha);
  _floatingText->crossFadeAlpha(config->MaxAlpha, config->FadeInTime);
  co_yield seconds(config->FadeInTime + config->MaxAlphaTime);
  _floatingText->crossFadeAlpha(config->MinAlpha, config->FadeOutTime);
  co_yield seconds(config->FadeOutTime);
  _floatingText->object().setActive(false);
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
  _floatingText->transform().setPosition(_startTransform->position());
  _transformTweener->PlayDoober();
}

}  // namespace Tessarin
