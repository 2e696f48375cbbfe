#pragma once

namespace Aldoran::Vantor::API::Models {

struct PartyMember {
  Text playerId;
  Json state;
};

struct PartyDetails {
  Text partyId;
  Text hostPlayerId;
  Text privacyState;
  std::optional<std::int64_t> playerCount;
  std::optional<std::int64_t> playerLimit;
  std::optional<std::int64_t> expiryTime;
  List<PartyMember> members;
  Json gameSpecificState;
  std::optional<std::int32_t> autoJoinKey;
};

// Whether the player is in a party, and the party.
struct PlayerPartyDetails {
  bool playerIsInParty = false;
  Shared<PartyDetails> details;
};

// Creates or changes a party.
struct PartyState {
  Text privacyState;
  Json gameSpecificState;
  std::optional<std::int32_t> playerLimit;
};

struct PartyInviteBody {
  List<Text> players;
  std::optional<std::int64_t> ttl;
};

// An invitation sent.
struct PlayerInvitationDetails {
  Text partyId;
  std::optional<float> expireAt;
};

// A join request sent.
struct PartyJoinRequestDetails {
  std::optional<float> expireAt;
  Shared<PartyDetails> partyDetails;
};

struct PartyChatMessageBody {
  Text message;
};

}  // namespace Aldoran::Vantor::API::Models
