/*
 * Adds a fresh request id and the current time zone offset to a request's headers, and registers
 * the backend's converter for reflection.
 */
#include "Data/Backend/TessarinRequestConverter.h"

#include "engine/core/Guid.h"
#include "engine/device/Clock.h"
#include "engine/time/TimeZone.h"

namespace Tessarin {

void GameHeaders::AddTo(Headers& headers) {
  headers.set(kRequestId, newGuid());
  // Rounded to whole seconds, so an offset of five and a half hours is sent as "19800".
  headers.set(kTimeZoneOffset, std::to_string(std::lrint(utcOffset(Clock::utcNow()).totalSeconds())));
}

}  // namespace Tessarin

template struct reflect::Class<Tessarin::TessarinVantorRequestConverter>;
