#include "Game/Presentation/Widgets/SpeechBubble.h"

#include "Utilities/Scene/CameraUtils.h"
#include "engine/canvas/Canvas.h"
#include "engine/maths/Scalar.h"
#include "engine/scene/Scenes.h"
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
  Pose();
  if (duration != kUntilHidden)
    _timedHide = Aldoran::ExtendedRoutines::SimpleRoutine::StartRoutine(HideAfter(duration));
}

Steps SpeechBubble::HideAfter(float duration) {
  co_yield seconds(duration);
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
  if (!_mainCamera) return;
  transform().setRotation(_mainCamera->transform().rotation());
  transform().setPosition(CameraUtils::KeepBelow(*_mainCamera, transform().position(), _highestInPicture));
}

// Each of two bubbles does half of it. What counts is where the heads are, not where the plates have moved to.
void SpeechBubble::MakeWay() const {
  const Canvas* canvas = Canvas::inWorldAround(object());
  if (!_plate || !canvas) return;
  constexpr float kGap = 16;
  const ScreenFrame frame = canvas->frameOf(transform());
  const Vec2 size = _plate->size();
  float shift = 0;
  for (const auto* other : Scenes::findAll<SpeechBubble>()) {
    const Canvas* place = Canvas::inWorldAround(other->object());
    if (other == this || !other->_plate || !place) continue;
    const Vec2 away = -frame.toLocal(place->frameOf(other->transform()).origin);
    const Vec2 room = (size + other->_plate->size()) / 2 + Vec2{kGap, kGap};
    if (std::abs(away.x) >= room.x || std::abs(away.y) >= room.y) continue;
    const bool isRight = away.x != 0 ? away.x > 0 : std::less<>()(other, this);
    shift += (room.x - std::abs(away.x)) / 2 * (isRight ? 1.f : -1.f);
  }
  _plate->setAnchoredPosition({shift, _plate->anchoredPosition().y});
  if (!_tail) return;
  const float farthest =
      std::max(size.x / 2 - 2 * _tail->size().x, 0.f);  // From the head to the plate's round corner.
  _tail->setAnchoredPosition({shift - std::clamp(shift, -farthest, farthest), _tail->anchoredPosition().y});
}

}  // namespace Tessarin
