#pragma once
#include "engine/canvas/Label.h"

namespace Tessarin {

struct TextPopupFields {
  Ref<Transform> _background;  // Must have the size 1 × 1. May be null.
  Ref<Label> _textMesh;
  Vec2 _size{5, 1};
};

// A text panel in the world. Whenever it is activated, it turns towards the main camera.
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
