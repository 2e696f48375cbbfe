/*
 * Turns a failed step of the start-up into a question to the player, and his answer into another
 * try. The loop ends in two ways: the step returns true, or a cancellation leaves it as
 * TaskCancelled.
 */
#include "State/StartUp/RetryPopup.h"

#include "State/Question.h"
#include "engine/device/Device.h"
#include "engine/device/StorageAlarm.h"

namespace Tessarin {

static const Question kServerRetryQuestion{.titleKey = "server_generic_error_title",
                                           .descriptionKey = "server_generic_error_desc",
                                           .confirmKey = "btn_Retry"};
// Who has to make room leaves the game for that. When he returns, it tries again.
static const Question kStorageRetryQuestion{.titleKey = "storage_error_title",
                                            .descriptionKey = "storage_error_desc",
                                            .confirmKey = "btn_Retry",
                                            .cancelKey = "btn_LeaveGame",
                                            .doesBackConfirm = true};

Task<> AskToRetryAsync(Ref<PopupController> popupController, std::stop_token stop) {
  co_await AskAsync(popupController, kServerRetryQuestion, stop);
}

Task<> RepeatUntilDoneAsync(Ref<PopupController> popupController, std::function<Task<bool>()> step,
                            std::stop_token stop) {
  while (true) {
    // Chosen anew in each round, so a storage error doesn't decide the text for a later server
    // failure.
    const Question* question = &kServerRetryQuestion;
    // The cancellation is caught first and passed on, since the last handler could otherwise turn
    // it into a popup.
    try {
      if (co_await step()) co_return;
    } catch (const TaskCancelled&) { throw; } catch (const StorageError&) {
      logError(std::current_exception(), "a step of the start-up can't store its data");
      question = &kStorageRetryQuestion;
    } catch (const std::exception&) { logError(std::current_exception(), "a step of the start-up failed"); }
    // A refusal only sends the game to the background. The loop goes on, so the step runs again.
    if (!co_await AskAsync(popupController, *question, stop)) Device::sendToBackground();
    // Checked after the question and before the next step, which may refer to a state that is
    // gone.
    if (stop.stop_requested()) throw TaskCancelled();
  }
}

}  // namespace Tessarin
