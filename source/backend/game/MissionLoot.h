#pragma once
#include "backend/game/Stage.h"

namespace backend::game {

// Draws everything that a run can give before it begins. Rewards of mandatory objectives are part of the
// victory's rewards. Pick-ups in the room and rewards of optional objectives have ids, with which the client
// reports them.
MissionInfo drawLoot(const Player& player, const Stage& stage,
                     const std::vector<const CharacterSplinteredState*>& squad, Random& random);

// Returns the rewards that the client has reported. Each id counts once; unknown ids are ignored. For a
// crate, its content is returned.
List<Reward> findCollected(const MissionInfo& run, const List<Text>& rewardIds);

// Returns the rewards for skipping a mission, before drawing.
List<Reward> skipRewardsOf(const Player& player, const Stage& stage);

}  // namespace backend::game
