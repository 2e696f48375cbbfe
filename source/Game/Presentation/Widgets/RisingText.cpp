/*
 * Holds the shared part of the rising texts. Reset prepares a label for its next use, ShowText
 * fills it, and Rise starts the movement, growth and fading. Their tweens are kept together, so
 * that reuse or destruction can stop them.
 */
#include "Game/Presentation/Widgets/RisingText.h"

#include "Game/Presentation/VFXUtils.h"

template struct reflect::Class<Tessarin::RisingText, engine::Component, Tessarin::RisingTextFields>;

namespace Tessarin {

void RisingText::Reset(Ref<Transform> anchor, Ref<const ILocalizationProvider> localizationProvider) {
  KillTweens();
  _transformFollower->SetAnchor(std::move(anchor));
  _localizationProvider = std::move(localizationProvider);
  // A stopped fade leaves the opacity where it was, so it is restored after KillTweens.
  SetTextAlpha(1);
  _text->setText("");
}

void RisingText::SetTextAlpha(float alpha) {
  const Color color = _text->color();
  _text->setColor({color.r, color.g, color.b, clamp01(alpha)});
}

void RisingText::ShowText(Text text, Color color, int fontSize) {
  _text->setColor({color.r, color.g, color.b, GetTextAlpha()});
  _text->setText(std::move(text));
  _text->setFontSize(static_cast<float>(fontSize));
}

void RisingText::ResetVisual(Transform& visual) {
  VFXUtils::ResetTransform(visual);
  KillTweens();
}

void RisingText::FadeOut(std::function<void(float)> setAlpha, float displayDuration, float fadeDuration) {
  // With a display duration of 1 and a fade duration of 0.3, the fade waits for 0.7.
  _tweens.push_back(tweenValue<float>(
                        *this, [] { return 1.0f; }, std::move(setAlpha), 0, fadeDuration)
                        .delay(displayDuration - fadeDuration));
}

void RisingText::KillTweens() {
  for (const Tween& tween : std::exchange(_tweens, {})) tween.kill();
}

}  // namespace Tessarin
