#pragma once
#include "engine/frame/LoopStep.h"
#include "engine/scene/Component.h"
#include "engine/tasks/TaskSource.h"

namespace engine {

class Button;
class Label;

struct PhoneDialogFields {
  Ref<Label> subject_;  // Shows what the dialogue is about.
  Ref<Button> yes_, no_;
};

// Stands in for a dialogue that a phone, or another company, shows over the game: it says what would be
// there, and lets the player choose the outcome. It closes with his answer. The back key means no, and the
// game doesn't notice it.
class PhoneDialog : public Component, PhoneDialogFields {
 public:
  // Shows a copy of the template above everything else, and returns the player's answer. Without a template
  // there is no dialogue, and the answer is yes.
  static Task<bool> ask(std::string templateFile, std::string subject);

 protected:
  void onCreated() override;
  void onDestroyed() override;

 private:
  void answer(bool isYes);
  static void takeBackKey();

  static const LoopHook atFrame_;

  TaskSource<bool> answer_;
};

}  // namespace engine
