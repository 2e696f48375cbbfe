#pragma once
#include "Game/Missions/Encounters/OutsideScreenSpawnUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"

namespace engine {
class Body;
}

namespace Tessarin {

class AICharacter;
class Companion;
class Hideout;
struct OffscreenBufferRatios;

// The searches for the place at which a summoned companion appears. It keeps its lists from one search to the next,
// and is only used by the CompanionsController, while the hero and the camera exist.
class CompanionPlacement {
 public:
  static constexpr float kMinSpawnPathLength = 4, kMaxSpawnPathLength = 16;

  struct Place {
    Vec3 Position;
    Vec3 Orientation;  // Of any length.
  };

  CompanionPlacement(Ref<Hero> hero, Ref<Camera> camera);
  bool IsUsable() const { return _hero && _camera; }

  // By the companion's spawn type. Where that finds nothing it comes from behind the hero, at worst where he stands.
  Place Find(Companion& companion);
  Hideout* TryGetHideout(AICharacter& character, const OffscreenBufferRatios& ratios);

 private:
  struct Aim {
    Vec3 From, At;
  };

  std::optional<Place> InHideout(Companion& companion);
  std::optional<Place> ClosestToFarthestTarget(const Companion& companion);
  std::optional<Place> AimingAtCluster(const Companion& companion);
  Place BehindHero(const Companion& companion);

  std::optional<Aim> AimThroughEnemies(const Companion& companion);
  std::optional<Vec3> FindBorderPositionNear(Vec3 enemy, const Companion& companion);
  Vec3 GetFallbackPosition(const Companion& companion, bool hasTargetInRange);
  Vec3 GetScreenBorderPosition(Vec3 point, const OffscreenBufferRatios& ratios) const;

  void AddCandidateByMode(OutsideScreenSpawnMode mode, const Companion& companion);
  std::optional<Vec3> ProjectFromHero(Vec3 direction, float minValidSpawnDistance);
  // Infinite without a complete path. The path stays in _navMeshPath.
  float MeasurePath(Vec3 from, Vec3 to, const NavFilter& filter);
  Vec3 GetHeroPosition() const;

  Ref<Hero> _hero;
  Ref<Camera> _camera;
  float _spawnFromTargetRadius;
  std::vector<NavMeshCandidate> _spawnPositionCandidates;
  std::vector<Ref<Body>> _rigidbodies;
  NavPath _navMeshPath;
};

}  // namespace Tessarin
