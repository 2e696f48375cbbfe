/*
 * Manages one area of the fight: it unlocks the hazards, closes the gates, and reports through
 * events when the fight starts or ends and which area comes next. An exit path is picked with
 * GetRandomExitPath(), and its Complete() leads to Exit(), which passes on the destination of the
 * path picked last.
 */
#include "Game/Missions/BossFight/BossFightArea.h"

#include "Game/AI/AICharacter.h"
#include "Game/Missions/BossFight/BossFightGateTrigger.h"
#include "Game/Missions/BossFight/BossFightHazardBase.h"
#include "Utilities/Collections/CollectionExtensions.h"

template struct reflect::Class<Tessarin::BossFightWaypoint, engine::Component>;
template struct reflect::Class<Tessarin::BossFightPath, engine::Component, Tessarin::BossFightPathFields>;
template struct reflect::Class<Tessarin::BossFightArea, engine::Component, Tessarin::BossFightAreaFields>;

namespace Tessarin {

void BossFightPath::Prepare() {
  _nextWaypointIndex = 0;
  for (const Ref<BossFightGateTrigger>& gate : _gatesToUnlock) gate->Unlock();
}

void BossFightPath::LockGates() {
  for (const Ref<BossFightGateTrigger>& gate : _gatesToUnlock) gate->Lock();
}

BossFightWaypoint* BossFightPath::TryGetNextWaypoint() {
  // The index moves on with each call. With two waypoints the third call returns null, and so do
  // later ones until Prepare() resets the index.
  return _nextWaypointIndex < _waypoints.size() ? _waypoints[_nextWaypointIndex++].get() : nullptr;
}

void BossFightArea::onStart() {
  for (const Ref<BossFightPath>& path : _exitPaths)
    if (path) path->OnPathCompleted.add(this, &BossFightArea::Exit);
}

void BossFightArea::Initialize(AICharacter& boss) {
  _boss = &boss;
  for (const Ref<BossFightHazardBase>& hazard : _hazards) hazard->Initialize(boss);
}

void BossFightArea::Enter() {
  for (const Ref<BossFightHazardBase>& hazard : _hazards) hazard->Unlock();
}

void BossFightArea::StartFight() {
  LockGates();
  OnIsFightActiveChanged(true);
}

void BossFightArea::EndFight() {
  // The hazards stop before the event, so what they report still falls within the fight. The event
  // then has the last word, for example on whether summons are enabled.
  if (_stopHazardsOnFightEnded) StopHazards();
  OnIsFightActiveChanged(false);
}

void BossFightArea::Exit() {
  if (_exitsToRestArea && _boss) _boss->Despawn();
  // Without a picked path this passes null, which the controller takes for the end of the loop.
  OnAreaExited(_activePath ? _activePath->GetDestination().get() : nullptr);
}

void BossFightArea::LockGates() {
  for (const Ref<BossFightGateTrigger>& entrance : _entrances) entrance->Lock();
  for (const Ref<BossFightPath>& path : _exitPaths)
    if (path) path->LockGates();
}

void BossFightArea::StopHazards() {
  for (const Ref<BossFightHazardBase>& hazard : _hazards) {
    hazard->Stop();
    hazard->Lock();
  }
}

BossFightPath* BossFightArea::GetRandomExitPath() {
  if (_exitPaths.empty()) return nullptr;
  _activePath = GetRandomElement(_exitPaths);
  return _activePath.get();
}

}  // namespace Tessarin
