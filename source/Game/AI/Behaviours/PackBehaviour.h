#pragma once
#include "Data/Missions/OffscreenBufferRatios.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace Tessarin {

class AICharacter;
class CharacterBase;

struct PackBehaviourFields {
  Ref<AICharacter> _parentCharacter;  // When left out, that of the same object.
  Ref<Renderer> _skinnedMeshRenderer;
  Ref<Material> _skinMaterial;  // If it is set, the members' renderers get it.
  std::int32_t _packMemberCount = 1;
  float _modelScale = 0.75f;
  float _statsScale = 0.25f;  // The members' share of the leader's attack and health.
  float _timeBetweenSpawn = 0.5f;
  float _maxSpawnProjection = 8;  // How far behind its place of attack the member of a swarm appears.
  bool _areMultipleSpawnsAllowed = false;
  OffscreenBufferRatios _offscreenBufferRatios;  // How far beyond the screen a hideout may lie.
};

// Lets a character summon smaller copies of itself. They are made when the leader is first activated, wait hidden, and
// come in from a hideout or the border of the screen.
class PackBehaviour : public Component, PackBehaviourFields {
 public:
  bool IsLeader = true;
  bool IsPackSummoned = false;  // The last member has appeared, and not all have been despawned since.

  void Initialize();
  // Refused while the pack is out or arriving, and the second time unless multiple spawns are allowed.
  void SummonPack(std::optional<int> packMemberCountOverride = {});

  const Ref<Renderer>& GetSkinnedMeshRenderer() const { return _skinnedMeshRenderer; }
  const std::vector<Ref<AICharacter>>& GetPackMembers() const { return _packMembers; }

 protected:
  void validate() override;

 private:
  void AddMember(AICharacter& member);
  Steps SpawnMembers(std::size_t count, Ref<CharacterBase> target);
  void SpawnMember(AICharacter& member, std::size_t index, CharacterBase* target);
  Vec3 GetSpawnPosition(AICharacter& member);
  std::optional<Vec3> JoinSwarm(AICharacter& member, std::size_t index) const;
  void HandleMemberDespawned(AICharacter& member);
  void ForgetMembers();
  void StopListeningTo(AICharacter& member);

  std::vector<Ref<AICharacter>> _packMembers;
  std::shared_ptr<Routine> _summoning;
  int _spawnedPackMembersCount = 0;
  bool _didMemberSpawnInHideout = false;  // Only one does, in all of the leader's life.
  bool _wasSpawnedOnce = false;
};

}  // namespace Tessarin
