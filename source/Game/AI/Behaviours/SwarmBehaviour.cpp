/*
 * Places attack positions in a ring around the leader's target, picks reachable ones for the pack,
 * and signals the attacks one by one from a routine. PrepareSwarm fills SwarmAttacks and has to
 * run before StartSwarm, since the routine works on the list as it is when the signals begin. A
 * member gets one entry through InitializeChild and then waits for the signal that carries its
 * attack order.
 */
#include "Game/AI/Behaviours/SwarmBehaviour.h"

#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Combat/Target.h"
#include "Utilities/Collections/RandomUtils.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"

template struct reflect::Class<Tessarin::SwarmBehaviour, engine::Component, Tessarin::SwarmBehaviourFields>;

namespace Tessarin {
namespace {
constexpr int kRequiredAttackPositionCount = 8;
}

void SwarmBehaviour::validate() {
  LinkRequired(*this, _aiCharacter, "_aiCharacter");
  if (!_attackPositionsRoot) _attackPositionsRoot = &object().addChild("AttackPositions").transform();
  while (_attackPositions.size() < kRequiredAttackPositionCount)
    _attackPositions.push_back(&_attackPositionsRoot->object().addChild("AttackPosition").transform());
}

void SwarmBehaviour::Initialize() {
  // Removing first keeps a single listener if this is called again. IsLeader is checked when the
  // character dies, because InitializeChild can turn it into a member after the subscription.
  _aiCharacter->OnKilled.remove(this);
  _aiCharacter->OnKilled.add(this, [this](DamageableBase&) {
    if (IsLeader) OnSwarmLeaderKilled();
  });
}

void SwarmBehaviour::onUpdate() {
  const Ref<Target>& target = _aiCharacter->GetTargetingBehaviour()->GetTarget();
  if (!IsLeader || !target || !_attackPositionsRoot) return;
  _attackPositionsRoot->setPosition(target->transform().position());
  // A root made by validate is a child of this object, so without the reset the ring would turn
  // with the leader.
  _attackPositionsRoot->setRotation({});
}

void SwarmBehaviour::PrepareSwarm(int swarmMembersCount) {
  SwarmAttacks.clear();
  const Ref<Target>& target = _aiCharacter->GetTargetingBehaviour()->GetTarget();
  if (!target || _attackPositions.empty()) return;
  onUpdate();  // The root has to stand at the target before its children are placed.

  const Vec3 centre = target->transform().position();
  float angle = 90;
  for (const Ref<Transform>& position : _attackPositions) {
    const float distance = Random::global().floatIn(_minDistanceToTarget, _maxDistanceToTarget);
    position->setPosition(centre + Quaternion::about(Vec3::up, angle) * Vec3::right * distance);
    // Eight positions give steps of 45 degrees, each at its own random distance.
    angle += 360.f / kRequiredAttackPositionCount;
  }

  // Step counts places in the ring. From index 1 the square takes 1, 3, 5 and 7, which are 90
  // degrees apart. From index 0 the triangle takes 0, 3 and 6, with gaps of 135, 135 and 90
  // degrees.
  constexpr Formation kSquare{.Members = 4, .Step = 2, .MaxFailures = 2},
      kTriangle{.Members = 3, .Step = 3, .MaxFailures = 1};
  if (!TryPrepareShapedFormation(swarmMembersCount == kSquare.Members ? kSquare : kTriangle, centre))
    PrepareRandomFormation(swarmMembersCount, centre);
}

bool SwarmBehaviour::TryPrepareShapedFormation(Formation formation, Vec3 target) {
  const int count = static_cast<int>(_attackPositions.size());
  int index = Random::global().intIn(0, count), failures = 0;
  for (int attempt = 0; attempt < count && failures <= formation.MaxFailures; ++attempt) {
    if (TryAddAttack(*_attackPositions[index % count], target)) {
      index += formation.Step;
    } else {
      ++failures;
      // An unreachable position breaks the regular pattern, so the search goes on from a random
      // other offset.
      index += Random::global().intIn(1, count + 1);
    }
    // After a failure both shapes settle for three attacks: 4 - 2 + 1 for the square and 3 - 1 + 1
    // for the triangle. A pack of four can therefore get only three entries.
    const int wanted = failures == 0 ? formation.Members : formation.Members - formation.MaxFailures + 1;
    if (failures <= formation.MaxFailures && std::ssize(SwarmAttacks) >= wanted) return true;
  }
  SwarmAttacks.clear();
  return false;
}

void SwarmBehaviour::PrepareRandomFormation(int members, Vec3 target) {
  std::vector positions(_attackPositions.begin(), _attackPositions.end());
  RandomUtils::Shuffle(positions);
  for (const Ref<Transform>& position : positions)
    if (std::ssize(SwarmAttacks) < members) TryAddAttack(*position, target);
  // The attack order was assigned when each entry was added, so shuffling separates it from the
  // place in the list and makes the signals come in random order.
  RandomUtils::Shuffle(SwarmAttacks);
}

bool SwarmBehaviour::TryAddAttack(Transform& position, Vec3 target) {
  if (!NavMeshUtils::CanReach(position.position(), target, _aiCharacter->GetNavMeshQueryFilter()))
    return false;
  SwarmAttacks.push_back({static_cast<int>(SwarmAttacks.size()), &position,
                          MathUtils::X0Z(position.position() - target).normalized()});
  return true;
}

void SwarmBehaviour::StartSwarm() {
  if (!IsSwarmInProgress) startRoutine(GiveSignals());
}

Steps SwarmBehaviour::GiveSignals() {
  IsSwarmInProgress = true;
  co_yield seconds(Random::global().floatIn(_minTimeToStartAttacks, _maxTimeToStartAttacks));
  // The routine iterates over its own copy, because PrepareSwarm may clear SwarmAttacks while it
  // waits. With the default times the first signal comes after 3 to 5 seconds, as both waits
  // precede it.
  for (const auto attacks = SwarmAttacks; const SwarmAttackData& attack : attacks | std::views::reverse) {
    co_yield seconds(Random::global().floatIn(_minTimeBetweenAttacks, _maxTimeBetweenAttacks));
    OnSwarmAttackReady(attack.AttackOrder);
  }
  IsSwarmInProgress = false;
}

void SwarmBehaviour::InitializeChild(const SwarmAttackData& swarmAttack) {
  IsLeader = IsAttackReady = IsSwarmCanceled = false;
  AssignedSwarmAttack = swarmAttack;
  // A member is a copy of its leader, and has no use for the copied places.
  for (const Ref<Transform>& position : std::exchange(_attackPositions, {}))
    if (position) position->object().destroy();
  _attackPositionsRoot = nullptr;
}

void SwarmBehaviour::HandleSwarmAttackReady(int attackOrder) {
  if (attackOrder == AssignedSwarmAttack.AttackOrder) IsAttackReady = true;
}

}  // namespace Tessarin
