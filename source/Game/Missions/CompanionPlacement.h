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

// Finds the position at which a summoned companion appears. Used only by the CompanionsController, while the
// hero and the camera exist. Its lists are members to reuse their memory.
class CompanionPlacement {
 public:
  static constexpr float kMinSpawnPathLength = 4, kMaxSpawnPathLength = 16;

  struct Place {
    Vec3 Position;
    Vec3 Orientation;  // Its length has no meaning.
  };

  CompanionPlacement(Ref<Hero> hero, Ref<Camera> camera);
  bool IsUsable() const { return _hero && _camera; }

  // The companion's spawn type decides. If that finds no position, the companion appears behind the hero, or
  // as a last resort at the hero's position.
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
  // Returns infinity if there is no complete path. The path is stored in _navMeshPath.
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
