#pragma once

namespace Tessarin {

class AICharacter;

struct SwarmAttackData {
  int AttackOrder = 0;  // The member attacks when the leader raises its event with this number.
  Ref<Transform> AttackOrigin;
  Vec3 SpawnDirection;  // From the target towards the origin, on the ground.
};

struct SwarmBehaviourFields {
  Ref<AICharacter> _aiCharacter;  // If null, the one on the same object.
  float _minDistanceToTarget = 4, _maxDistanceToTarget = 5;
  float _minTimeBetweenAttacks = 1, _maxTimeBetweenAttacks = 2;
  float _minTimeToStartAttacks = 2, _maxTimeToStartAttacks = 3;
  // Eight positions around the target, below an object that follows it. If empty, they are created.
  List<Ref<Transform>> _attackPositions;
  Ref<Transform> _attackPositionsRoot;
};

// Lets the members of a pack attack in turns. The leader defines positions around its target, the pack
// assigns one to each member, and the leader then tells the members to attack one after the other. The leader
// and its members have the same component.
class SwarmBehaviour : public Component, SwarmBehaviourFields {
 public:
  bool IsLeader = true;

  // ---- The leader
  Event<int> OnSwarmAttackReady;  // Passes the attack order.
  Event<> OnSwarmLeaderKilled;
  std::vector<SwarmAttackData> SwarmAttacks;
  bool IsSwarmInProgress = false;

  void Initialize();  // The character calls it when its data is loaded.
  // Uses a square for four members, otherwise a triangle, and if these don't fit, any reachable positions.
  // SwarmAttacks contains the positions that were found.
  void PrepareSwarm(int swarmMembersCount);
  void StartSwarm();  // Does nothing while a swarm is in progress.

  // ---- A member
  SwarmAttackData AssignedSwarmAttack;
  bool IsAttackReady = false;
  bool IsSwarmCanceled = false;  // Set when the leader is dead.

  void InitializeChild(const SwarmAttackData& swarmAttack);
  void HandleSwarmAttackReady(int attackOrder);
  void HandleSwarmLeaderKilled() { IsSwarmCanceled = true; }

 protected:
  void validate() override;
  void onUpdate() override;
  void onDeactivated() override { IsSwarmInProgress = false; }  // Deactivation has ended its routine.

 private:
  struct Formation {
    int Members, Step, MaxFailures;
  };
  bool TryPrepareShapedFormation(Formation formation, Vec3 target);
  void PrepareRandomFormation(int members, Vec3 target);
  bool TryAddAttack(Transform& position, Vec3 target);
  Steps GiveSignals();
};

}  // namespace Tessarin
