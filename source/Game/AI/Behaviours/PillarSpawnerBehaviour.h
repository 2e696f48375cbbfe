#pragma once

namespace Tessarin {

class AICharacter;
class PillarProjectile;
class ReadyAttacks;
struct ProjectileTemplate;

struct PillarSpawnerBehaviourFields {
  Ref<AICharacter> _aiCharacter;                   // If null, the one on the same object.
  List<Ref<ProjectileTemplate>> _pillarTemplates;  // Each pillar uses a random one.
  List<Ref<Transform>> _spawnAnchors;              // At most one pillar is placed near each of them.
  float _spawnRadius = 1;                          // The distance from an anchor.
  float _clearanceRadius = 2;        // The distance that a new pillar must have from all characters.
  float _maxProjectionDistance = 3;  // How far a place may be moved away from the caster.
  // Counts only pillars that have erupted, so one call may create more.
  std::int32_t _maxConcurrentPillars = 3;
  std::int32_t _maxSpawnAttempts = 5;
  float _foreshadowTimePerPillar = 1;  // Seconds from the crack in the ground to the eruption.
};

// Lets a character create rock pillars. They hit and push everybody at their place, and then block the way
// for a while.
class PillarSpawnerBehaviour : public Component, PillarSpawnerBehaviourFields {
 public:
  void Initialize();  // The character calls it when its data is loaded.
  // The character needs a target. Pillars for which no place is found are left out.
  void ActivateMultiplePillars(int pillarsCount, float delayBetweenActivations);
  void FracturePillars();  // Breaks the pillars that have erupted, but not those that are still to come.

 protected:
  void validate() override;
  void onUpdate() override;
  void onDeactivated() override { CancelActivations(); }
  void onDestroyed() override;

 private:
  struct PillarActivation {
    Ref<PillarProjectile> Pillar;
    float ForeshadowStartTime = 0, ActivationTime = 0;  // In game time.
    Vec3 SpawnPosition, Direction, ForeshadowPosition;
    Ref<Transform> Anchor;
    bool IsForeshadowShown = false;
  };

  void ActivatePillar(float delay);
  std::optional<Vec3> TryFindSpotNear(const Transform& anchor) const;
  void HandlePillarExpired(PillarProjectile& pillar);
  void CancelActivations();

  std::shared_ptr<ReadyAttacks> _pillars;
  std::vector<Ref<Transform>> _availableAnchors;
  std::vector<PillarActivation> _activationList;
  std::vector<Ref<PillarProjectile>> _activePillars;
};

}  // namespace Tessarin
