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

// A button of a popup, as the popup's record describes it.
class PopupButton final : public Component, PopupButtonParts {
 public:
  // Without a sprite the button keeps the one of its template. A click calls its function even if another
  // binding of the button closes the popup first and the button is reused for the next record.
  void Setup(Text text, const Ref<Sprite>& sprite, std::function<void()> onClick,
             bool shouldInvokeWhenBackButtonPressed);
  void RemoveListeners();
  void BackButtonPressed();  // Clicks the button if it was set up to react to the back key.

 private:
  std::optional<Ref<Sprite>> _ownSprite;  // The template's sprite, which a reused button needs again.
  bool _shouldInvokeWhenBackButtonPressed = false;
};

}  // namespace Tessarin
