/*
 * Sets up a reusable popup button with its text, sprite, click callback and reaction to the back
 * key.
 */
#include "View/Popups/PopupButton.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"

template struct reflect::Class<Tessarin::PopupButton, engine::Component, Tessarin::PopupButtonParts>;

namespace Tessarin {

void PopupButton::Setup(Text text, const Ref<Sprite>& sprite, std::function<void()> onClick,
                        bool shouldInvokeWhenBackButtonPressed) {
  _text->setText(std::move(text));
  // Saved only by the first Setup, before the sprite is replaced; later the picture may hold an
  // earlier record's sprite.
  if (!_ownSprite) _ownSprite = _image->sprite();
  _image->setSprite(sprite ? sprite : *_ownSprite);
  _button->onClicked.add(this, std::move(onClick));
  _shouldInvokeWhenBackButtonPressed = shouldInvokeWhenBackButtonPressed;
}

void PopupButton::RemoveListeners() { _button->removeAllListeners(); }

void PopupButton::BackButtonPressed() {
  if (_shouldInvokeWhenBackButtonPressed) _button->click();
}

}  // namespace Tessarin
