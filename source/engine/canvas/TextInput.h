#pragma once
#include "engine/canvas/Control.h"
#include "engine/canvas/Label.h"

namespace engine {

struct TextInputFields {
  Text text_;
  std::int32_t characterLimit_ = 0;  // For what the player types; 0 is no limit.
  Ref<Label> label_;                 // Shows the text.
  // Both may be absent. The first is active while there is no text, the second while the player types.
  Ref<SceneObject> placeholder_, whileFocused_;
};

// One line of text that the player types after tapping it. Backspace takes the last character away. Enter, a touch
// somewhere else or switching it off ends the typing.
class TextInput : public Control, TextInputFields {
 public:
  std::string text() const { return std::string(text_.view()); }
  void setText(std::string text);
  void setTextSilently(std::string text);
  Event<const std::string&> onValueChanged;  // Inside the call that changes it, also from within this event.
  Event<const std::string&> onEndEdit;

  const Ref<Label>& label() const { return label_; }
  int characterLimit() const { return characterLimit_; }

  bool focused() const { return focused_; }
  void focus();
  void endEdit();

 protected:
  void validate() override;
  void onCreated() override;
  void onUpdate() override;
  void onDisabled() override { endEdit(); }

 private:
  void onClick(const PointerEvent&) override { focus(); }
  bool isTouchedElsewhere() const;
  void type(char32_t character);
  void showText() const;

  bool focused_ = false;
};

}  // namespace engine
