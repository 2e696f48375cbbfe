#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Tessarin {

// Something that the player has got out of a crate.
struct ReceivedRewardRarity {
  Aldoran::Vantor::API::Models::ReceivedReward ReceivedReward;
  std::optional<Text> Rarity;

  // What it comes from, and which one of several such crates. Empty when the backend doesn't say.
  Text GetGroupId() const { return GetOrigin("groupId"); }
  Text GetGroupUniqueId() const { return GetOrigin("groupUniqueId"); }

 private:
  Text GetOrigin(std::string_view key) const;
};

}  // namespace Tessarin
