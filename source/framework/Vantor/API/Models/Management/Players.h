#pragma once

namespace Aldoran::Vantor::API::Models {

// An account as the administration sees it.
struct ManagementUser {
  Text id;
  std::int64_t hackCounter = 0;
  List<Text> roleIds;
};

// Disables several accounts.
struct BatchDisableUserBody {
  List<Text> userIds;
};

// Flags or unflags one account as a cheater.
struct HackerFlag {
  bool hacker = false;
};

// Flags several accounts as cheaters.
struct MultipleHackerFlag {
  List<Text> userIds;
};

// One provider identity.
struct ProviderOriginRequestBodyElement {
  Text providerId;
  Text providerName;
};

// Creates accounts for provider identities.
struct ProviderOriginRequestBody {
  List<ProviderOriginRequestBodyElement> providerData;
};

// Marks or unmarks an account as a test account.
struct SetTestUserBody {
  bool tester = false;
};

// Writes a player state in the older form.
struct StatePost {
  Text stateName;
  std::int32_t version = 0;
  std::int32_t schemaVersion = 0;
  Text data;
};

// Bans one account.
struct ManagementBanInfoPayload {
  std::int64_t banPeriod = 0;
  Text banReason;
  Text feedbackId;
  std::optional<bool> pending;
  Text internalNotes;
};

// A ban rule: the ban period for a number of earlier bans.
struct ManagementBanRule {
  std::int32_t banHistoryAmount = 0;
  std::int64_t banPeriod = 0;
  bool pending = false;
};

// Bans several accounts by rules.
struct ManagementMultipleBanPayload {
  List<Text> playerIds;
  List<ManagementBanRule> banRules;
  Text banReason;
  Text internalNotes;
};

// The client data of one account, with the state permissions id.
struct ManagementClientData {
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
  Text extensionsVersion;
  Text clientId;
  Text storeId;
  Text statesPermissionsId;
};

// The setting of one offence kind.
struct Offence {
  bool enabled = false;
  std::optional<std::int64_t> threshold;
};

// The cheating-offence settings.
struct OffenceCategories {
  Shared<Offence> offenceName;
};

// The time stamp for resetting the offence counters.
struct OffenceResetTimestamp {
  std::int64_t timestamp = 0;
};

// A list of account ids.
struct ListOfVantorIds {
  List<Text> result;
};

// Everything that the backend stores about one player, by area, for a data-protection export.
struct ExportGDPRResponseBody {
  Json actionQueue;
  Json friends;
  Json friendsV2;
  Json guildMember;
  Json marketplace;
  Json messageCenter;
  Json playerConsent;
  Json playerConsentHistory;
  Json playerInventory;
  Json playerName;
  Json presence;
  Json purchaseLimiter;
  Json splinteredState;
  Json State;
  Json user;
  Json Wallet;
  List<Json> linkedAccounts;
};

// One stored consent answer.
struct PlayerConsentHistoryInfo {
  Text timestampConsentId;
  Text version;
};

// One page of a player's consent history.
struct PlayerConsentHistoryList {
  List<PlayerConsentHistoryInfo> list;
  Text nextPage;
};

}  // namespace Aldoran::Vantor::API::Models
