#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Guilds.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementGetGuildList {
  static constexpr Endpoint endpoint{Get, "/management/guilds"};
  using Success = Models::GuildList;
  struct Query {
    std::optional<std::int32_t> limit;
    Text page;
  } query;
};

struct ManagementGetGuild {
  static constexpr Endpoint endpoint{Get, "/management/guilds/{id}"};
  using Success = Models::Guild;
  struct Path {
    Required<Text> id;
  } path;
};

struct ManagementUpdateGuild {
  static constexpr Endpoint endpoint{Put, "/management/guilds/{id}"};
  struct Path {
    Required<Text> id;
  } path;
  Shared<Models::UpdateGuild> body;
};

struct ManagementDisbandGuild {
  static constexpr Endpoint endpoint{Delete, "/management/guilds/{id}"};
  struct Path {
    Required<Text> id;
  } path;
  struct Query {
    std::optional<bool> verifyEmpty;
  } query;
};

struct ManagementGetGuildMembers {
  static constexpr Endpoint endpoint{Get, "/management/guilds/{id}/members"};
  using Success = Models::GuildMemberList;
  struct Path {
    Required<Text> id;
  } path;
  struct Query {
    std::optional<float> role;
  } query;
};

struct ManagementSetRole {
  static constexpr Endpoint endpoint{Put, "/management/guilds/{id}/members/{memberId}"};
  struct Path {
    Required<Text> id;
    Required<Text> memberId;
  } path;
  Shared<Models::UpdateGuildRole> body;
};

struct ManagementRemoveMember {
  static constexpr Endpoint endpoint{Delete, "/management/guilds/{id}/members/{memberId}"};
  using Success = Models::Guild;
  struct Path {
    Required<Text> id;
    Required<Text> memberId;
  } path;
  std::optional<bool> body;
};

}  // namespace Aldoran::Vantor::API::Management
