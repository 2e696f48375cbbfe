#pragma once
#include "backend/Backend.h"
#include "framework/Vantor/API/Players.h"

namespace backend {

// The banned players. They can log in, ask about their ban and confirm that they have read it.
class Bans {
 public:
  explicit Bans(Backend& backend);

  // Without a length, the ban lasts for ever.
  void add(const std::string& userId, Text reason, Duration length, DateTime now);
  // Throws a Refusal for a banned player.
  void check(const Aldoran::Network::Endpoint& endpoint, const Call& call);

 private:
  Models::BanResponse tell(const API::Players::GetBan& asked, Call& call);
  Models::BanInfo confirm(const API::Players::ConfirmBanMessage& asked, Call& call);
  Models::BanInfo* find(const Call& call);  // Null when the ban has ended.

  Map<Models::BanInfo> bans_;  // By user id.
};

}  // namespace backend
