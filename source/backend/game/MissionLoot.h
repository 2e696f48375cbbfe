#pragma once
#include "backend/game/Stage.h"

namespace backend::game {

// All that one run can bring, drawn before it begins. Rewards of mandatory objectives are among those of the
// victory; what lies in the room, or drops from an optional objective, has an id by which the client reports it.
MissionInfo drawLoot(const Player& player, const Stage& stage,
                     const std::vector<const CharacterSplinteredState*>& squad, Random& random);

// Each counts once, and unknown ids count nothing. A crate counts by its contents.
List<Reward> findCollected(const MissionInfo& run, const List<Text>& rewardIds);

// What a skip brings, not drawn yet.
List<Reward> skipRewardsOf(const Player& player, const Stage& stage);

}  // namespace backend::game
