/*
 * Describes the /welcomeBack operations for reading the calendars, claiming a day and dealing with
 * expired calendars.
 */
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
    // Only the calendar is named; the request has no field for the day.
    Text calendarId;
  } body;
};

struct VerifyExpiredCalendarsRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/welcomeBack/verifyExpiredCalendars"};
  EmptyBody body;
};

}  // namespace Tessarin
