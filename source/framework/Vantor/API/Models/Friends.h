#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

// A player's ids on each platform, one member per platform.
struct FriendPlatformIds {
  Text vantor;
  Text nintendo;
  Text facebook;
  Text psn;
  Text google;
  Text steam;
  Text gameCenter;
  Text grdk;
  Text xbox;
  Text stadia;
  Text psnV3;
  Text egs;
};

struct Friend {
  Text userId;
  Text friendId;
  Text status;
  Shared<FriendPlatformIds> platformIds;
  Shared<PlayerNameResponse> friendPlayerName;
  std::optional<std::int64_t> expireAt;
  bool favorite = false;
  bool mute = false;
  std::optional<bool> isSeen;
  std::optional<bool> isVantorOnlyFriend;
};

// One friend of the player, seen from another platform.
struct FriendCrossplatform {
  Text userId;
  bool sameNetwork = false;
  Text friendId;
  Text status;
  Shared<FriendPlatformIds> platformIds;
  Shared<PlayerNameResponse> friendPlayerName;
  std::optional<std::int64_t> expireAt;
  bool favorite = false;
  bool mute = false;
  std::optional<bool> isSeen;
  std::optional<bool> isVantorOnlyFriend;
};

// Synchronises the player's friends with a platform's friend list.
struct SyncFriendsPayload {
  Text platform;
  List<Text> ids;  // The player's friends on that platform.
  Text accessToken;
  std::optional<bool> sendRTM;
};

// The player's friends.
struct FriendsGetList {
  List<Friend> friends;
};

// Whether a synchronisation started.
struct FriendsStartSyncResponse {
  std::optional<bool> syncStarted;
};

// Adds friends by their ids on a platform.
struct AddFriendsPayload {
  Text platform;
  List<Text> ids;
};

// Removes friends by their ids on a platform.
struct RemoveFriendsPayload {
  List<Text> ids;
  Text platform;
};

// Marks or unmarks one friend as a favourite.
struct SetFriendFavoritePayload {
  Text friendVantorId;
  bool favoriteStatus = false;
};

// The flags of one friend.
struct SetFriendAttributesObject {
  Text friendVantorId;
  std::optional<bool> favorite;
  std::optional<bool> mute;
};

// Sets favourite and mute flags of several friends.
struct SetFriendAttributesPayload {
  List<SetFriendAttributesObject> list;
};

struct SetFriendInviteAttributesObject {
  Text friendVantorId;
  std::optional<bool> isSeen;
};

// Marks invitations as seen.
struct SetFriendInviteAttributesPayload {
  List<SetFriendInviteAttributesObject> list;
};

// Adds players to the recently-played-with list.
struct AddRecentlyPlayedWithPlayersPayload {
  List<Text> ids;
};

// Asks for the recently-played-with list.
struct GetRecentlyPlayedWithPlayersPayload {
  std::int32_t maxAmount = 0;
  std::optional<bool> strangersOnly;
};

// Display names of several players.
struct PlayerNamesResponse {
  List<PlayerNameResponse> list;
};

// Asks for friend suggestions from a platform.
struct GetFriendSuggestionsPayload {
  Text accessToken;
  std::int32_t maxAmount = 0;
  Text platform;
};

struct FriendSuggestionsResponseBody {
  Json providerPlayerNames;
  Text playerName;
  Text userId;
  Text platform;
  Text platformId;
};

// Blocks or unblocks one player.
struct BlockPlayerBody {
  Text playerId;
};

struct BlockedPlayersResponse {
  List<Text> blockedPlayers;
};

// A player's presence.
struct RichPresenceResponse {
  Text playerId;
  bool online = false;
  std::optional<std::int64_t> lastActivity;
  Text currentProvider;
  Shared<PlayerNameResponse> playerNames;
  Json gameSpecificData;
};

// The presence that the player reports.
struct RichPresenceState {
  bool online = false;
  std::optional<bool> reconnecting;
  Text currentProvider;
  Json gameSpecificData;
  Text userType;
  Text gameState;
  Text gameVersion;
};

}  // namespace Aldoran::Vantor::API::Models
