#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Tessarin {

// A reward that the player has received from a crate.
struct ReceivedRewardRarity {
  Aldoran::Vantor::API::Models::ReceivedReward ReceivedReward;
  std::optional<Text> Rarity;

  // Returns the kind of the crate and, with the second function, the single crate. Empty if the backend
  // didn't send them.
  Text GetGroupId() const { return GetOrigin("groupId"); }
  Text GetGroupUniqueId() const { return GetOrigin("groupUniqueId"); }

 private:
  Text GetOrigin(std::string_view key) const;
};

}  // namespace Tessarin
