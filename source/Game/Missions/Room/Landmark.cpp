/*
 * Collects a landmark's areas and searches them for one that a character can take. Validation
 * fills and checks the list, and creation turns the collider into a trigger. The searches by
 * distance share FindBestArea() and differ only in the comparison and the starting bound.
 */
#include "Game/Missions/Room/Landmark.h"

#include "Utilities/Scene/ComponentLinks.h"
#include "engine/physics/Collider.h"

template struct reflect::Class<Tessarin::TriggerableObject, Tessarin::BridgedComponent>;
template struct reflect::Class<Tessarin::LandmarkArea, engine::Component>;
template struct reflect::Class<Tessarin::Landmark, Tessarin::TriggerableObject, Tessarin::LandmarkFields>;
template struct reflect::Class<Tessarin::Hideout, Tessarin::Landmark, Tessarin::HideoutFields>;
template struct reflect::Class<Tessarin::HealingAnchor, Tessarin::Landmark>;

namespace Tessarin {
namespace {

// Returns the area with the best squared distance to the point according to the comparison, if it is better
// than the initial one.
template <class Beats>
LandmarkArea* FindBestArea(const List<Ref<LandmarkArea>>& areas, Vec3 point, LandmarkAreaFilter filter,
                           float bound, Beats beats) {
  LandmarkArea* best = nullptr;
  for (const Ref<LandmarkArea>& area : areas) {
    // A disabled area is left out even if the filter admits occupied ones.
    if (!area || !area->enabled() || area == filter.PreviousArea ||
        (area->IsOccupied() && !filter.IgnoreOccupiedAreas))
      continue;
    // Squared distances sort like real ones. For 9, 4 and 16, the bound of the closest search goes
    // from infinity to 9 and then to 4, so the second area wins.
    if (const float distance = (area->transform().position() - point).squaredLength();
        beats(distance, bound)) {
      best = area.get();
      bound = distance;
    }
  }
  return best;
}

}  // namespace

void Landmark::validate() {
  if (!_areas.present())
    for (auto* area : object().findAllBelow<LandmarkArea>(Search::All)) _areas.push_back(area);
  // Checked after the search, so this catches gaps in a list that was set beforehand.
  if (std::ranges::find(_areas, nullptr) != _areas.end()) ThrowMissingPart(*this, "_areas");
}

void Landmark::onCreated() {
  TriggerableObject::onCreated();
  if (auto* collider = object().find<Collider>()) collider->setTrigger(true);
}

LandmarkArea* Landmark::GetFirstAvailableCoverArea() const {
  const auto found =
      std::ranges::find_if(_areas, [](const auto& area) { return area && area->IsAvailable(); });
  return found == _areas.end() ? nullptr : found->get();
}

LandmarkArea* Landmark::GetClosestAreaFromPoint(Vec3 point, LandmarkAreaFilter filter) const {
  return FindBestArea(_areas, point, filter, std::numeric_limits<float>::infinity(), std::less());
}

LandmarkArea* Landmark::GetFarthestAreaFromPoint(Vec3 point, LandmarkAreaFilter filter) const {
  // Starting at 0 means that an area exactly at the point is not chosen.
  return FindBestArea(_areas, point, filter, 0, std::greater());
}

}  // namespace Tessarin
