/*
 * Asks the phone's store for a ticket and later spends it on a prompt, with _ticket carrying the
 * permission from Fetch() to Launch(). Errors of both steps are logged and reach listeners as
 * NativeError.
 */
#include "framework/AppReview/AndroidAppReviewer.h"

#include "engine/services/Phone.h"
#include "engine/services/ReviewPrompt.h"
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::AppReview {

void AndroidAppReviewer::Initialize(std::shared_ptr<IAldoranLogger> logger) {
  _logger = std::move(logger);
  _isInitialized = true;
}

void AndroidAppReviewer::Dispose() {
  _isInitialized = false;
  OnReviewAnswered = {};
}

Steps AndroidAppReviewer::Fetch() {
  const auto request = phone<ReviewPrompt>().requestTicket();
  co_yield request;
  if (const auto error = request.error())
    SendError(error);
  else
    _ticket = request.result();
}

Steps AndroidAppReviewer::Launch() {
  // Without a ticket the routine ends quietly: no prompt, no error and no OnReviewAnswered.
  if (!_isInitialized || _ticket.empty()) co_return;
  // Empties _ticket before the prompt starts, so another Launch() needs a new Fetch() even when
  // this one fails.
  const auto launch = phone<ReviewPrompt>().launch(std::exchange(_ticket, {}));
  co_yield launch;
  if (const auto error = launch.error())
    SendError(error);
  else
    OnReviewAnswered(ReviewResponse::Rate);
}

void AndroidAppReviewer::SendError(const std::exception_ptr& error) {
  _logger->Log(LogType::Warning, "the shop's prompt failed: " + errorText(error));
  OnReviewAnswered(ReviewResponse::NativeError);
}

}  // namespace Aldoran::AppReview
