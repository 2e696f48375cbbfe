#pragma once
#include "Data/Models/Challenges.h"
#include "GameData/DailyObjectives.h"

namespace Tessarin {

class GameDefinitions;
class IPlayerState;

enum class DailyObjectiveState { Pending, Completed, Claimed };

// One of the daily objectives. The object stays the same while the backend lists the objective.
class DailyObjectiveProgress {
 public:
  DailyObjectiveProgress(const DailyObjectiveData& userObjective,
                         const DailyObjectiveDefinition& definition) {
    UpdateProgress(userObjective, definition);
  }
  // An unknown status leaves the state unchanged.
  void UpdateProgress(const DailyObjectiveData& userObjective, const DailyObjectiveDefinition& definition);

  DailyObjectiveState GetDailyObjectiveState() const { return _state; }
  const DailyObjectiveDefinition& GetDailyObjective() const { return *_definition; }
  const DailyObjectiveData& GetUserObjective() const { return _userObjective; }

  // Set it when you send a claim, and clear it when the claim fails. A confirmed claim also clears it.
  bool IsPredictedClaimed = false;

 private:
  DailyObjectiveState _state = DailyObjectiveState::Pending;
  const DailyObjectiveDefinition* _definition = nullptr;
  DailyObjectiveData _userObjective;
};

// The player's daily objectives. The backend counts the progress and always sends the whole set.
class DailyObjectiveDataController final : public Tracked {
 public:
  using Objectives = std::vector<std::shared_ptr<DailyObjectiveProgress>>;

  explicit DailyObjectiveDataController(const GameDefinitions& gameDefinitions)
      : _gameDefinitions(gameDefinitions) {}

  void UpdateData(const DailyObjectivesData& objectives, const List<Reward>& rewards);

  const Map<std::shared_ptr<DailyObjectiveProgress>>& GetDailyObjectivesProgresses() const {
    return _progresses;
  }
  bool AreAnyDailyObjectivesClaimable() const;
  Objectives FindExchangeable(const IPlayerState& player) const;  // What a refresh replaces by others.
  std::int32_t GetNumOfInstantRefreshes() const { return _numOfInstantRefreshes; }
  std::int64_t GetEndsAt() const { return _endsAt; }  // Unix seconds.
  const DailyObjectiveConfiguration& GetDailyObjectiveConfiguration() const;

  // Set it when you request a new set because this one has ended, so that there is only one request. Each new
  // set clears it.
  bool ForcedRefreshRequestSent = false;

  // Passes the objectives that were just completed and the rewards that were just claimed. Both are absent
  // when there are none. A completed objective that is no longer in the set counts as claimed.
  Event<const Objectives&, const List<Reward>&> OnDailyObjectivesUpdated;

 private:
  List<Reward> DropThoseNotIn(const List<DailyObjectiveData>& objectives);

  const GameDefinitions& _gameDefinitions;
  Map<std::shared_ptr<DailyObjectiveProgress>> _progresses;
  std::int32_t _numOfInstantRefreshes = 0;
  std::int64_t _endsAt = 0;
};

}  // namespace Tessarin
