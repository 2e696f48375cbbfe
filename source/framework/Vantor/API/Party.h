#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Party.h"

namespace Aldoran::Vantor::API::Party {

struct GetCurrentPartyDetails {
  static constexpr Endpoint endpoint{Get, "/party/details"};
  using Success = Models::PlayerPartyDetails;
  struct Query {
    std::optional<bool> includeState;
  } query;
};

struct GetParty {
  static constexpr Endpoint endpoint{Get, "/party/{partyId}"};
  using Success = Models::PartyDetails;
  struct Path {
    Required<Text> partyId;
  } path;
  struct Query {
    std::optional<bool> includeState;
  } query;
};

struct GetCurrentParty {
  static constexpr Endpoint endpoint{Get, "/party"};
  using Success = Models::PartyDetails;
  struct Query {
    std::optional<bool> includeState;
  } query;
};

struct CreateParty {
  static constexpr Endpoint endpoint{Post, "/party"};
  using Success = Models::PartyDetails;
  Shared<Models::PartyState> body;
};

struct UpdateParty {
  static constexpr Endpoint endpoint{Put, "/party/{partyId}"};
  using Success = Models::PartyDetails;
  struct Path {
    Required<Text> partyId;
  } path;
  Shared<Models::PartyState> body;
};

struct ChangePartyHost {
  static constexpr Endpoint endpoint{Put, "/party/{partyId}/host/{playerId}"};
  using Success = Models::PartyDetails;
  struct Path {
    Required<Text> partyId;
    Required<Text> playerId;
  } path;
};

struct DelMember {
  static constexpr Endpoint endpoint{Delete, "/party/{partyId}/player/{playerId}"};
  struct Path {
    Required<Text> partyId;
    Required<Text> playerId;
  } path;
  struct Query {
    std::optional<bool> ban;
    Required<bool> disband;
  } query;
};

struct PartyLeave {
  static constexpr Endpoint endpoint{Delete, "/party/leave"};
  struct Query {
    Required<bool> disband;
  } query;
};

struct DeleteParty {
  static constexpr Endpoint endpoint{Delete, "/party/{partyId}"};
  struct Path {
    Required<Text> partyId;
  } path;
};

struct InviteToParty {
  static constexpr Endpoint endpoint{Post, "/party/{partyId}/invite"};
  using Success = Models::PlayerInvitationDetails;
  struct Path {
    Required<Text> partyId;
  } path;
  Shared<Models::PartyInviteBody> body;
};

struct AcceptPartyInvite {
  static constexpr Endpoint endpoint{Post, "/party/{partyId}/invite/accept"};
  using Success = Models::PartyDetails;
  struct Path {
    Required<Text> partyId;
  } path;
};

struct RejectPartyInvite {
  static constexpr Endpoint endpoint{Post, "/party/{partyId}/invite/reject"};
  struct Path {
    Required<Text> partyId;
  } path;
};

struct CancelPartyInvite {
  static constexpr Endpoint endpoint{Post, "/party/{partyId}/{cancelPlayerId}/invite/cancel"};
  struct Path {
    Required<Text> partyId;
    Required<Text> cancelPlayerId;
  } path;
};

struct RequestJoinParty {
  static constexpr Endpoint endpoint{Post, "/party/{partyId}/join"};
  using Success = Models::PartyDetails;
  struct Path {
    Required<Text> partyId;
  } path;
  struct Query {
    Text friendId;
    std::optional<bool> autoJoin;
    std::optional<std::int32_t> key;
  } query;
};

struct RequestJoinPartyV2 {
  static constexpr Endpoint endpoint{Post, "/party/{partyId}/joinV2"};
  using Success = Models::PartyJoinRequestDetails;
  struct Path {
    Required<Text> partyId;
  } path;
  struct Query {
    Text friendId;
    std::optional<bool> autoJoin;
    std::optional<std::int32_t> key;
  } query;
};

struct RequestJoinPlayer {
  static constexpr Endpoint endpoint{Post, "/party/join"};
  using Success = Models::PartyDetails;
  struct Query {
    Required<Text> playerId;
    std::optional<bool> autoJoin;
    std::optional<std::int32_t> key;
  } query;
};

struct RequestJoinPlayerV2 {
  static constexpr Endpoint endpoint{Post, "/party/joinV2"};
  using Success = Models::PartyJoinRequestDetails;
  struct Query {
    Required<Text> playerId;
    std::optional<bool> autoJoin;
    std::optional<std::int32_t> key;
  } query;
};

struct CancelRequestJoin {
  static constexpr Endpoint endpoint{Delete, "/party/{partyId}/join/cancel"};
  struct Path {
    Required<Text> partyId;
  } path;
  struct Query {
    Text friendId;
  } query;
};

struct AcceptJoinRequest {
  static constexpr Endpoint endpoint{Post, "/party/{partyId}/join/{playerId}/accept"};
  struct Path {
    Required<Text> partyId;
    Required<Text> playerId;
  } path;
};

struct RejectJoinRequest {
  static constexpr Endpoint endpoint{Post, "/party/{partyId}/join/{playerId}/reject"};
  struct Path {
    Required<Text> partyId;
    Required<Text> playerId;
  } path;
};

struct SetPlayerPartyState {
  static constexpr Endpoint endpoint{Put, "/party/player/{playerId}/state"};
  struct Path {
    Required<Text> playerId;
  } path;
  Json body;
};

struct SendPartyChatMessage {
  static constexpr Endpoint endpoint{Post, "/party/{partyId}/chat/send"};
  struct Path {
    Required<Text> partyId;
  } path;
  Shared<Models::PartyChatMessageBody> body;
};

}  // namespace Aldoran::Vantor::API::Party
