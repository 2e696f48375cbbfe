#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Accounts.h"
#include "framework/Vantor/API/Models/Friends.h"
#include "framework/Vantor/API/Models/PlayerStates.h"
#include "framework/Vantor/API/Models/Players.h"
#include "framework/Vantor/API/Models/SplinteredStates.h"

namespace Aldoran::Vantor::API::Players {

struct GetSplinteredStates {
  static constexpr Endpoint endpoint{Get,
                                     "/players/{playerId}/splinteredstates/{stateName}/objects/{objectId}"};
  using Success = Models::SplinteredState;
  struct Path {
    Required<Text> playerId;
    Required<Text> stateName;
    Required<Text> objectId;
  } path;
  struct Query {
    Text segment;
    Text clientSeed;
  } query;
};

struct UpsertSplinteredState {
  static constexpr Endpoint endpoint{Put,
                                     "/players/{playerId}/splinteredstates/{stateName}/objects/{objectId}"};
  using Success = Models::UpsertSplinteredStateResponse;
  struct Path {
    Required<Text> playerId;
    Required<Text> stateName;
    Required<Text> objectId;
  } path;
  struct Query {
    Text segment;
  } query;
  Shared<Models::UpsertSplinteredState> body;
};

struct GetBan {
  static constexpr Endpoint endpoint{Get, "/players/ban/status"};
  using Success = Models::BanResponse;
};

struct ConfirmBanMessage {
  static constexpr Endpoint endpoint{Put, "/players/ban/confirmbanmessage"};
  using Success = Models::BanInfo;
};

struct UploadState {
  static constexpr Endpoint endpoint{Post, "/players/{playerId}/playerstates"};
  using Success = Models::PlayerStateMetaData;
  struct Path {
    Required<Text> playerId;
  } path;
  Shared<Models::UploadPlayerStateBody> body;
};

struct GetBatchSplinteredStates {
  static constexpr Endpoint endpoint{Get, "/players/{playerId}/splinteredstates/{stateName}"};
  using Success = Models::SplinteredStateBatch;
  struct Path {
    Required<Text> playerId;
    Required<Text> stateName;
  } path;
  struct Query {
    Text segment;
    std::optional<std::int32_t> limit;
    Text page;
    Text clientSeed;
  } query;
};

struct UpsertBatchSplinteredState {
  static constexpr Endpoint endpoint{Put, "/players/{playerId}/splinteredstates"};
  using Success = Models::UpsertBatchSplinteredStateResponse;
  struct Path {
    Required<Text> playerId;
  } path;
  Shared<Models::UpsertBatchSplinteredState> body;
};

struct DeleteSplinteredState {
  static constexpr Endpoint endpoint{
      Put, "/players/{playerId}/splinteredstates/delete/{stateName}/objects/{objectId}"};
  using Success = Models::DeleteSplinteredStateResponse;
  struct Path {
    Required<Text> playerId;
    Required<Text> stateName;
    Required<Text> objectId;
  } path;
  struct Query {
    Text segment;
  } query;
  Shared<Models::DeleteSplinteredState> body;
};

struct DeleteBatchSplinteredState {
  static constexpr Endpoint endpoint{Put, "/players/{playerId}/splinteredstates/delete"};
  using Success = Models::DeleteBatchSplinteredStateResponse;
  struct Path {
    Required<Text> playerId;
  } path;
  Shared<Models::DeleteBatchSplinteredState> body;
};

struct ClearSplinteredState {
  static constexpr Endpoint endpoint{
      Put, "/players/{playerId}/splinteredstates/clear/{stateName}/objects/{objectId}"};
  using Success = Models::DeleteSplinteredStateResponse;
  struct Path {
    Required<Text> playerId;
    Required<Text> stateName;
    Required<Text> objectId;
  } path;
  struct Query {
    Text segment;
  } query;
  Shared<Models::DeleteSplinteredState> body;
};

struct ClearBatchSplinteredState {
  static constexpr Endpoint endpoint{Put, "/players/{playerId}/splinteredstates/clear"};
  using Success = Models::DeleteBatchSplinteredStateResponse;
  struct Path {
    Required<Text> playerId;
  } path;
  Shared<Models::DeleteBatchSplinteredState> body;
};

struct ListPlayerStates {
  static constexpr Endpoint endpoint{Get, "/players/{playerId}/states"};
  using Success = List<Models::State>;
  struct Path {
    Required<Text> playerId;
  } path;
};

struct GetPlayerStateByKey {
  static constexpr Endpoint endpoint{Get, "/players/{playerId}/states/{stateKey}"};
  using Success = Models::State;
  struct Path {
    Required<Text> playerId;
    Required<Text> stateKey;
  } path;
};

struct DeletePlayerStateByKey {
  static constexpr Endpoint endpoint{Delete, "/players/{playerId}/states/{stateKey}"};
  struct Path {
    Required<Text> playerId;
    Required<Text> stateKey;
  } path;
};

struct AddPlayerState {
  static constexpr Endpoint endpoint{Post, "/players/{playerIdPath}/states"};
  using Success = Models::State;
  struct Path {
    Required<Text> playerIdPath;
  } path;
  Shared<Models::State> body;
};

struct GetPlayerStateByKeyBinary {
  static constexpr Endpoint endpoint{Get, "/players/{playerId}/states/{stateKey}/binary"};
  using Success = Text;
  struct Path {
    Required<Text> playerId;
    Required<Text> stateKey;
  } path;
};

struct AddPlayerStateBinary {
  static constexpr Endpoint endpoint{Post, "/players/{playerId}/states/binary"};
  using Success = Models::State;
  struct Path {
    Required<Text> playerId;
  } path;
  struct Query {
    Text stateName;
    std::optional<float> version;
    std::optional<float> schemaVersion;
  } query;
  Shared<Models::AddPlayerStateBinaryBody> body;
};

struct AddPlayerStatesBatch {
  static constexpr Endpoint endpoint{Post, "/players/{playerId}/statesbatch"};
  using Success = List<Models::State>;
  struct Path {
    Required<Text> playerId;
  } path;
  Shared<Models::PlayerStatesBatchBody> body;
};

struct GetPlayer {
  static constexpr Endpoint endpoint{Get, "/players/{playerId}"};
  using Success = Models::Player;
  struct Path {
    Required<Text> playerId;
  } path;
  struct Query {
    std::optional<bool> excludeStates;
  } query;
};

struct GetPlayerCrossplatform {
  static constexpr Endpoint endpoint{Get, "/players/{playerId}/crossplatform"};
  using Success = Models::PlayerCrossplatform;
  struct Path {
    Required<Text> playerId;
  } path;
  struct Query {
    Required<Text> platform;
    std::optional<bool> excludeStates;
    Text provider;
  } query;
};

struct AddAnalyticId {
  static constexpr Endpoint endpoint{Put, "/players/analytic"};
  Shared<Models::AnalyticState> body;
};

struct AddMultipleAnalyticIds {
  static constexpr Endpoint endpoint{Put, "/players/analytic/multiple"};
  Shared<Models::MultipleAnalyticState> body;
};

struct BindThirdPartyAnalytics {
  static constexpr Endpoint endpoint{Post, "/players/bindThirdPartyAnalytics"};
  using Success = Models::BindThirdPartyAnalyticsResponse;
  Shared<Models::BindThirdPartyAnalyticsPayload> body;
};

struct DeltaDnaIdFromPlayerId {
  static constexpr Endpoint endpoint{Get, "/players/{playerId}/deltaDnaId"};
  using Success = Models::DeltaDnaIdFromPlayerIdResponse;
  struct Path {
    Required<Text> playerId;
  } path;
};

struct AddUserDeviceInfo {
  static constexpr Endpoint endpoint{Put, "/players/device"};
  Shared<Models::AddUserDeviceInfoBody> body;
};

struct AddClientData {
  static constexpr Endpoint endpoint{Post, "/players/clientdata"};
  using Success = Models::ClientData;
  Shared<Models::ClientData> body;
};

struct GetBanInfo {
  static constexpr Endpoint endpoint{Get, "/players/ban/getbaninfo"};
  using Success = Models::BanInfo;
};

struct ResetHackerCounters {
  static constexpr Endpoint endpoint{Put, "/players/hacker/offences/reset"};
};

struct Friends {
  static constexpr Endpoint endpoint{Get, "/players/{playerId}/friends"};
  using Success = List<Models::Friend>;
  struct Path {
    Required<Text> playerId;
  } path;
  struct Query {
    Text platform;
    Text userPlatform;
  } query;
};

struct FriendsCrossplatform {
  static constexpr Endpoint endpoint{Get, "/players/{playerId}/friends/crossplatform"};
  using Success = List<Models::FriendCrossplatform>;
  struct Path {
    Required<Text> playerId;
  } path;
  struct Query {
    Text platform;
    Required<Text> userPlatform;
    Text provider;
  } query;
};

struct GetFriendInfo {
  static constexpr Endpoint endpoint{Get, "/players/friends/{friendId}/getFriendInfo"};
  using Success = Models::Friend;
  struct Path {
    Required<Text> friendId;
  } path;
  struct Query {
    Text userPlatform;
  } query;
};

struct SyncFriends {
  static constexpr Endpoint endpoint{Post, "/players/{playerId}/friends/sync"};
  struct Path {
    Required<Text> playerId;
  } path;
  Shared<Models::SyncFriendsPayload> body;
};

struct SyncFriendsV2 {
  static constexpr Endpoint endpoint{Post, "/players/friends/sync"};
  using Success = Models::FriendsGetList;
  Shared<Models::SyncFriendsPayload> body;
};

struct StartSyncFriendsV2 {
  static constexpr Endpoint endpoint{Post, "/players/friends/sync/start"};
  using Success = Models::FriendsStartSyncResponse;
  Shared<Models::SyncFriendsPayload> body;
};

struct AddFriends {
  static constexpr Endpoint endpoint{Post, "/players/friends/add"};
  using Success = Models::FriendsGetList;
  Shared<Models::AddFriendsPayload> body;
};

struct RemoveFriends {
  static constexpr Endpoint endpoint{Post, "/players/friends/remove"};
  using Success = Models::FriendsGetList;
  Shared<Models::RemoveFriendsPayload> body;
};

struct SetFriendFavorite {
  static constexpr Endpoint endpoint{Post, "/players/friends/favorite"};
  Shared<Models::SetFriendFavoritePayload> body;
};

struct SetFriendAttributes {
  static constexpr Endpoint endpoint{Post, "/players/friends/attributes"};
  Shared<Models::SetFriendAttributesPayload> body;
};

struct SetFriendInviteAttributes {
  static constexpr Endpoint endpoint{Post, "/players/friends/inviteAttributes"};
  Shared<Models::SetFriendInviteAttributesPayload> body;
};

struct AddRecentlyPlayedWithPlayers {
  static constexpr Endpoint endpoint{Post, "/players/recentlyplayed/add"};
  Shared<Models::AddRecentlyPlayedWithPlayersPayload> body;
};

struct GetRecentlyPlayedWithPlayers {
  static constexpr Endpoint endpoint{Post, "/players/recentlyplayed"};
  using Success = Models::PlayerNamesResponse;
  Shared<Models::GetRecentlyPlayedWithPlayersPayload> body;
};

struct GetFriendSuggestions {
  static constexpr Endpoint endpoint{Post, "/players/friends/suggestions"};
  using Success = Models::PlayerNamesResponse;
  Shared<Models::GetFriendSuggestionsPayload> body;
};

struct GetFriendSuggestionsV2 {
  static constexpr Endpoint endpoint{Post, "/players/friends/V2/suggestions"};
  using Success = List<Models::FriendSuggestionsResponseBody>;
  Shared<Models::GetFriendSuggestionsPayload> body;
};

struct BlockPlayer {
  static constexpr Endpoint endpoint{Post, "/players/me/block"};
  Shared<Models::BlockPlayerBody> body;
};

struct UnblockPlayer {
  static constexpr Endpoint endpoint{Post, "/players/me/unblock"};
  Shared<Models::BlockPlayerBody> body;
};

struct BlockedPlayers {
  static constexpr Endpoint endpoint{Get, "/players/me/blockedPlayers"};
  using Success = Models::BlockedPlayersResponse;
};

struct UploadStateBatch {
  static constexpr Endpoint endpoint{Post, "/players/{playerId}/playerstates/batch"};
  using Success = Models::PlayerStateBatchResponse;
  struct Path {
    Required<Text> playerId;
  } path;
  Shared<Models::PlayerStateBatchRequest> body;
};

struct PatchState {
  static constexpr Endpoint endpoint{Patch, "/players/{playerId}/playerstates"};
  using Success = Models::PlayerStateMetaData;
  struct Path {
    Required<Text> playerId;
  } path;
  Shared<Models::UploadPlayerStatePatchBody> body;
};

struct GetFullState {
  static constexpr Endpoint endpoint{Get, "/players/{playerId}/playerstates/{stateName}"};
  using Success = Models::PlayerState;
  struct Path {
    Required<Text> playerId;
    Required<Text> stateName;
  } path;
  struct Query {
    std::optional<std::int32_t> version;
  } query;
};

struct GetPatches {
  static constexpr Endpoint endpoint{Get, "/players/{playerId}/playerstates/{stateName}/patches"};
  using Success = List<Models::PlayerState>;
  struct Path {
    Required<Text> playerId;
    Required<Text> stateName;
  } path;
  struct Query {
    std::optional<std::int32_t> version;
  } query;
};

struct DeleteState {
  static constexpr Endpoint endpoint{Delete, "/players/{playerId}/playerstates/{stateName}"};
  struct Path {
    Required<Text> playerId;
    Required<Text> stateName;
  } path;
};

struct ClearState {
  static constexpr Endpoint endpoint{Put, "/players/{playerId}/playerstates/{stateName}/clear"};
  struct Path {
    Required<Text> playerId;
    Required<Text> stateName;
  } path;
};

}  // namespace Aldoran::Vantor::API::Players
