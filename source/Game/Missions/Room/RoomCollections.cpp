#include "Game/Missions/Room/RoomCollections.h"

namespace Tessarin {

void TrackedObjectsCollectionController::DestroyTrackables() const {
  // They leave the list only at the end of the frame.
  for (const Ref<Trackable>& trackable : GetItems()) trackable->DestroyTrackable();
}

void RoomCollections::Dispose() {
  for (const std::shared_ptr<IDisposable>& collection : _all) collection->Dispose();
}

}  // namespace Tessarin
