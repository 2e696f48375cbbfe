/*
 * Marks a room as cleared: entering sends the RoomCleared action, and leaving ends the mission as
 * won and starts the report to the backend.
 */
#include "State/Mission/MissionClearedState.h"

#include "Core/Analytics/GameEvents.h"
#include "State/Mission/MissionAnalytics.h"
#include "State/Mission/MissionDoneState.h"
#include "State/Mission/MissionHelper.h"

namespace Tessarin {

void MissionClearedState::OnEnter() {
  GetParameters<MissionRun>().MissionHelper->GetAnalytics().SendHeroAction(
      GameplayActionEvent::GameplayActions::RoomCleared);
}

Transition MissionClearedState::GetTransition() { return Transition::Sibling<MissionDoneState>(); }

void MissionClearedState::OnExit() {
  MissionHelper& mission = *GetParameters<MissionRun>().MissionHelper;
  mission.GetMissionController().FinishMission(/*heroAlive=*/true);
  // Nobody waits here. MissionCompletedState learns of the report's end through
  // IsEndMissionRequestPending and OnEndMissionRequestDone.
  forget(mission.FinishMissionBackend(/*isPlayerAlive=*/true, /*isMissionAbandoned=*/false));
}

}  // namespace Tessarin
