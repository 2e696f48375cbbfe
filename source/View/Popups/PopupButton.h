#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace Tessarin {

struct PopupButtonParts {
  Ref<Button> _button;
  Ref<Label> _text;
  Ref<Picture> _image;
};

// One of the answers that a popup's record offers.
class PopupButton final : public Component, PopupButtonParts {
 public:
  // Without a sprite the image shows that of its template. A click that has begun reaches its function also when the button's
  // bindings close the popup, and the button serves the next record by then.
  void Setup(Text text, const Ref<Sprite>& sprite, std::function<void()> onClick,
             bool shouldInvokeWhenBackButtonPressed);
  void RemoveListeners();
  void BackButtonPressed();  // Clicks the button, if it was set up to answer the back key.

 private:
  std::optional<Ref<Sprite>> _ownSprite;  // That of the template, remembered because the button is pooled.
  bool _shouldInvokeWhenBackButtonPressed = false;
};

}  // namespace Tessarin
