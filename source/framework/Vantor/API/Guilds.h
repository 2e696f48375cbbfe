#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Guilds.h"

namespace Aldoran::Vantor::API::Guilds {

struct GetGuildList {
  static constexpr Endpoint endpoint{Get, "/guilds"};
  using Success = Models::GuildList;
  struct Query {
    std::optional<std::int32_t> limit;
    Text page;
  } query;
};

struct GetGuildsByName {
  static constexpr Endpoint endpoint{Get, "/guilds/search"};
  using Success = Models::Guild;
  struct Query {
    Required<Text> partialName;
    std::optional<std::int32_t> limit;
    Text page;
  } query;
};

struct CreateGuild {
  static constexpr Endpoint endpoint{Post, "/guilds"};
  using Success = Models::CreateGuildResponse;
  Shared<Models::CreateGuild> body;
};

struct GetGuild {
  static constexpr Endpoint endpoint{Get, "/guilds/{guildId}"};
  using Success = Models::Guild;
  struct Path {
    Required<Text> guildId;
  } path;
};

struct UpdateGuild {
  static constexpr Endpoint endpoint{Put, "/guilds/{guildId}"};
  struct Path {
    Required<Text> guildId;
  } path;
  Shared<Models::UpdateGuild> body;
};

struct DisbandGuild {
  static constexpr Endpoint endpoint{Delete, "/guilds/{guildId}"};
  using Success = Models::Guild;
  struct Path {
    Required<Text> guildId;
  } path;
  Shared<Models::DisbandGuildBody> body;
};

struct GetGuildMembers {
  static constexpr Endpoint endpoint{Get, "/guilds/{guildId}/members"};
  using Success = Models::GuildMemberList;
  struct Path {
    Required<Text> guildId;
  } path;
  struct Query {
    Text role;
  } query;
};

struct RequestMembership {
  static constexpr Endpoint endpoint{Post, "/guilds/{guildId}/members"};
  using Success = Models::Guild;
  struct Path {
    Required<Text> guildId;
  } path;
};

struct QuitGuild {
  static constexpr Endpoint endpoint{Delete, "/guilds/me/members"};
  using Success = Models::Guild;
};

struct PromoteMember {
  static constexpr Endpoint endpoint{Put, "/guilds/promote/{memberId}"};
  using Success = Models::GuildMember;
  struct Path {
    Required<Text> memberId;
  } path;
};

struct DemoteMember {
  static constexpr Endpoint endpoint{Put, "/guilds/demote/{memberId}"};
  using Success = Models::GuildMember;
  struct Path {
    Required<Text> memberId;
  } path;
};

struct TransferLeader {
  static constexpr Endpoint endpoint{Put, "/guilds/transfer/{memberId}"};
  using Success = Models::Guild;
  struct Path {
    Required<Text> memberId;
  } path;
};

struct RemoveMember {
  static constexpr Endpoint endpoint{Delete, "/guilds/me/members/{memberId}"};
  using Success = Models::Guild;
  struct Path {
    Required<Text> memberId;
  } path;
  Shared<Models::RemoveGuildMemberPayload> body;
};

}  // namespace Aldoran::Vantor::API::Guilds
