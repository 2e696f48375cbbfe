/*
 * Shows one localized line at a time and keeps it parallel to the main camera. Show needs the
 * provider from Initialize, and cancels the previous timer so that it cannot hide the new line
 * early.
 */
#include "Game/Presentation/Widgets/SpeechBubble.h"

#include "engine/camera/Camera.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::SpeechBubble, engine::Component, Tessarin::SpeechBubbleFields>;

namespace Tessarin {

void SpeechBubble::Initialize(Ref<const ILocalizationProvider> localizationProvider) {
  _localizationProvider = std::move(localizationProvider);
  _mainCamera = Camera::main();
}

void SpeechBubble::Show(const Text& locKey, float duration) {
  SafeCancel(std::exchange(_timedHide, nullptr));
  _bubbleText->setText(_localizationProvider->GetText(locKey));
  object().setActive(true);
  // Sets the pose at once instead of waiting for the next onUpdate.
  Pose();
  if (duration != kUntilHidden)
    _timedHide = Aldoran::ExtendedRoutines::SimpleRoutine::StartRoutine(HideAfter(duration));
}

Steps SpeechBubble::HideAfter(float duration) {
  co_yield seconds(duration);
  // Lets go of the routine first, because Hide would otherwise cancel the very routine that calls
  // it.
  _timedHide = nullptr;
  Hide();
}

void SpeechBubble::Hide() {
  SafeCancel(std::exchange(_timedHide, nullptr));
  _bubbleText->setText("");
  object().setActive(false);
}

void SpeechBubble::Pose() {
  transform().setLocalPosition(_localPosition);
  transform().setLocalScale(_localScale);
  if (_mainCamera) transform().setRotation(_mainCamera->transform().rotation());
}

}  // namespace Tessarin
