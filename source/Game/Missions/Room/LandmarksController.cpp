/*
 * Sorts a room's landmarks into lists by kind and keeps the list of covers current, since
 * AddCover() subscribes to each cover's destruction and RemoveCover() then takes it out.
 */
#include "Game/Missions/Room/LandmarksController.h"

namespace Tessarin {

LandmarksController::LandmarksController(std::span<const Ref<Landmark>> landmarks) {
  for (const Ref<Landmark>& landmark : landmarks) {
    if (auto* cover = dynamic_cast<Cover*>(landmark.get())) AddCover(*cover);
    if (auto* hideout = dynamic_cast<Hideout*>(landmark.get())) _hideouts.emplace_back(hideout);
    if (auto* anchor = dynamic_cast<HealingAnchor*>(landmark.get())) _healingAnchors.emplace_back(anchor);
  }
}

void LandmarksController::AddCover(Cover& cover) {
  cover.OnDestruction.add(this, &LandmarksController::RemoveCover);
  _covers.emplace_back(&cover);
}

void LandmarksController::RemoveCover(Landmark& cover) {
  cover.OnDestruction.remove(this, &LandmarksController::RemoveCover);
  // Compared by address, as the event passes a landmark. A cover that isn't listed is ignored.
  const auto found =
      std::ranges::find_if(_covers, [&](const Ref<Cover>& each) { return each.get() == &cover; });
  if (found != _covers.end()) _covers.erase(found);
}

void LandmarksController::Clear() {
  // References that have become null are skipped, as there is nothing left to unsubscribe from.
  for (const Ref<Cover>& cover : _covers)
    if (cover) cover->OnDestruction.remove(this);
}

}  // namespace Tessarin
