#pragma once
#include "backend/Accounts.h"
#include "framework/Vantor/API/Players.h"

namespace backend {

// Documents that a client stores for its own player, such as the tutorial's progress and the advertising ids.
// The backend doesn't read them. It accepts a new version only from a client that knows the present one.
class PlayerStates {
 public:
  PlayerStates(Backend& backend, const Accounts& accounts);

 private:
  Models::PlayerState findState(const API::Players::GetFullState& asked, Call& call);
  Models::PlayerStateMetaData uploadState(const API::Players::UploadState& asked, Call& call);
  Models::SplinteredState findPart(const API::Players::GetSplinteredStates& asked, Call& call);
  Models::UpsertSplinteredStateResponse upsertPart(const API::Players::UpsertSplinteredState& asked,
                                                   Call& call);

  Map<Models::PlayerState>& statesOf(Call& call);
  List<Text> finishedTutorials(const std::string& userId) const;

  const Documents& documents_;
  const Accounts& accounts_;
  Map<Map<Models::PlayerState>> states_;          // By user id and name.
  Map<Map<Map<Models::SplinteredState>>> parts_;  // By user id, name and object id.
};

}  // namespace backend
