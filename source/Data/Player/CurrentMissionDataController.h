#pragma once
#include "Data/Models/Missions.h"

namespace Tessarin {

// The backend's record of the mission that is being played: the id of the run and the rewards that it can give. It
// stays after the mission's end. Without a record all lists are empty.
class CurrentMissionDataController final : public Tracked {
 public:
  void SetMissionInfo(const MissionInfo& missionInfo);
  // Call it when a new start is sent: if that is refused, nothing may show the previous mission's rewards.
  void ForgetMissionInfo() { _missionInfo.reset(); }

  bool IsCurrentMissionValid() const { return _missionInfo.has_value(); }
  MissionInfo* GetMissionInfo() { return _missionInfo ? &*_missionInfo : nullptr; }

  List<Reward> GetRewards(bool isMissionSuccessful) const;
  List<ObjectiveRewardsInfo> GetObjectiveRewards() const;
  List<ClaimableReward> GetCrateRewards(std::string_view crateRewardId) const;  // By their groupUniqueId.

  Event<const Text&> OnUniqueMissionIdReceived;

 private:
  std::optional<MissionInfo> _missionInfo;
};

}  // namespace Tessarin
