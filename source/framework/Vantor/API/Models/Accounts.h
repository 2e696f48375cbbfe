#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

// Identifiers of the client's platform, application and the backend configuration documents that it uses.
struct ClientData {
  Text platformId;
  Text applicationId;
  Text contentVersionId;
  Text catalogId;
  Text gameContentId;
  Text achievementId;
  Text consentId;
  Text referralId;
  Text retentionRewardId;
  Text scenarioId;
  Text lootTableId;
  Text leaderboardId;
  Text currencyId;
  Text actionQueueId;
  Text actionId;
  Text eventId;
  Text subscriptionId;
  Text storeId;
  Text extensionsVersion;
  Text clientId;
};

// The body of every login.
struct LoginWithClientData {
  Shared<ClientData> clientData;
  Text expectedVantorId;  // The account that the login should reach.
};

// The account that a login has reached.
struct User {
  Text userId;
  Text id;  // May be empty; then userId identifies the account.
  Text token;
  Shared<Provider> provider;
  Json providerSpecificData;  // For example a session token for the next login.
};

// The session of a guest login.
struct AuthToken {
  Text tokenId;
  std::optional<std::int64_t> generated;
  std::optional<std::int64_t> expire;
  Text userId;
  Text guestToken;
};

struct GuestToken {
  Text guestToken;
};

// The account after a provider was linked to it.
struct AccountLinkResponse {
  std::optional<std::int64_t> creationDate;
  Text id;
  Shared<Provider> provider;
  List<Text> friends;
  Json providerSpecificData;  // For example a session token for the next login.
};

struct RoleAction {
  std::optional<bool> role_action;
};

struct RoleContext {
  Shared<RoleAction> role_context;
};

// The permissions of a session or role, three levels deep.
struct RoleModule {
  Shared<RoleContext> role_module;
};

// The logged-in session as the backend sees it.
struct Me {
  Text tokenId;
  Text userId;
  std::int64_t generated = 0;
  std::int64_t expire = 0;
  List<Provider> providers;
  Shared<RoleModule> permissions;
  List<Text> roleIds;
};

// Login to an account by its id.
struct LoginIdWithClientData {
  Shared<ClientData> clientData;
  Text vantorId;
};

// Login, link or migration with the gas3 account provider.
struct Gas3LoginSauthJson {
  Shared<ClientData> clientData;
  Text sauth;
};

// Game Center identity verification data (public key URL, signature, salt, time stamp) with the player's
// profile, sent to link Game Center.
struct GameCenter {
  Text playerId;
  Text bundleId;
  std::int64_t timestamp = 0;
  Text salt;
  Text publicKeyURL;
  Text signature;
  Text playerName;
  Text email;
  List<Text> playerFriendsIds;
  Text playerImage;
};

struct AccountOnlineResponse {
  bool online = false;
};

// A code that links another device to the account.
struct GenerateDeviceLinkCode {
  Text userId;
  Text code;
};

// The session obtained with a device link code.
struct ConsumeDeviceLinkCode {
  Text userId;
  Shared<AuthToken> token;
};

// A unified-account operation carried as a JWE token (RFC 7516), both ways.
struct UnifiedAccountJweTokenPayload {
  Text token;
};

struct UserHVSResponse {
  bool hvsUser = false;
};

// The player's location.
struct Location {
  Text continent;
  Text city;
  Text country;
};

// The accounts in the user sampling pool.
struct UserListHVSResponse {
  List<Text> vantorIds;
};

}  // namespace Aldoran::Vantor::API::Models
