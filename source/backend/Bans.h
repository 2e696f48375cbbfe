#pragma once
#include "backend/Backend.h"
#include "framework/Vantor/API/Players.h"

namespace backend {

// Players who are locked out. They can log in, ask about their ban and confirm that they were told of it.
class Bans {
 public:
  explicit Bans(Backend& backend);

  void add(const std::string& userId, Text reason, Duration length, DateTime now);  // no length: for ever
  void check(const Aldoran::Network::Endpoint& endpoint, const Call& call);         // throws the Refusal

 private:
  Models::BanResponse tell(const API::Players::GetBan& asked, Call& call);
  Models::BanInfo confirm(const API::Players::ConfirmBanMessage& asked, Call& call);
  Models::BanInfo* find(const Call& call);  // none after its end

  Map<Models::BanInfo> bans_;  // by user id
};

}  // namespace backend
