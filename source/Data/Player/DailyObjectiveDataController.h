#pragma once
#include "Data/Models/Challenges.h"
#include "GameData/DailyObjectives.h"

namespace Tessarin {

class GameDefinitions;

enum class DailyObjectiveState { Pending, Completed, Claimed };

// One objective of the day. It stays the same object as long as the backend lists it.
class DailyObjectiveProgress {
 public:
  DailyObjectiveProgress(const DailyObjectiveData& userObjective,
                         const DailyObjectiveDefinition& definition) {
    UpdateProgress(userObjective, definition);
  }
  // A status that the client doesn't know leaves the state as it is.
  void UpdateProgress(const DailyObjectiveData& userObjective, const DailyObjectiveDefinition& definition);

  DailyObjectiveState GetDailyObjectiveState() const { return _state; }
  const DailyObjectiveDefinition& GetDailyObjective() const { return *_definition; }
  const DailyObjectiveData& GetUserObjective() const { return _userObjective; }

  // Whoever sends a claim sets it, and clears it when that fails. A confirmed claim clears it too.
  bool IsPredictedClaimed = false;

 private:
  DailyObjectiveState _state = DailyObjectiveState::Pending;
  const DailyObjectiveDefinition* _definition = nullptr;
  DailyObjectiveData _userObjective;
};

// The player's objectives of the day. The backend counts the progress and always sends the whole set.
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
  std::int32_t GetNumOfInstantRefreshes() const { return _numOfInstantRefreshes; }
  std::int64_t GetEndsAt() const { return _endsAt; }  // Unix seconds.
  const DailyObjectiveConfiguration& GetDailyObjectiveConfiguration() const;

  // Set by whoever asks for a new set because this one has ended, so that he asks only once. Each set clears it.
  bool ForcedRefreshRequestSent = false;

  // Tells the objectives just completed, and the rewards just claimed, which are absent when there are none. A completed
  // objective that is gone counts as claimed.
  Event<const Objectives&, const List<Reward>&> OnDailyObjectivesUpdated;

 private:
  List<Reward> DropThoseNotIn(const List<DailyObjectiveData>& objectives);

  const GameDefinitions& _gameDefinitions;
  Map<std::shared_ptr<DailyObjectiveProgress>> _progresses;
  std::int32_t _numOfInstantRefreshes = 0;
  std::int64_t _endsAt = 0;
};

}  // namespace Tessarin
