#pragma once
#include "engine/canvas/Control.h"
#include "engine/canvas/EditedLine.h"
#include "engine/canvas/Label.h"

namespace engine {

class Picture;

struct TextInputFields {
  Text text_;
  std::int32_t characterLimit_ = 0;  // Limits what the player can type; 0 is no limit.
  Ref<Label> label_;                 // Shows the text.
  // Both may be null. The first is active while there is no text, the second while the player types.
  Ref<SceneObject> placeholder_, whileFocused_;
};

// One line of text that the player types after tapping it. A tap also places the caret, a second tap selects the
// word, and a drag selects any part. A keyboard moves the caret, selects, cuts, copies and pastes with the usual
// keys; see EditKey. Typing ends with Enter, with a touch somewhere else, or when the field is switched off.
//
// Of a text that is too long for the label, the part around the caret is shown.
class TextInput : public Control, public DragListener, TextInputFields {
 public:
  std::string text() const { return std::string(text_.view()); }
  void setText(std::string text);
  void setTextSilently(std::string text);
  // Raised inside the call that changes the text, even when a listener of this event changes it.
  Event<const std::string&> onValueChanged;
  Event<const std::string&> onEndEdit;

  const Ref<Label>& label() const { return label_; }

  bool focused() const { return focused_; }
  void focus();  // The caret stands where it was last, and the first time at the end.
  void endEdit();

 protected:
  void validate() override;
  void onCreated() override;
  void onUpdate() override;
  void onLateUpdate() override;
  void onDisabled() override { endEdit(); }

 private:
  void onClick(const PointerEvent& event) override;
  void onBeginDrag(const PointerEvent& event) override;
  void onDrag(const PointerEvent& event) override { dragPoint_ = event.position; }
  void onEndDrag(const PointerEvent& event) override;
  bool isTouchedElsewhere() const;
  void type(char32_t character);
  void selectTo(Vec2 screenPoint);
  void showText();
  void chooseShownPart();
  void showMarks();
  void showMark(Ref<Picture>& mark, const char* name, float opacity, std::optional<Rect> area) const;
  Rect caretAt(std::size_t place) const;  // In the label's space. The rectangle has no width.
  std::size_t placeNear(Vec2 screenPoint) const;

  bool focused_ = false;
  EditedLine line_;
  std::size_t shownStart_ = 0, shownEnd_ = 0;  // The part of the line that the label shows.
  float shownWidth_ = 0;                       // The label's width when that part was chosen.
  std::optional<Vec2> dragPoint_;              // Where the finger is while it selects.
  std::size_t lastTapPlace_ = 0;
  double lastTapTime_ = -1;  // Seconds of real time.
  Ref<Picture> caretMark_, selectionMark_;
};

}  // namespace engine
