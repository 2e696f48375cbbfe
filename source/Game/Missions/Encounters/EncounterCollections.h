#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "Game/Missions/Encounters/EncounterMonitor.h"

// The encounters of a room, in the order in which they were created.
namespace Tessarin {

struct EncounterCollectionController : BridgedComponentCollectionController<Encounter> {
  using BridgedComponentCollectionController::BridgedComponentCollectionController;
  const auto& GetEncounters() const { return GetItems(); }
};

struct EncounterMonitorCollectionController : BridgedComponentCollectionController<EncounterMonitor> {
  using BridgedComponentCollectionController::BridgedComponentCollectionController;
  // Null in a room without one, whose encounters then never begin.
  EncounterMonitor* GetEncounterMonitor() const { return TryGetFirst(); }
};

}  // namespace Tessarin
