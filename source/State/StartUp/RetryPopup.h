#pragma once

// The player's way on when a step of the start-up fails. States have it as KeepTryingAsync().
//
// Both tasks are cancelled by the stop, which also takes the popup away, and by the end of the session.
namespace Tessarin {

class PopupController;

// What a step throws when the device is full or read-only. The player is then told so, and not to check his connection.
class CannotStoreError : public IoError {
 public:
  using IoError::IoError;
};

// Tells the player that a step has failed, and ends when he asks for another try.
Task<> AskToRetryAsync(Ref<PopupController> popupController, std::stop_token stop = {});

// Runs the step until it returns true; after false, or an error, which is logged, the player is asked first.
// The step isn't called after the stop, so it may refer to a state that is gone by then.
Task<> RepeatUntilDoneAsync(Ref<PopupController> popupController, std::function<Task<bool>()> step,
                            std::stop_token stop = {});

}  // namespace Tessarin
