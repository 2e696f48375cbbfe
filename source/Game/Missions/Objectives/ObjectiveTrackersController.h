#pragma once
#include "GameData/Chapters.h"

namespace Aldoran::Analytics {
class IAnalyticsDispatcher;
}

namespace Tessarin {

class IObjective;
class Trackable;
class Waypoint;

// Reports each waypoint that the hero reaches, and hides the tracker of a mandatory objective when it is no
// longer needed. It never shows a tracker again.
class ObjectiveTrackersController : public Tracked {
 public:
  void Initialize(std::span<const Ref<Waypoint>> waypoints, std::span<IObjective* const> objectives,
                  std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher,
                  Text missionId);
  void Clear();

 private:
  struct TrackedObjective {
    Ref<IObjective> Objective;
    Ref<Trackable> Tracker;
  };

  void HandleWaypointReached(int index);
  void HandleIsTrackingChanged(const DataModels::Objective& definition, bool shouldTrack);

  std::vector<Ref<Waypoint>> _waypoints;
  std::vector<TrackedObjective> _objectives;
  std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> _analyticsDispatcher;
  Text _currentMissionId;
};

}  // namespace Tessarin
