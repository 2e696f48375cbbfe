/*
 * Sends the agent to the area's position once at the start, or again in each update while it
 * follows the area.
 */
#include "Game/AI/Tasks/Cover/MoveToLandmark.h"

#include "Game/Missions/Room/Landmark.h"

template struct reflect::Class<Tessarin::MoveToLandmark, Tessarin::Move, Tessarin::MoveToLandmarkFields>;

namespace Tessarin {

void MoveToLandmark::onStart() {
  Move::onStart();
  if (_area && !IsWithin(_reachedDistance, _area->transform().position()))
    MoveTo(_area->transform().position());
}

TreeStatus MoveToLandmark::onUpdate() {
  Move::onUpdate();
  if (!_area) return TreeStatus::Failure;
  const Vec3 goal = _area->transform().position();
  // Returns before the test for rest, so a follower that has caught up keeps running instead of
  // failing.
  if (_followCoverArea) {
    MoveTo(goal);
    return TreeStatus::Running;
  }
  return IsAgentAtRest() ? TreeStatus::Failure : RunningUntil(IsWithin(_reachedDistance, goal));
}

}  // namespace Tessarin
