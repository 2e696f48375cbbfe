#pragma once
#include "backend/Backend.h"
#include "framework/Vantor/API/Players.h"

namespace backend {

// Players who are locked out. They can log in, ask about their ban and confirm that they were told of it.
class Bans {
 public:
  explicit Bans(Backend& backend);

  void add(const std::string& userId, Text reason, Duration length, DateTime now);  // No length: for ever.
  void check(const Aldoran::Network::Endpoint& endpoint, const Call& call);         // Throws the Refusal.

 private:
  Models::BanResponse tell(const API::Players::GetBan& asked, Call& call);
  Models::BanInfo confirm(const API::Players::ConfirmBanMessage& asked, Call& call);
  Models::BanInfo* find(const Call& call);  // Null after its end.

  Map<Models::BanInfo> bans_;  // By user id.
};

}  // namespace backend
