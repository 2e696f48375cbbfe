#include "State/StartUp/RetryPopup.h"

#include "State/Question.h"

namespace Tessarin {

Task<> AskToRetryAsync(Ref<PopupController> popupController, std::stop_token stop) {
  co_await AskAsync(popupController,
                    {.titleKey = "server_generic_error_title",
                     .descriptionKey = "server_generic_error_desc",
                     .confirmKey = "btn_Retry"},
                    stop);
}

Task<> RepeatUntilDoneAsync(Ref<PopupController> popupController, std::function<Task<bool>()> step,
                            std::stop_token stop) {
  while (true) {
    try {
      if (co_await step()) co_return;
    } catch (const TaskCancelled&) { throw; } catch (const std::exception&) {
      logError(std::current_exception(), "a step of the start-up failed");
    }
    co_await AskToRetryAsync(popupController, stop);
    if (stop.stop_requested()) throw TaskCancelled();
  }
}

}  // namespace Tessarin
