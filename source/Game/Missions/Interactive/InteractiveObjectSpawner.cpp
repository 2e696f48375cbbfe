/*
 * Turns rewards into scene objects and keeps them hidden until they are needed.
 * CreateInteractiveObjects() fills the spawner's list with inactive instances, after which Spawn()
 * shows them in place or DropRewards() throws them to reachable spots. Spawning, triggering,
 * dropping and clearing go through ForEachObject(), which works on a copy of that list. Dropping
 * also sets a flag that onDestroyed() reads: dropped objects outlive the spawner, while the others
 * are destroyed with it.
 */
#include "Game/Missions/Interactive/InteractiveObjectSpawner.h"

#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "engine/maths/Random.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::InteractiveObjectSpawner, Tessarin::TriggerableObject,
                               Tessarin::InteractiveObjectSpawnerFields>;
template struct reflect::Class<Tessarin::CrateSpawner, Tessarin::InteractiveObjectSpawner>;
template struct reflect::Class<Tessarin::RestAreaCrateSpawner, Tessarin::CrateSpawner>;
template struct reflect::Class<Tessarin::FightAreaCrateSpawner, Tessarin::CrateSpawner>;
template struct reflect::Class<Tessarin::RewardDropSpawner, Tessarin::InteractiveObjectSpawner>;

namespace Tessarin {

// Matches by id: a collection whose rewardUniqueId is 7 gets the rewards whose groupUniqueId is 7,
// in their given order. The result is empty if none match.
List<ClaimableReward> GetContentsOf(const ClaimableReward& collection, const List<ClaimableReward>& rewards) {
  List<ClaimableReward> contents = noItems;
  for (const ClaimableReward& reward : rewards)
    if (reward.itemSpecificData.groupUniqueId == collection.itemSpecificData.rewardUniqueId)
      contents.push_back(reward);
  return contents;
}

// Iterates over a copy, because the action of an object may change this spawner's list.
template <class Action>
void InteractiveObjectSpawner::ForEachObject(Action action) const {
  for (const Ref<InteractiveObject>& each : std::vector(_interactiveObjects))
    if (each) action(*each);
}

void InteractiveObjectSpawner::CreateInteractiveObjects(const InteractiveObjectServices& services,
                                                        std::span<const RewardPrefab> claimableRewards,
                                                        const List<ClaimableReward>& crateRewards) {
  InstantiateInteractiveObjects(services, claimableRewards, false, crateRewards);
}

void InteractiveObjectSpawner::InstantiateInteractiveObjects(const InteractiveObjectServices& services,
                                                             std::span<const RewardPrefab> claimableRewards,
                                                             bool startsActivated,
                                                             const List<ClaimableReward>& crateRewards) {
  // Earlier objects are only forgotten here, not destroyed. ClearRewards() is what removes them
  // from the scene.
  _interactiveObjects.clear();
  for (const auto& [reward, prefab] : claimableRewards) {
    // The prefab must not be null. InteractiveObjectsController leaves out rewards for which it
    // finds none.
    InteractiveObject& created = instantiate(*prefab);
    created.Initialize(services, reward,
                       crateRewards.empty() ? List<ClaimableReward>() : GetContentsOf(reward, crateRewards));
    created.object().setActive(startsActivated);
    _interactiveObjects.emplace_back(&created);
  }
}

// Null entries count as empty. The controller asks this before it assigns a reward, to pass over
// spawners that are still filled.
bool InteractiveObjectSpawner::ContainsRewards() const {
  return std::ranges::any_of(_interactiveObjects, [](const Ref<InteractiveObject>& each) {
    return each && each->ContainsRewards();
  });
}

void InteractiveObjectSpawner::Spawn() {
  ForEachObject([](InteractiveObject& each) { each.object().setActive(true); });
}

void InteractiveObjectSpawner::Trigger() {
  ForEachObject([](InteractiveObject& each) { each.Trigger(); });
}

void InteractiveObjectSpawner::DropRewards(std::optional<std::int32_t> waveId) {
  const Vec3 origin = transform().position();
  ForEachObject([&](InteractiveObject& each) {
    // The wave is set before the object becomes active and starts to move, so it is known from
    // then on.
    each.WaveId = waveId;
    each.object().setActive(true);
    each.StartDropRewardAnimation(origin, DrawDropLocation(origin));
  });
  // From here on the objects no longer belong to the spawner's lifetime, and onDestroyed() leaves
  // them in the scene.
  _hasDroppedRewards = true;
}

Vec3 InteractiveObjectSpawner::DrawDropLocation(Vec3 origin) {
  // Scales a point of the unit disc to the radius: with a radius of 2, (0.5, -0.25) becomes (1,
  // -0.5), which is added to x and z. The height stays that of the origin.
  const Vec2 offset = Random::global().inUnitDisc() * _dropRadius;
  const bool hasPath = Navigation::findPath(origin, origin + Vec3{offset.x, 0, offset.y},
                                            {.areaMask = NavMeshAreas::kReachable}, _path);
  // The end of the path is used instead of the drawn point, so the object lands where the path
  // really leads. Without a path it stays at the spawner.
  return hasPath ? _path.corners.back() : origin;
}

void InteractiveObjectSpawner::ClearRewards() {
  ForEachObject([](InteractiveObject& each) { each.object().destroy(); });
  _interactiveObjects.clear();
}

void InteractiveObjectSpawner::onDestroyed() {
  TriggerableObject::onDestroyed();
  if (!_hasDroppedRewards) ClearRewards();
}

void CrateSpawner::CreateInteractiveObjects(const InteractiveObjectServices& services,
                                            std::span<const RewardPrefab> claimableRewards,
                                            const List<ClaimableReward>& crateRewards) {
  InteractiveObjectSpawner::CreateInteractiveObjects(services, claimableRewards, crateRewards);
  for (const Ref<InteractiveObject>& crate : GetInteractiveObjects()) {
    // Attached first, because the local position and rotation reset below are relative to the
    // parent. In the opposite order the crate would not end up at the spawner.
    crate->object().setParent(&object(), Keep::World);
    crate->transform().setLocalPosition({});
    crate->transform().setLocalRotation({});
  }
}

}  // namespace Tessarin
