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
  Ref<AICharacter> _parentCharacter;  // If null, the one on the same object.
  Ref<Renderer> _skinnedMeshRenderer;
  Ref<Material> _skinMaterial;  // If set, replaces the material of the members' renderers.
  std::int32_t _packMemberCount = 1;
  float _modelScale = 0.75f;
  float _statsScale = 0.25f;  // Scales the leader's attack and health for the members.
  float _timeBetweenSpawn = 0.5f;
  // The distance between the place from which a swarm member attacks and the place where it appears.
  float _maxSpawnProjection = 8;
  bool _areMultipleSpawnsAllowed = false;
  OffscreenBufferRatios _offscreenBufferRatios;  // How far outside the screen a hideout may be.
};

// Lets a character summon smaller copies of itself. They are created when the leader is first activated, wait
// hidden, and enter from a hideout or the edge of the screen.
class PackBehaviour : public Component, PackBehaviourFields {
 public:
  bool IsLeader = true;
  // True from the appearance of the last member until all members have been despawned.
  bool IsPackSummoned = false;

  void Initialize();
  // Does nothing while the pack is arriving or fighting. A second call works only if multiple spawns are
  // allowed.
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
  bool _didMemberSpawnInHideout = false;  // Only one member does, in the whole life of the leader.
  bool _wasSpawnedOnce = false;
};

}  // namespace Tessarin
