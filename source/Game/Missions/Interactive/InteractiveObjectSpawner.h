#pragma once
#include "Game/Missions/Interactive/InteractiveObjectServices.h"
#include "Game/Missions/Interactive/RoomEventCondition.h"
#include "Game/Missions/Interactive/TriggerableObject.h"
#include "engine/navigation/NavPath.h"

namespace Tessarin {

class InteractiveObject;

// A reward with the template of its object.
struct RewardPrefab {
  ClaimableReward Reward;
  Ref<const InteractiveObject> Prefab;
};

struct InteractiveObjectSpawnerFields {
  float _dropRadius = 2;
  RoomEventCondition _spawnCondition = RoomEventCondition::RoomEnter;  // RoomEnter shows its objects at once.
  // Selects the mission's rewards that it may get.
  RoomEventCondition _triggerCondition = RoomEventCondition::RoomEnter;
};

// Contains rewards as interactive objects, which are inactive until it spawns or drops them. Objects that it
// has not dropped are destroyed with it.
class InteractiveObjectSpawner : public TriggerableObject, InteractiveObjectSpawnerFields {
 public:
  virtual RoomEventCondition GetSpawnCondition() const { return _spawnCondition; }
  virtual RoomEventCondition GetTriggerCondition() const { return _triggerCondition; }
  void SetSpawnCondition(RoomEventCondition condition) { _spawnCondition = condition; }
  void SetTriggerCondition(RoomEventCondition condition) { _triggerCondition = condition; }

  // Creates an object for each reward, and forgets earlier ones. The contents of a collection are taken from
  // the crate rewards.
  virtual void CreateInteractiveObjects(const InteractiveObjectServices& services,
                                        std::span<const RewardPrefab> claimableRewards,
                                        const List<ClaimableReward>& crateRewards);
  const std::vector<Ref<InteractiveObject>>& GetInteractiveObjects() const { return _interactiveObjects; }
  bool ContainsRewards() const;

  void Spawn();  // Shows the objects at their places.
  // Throws the objects to places around it that the hero can reach.
  void DropRewards(std::optional<std::int32_t> waveId = {});
  void Trigger() override;  // Triggers each of its objects.
  void ClearRewards();

 protected:
  InteractiveObjectSpawner() = default;
  void InstantiateInteractiveObjects(const InteractiveObjectServices& services,
                                     std::span<const RewardPrefab> claimableRewards, bool startsActivated,
                                     const List<ClaimableReward>& crateRewards);
  void onDestroyed() override;

 private:
  template <class Action>
  void ForEachObject(Action action) const;
  Vec3 DrawDropLocation(Vec3 origin);

  std::vector<Ref<InteractiveObject>> _interactiveObjects;
  NavPath _path;
  bool _hasDroppedRewards = false;
};

// Base of the spawners whose two conditions are always the given one instead of being set in the template.
template <class Base, RoomEventCondition condition>
class SpawnerFor : public Base {
 public:
  RoomEventCondition GetSpawnCondition() const override { return condition; }
  RoomEventCondition GetTriggerCondition() const override { return condition; }
};

// Places its objects at its own position.
class CrateSpawner : public InteractiveObjectSpawner {
 public:
  void CreateInteractiveObjects(const InteractiveObjectServices& services,
                                std::span<const RewardPrefab> claimableRewards,
                                const List<ClaimableReward>& crateRewards) override;
};

// The places for the health packs of a boss fight.
class RestAreaCrateSpawner : public SpawnerFor<CrateSpawner, RoomEventCondition::BossRestAreaDrop> {};
class FightAreaCrateSpawner : public SpawnerFor<CrateSpawner, RoomEventCondition::BossFightAreaDrop> {};

// Contains the drops of an interactive object.
class RewardDropSpawner : public SpawnerFor<InteractiveObjectSpawner, RoomEventCondition::RewardDrop> {};

// Returns those of `rewards` that are inside the collection.
List<ClaimableReward> GetContentsOf(const ClaimableReward& collection, const List<ClaimableReward>& rewards);

}  // namespace Tessarin
