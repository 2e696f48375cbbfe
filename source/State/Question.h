#pragma once
#include "engine/reflection/Text.h"

namespace Tessarin {

class PopupController;

// The text keys of a question to the player.
struct Question {
  Text titleKey;
  Text descriptionKey;
  Text confirmKey;  // The device's back key also presses this button.
  Text cancelKey;   // When it is null, the popup has no cancel button.
};

// Shows the popup and waits for the player, even while more urgent popups replace it. Returns true when he
// has confirmed.
//
// The task is cancelled when the session ends first, and by the stop token, which also closes the popup.
Task<bool> AskAsync(Ref<PopupController> popupController, Question question, std::stop_token stop = {});

}  // namespace Tessarin
