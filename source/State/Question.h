#pragma once
#include "engine/reflection/Text.h"

namespace Tessarin {

class PopupController;

// The keys of an information popup's texts.
struct Question {
  Text titleKey;
  Text descriptionKey;
  Text confirmKey;  // The back key presses this button too.
  Text cancelKey;   // When it is null, the popup has no cancel button.
};

// Shows the popup and waits for the player, also while it makes way for more urgent ones. True: he has confirmed.
//
// The task is cancelled when the session ends before that, and by the stop, which takes the popup away at once.
Task<bool> AskAsync(Ref<PopupController> popupController, Question question, std::stop_token stop = {});

}  // namespace Tessarin
