#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

struct Guild {
  Text customData;  // The game's own data, as text.
  Text isOpen;
  Text id;
  std::int64_t creationDate = 0;
  Text displayName;
  Text description;
};

struct GuildList {
  List<Guild> list;
  Json nextPage;
};

struct CreateGuild {
  Text customData;
  bool isOpen = false;
  Text displayName;
  Text description;
};

// The guild created and what its creation cost.
struct CreateGuildResponse {
  Shared<Guild> guild;
  List<UpdateWallet> updatedWallet;
};

// Changes a guild's data and openness.
struct UpdateGuild {
  Text customData;
  bool isOpen = false;
};

struct DisbandGuildBody {
  bool verifyEmpty = false;
};

struct GuildMember {
  Text userId;
  std::optional<std::int64_t> role;
  Text guildId;
};

struct GuildMemberList {
  List<GuildMember> members;
};

struct RemoveGuildMemberPayload {
  std::optional<bool> banish;
};

// Sets a guild member's role.
struct UpdateGuildRole {
  std::int64_t role = 0;
};

}  // namespace Aldoran::Vantor::API::Models
