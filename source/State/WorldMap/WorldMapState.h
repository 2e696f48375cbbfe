#pragma once
#include "Data/Missions/LastPlayedMissionData.h"
#include "Data/Missions/WorldMapTransitionType.h"
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Open place: the world map. This stand-in is its door, where the road of a player with an account ends today.
class WorldMapState final : public TessarinStateBase, public IWorldMapState {
 public:
  struct Parameters {
    WorldMapTransitionType TransitionType = WorldMapTransitionType::Boot;
    std::optional<Tessarin::LastPlayedMissionData> LastPlayedMissionData;  // Of the mission he comes from.
  };
  const Parameters& GetArrival() const { return GetParameters<Parameters>(); }
};

}  // namespace Tessarin
