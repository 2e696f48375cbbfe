#pragma once
#include "Game/Missions/Interactive/InteractiveObjectServices.h"
#include "Game/Missions/Interactive/RoomEventCondition.h"
#include "Game/Missions/Interactive/TriggerableObject.h"
#include "engine/navigation/NavPath.h"

namespace Tessarin {

class InteractiveObject;

// A reward, and the template of the object that carries it.
struct RewardPrefab {
  ClaimableReward Reward;
  Ref<const InteractiveObject> Prefab;
};

struct InteractiveObjectSpawnerFields {
  float _dropRadius = 2;
  RoomEventCondition _spawnCondition = RoomEventCondition::RoomEnter;  // RoomEnter shows its objects at once.
  // Which of the mission's rewards it may get.
  RoomEventCondition _triggerCondition = RoomEventCondition::RoomEnter;
};

// A place that holds rewards, as interactive objects that stay switched off until it spawns or drops them. Those
// that it has not dropped are destroyed with it.
class InteractiveObjectSpawner : public TriggerableObject, InteractiveObjectSpawnerFields {
 public:
  virtual RoomEventCondition GetSpawnCondition() const { return _spawnCondition; }
  virtual RoomEventCondition GetTriggerCondition() const { return _triggerCondition; }
  void SetSpawnCondition(RoomEventCondition condition) { _spawnCondition = condition; }
  void SetTriggerCondition(RoomEventCondition condition) { _triggerCondition = condition; }

  // One object for each reward; earlier ones are forgotten. A collection finds its contents among the crate rewards.
  virtual void CreateInteractiveObjects(const InteractiveObjectServices& services,
                                        std::span<const RewardPrefab> claimableRewards,
                                        const List<ClaimableReward>& crateRewards);
  const std::vector<Ref<InteractiveObject>>& GetInteractiveObjects() const { return _interactiveObjects; }
  bool ContainsRewards() const;

  void Spawn();                                               // Shows the objects where they are.
  void DropRewards(std::optional<std::int32_t> waveId = {});  // Throws them to reachable places around it.
  void Trigger() override;                                    // Triggers each of them.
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

// Base of the kinds whose two conditions are not authored, but always this one.
template <class Base, RoomEventCondition condition>
class SpawnerFor : public Base {
 public:
  RoomEventCondition GetSpawnCondition() const override { return condition; }
  RoomEventCondition GetTriggerCondition() const override { return condition; }
};

// Its objects stand right on it.
class CrateSpawner : public InteractiveObjectSpawner {
 public:
  void CreateInteractiveObjects(const InteractiveObjectServices& services,
                                std::span<const RewardPrefab> claimableRewards,
                                const List<ClaimableReward>& crateRewards) override;
};

// The places of a boss fight's health packs.
class RestAreaCrateSpawner : public SpawnerFor<CrateSpawner, RoomEventCondition::BossRestAreaDrop> {};
class FightAreaCrateSpawner : public SpawnerFor<CrateSpawner, RoomEventCondition::BossFightAreaDrop> {};

// Holds what an interactive object drops.
class RewardDropSpawner : public SpawnerFor<InteractiveObjectSpawner, RoomEventCondition::RewardDrop> {};

// Those of `rewards` that lie inside the collection.
List<ClaimableReward> GetContentsOf(const ClaimableReward& collection, const List<ClaimableReward>& rewards);

}  // namespace Tessarin
