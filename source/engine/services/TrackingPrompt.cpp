/*
 * Answers from the stored status, unless that is NotDetermined: then the configured answer is
 * stored and returned later.
 */
#include "engine/services/TrackingPrompt.h"

#include "engine/services/Phone.h"

namespace engine {

Task<TrackingPrompt::Status> TrackingPrompt::request() {
  if (status == Status::NotDetermined) return answerLater([this] { return status = answer; });
  const TaskSource<Status> known;
  known.complete(status);
  return known.task();
}

}  // namespace engine
