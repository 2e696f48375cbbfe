#pragma once
#include "Data/Models/MissionStats.h"
#include "Data/Models/SplinteredStates.h"
#include "GameData/Requirements.h"

namespace DataModels {
struct Character;
struct GameContent;
struct MissionDifficulty;
}  // namespace DataModels

namespace Tessarin {

class UserDataController;

// A fight that the player has lost, so that a tip can name what would have helped him. Beside the types that
// GameData/Requirements.h lists, the requirements of tips have these:
//
//   TeamCanLevelUp   type of character: one of them can have the next level at once
//   TeamIsAlone      no creature came along, though the player has one
//   TeamIsEarly      levels: the hero is that far below the level that the mission is made for, and has less than the
//                    recommended power. Never after giving up, which doesn't show that it was too hard.
//   TeamLacks        synergy, or a hero: no creature of the team has it, or somebody else led it
//   TeamIsWeak       AnotherHero, NewLevel or EarlierMissions: the hero has clearly less than the recommended power,
//                    and this is what helps first. Never for who was alone: a creature helps him first.
//   TeamNeedsRank    a creature is below the level that the mission is made for, and can't grow before its next rank
//   TeamNotCalled    creatures were there, and none was called
class LostFight {
 public:
  // It refers to all of them, and is meant to be asked at once.
  LostFight(const MissionStats& stats, const MissionDifficulty& difficulty, const UserDataController& player,
            const GameContent& content, FactionTag missionFaction, bool isGivenUp = false)
      : _stats(stats),
        _difficulty(difficulty),
        _player(player),
        _content(content),
        _missionFaction(missionFaction),
        _isGivenUp(isGivenUp) {}

  bool Meets(List<Requirement> requirements) const;

 private:
  std::optional<bool> TryAnswer(const Requirement& requirement) const;
  bool CanLevelUp(const Text& characterId) const;
  bool IsAlone() const;
  bool IsEarly(const Text& heroId, std::int32_t levels) const;
  float GetPower(const CharacterSplinteredState& hero) const;
  bool IsTooWeak(const CharacterSplinteredState& hero) const;
  std::string_view FindHelpForWeakHero() const;  // Empty when he is strong enough.
  bool NeedsRank(const Text& characterId) const;

  const MissionStats& _stats;
  const MissionDifficulty& _difficulty;
  const UserDataController& _player;
  const GameContent& _content;
  FactionTag _missionFaction;
  bool _isGivenUp;
};

}  // namespace Tessarin
