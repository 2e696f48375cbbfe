#pragma once
#include "Data/Rules/UserDataUtils.h"
#include "backend/game/Player.h"

namespace backend::game {

// A mission at one difficulty, with its chapter and the group of that chapter.
struct Stage {
  const ChapterGroup& group;
  const Chapter& chapter;
  const Mission& mission;
  const MissionDifficulty& difficulty;

  // Refuses ids that are unknown or don't belong together.
  static Stage find(const GameContent& content, const Text& chapterId, const Text& missionId,
                    const Text& difficultyId);
  // Uses the difficulty of the mission's chapter.
  static Stage find(const GameContent& content, const Text& missionId);

  // Whether its group and event are running and the player meets its requirements. He may have used all its
  // repetitions.
  bool isOpen(const Player& player) const;

  // These refuse a stage that can't be played now, and a squad that can't play it. The squad is a list of
  // object ids, the hero first; an empty id is an empty slot and becomes null.
  void checkIsPlayable(const Player& player) const;
  std::vector<const CharacterSplinteredState*> checkSquad(Player& player, const List<Text>& objectIds) const;

  // Returns the price of the player's next run. For a generated mission, it is the price that the client was
  // sent.
  List<Cost> costs(const Player& player) const;
  List<Reward> rewards(const Player& player) const;
  List<Reward> failureRewards(const Player& player) const;
  const TagObjectives* objectives(const Player& player) const;  // Null when it has no objectives.
  List<Reward> progressiveRewards(const Player& player, const Text& rewardsArrayId) const;
};

}  // namespace backend::game
