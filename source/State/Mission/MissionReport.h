#pragma once
#include "Data/Backend/TessarinWebRequestOperation.h"
#include "Data/Requests/Missions.h"

namespace Tessarin {

class TessarinStateMachine;

// Tells the backend how a mission has ended. Until it has answered, the device keeps the report: the battery may die, or
// the servers may fail, while the player looks at what he has won.
namespace MissionReport {

// Keeps the report of a victory that is decided while its last scene still plays. If the game ends before SendAsync(), the
// next launch sends it, and the map lists what it has brought.
void KeepVictory(const MissionFinishedRequest::Body& report);

// Returns false when the backend has refused the report: the mission then counts for nothing.
Task<bool> SendAsync(Ref<TessarinStateMachine> machine, MissionFinishedRequest::Body report,
                     RetryDelegate retryDelegate = {});

// Sends the report that the device still keeps, if there is one, without telling the player of failures.
Task<> SendKeptAsync(Ref<TessarinStateMachine> machine);

// Does the same before anything else is played, because the backend then forgets the mission. Returns false when the report
// has to wait for a backend that works again; the player has read of it. One that fails at the same report time and again
// keeps nobody from playing.
Task<bool> SendBeforeNextAsync(Ref<TessarinStateMachine> machine);

}  // namespace MissionReport
}  // namespace Tessarin
