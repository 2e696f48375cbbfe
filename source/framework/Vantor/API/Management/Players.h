#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/API/Models/Consents.h"
#include "framework/Vantor/API/Models/Friends.h"
#include "framework/Vantor/API/Models/Management/Players.h"
#include "framework/Vantor/API/Models/PlayerNames.h"
#include "framework/Vantor/API/Models/Players.h"

namespace Aldoran::Vantor::API::Management {

struct ExportGDPRInfo {
  static constexpr Endpoint endpoint{Get, "/management/gdpr/{userId}"};
  using Success = Models::ExportGDPRResponseBody;
  struct Path {
    Required<Text> userId;
  } path;
};

struct DeleteGDPRInfo {
  static constexpr Endpoint endpoint{Delete, "/management/gdpr/{userId}"};
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementGetHackingOffences {
  static constexpr Endpoint endpoint{Get, "/management/hacker/offences"};
  using Success = Models::OffenceCategories;
};

struct ManagementPutHackingOffences {
  static constexpr Endpoint endpoint{Put, "/management/hacker/offences"};
  Required<Shared<Models::OffenceCategories>> body;
};

struct ManagementResetHackingOffences {
  static constexpr Endpoint endpoint{Post, "/management/hacker/offences/reset/{userId}"};
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementSetHackingOffencesResetTimestamp {
  static constexpr Endpoint endpoint{Post, "/management/hacker/offences/timestamp/reset"};
  Required<Shared<Models::OffenceResetTimestamp>> body;
};

struct ManagementFindAllConsent {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}/consent"};
  using Success = Models::PlayerConsentList;
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementFindConsentHistory {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}/consent/history"};
  using Success = Models::PlayerConsentHistoryList;
  struct Path {
    Required<Text> userId;
  } path;
  struct Query {
    Text page;
  } query;
};

struct PlayerNameSearch {
  static constexpr Endpoint endpoint{Get, "/management/playername/search"};
  using Success = Models::PlayerNameSearchResponse;
  struct Query {
    Text playerName;
  } query;
};

struct PlayerNameFindByUserId {
  static constexpr Endpoint endpoint{Get, "/management/playername/findByUserId"};
  using Success = Models::PlayerNameResponse;
  struct Query {
    Text playerId;
  } query;
};

struct ManagementListFriends {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}/friends"};
  using Success = Models::FriendsGetList;
  struct Path {
    Required<Text> userId;
  } path;
};

struct GetRichPresence {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}/richPresence"};
  using Success = Models::RichPresenceResponse;
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementFriendRichPresence {
  static constexpr Endpoint endpoint{Get, "/management/friends/{userId}/richPresence"};
  using Success = List<Models::RichPresenceResponse>;
  struct Path {
    Required<Text> userId;
  } path;
};

struct UpdateRichPresence {
  static constexpr Endpoint endpoint{Post, "/management/user/{userId}/richPresence"};
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::RichPresenceState> body;
};

struct ReconnectRichPresence {
  static constexpr Endpoint endpoint{Post, "/management/user/{userId}/richPresence/reconnect"};
  struct Path {
    Required<Text> userId;
  } path;
};

struct DisconnectRichPresence {
  static constexpr Endpoint endpoint{Post, "/management/user/{userId}/richPresence/disconnect"};
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementGetUser {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}"};
  using Success = Models::ManagementUser;
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementSetPlayerNameByUserId {
  static constexpr Endpoint endpoint{Put, "/management/user/{userId}/playerName/{playerName}"};
  struct Path {
    Required<Text> userId;
    Required<Text> playerName;
  } path;
};

struct ManagementDisableUser {
  static constexpr Endpoint endpoint{Delete, "/management/user/{userId}"};
  struct Path {
    Required<Text> userId;
  } path;
};

struct BatchDisableUser {
  static constexpr Endpoint endpoint{Delete, "/management/user/disable/batch"};
  Shared<Models::BatchDisableUserBody> body;
};

struct ManagementFlagUserAsHacker {
  static constexpr Endpoint endpoint{Put, "/management/user/{userId}/flag-hacker"};
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::HackerFlag> body;
};

struct BatchFlagUserAsHacker {
  static constexpr Endpoint endpoint{Put, "/management/user/flag-hacker/batch"};
  Shared<Models::MultipleHackerFlag> body;
};

struct UserGenerateVantorIdsFromProviderIds {
  static constexpr Endpoint endpoint{Post, "/management/user/generateVantorIdsFromProviderIds"};
  Shared<Models::ProviderOriginRequestBody> body;
};

struct ManagementSetTestUser {
  static constexpr Endpoint endpoint{Put, "/management/user/{userId}/test-user"};
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::SetTestUserBody> body;
};

struct BanUser {
  static constexpr Endpoint endpoint{Put, "/management/user/{userId}/ban"};
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::ManagementBanInfoPayload> body;
};

struct BanUsers {
  static constexpr Endpoint endpoint{Put, "/management/user/ban/multiple"};
  Shared<Models::ManagementMultipleBanPayload> body;
};

struct UnbanUser {
  static constexpr Endpoint endpoint{Delete, "/management/user/{userId}/unban"};
  struct Path {
    Required<Text> userId;
  } path;
  struct Query {
    Text internalNotes;
  } query;
};

struct ManagementGetBan {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}/ban"};
  using Success = Models::BanResponse;
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementGetBanInfo {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}/getbaninfo"};
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementFlagAsTimeTraveler {
  static constexpr Endpoint endpoint{Put, "/management/user/{userId}/time-traveler"};
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementGetUserClientData {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}/clientData"};
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementPostUserClientData {
  static constexpr Endpoint endpoint{Post, "/management/user/{userId}/clientData"};
  using Success = Models::ManagementClientData;
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::ManagementClientData> body;
};

struct ManagementDisableTimeTraveler {
  static constexpr Endpoint endpoint{Delete, "/management/user/{userId}/time-traveler"};
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementUserPartialSearch {
  static constexpr Endpoint endpoint{Get, "/management/user/search/{partialId}"};
  struct Path {
    Required<Text> partialId;
  } path;
};

struct ManagementBlockPlayer {
  static constexpr Endpoint endpoint{Post, "/management/user/{userId}/block"};
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::BlockPlayerBody> body;
};

struct ManagementUnblockPlayer {
  static constexpr Endpoint endpoint{Post, "/management/user/{userId}/unblock"};
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::BlockPlayerBody> body;
};

struct ManagementBlockedPlayers {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}/blockedPlayers"};
  using Success = Models::BlockedPlayersResponse;
  struct Path {
    Required<Text> userId;
  } path;
};

}  // namespace Aldoran::Vantor::API::Management
