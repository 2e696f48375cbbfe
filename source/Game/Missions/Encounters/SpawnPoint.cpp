/*
 * Finds the first spawn point of a type, skipping empty entries. If there is none, the error's
 * message says for whom it was needed.
 */
#include "Game/Missions/Encounters/SpawnPoint.h"

template struct reflect::Class<Tessarin::SpawnPoint, Tessarin::BridgedComponent, Tessarin::SpawnPointFields>;

namespace Tessarin {

SpawnPoint& SpawnPointCollectionController::GetFirst(SpawnPoint::Types type, const char* forWhom) const {
  for (const Ref<SpawnPoint>& point : GetItems())
    if (point && point->GetType() == type) return *point;
  throw NotFoundError(std::string("the room has no spawn point for ") + forWhom);
}

}  // namespace Tessarin
