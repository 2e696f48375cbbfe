/*
 * Answers a request for the advertising id in the next frame, or refuses it at once when there is
 * none.
 */
#include "engine/services/AdvertisingId.h"

#include "engine/services/Phone.h"

namespace engine {

std::optional<Task<AdvertisingId::Answer>> AdvertisingId::request() {
  if (!available) return std::nullopt;
  return answerLater([this]() -> Answer {
    // A set error wins over the tracking choice, and then the id stays empty.
    if (!error.empty()) return {.error = error};
    if (!trackingEnabled) return {.id = "00000000-0000-0000-0000-000000000000"};
    return {.id = lastingId("AdvertisingId"), .trackingEnabled = true};
  });
}

}  // namespace engine
