#pragma once
#include "Data/Backend/TessarinWebRequestOperation.h"
#include "Data/Requests/Missions.h"

namespace Tessarin {

class TessarinStateMachine;

// Tells the backend how a mission has ended. Until it has answered, the device keeps the report: the battery may die, or
// the servers may fail, while the player looks at what he has won.
namespace MissionReport {

// Returns false when the backend has refused the report: the mission then counts for nothing.
Task<bool> SendAsync(Ref<TessarinStateMachine> machine, MissionFinishedRequest::Body report,
                     RetryDelegate retryDelegate = {});

// Sends the report that the device still keeps, if there is one. This has to happen before anything else is played, because
// the backend then forgets the mission.
Task<> SendKeptAsync(Ref<TessarinStateMachine> machine, RetryDelegate retryDelegate = {});

}  // namespace MissionReport
}  // namespace Tessarin
