#pragma once

// The player's way on when a step of the start-up fails. States have it as KeepTryingAsync().
//
// Both tasks are cancelled by the stop, which also takes the popup away, and by the end of the session.
namespace Tessarin {

class PopupController;

// Tells the player that a step has failed, and ends when he asks for another try.
Task<> AskToRetryAsync(Ref<PopupController> popupController, std::stop_token stop = {});

// Runs the step until it returns true; after false, or an error, which is logged, the player is asked first. A StorageError
// tells him that his device is full or read-only, and not to check his connection.
// The step isn't called after the stop, so it may refer to a state that is gone by then.
Task<> RepeatUntilDoneAsync(Ref<PopupController> popupController, std::function<Task<bool>()> step,
                            std::stop_token stop = {});

}  // namespace Tessarin
