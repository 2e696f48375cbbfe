#pragma once
#include "Data/Requests/TessarinRequest.h"

namespace Tessarin {

struct GetCalendarSplinteredStatesRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Get, "/welcomeBack/getCalendars"};
  struct Body {
    Id<Character> characterId;  // The backend ignores it.
  } body;
};

struct ClaimWelcomeBackDayRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/welcomeBack/claimDayV3"};
  struct Body {
    Text calendarId;
    // The day, from 0, that the player pays for because he has missed one. Absent for today's gift.
    std::optional<std::int32_t> catchUpDay;
  } body;
};

struct VerifyExpiredCalendarsRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/welcomeBack/verifyExpiredCalendars"};
  EmptyBody body;
};

}  // namespace Tessarin
