/*
 * Finds a place for a companion in two steps: the behaviour picks a free area for an agent, and
 * the area then offers a random point inside it. Both steps accept only positions that the agent
 * can reach. The search reads IsOccupied but doesn't set it, so picking an area doesn't reserve
 * it.
 */
#include "Game/AI/Behaviours/CompanionFormationBehaviour.h"

#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "engine/maths/Random.h"

template struct reflect::Class<Tessarin::CompanionFormationArea, engine::Component,
                               Tessarin::CompanionFormationAreaFields>;
template struct reflect::Class<Tessarin::CompanionFormationBehaviour, engine::Component,
                               Tessarin::CompanionFormationBehaviourFields>;

namespace Tessarin {

std::optional<Vec3> CompanionFormationArea::TryGetReachablePositionInArea(const NavAgent& agent,
                                                                          int retries) const {
  // The count includes the first try: 3 tests up to three points, and 0 returns nullopt at once.
  for (int attempt = 0; attempt < retries; ++attempt) {
    const Vec3 candidate =
        MathUtils::X0Y(MathUtils::XZ(transform().position()) + Random::global().inUnitDisc() * _radius);
    if (NavMeshUtils::CanReach(agent, candidate)) return candidate;
  }
  return std::nullopt;
}

void CompanionFormationBehaviour::validate() {
  // Areas that were assigned by hand are kept; the search below the object only fills an empty
  // list.
  if (!_areas.empty()) return;
  for (auto* area : object().findAllBelow<CompanionFormationArea>(Search::All)) _areas.push_back(area);
}

CompanionFormationArea* CompanionFormationBehaviour::GetClosestUnoccupiedFormationArea(
    const NavAgent& agent, CompanionFormationType formationType) const {
  CompanionFormationArea *closest = nullptr, *fallback = nullptr;
  float closestDistance = std::numeric_limits<float>::infinity();
  for (const Ref<CompanionFormationArea>& area : _areas) {
    const Vec3 position = area->transform().position();
    if (area->IsOccupied || !NavMeshUtils::CanReach(agent, position)) continue;
    // Squared lengths are enough for a comparison, as 9 < 16 gives the same order as 3 < 4.
    const float distance = (position - agent.transform().position()).squaredLength();
    if (area->GetFormationType() != formationType) {
      fallback = area.get();
    } else if (distance < closestDistance) {
      // At equal distances the earlier area in the list stays.
      closest = area.get();
      closestDistance = distance;
    }
  }
  return closest ? closest : fallback;
}

}  // namespace Tessarin
