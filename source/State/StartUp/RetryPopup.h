#pragma once

namespace Tessarin {

class PopupController;

// Tells the player that a step of the start-up has failed, and ends when he asks for another try. It is cancelled
// when the session ends before that.
Task<> AskToRetryAsync(Ref<PopupController> popupController);

// Runs the step until it answers true; after false, or an error, which is logged, the player is asked first.
Task<> RepeatUntilDoneAsync(Ref<PopupController> popupController, std::function<Task<bool>()> step);

}  // namespace Tessarin
