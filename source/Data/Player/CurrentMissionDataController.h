#pragma once
#include "Data/Models/Missions.h"

namespace Tessarin {

// The backend's record of the present mission: the id of the run and its possible rewards. It stays after the
// mission's end. Without a record, all lists are empty.
class CurrentMissionDataController final : public Tracked {
 public:
  void SetMissionInfo(const MissionInfo& missionInfo);
  // Call it when you send a new start. Otherwise, if that is refused, the previous mission's rewards would be
  // shown.
  void ForgetMissionInfo() { _missionInfo.reset(); }

  bool IsCurrentMissionValid() const { return _missionInfo.has_value(); }
  MissionInfo* GetMissionInfo() { return _missionInfo ? &*_missionInfo : nullptr; }

  List<Reward> GetRewards(bool isMissionSuccessful) const;
  List<ObjectiveRewardsInfo> GetObjectiveRewards() const;
  // Finds them by their groupUniqueId.
  List<ClaimableReward> GetCrateRewards(std::string_view crateRewardId) const;

  Event<const Text&> OnUniqueMissionIdReceived;

 private:
  std::optional<MissionInfo> _missionInfo;
};

}  // namespace Tessarin
