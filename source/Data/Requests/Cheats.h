/*
 * Describes the /cheats operations as plain data: a struct holds a constant POST endpoint and,
 * where the operation takes arguments, a body with their defaults. Nearly all derive from
 * TessarinRequest and so inherit its answer type and onlyReads = false, which means that it
 * matters whether a failed one was carried out.
 */
#pragma once
#include "Data/Requests/TessarinRequest.h"

namespace Tessarin {

// For developers: these requests change the player's data directly. A public backend refuses them.

struct AddRewardsCheatRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/cheats/addRewards"};
  // The body is the list itself, not an object with the list in a field.
  List<Models::Reward> body = noItems;
};

struct RemoveCostsCheatRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/cheats/removeCosts"};
  List<Models::CostItem> body = noItems;
};

struct BePowerfulCheatRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/cheats/bePowerful"};
  struct Body {
    std::int32_t Amount = 0;
  } body;
};

struct GetRichCheatRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/cheats/getRich"};
  struct Body {
    std::int32_t Amount = 0;
  } body;
};

struct ForceCompleteDailyObjectivesRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/cheats/forceCompleteDailyObjectives"};
  EmptyBody body;
};

struct GoToRoomCheatRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/cheats/goToRoom"};
  struct Body {
    bool playerAlive = true;
    std::int32_t roomIndex = 0;
  } body;
};

// Takes the same three fields as SkipMissionRequest and differs from it in the endpoint.
struct SkipMissionWithoutRequirementsCheatRoute : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/cheats/skipMissionWithoutRequirements"};
  struct Body {
    Id<Chapter> chapterId;
    Id<Mission> missionId;
    Text difficultyId;
  } body;
};

// Carries the fields of StartMissionRequest except shouldUseFreeAttempt.
struct StartMissionWithoutRequirementsCheatRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/cheats/startMissionWithoutRequirements"};
  struct Body {
    Id<Chapter> chapterId;
    Id<Mission> missionId;
    Text difficultyId;
    List<Text> characterIds;
  } body;
};

struct SubscribeCheatRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/cheats/subscribe"};
  struct Body {
    Text SubscriptionId;
    // Needs 64 bits, because Unix seconds pass the 32-bit maximum of 2147483647 in January 2038.
    // The default 0 is the start of 1970, so set it for a subscription that should last.
    std::int64_t EndDate = 0;  // Unix seconds.
  } body;
};

struct UnlockAllCharactersCheatRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/cheats/unlockAllCharacters"};
  EmptyBody body;
};

struct ResetCalendarRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/cheats/resetCalendar"};
  struct Body {
    Text CalendarId;
  } body;
};

struct ResetCalendarsRequest : TessarinRequest {
  // Has no body at all, whereas operations with an EmptyBody still require a JSON object.
  static constexpr Endpoint endpoint{HttpMethod::Post, "/cheats/resetCalendars"};
};

// Returns what a loot table gives, without giving it to the player.
struct TestLootTableCheatRequest {
  // Stands outside TessarinRequest and therefore has to name its own Success: the answer is plain
  // Json, not a TessarinRequestResponse.
  static constexpr Endpoint endpoint{HttpMethod::Post, "/cheats/testLootTable"};
  using Success = Json;
  struct Body {
    Text Identifier;
    std::int32_t LootAmount = 0;
  } body;
};

}  // namespace Tessarin
