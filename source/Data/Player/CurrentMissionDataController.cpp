/*
 * Holds at most one mission record and answers questions about its rewards with copies, so callers
 * can keep or change the lists freely.
 */
#include "Data/Player/CurrentMissionDataController.h"

namespace Tessarin {

void CurrentMissionDataController::SetMissionInfo(const MissionInfo& missionInfo) {
  // Stored before the event is raised, so that listeners already read the new record.
  _missionInfo = missionInfo;
  OnUniqueMissionIdReceived(missionInfo.missionUniqueId);
}

List<Reward> CurrentMissionDataController::GetRewards(bool isMissionSuccessful) const {
  if (!_missionInfo) return noItems;
  return isMissionSuccessful ? _missionInfo->missionRewards : _missionInfo->missionFailedRewards;
}

List<ObjectiveRewardsInfo> CurrentMissionDataController::GetObjectiveRewards() const {
  return _missionInfo ? _missionInfo->objectiveRewards : noItems;
}

List<ClaimableReward> CurrentMissionDataController::GetCrateRewards(std::string_view crateRewardId) const {
  List<ClaimableReward> contents = noItems;
  // Several rewards can share one group, so the search doesn't stop at the first match.
  if (_missionInfo)
    for (const ClaimableReward& reward : _missionInfo->crateRewards)
      if (reward.itemSpecificData.groupUniqueId == crateRewardId) contents.push_back(reward);
  return contents;
}

}  // namespace Tessarin
