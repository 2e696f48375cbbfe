#pragma once
#include "engine/frame/LoopStep.h"
#include "engine/scene/Component.h"
#include "engine/tasks/TaskSource.h"

namespace engine {

class Button;
class Label;

struct PhoneDialogFields {
  Ref<Label> subject_;  // What it is about.
  Ref<Button> yes_, no_;
};

// Stands in for what a phone, or another company, shows over the game: it says what would be there, and lets the player
// choose how that ends. It goes with his answer. The back key is a no, and the game doesn't hear of it.
class PhoneDialog : public Component, PhoneDialogFields {
 public:
  // Shows a copy of a template above everything else. Without a template nobody is there to ask: the answer is yes.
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
