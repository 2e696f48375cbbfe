#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"

namespace engine {

struct DropdownFields {
  List<Text> options_;
  std::int32_t value_ = 0;
  Ref<Label> caption_;     // Shows the chosen option.
  Ref<SceneObject> list_;  // Active while the player chooses.
  Ref<Button> option_;     // An inactive pattern with a Label below it. Each option gets a copy beside it.
  Ref<Button> outside_;    // May be absent. It lies behind the list and closes it.
  Text sound_;             // The event that a tap posts.
};

// One of several texts, which the player chooses from a list that a tap opens.
class Dropdown : public Control, DropdownFields {
 public:
  const List<Text>& options() const { return options_; }
  void setOptions(List<Text> options);  // The value stays if it can, and no event is raised.

  int value() const { return value_; }  // The index of the chosen option; 0 when there are none.
  void setValue(int value);             // Takes the nearest one that it can have.
  void setValueSilently(int value);
  Event<int> onValueChanged;  // Inside the call that changes it.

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
