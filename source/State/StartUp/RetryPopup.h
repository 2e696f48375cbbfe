#pragma once

// Lets the player continue when a step of the start-up fails. States use it through KeepTryingAsync().
//
// Both tasks are cancelled by the stop token, which also closes the popup, and by the end of the session.
namespace Tessarin {

class PopupController;

// Shows a popup about the failure, and ends when the player asks for another try.
Task<> AskToRetryAsync(Ref<PopupController> popupController, std::stop_token stop = {});

// Runs the step until it returns true. After false, or an error, which is logged, the player is asked first.
// For a StorageError the popup says that his device is full or read-only, instead of asking him to check his
// connection. The step isn't called after the stop, so it may refer to a state that is destroyed by then.
Task<> RepeatUntilDoneAsync(Ref<PopupController> popupController, std::function<Task<bool>()> step,
                            std::stop_token stop = {});

}  // namespace Tessarin
