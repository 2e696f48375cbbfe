/*
 * Ends a lost or abandoned mission on entry, starts its report and moves on to MissionDoneState.
 */
#include "State/Mission/MissionFailedState.h"

#include "State/Mission/MissionDoneState.h"
#include "State/Mission/MissionHelper.h"

namespace Tessarin {

void MissionFailedState::OnEnter() {
  MissionHelper& mission = *GetParameters<MissionRun>().MissionHelper;
  mission.GetMissionController().FinishMission(/*heroAlive=*/false);
  // Both cases pass heroAlive as false above, so the progression state is what tells giving up
  // from losing.
  const bool isAbandoned =
      mission.GetMissionController().GetProgressionState() == MissionProgressionState::Abandoned;
  forget(mission.FinishMissionBackend(/*isPlayerAlive=*/false, isAbandoned));
}

Transition MissionFailedState::GetTransition() { return Transition::Sibling<MissionDoneState>(); }

}  // namespace Tessarin
