#pragma once

namespace Tessarin {

class AICharacter;

struct SwarmAttackData {
  int AttackOrder = 0;  // The member attacks when the leader signals this number.
  Ref<Transform> AttackOrigin;
  Vec3 SpawnDirection;  // From the target towards the origin, on the ground.
};

struct SwarmBehaviourFields {
  Ref<AICharacter> _aiCharacter;  // When left out, that of the same object.
  float _minDistanceToTarget = 4, _maxDistanceToTarget = 5;
  float _minTimeBetweenAttacks = 1, _maxTimeBetweenAttacks = 2;
  float _minTimeToStartAttacks = 2, _maxTimeToStartAttacks = 3;
  // Eight places around the target, below a root that follows it. When left out, they are made.
  List<Ref<Transform>> _attackPositions;
  Ref<Transform> _attackPositionsRoot;
};

// Lets the members of a pack attack in turns. The leader lays out places around its target, the pack hands one to each
// member, and the leader then signals them one after the other. Leader and members carry the same component.
class SwarmBehaviour : public Component, SwarmBehaviourFields {
 public:
  bool IsLeader = true;

  // ---- The leader
  Event<int> OnSwarmAttackReady;  // The argument is the attack order.
  Event<> OnSwarmLeaderKilled;
  std::vector<SwarmAttackData> SwarmAttacks;
  bool IsSwarmInProgress = false;

  void Initialize();  // The character calls it once it has its data.
  // A square for four members, else a triangle, or else any reachable places. SwarmAttacks tells how many it got.
  void PrepareSwarm(int swarmMembersCount);
  void StartSwarm();  // Does nothing while one is in progress.

  // ---- A member
  SwarmAttackData AssignedSwarmAttack;
  bool IsAttackReady = false;
  bool IsSwarmCanceled = false;  // Its leader is dead.

  void InitializeChild(const SwarmAttackData& swarmAttack);
  void HandleSwarmAttackReady(int attackOrder);
  void HandleSwarmLeaderKilled() { IsSwarmCanceled = true; }

 protected:
  void validate() override;
  void onUpdate() override;
  void onDeactivated() override { IsSwarmInProgress = false; }  // Switching off has ended its routine.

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
