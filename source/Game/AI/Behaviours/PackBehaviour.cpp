/*
 * Clones a leader into scaled members and later brings them into the fight one by one. Initialize
 * fills the list of waiting members and must run before SummonPack, which starts the routine
 * SpawnMembers. A member's OnDespawned event leads to HandleMemberDespawned, which lowers the
 * count of spawned members. If the leader and a member both have a SwarmBehaviour, JoinSwarm also
 * ties the member to one of the leader's swarm attacks.
 */
#include "Game/AI/Behaviours/PackBehaviour.h"

#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/SwarmBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Combat/Target.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/Landmark.h"
#include "Game/Missions/Room/ScriptedSequenceElement.h"
#include "Utilities/Collections/CollectionExtensions.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "engine/animation/Animator.h"
#include "engine/rendering/Renderer.h"

template struct reflect::Class<Tessarin::PackBehaviour, engine::Component, Tessarin::PackBehaviourFields>;

namespace Tessarin {

void PackBehaviour::validate() { LinkRequired(*this, _parentCharacter, "_parentCharacter"); }

// When a leader is activated again, members that are still waiting are kept, and those that are spawned or
// dead are replaced.
void PackBehaviour::Initialize() {
  if (!IsLeader) return;
  // The list is emptied first, so that the members to keep can be pushed back while the old
  // content is walked. A replaced member loses its listeners, or its later despawn would lower the
  // count of the new pack.
  for (const Ref<AICharacter>& member : std::exchange(_packMembers, {})) {
    if (!member) continue;
    if (!member->object().activeSelf() && member->GetHealth() > 0)
      _packMembers.push_back(member);
    else
      StopListeningTo(*member);
  }
  _spawnedPackMembersCount = 0;
  IsPackSummoned = _wasSpawnedOnce = false;
  // With a count of 3 and one member still waiting, two clones are added.
  while (std::ssize(_packMembers) < _packMemberCount)
    AddMember(_parentCharacter->GetCharactersController()->CloneMob(*_parentCharacter));
}

void PackBehaviour::AddMember(AICharacter& member) {
  // Scripted sequences mean the leader, whose name the copy has inherited.
  if (auto* element = member.object().find<ScriptedSequenceElement>())
    element->SetTrackId(element->GetTrackId() + "_pack");
  if (const Ref<Renderer>& renderer = member.GetPackBehaviour()->_skinnedMeshRenderer;
      renderer && _skinMaterial)
    renderer->setSharedMaterial(_skinMaterial);
  member.OnKnockedOut.add(this, [this](CharacterBase&, const ActionModeCharacterData*) {
    if (!_areMultipleSpawnsAllowed) ForgetMembers();
  });
  member.OnDespawned.add(this, &PackBehaviour::HandleMemberDespawned);
  member.transform().setLocalScale(member.transform().localScale() * _modelScale);

  const ActionModeCharacterData& leader = *_parentCharacter->GetCharacterData();
  ActionModeCharacterData& data = *member.GetCharacterData();
  // With a scale of 0.25, a leader with an attack of 200 gives each member 50. The maximum health
  // is set before ResetHealth, so that the reset already sees the scaled value.
  data.Attack = toInt(_statsScale * static_cast<float>(leader.Attack));
  data.BaseMaxHealth = toInt(_statsScale * static_cast<float>(leader.BaseMaxHealth));
  member.ResetHealth();
  _packMembers.emplace_back(&member);
}

void PackBehaviour::SummonPack(std::optional<int> packMemberCountOverride) {
  // IsPackSummoned and _wasSpawnedOnce are set only when the routine ends, so a pack that is still
  // arriving has to be recognised by the routine itself.
  const bool isArriving = _summoning && !_summoning->ended();
  if (!IsLeader || IsPackSummoned || isArriving || (_wasSpawnedOnce && !_areMultipleSpawnsAllowed)) return;

  // The override can lower the configured count but not raise it: with 3 configured, 5 gives 3,
  // and -1 gives 0. A swarm also limits the count to its number of attacks, because the member at
  // index i takes the attack at index i.
  auto count = static_cast<std::size_t>(
      std::max(std::min(packMemberCountOverride.value_or(_packMemberCount), _packMemberCount), 0));
  if (const auto& swarm = _parentCharacter->GetSwarmBehaviour())
    count = std::min(count, swarm->SwarmAttacks.size());
  const Ref<Target>& target = _parentCharacter->GetTargetingBehaviour()->GetTarget();
  _summoning = startRoutine(SpawnMembers(count, target ? target->object().find<CharacterBase>() : nullptr));
}

Steps PackBehaviour::SpawnMembers(std::size_t count, Ref<CharacterBase> target) {
  // A copy, because the list is emptied when the first member falls, which may be before the last has come.
  const std::vector members = _packMembers;
  for (std::size_t i = 0; i < std::min(count, members.size()); ++i) {
    // The pause also precedes the first member: with 0.5 seconds, three members come after about
    // 0.5, 1 and 1.5 seconds. A member may be destroyed during a pause, hence the check after it.
    co_yield seconds(_timeBetweenSpawn);
    if (members[i]) SpawnMember(*members[i], i, target.get());
  }
  _wasSpawnedOnce = true;
  // Members that came early may be gone again by now, so the current count decides, not the number
  // of spawns.
  IsPackSummoned = _spawnedPackMembersCount > 0;
}

void PackBehaviour::SpawnMember(AICharacter& member, std::size_t index, CharacterBase* target) {
  const Vec3 ownChoice = GetSpawnPosition(member);
  const Vec3 position = JoinSwarm(member, index).value_or(ownChoice);
  forget(member.SpawnAsync(position));
  member.GetAnimationBehaviour()->GetAnimator()->setEnabled(true);
  if (target) member.EvaluateSettingAttackerAsTarget(*target);
  member.transform().lookAlong(target ? MathUtils::X0Z(target->transform().position() - position)
                                      : transform().forward());
  ++_spawnedPackMembersCount;
}

// Tries a hideout until one member has got one, then a random reachable point around the screen
// border, and at last a point up to 5 units behind the leader.
Vec3 PackBehaviour::GetSpawnPosition(AICharacter& member) {
  if (!_didMemberSpawnInHideout) {
    CompanionsController& companions = _parentCharacter->GetCharactersController()->GetCompanionsController();
    if (const Hideout* hideout = companions.TryGetSpawnHideout(member, _offscreenBufferRatios)) {
      _didMemberSpawnInHideout = true;
      return MathUtils::X0Z(hideout->transform().position());
    }
  }

  constexpr int kDefaultSearchSections = 8;
  constexpr float kMaxPathLength = 20, kDistanceBehindLeader = 5;
  std::vector<NavMeshCandidate> candidates;
  if (const Camera* camera = _parentCharacter->GetMainCamera().get())
    NavMeshUtils::GetReachableCandidatesAroundScreenBorder(
        candidates, *camera, MathUtils::X0Z(transform().position()),
        _parentCharacter->GetNavMeshQueryFilter(), kDefaultSearchSections, 0, kMaxPathLength);
  if (!candidates.empty()) return GetRandomElement(candidates).Candidate;
  return NavMeshUtils::GetFurthestPositionOnNavmesh(*_parentCharacter->GetMovementBehaviour()->GetAgent(),
                                                    -transform().forward(), kDistanceBehindLeader);
}

// Returns where the member appears, or nullopt if the leader and the member don't form a swarm.
std::optional<Vec3> PackBehaviour::JoinSwarm(AICharacter& member, std::size_t index) const {
  SwarmBehaviour *leader = _parentCharacter->GetSwarmBehaviour().get(),
                 *swarm = member.GetSwarmBehaviour().get();
  if (!leader || !swarm || index >= leader->SwarmAttacks.size()) return std::nullopt;
  const SwarmAttackData& attack = leader->SwarmAttacks[index];
  swarm->InitializeChild(attack);
  leader->OnSwarmAttackReady.add(swarm, &SwarmBehaviour::HandleSwarmAttackReady);
  // HandleMemberDespawned removes only the OnSwarmAttackReady listener, so the one for the
  // leader's death may remain from an earlier spawn. Removing it first avoids a second
  // registration.
  leader->OnSwarmLeaderKilled.remove(swarm);
  leader->OnSwarmLeaderKilled.add(swarm, &SwarmBehaviour::HandleSwarmLeaderKilled);
  return NavMeshUtils::GetFurthestPositionOnNavmeshFromOrigin(attack.AttackOrigin->position(),
                                                              attack.SpawnDirection, _maxSpawnProjection,
                                                              _parentCharacter->GetNavMeshQueryFilter());
}

void PackBehaviour::HandleMemberDespawned(AICharacter& member) {
  // The despawn of the last spawned member ends the summoned state. While others are still
  // arriving, SpawnMembers sets the final state.
  if (_spawnedPackMembersCount == 1) IsPackSummoned = false;
  if (_spawnedPackMembersCount > 0) --_spawnedPackMembersCount;
  if (const auto& leader = _parentCharacter->GetSwarmBehaviour())
    leader->OnSwarmAttackReady.remove(member.GetSwarmBehaviour().get());
}

// Runs when a member is knocked out and only one summoning is allowed. As the list is then empty,
// the next Initialize clones a full set.
void PackBehaviour::ForgetMembers() {
  for (const Ref<AICharacter>& member : std::exchange(_packMembers, {}))
    if (member) StopListeningTo(*member);
}

void PackBehaviour::StopListeningTo(AICharacter& member) {
  member.OnKnockedOut.remove(this);
  member.OnDespawned.remove(this);
}

}  // namespace Tessarin
