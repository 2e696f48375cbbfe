#pragma once
#include "engine/canvas/Label.h"

namespace Tessarin {

struct TextPopupFields {
  Ref<Transform> _background;  // Of the size 1 × 1; may be null.
  Ref<Label> _textMesh;
  Vec2 _size{5, 1};
};

// A panel of text in the world. Whenever it is switched on it tilts towards the main camera.
class TextPopup : public Component, TextPopupFields {
 public:
  const Text& GetText() const { return _textMesh->text(); }
  void SetText(Text text) { _textMesh->setText(std::move(text)); }
  Vec2 GetSize() const { return _size; }
  void SetSize(float x, float y);

 protected:
  void onEnabled() override;

 private:
  static constexpr float kLookAtYEulerAngle = 180;
};

}  // namespace Tessarin
