/*
 * Connects a mission's waypoints and mandatory objectives to analytics and to their trackers.
 * Initialize() subscribes to both and keeps them in lists, and Clear() removes the handlers from
 * what is still listed. In between, a reached waypoint becomes an analytics event, while an
 * objective that needs no more tracking has its tracker switched off and leaves the list.
 */
#include "Game/Missions/Objectives/ObjectiveTrackersController.h"

#include "Core/Analytics/GameEvents.h"
#include "Game/Missions/Objectives/IObjective.h"
#include "Game/Presentation/Widgets/Trackable.h"
#include "Game/Presentation/Widgets/Waypoint.h"
#include "framework/Analytics/IAnalyticsDispatcher.h"

namespace Tessarin {

void ObjectiveTrackersController::Initialize(
    std::span<const Ref<Waypoint>> waypoints, std::span<IObjective* const> objectives,
    std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher, Text missionId) {
  for (const Ref<Waypoint>& waypoint : waypoints) {
    waypoint->SetupWaypoint(static_cast<int>(_waypoints.size()));
    waypoint->OnWaypointReached.add(this, &ObjectiveTrackersController::HandleWaypointReached);
    _waypoints.push_back(waypoint);
  }
  for (IObjective* objective : objectives) {
    auto* tracker = dynamic_cast<Trackable*>(objective);
    // The cast gives null for an objective that has no Trackable side; it is skipped just like an
    // optional one.
    if (!tracker || !objective->GetMissionObjective()->isMandatory) continue;
    objective->OnIsTrackingChanged.add(this, &ObjectiveTrackersController::HandleIsTrackingChanged);
    _objectives.push_back({objective, tracker});
  }
  _analyticsDispatcher = std::move(analyticsDispatcher);
  _currentMissionId = std::move(missionId);
}

void ObjectiveTrackersController::HandleWaypointReached(int index) {
  // Waypoints are numbered from 0 in Initialize() but reported from 1, so index 2 of 5 waypoints
  // is logged as 3 of 5.
  _analyticsDispatcher->LogEvent(
      WaypointEvent({.waypoint_number = index + 1,
                     .total_waypoints = static_cast<std::int32_t>(_waypoints.size()),
                     .mission_id = _currentMissionId}));
}

void ObjectiveTrackersController::HandleIsTrackingChanged(const DataModels::Objective& definition,
                                                          bool shouldTrack) {
  const auto tracked = std::ranges::find_if(_objectives, [&](const TrackedObjective& each) {
    return each.Objective && each.Objective->GetMissionObjective() == &definition;
  });
  if (shouldTrack || tracked == _objectives.end()) return;
  tracked->Tracker->SetIsTrackingObjectEnabled(false);
  _objectives.erase(tracked);
}

void ObjectiveTrackersController::Clear() {
  // The exchange empties the member before the loop runs, so a second call finds nothing to
  // remove.
  for (const Ref<Waypoint>& waypoint : std::exchange(_waypoints, {}))
    if (waypoint) waypoint->OnWaypointReached.remove(this);
  for (const TrackedObjective& each : std::exchange(_objectives, {}))
    if (each.Objective) each.Objective->OnIsTrackingChanged.remove(this);
}

}  // namespace Tessarin
