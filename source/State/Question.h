#pragma once
#include "Data/Popups/LocalizationArguments.h"
#include "engine/reflection/Text.h"

namespace Tessarin {

class PopupController;

// The text keys of a question to the player.
struct Question {
  Text titleKey;
  Text descriptionKey;
  Text confirmKey;
  Text cancelKey;  // When it is null, the popup has no cancel button.
  // The device's back key presses the cancel button, if there is one; with this it always presses the other one.
  bool doesBackConfirm = false;
  int priority = 1;
  LocalizationArguments descriptionArguments;
};

// Shows the popup and waits for the player, even while more urgent popups replace it. Returns true when he
// has confirmed.
//
// The task is cancelled when the session ends first, and by the stop token, which also closes the popup.
Task<bool> AskAsync(Ref<PopupController> popupController, Question question, std::stop_token stop = {});

}  // namespace Tessarin
