#pragma once
#include "Data/Models/MissionStats.h"
#include "Data/Requests/TessarinRequest.h"

namespace Tessarin {

struct StartMissionRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/mission/startNewMissionV2"};
  struct Body {
    Id<Chapter> chapterId;
    Id<Mission> missionId;
    Text difficultyId;
    // The object ids of the player's characters, the hero first. An empty id is an empty slot.
    List<Text> characterIds;
    bool shouldUseFreeAttempt = false;
  } body;
};

struct MissionFinishedRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/mission/missionFinished"};
  struct Body {
    bool isPlayerAlive = true;
    bool isMissionAbandoned = false;
    std::int32_t levelGenerationSeed = 0;
    List<Text> dialogIds;
    std::optional<MissionStats> missionStats;
    List<Text> collectedRewardIds;
    // Only for missions in which the hero has to hold out. Counted from 1.
    std::optional<std::int32_t> reachedWave;
    // The mission's run. Another device may have begun another one meanwhile.
    Text missionUniqueId;
  } body;
};

struct SkipMissionRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/mission/skipMission"};
  struct Body {
    Id<Chapter> chapterId;
    Id<Mission> missionId;
    Text difficultyId;
  } body;
};

struct GetDailyMissionRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/dailyMission/getDailyMission"};
  static constexpr bool onlyReads = true;
};

struct GetSquadMissionsRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/squadMission/get"};
  static constexpr bool onlyReads = true;
};

struct StartSquadMissionRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/squadMission/start"};
  struct Body {
    Text squadMissionId;
  } body;
};

struct ClaimSquadMissionRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/squadMission/claim"};
  struct Body {
    Text queueId;
    Text actionId;
    bool useInstantClaim = false;
    bool useAd = false;
  } body;
};

}  // namespace Tessarin
