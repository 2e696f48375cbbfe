#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "Game/Missions/Encounters/EncounterMonitor.h"

// The encounters of a room, in the order of their creation.
namespace Tessarin {

struct EncounterCollectionController : BridgedComponentCollectionController<Encounter> {
  using BridgedComponentCollectionController::BridgedComponentCollectionController;
  const auto& GetEncounters() const { return GetItems(); }
};

struct EncounterMonitorCollectionController : BridgedComponentCollectionController<EncounterMonitor> {
  using BridgedComponentCollectionController::BridgedComponentCollectionController;
  // Returns null in a room without a monitor. Its encounters never start.
  EncounterMonitor* GetEncounterMonitor() const { return TryGetFirst(); }
};

}  // namespace Tessarin
