#pragma once
#include "Data/Models/Challenges.h"
#include "GameData/Achievements.h"

namespace Tessarin {

class GameDefinitions;

enum class TierState { Unclaimable, Claimable, AllTiersClaimed };

// The player's progress in one achievement. It has tiers, and some achievements repeat them without end.
class AchievementProgress {
 public:
  AchievementProgress(const AchievementProgressData& record, const AchievementDefinition& definition)
      : _record(record), _definition(&definition) {}
  void UpdateProgress(const AchievementProgressData& record, const AchievementDefinition& definition);

  const AchievementDefinition& GetAchievement() const { return *_definition; }
  const AchievementStateData& GetAchievementState() const { return _record.achievementState; }

  TierState GetTierState() const;
  std::int32_t GetCurrentTierIndex() const;  // The first unclaimed tier, or the last one.
  std::int32_t GetCurrentProgress() const;   // Includes loops that are completed but not claimed.

  // Set it when you send a claim, and clear it when the claim fails. A confirmed claim also clears it.
  bool IsPredictedClaimed = false;

 private:
  std::int64_t CountUnclaimedLoops() const;

  AchievementProgressData _record;
  const AchievementDefinition* _definition;
};

// The player's achievements. The backend counts the progress. No achievement is ever removed.
class AchievementDataController final : public Tracked {
 public:
  using Achievements = std::vector<std::shared_ptr<AchievementProgress>>;

  explicit AchievementDataController(const GameDefinitions& gameDefinitions)
      : _gameDefinitions(gameDefinitions) {}

  void UpdateData(const List<AchievementProgressData>& records);

  const Map<std::shared_ptr<AchievementProgress>>& GetAchievementsProgresses() const { return _progresses; }
  bool AreAnyAchievementsClaimable() const;  // Achievements of live events don't count.

  // Returns the tiers that are claimed between two states of the last claimed tier: the first index, and the
  // index behind the last one.
  static std::pair<std::int64_t, std::int64_t> GetClaimableRewardsRange(
      std::optional<std::int32_t> previousTier, std::optional<std::int32_t> currentTier);

  // Passes the achievements that were just completed and the rewards that were just claimed. Both are absent
  // when there are none. The device remembers a completion, so it is not reported again until the achievement
  // has been claimed.
  Event<const Achievements&, const List<Reward>&> OnAchievementsUpdated;

 private:
  const GameDefinitions& _gameDefinitions;
  Map<std::shared_ptr<AchievementProgress>> _progresses;
};

}  // namespace Tessarin
