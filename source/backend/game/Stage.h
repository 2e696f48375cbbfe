#pragma once
#include "Data/Rules/UserDataUtils.h"
#include "backend/game/Player.h"

namespace backend::game {

// A mission at one difficulty, with the chapter and the group that it stands in.
struct Stage {
  const ChapterGroup& group;
  const Chapter& chapter;
  const Mission& mission;
  const MissionDifficulty& difficulty;

  // Refuses ids that are unknown or don't belong together.
  static Stage find(const GameContent& content, const Text& chapterId, const Text& missionId,
                    const Text& difficultyId);
  static Stage find(const GameContent& content, const Text& missionId);  // At its chapter's difficulty.

  // Its group and event run, and the player meets its requirements; he may have used up its repetitions.
  bool isOpen(const Player& player) const;

  // These refuse a stage that can't be played now, and a squad that can't play it. The squad is given by object
  // ids, the hero first; an empty slot is an empty id, and becomes null.
  void checkIsPlayable(const Player& player) const;
  std::vector<const CharacterSplinteredState*> checkSquad(Player& player, const List<Text>& objectIds) const;

  // For the player's next run. Those of a generated mission are the ones that he was told.
  List<Cost> costs(const Player& player) const;
  List<Reward> rewards(const Player& player) const;
  List<Reward> failureRewards(const Player& player) const;
  const TagObjectives* objectives(const Player& player) const;  // Null when it has none.
  List<Reward> progressiveRewards(const Player& player, const Text& rewardsArrayId) const;
};

}  // namespace backend::game
