/*
 * Describes the requests that read, claim and refresh achievements and daily objectives. Each
 * struct holds its HTTP method and path as a constant, and those that send data add a body. A
 * claim for a single reward names it by its id, while the claims for all send an event id or an
 * empty body.
 */
#pragma once
#include "Data/Requests/TessarinRequest.h"
#include "framework/NetworkService/Lock.h"

namespace Tessarin {

struct ClaimAchievementRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/challenges/claimAchievement"};
  struct Body {
    Text achievementId;
  } body;
};

struct ClaimAllAchivementsRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/challenges/claimAllAchievements"};
  struct Body {
    Text eventId;
  } body;
};

struct GetAllAchievementsRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Get, "/challenges/getAllAchievements"};
};

struct ClaimAllDailyObjectivesRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/challenges/claimAllDailyObjectives"};
  EmptyBody body;
};

struct ClaimDailyObjectiveRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/challenges/claimDailyObjective"};
  struct Body {
    Text dailyObjectiveId;
  } body;
};

// Register the lock with each of these requests, because they must run one after the other.
struct GetAllDailyObjectivesRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/challenges/getAllDailyObjectives"};
  // The endpoint uses POST, so the method alone wouldn't show that this request changes nothing.
  static constexpr bool onlyReads = true;
  // As an inline static member, this is one object for the whole program, so requests registered
  // with it in different places share the same lock.
  static inline const Network::Lock kLock{"GetAllDailyObjectivesRequest"};
};

struct RefreshDailyObjectivesRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/challenges/refreshDailyObjectives"};
  EmptyBody body;
};

}  // namespace Tessarin
