#pragma once

namespace Tessarin {

class AICharacter;
class PillarProjectile;
class ReadyAttacks;
struct ProjectileTemplate;

struct PillarSpawnerBehaviourFields {
  Ref<AICharacter> _aiCharacter;                   // When left out, that of the same object.
  List<Ref<ProjectileTemplate>> _pillarTemplates;  // Each pillar is one of these, at random.
  List<Ref<Transform>> _spawnAnchors;              // At most one pillar stands near each.
  float _spawnRadius = 1;                          // Around an anchor.
  float _clearanceRadius = 2;                      // No character may stand this near a new pillar's spot.
  float _maxProjectionDistance = 3;                // How far a spot may be moved away from the caster.
  std::int32_t _maxConcurrentPillars = 3;          // Only those that stand count, so one call may raise more.
  std::int32_t _maxSpawnAttempts = 5;
  float _foreshadowTimePerPillar = 1;  // The seconds from the crack in the ground to the eruption.
};

// Lets a character raise rock pillars, which hit and push whoever stands there and then block the way for a while.
class PillarSpawnerBehaviour : public Component, PillarSpawnerBehaviourFields {
 public:
  void Initialize();  // The character calls it once it has its data.
  // The character needs a target. A pillar for which no spot is found is left out.
  void ActivateMultiplePillars(int pillarsCount, float delayBetweenActivations);
  void FracturePillars();  // Those that stand, not those that are still to come.

 protected:
  void validate() override;
  void onUpdate() override;
  void onDeactivated() override { CancelActivations(); }
  void onDestroyed() override;

 private:
  struct PillarActivation {
    Ref<PillarProjectile> Pillar;
    float ForeshadowStartTime = 0, ActivationTime = 0;  // Game times.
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
