#pragma once
#include "Data/Models/Challenges.h"
#include "GameData/Achievements.h"

namespace Tessarin {

class GameDefinitions;

enum class TierState { Unclaimable, Claimable, AllTiersClaimed };

// How far the player is with one achievement. It has tiers, and some achievements loop through them again and again.
class AchievementProgress {
 public:
  AchievementProgress(const AchievementProgressData& record, const AchievementDefinition& definition)
      : _record(record), _definition(&definition) {}
  void UpdateProgress(const AchievementProgressData& record, const AchievementDefinition& definition);

  const AchievementDefinition& GetAchievement() const { return *_definition; }
  const AchievementProgressData& GetRecord() const { return _record; }
  const AchievementStateData& GetAchievementState() const { return _record.achievementState; }

  TierState GetTierState() const;
  std::int32_t GetCurrentTierIndex() const;  // The first tier that isn't claimed, or the last one.
  std::int32_t GetCurrentProgress() const;   // Includes the loops that are completed but not claimed.

  // Whoever sends a claim sets it, and clears it when that fails. A confirmed claim clears it too.
  bool IsPredictedClaimed = false;

 private:
  std::int64_t CountUnclaimedLoops() const;

  AchievementProgressData _record;
  const AchievementDefinition* _definition;
};

// The player's achievements, which the backend counts. None is ever removed.
class AchievementDataController final : public Tracked {
 public:
  using Achievements = std::vector<std::shared_ptr<AchievementProgress>>;

  explicit AchievementDataController(const GameDefinitions& gameDefinitions)
      : _gameDefinitions(gameDefinitions) {}

  void UpdateData(const List<AchievementProgressData>& records);

  const Map<std::shared_ptr<AchievementProgress>>& GetAchievementsProgresses() const { return _progresses; }
  bool AreAnyAchievementsClaimable() const;  // Those of live events don't count.

  // The tiers that a claim from one last claimed tier to another covers, as the first index and the one behind the last.
  static std::pair<std::int64_t, std::int64_t> GetClaimableRewardsRange(
      std::optional<std::int32_t> previousTier, std::optional<std::int32_t> currentTier);

  // Tells the achievements just completed, and the rewards just claimed, which are absent when there are none. The
  // device remembers a completion: that achievement isn't told again until it has been claimed.
  Event<const Achievements&, const List<Reward>&> OnAchievementsUpdated;

 private:
  const GameDefinitions& _gameDefinitions;
  Map<std::shared_ptr<AchievementProgress>> _progresses;
};

}  // namespace Tessarin
