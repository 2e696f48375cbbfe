#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"

namespace engine {

struct DropdownFields {
  List<Text> options_;
  std::int32_t value_ = 0;
  Ref<Label> caption_;     // Shows the chosen option.
  Ref<SceneObject> list_;  // Active while the player chooses.
  Ref<Button> option_;     // An inactive object with a Label below it. Each option gets a copy of it.
  Ref<Button> outside_;    // May be null. It lies behind the list and closes it.
  Text sound_;             // The sound event that a tap posts.
};

// Lets the player choose one of several texts from a list that a tap opens.
class Dropdown : public Control, DropdownFields {
 public:
  const List<Text>& options() const { return options_; }
  void setOptions(List<Text> options);  // The value stays if the new options have it. No event is raised.

  int value() const { return value_; }  // The index of the chosen option; 0 when there are none.
  void setValue(int value);             // A value out of range is moved to the nearest option.
  void setValueSilently(int value);
  Event<int> onValueChanged;  // Raised inside the call that changes the value.

  bool isOpen() const { return list_->activeSelf(); }

 protected:
  void validate() override;
  void onCreated() override;
  void onDisabled() override { close(); }

 private:
  void onClick(const PointerEvent&) override;
  void open();
  void close();

  std::vector<Ref<SceneObject>> copies_;
};

}  // namespace engine
