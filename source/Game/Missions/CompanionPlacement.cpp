/*
 * Picks a position and a facing for a companion by trying strategies from the specific to the
 * general: a hideout, the screen border near the farthest enemy, a line through a group of
 * enemies, and at last the surroundings of the hero. A strategy that finds nothing returns an
 * empty optional and control passes on, while the last one returns a place in any case. The
 * strategies share one candidate list and one path as working memory. Measuring a path replaces
 * the previous one, so it must be read before the next measurement.
 */
#include "Game/Missions/CompanionPlacement.h"

#include "Core/ActionModeGameConstants.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/FactionUtils.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/LandmarksController.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/physics/Body.h"

namespace Tessarin {
namespace {

constexpr float kDefaultSpawnFromTargetRadius = 16;
constexpr float kDefaultSpawnFallbackRadius = 5;
constexpr float kCandidateAngleIncrement = 20, kCandidateWeightIncrement = 2.5f;
constexpr float kClusterAngleIncrement = 15, kClusterWeightIncrement = 10;
constexpr NavFilter kSpawnPathFilter{.areaMask = NavMeshAreas::kReachable};

// Returns degrees from 0 to 360, as seen on the screen.
float GetGroundAngle(Vec3 direction) {
  // atan2 gives -180 to 180, so the direction (0, 0, -1) yields -90 here and 270 after the
  // correction.
  const float angle = toDegrees(std::atan2(direction.z, direction.x));
  return angle < 0 ? angle + 360 : angle;
}

std::uint32_t GetEnemyLayers(const CharacterBase& character) {
  return FactionUtils::GetLayerMask(character.GetEnemyFactions());
}

// Both functions return the first one of equal weights.
Vec3 GetLightest(const std::vector<NavMeshCandidate>& candidates) {
  // The list must not be empty, because the end iterator would be dereferenced. Callers check this
  // first.
  return std::min_element(candidates.begin(), candidates.end())->Candidate;
}
Vec3 GetHeaviest(const std::vector<NavMeshCandidate>& candidates) {
  return std::max_element(candidates.begin(), candidates.end())->Candidate;
}

}  // namespace

CompanionPlacement::CompanionPlacement(Ref<Hero> hero, Ref<Camera> camera)
    : _hero(std::move(hero)),
      _camera(std::move(camera)),
      _spawnFromTargetRadius(ActionModeGameConstants::GetCompanionToTargetSearchRadius()) {
  // A configured radius of zero or less would find no enemies, so the default replaces it.
  if (_spawnFromTargetRadius <= 0) _spawnFromTargetRadius = kDefaultSpawnFromTargetRadius;
}

CompanionPlacement::Place CompanionPlacement::Find(Companion& companion) {
  const Text& type = companion.GetCompanionData().SpawnType;
  std::optional<Place> place;
  // InHideout has no second choice of its own and goes straight to BehindHero(), as does a type
  // that matches none of these names. ClosestToFarthestTarget tries the cluster first.
  if (type == "InHideout") place = InHideout(companion);
  if (type == "ClosestToFarthestTarget") place = ClosestToFarthestTarget(companion);
  if (!place && (type == "ClosestToFarthestTarget" || type == "AimAtCluster"))
    place = AimingAtCluster(companion);
  return place ? *place : BehindHero(companion);
}

// ---- In a hideout

std::optional<CompanionPlacement::Place> CompanionPlacement::InHideout(Companion& companion) {
  const Hideout* hideout = TryGetHideout(companion, companion.GetCompanionData().OffscreenBufferRatios);
  if (!hideout) return std::nullopt;
  const Vec3 position = MathUtils::X0Z(hideout->transform().position());
  return Place{position, GetHeroPosition() - position};
}

// Chooses the hideout nearest to the hero in a straight line, among those within the widened view
// whose path to the hero is shorter than kMaxSpawnPathLength. On success it also changes the
// character's agent.
Hideout* CompanionPlacement::TryGetHideout(AICharacter& character, const OffscreenBufferRatios& ratios) {
  const LandmarksController* landmarks = character.GetCharactersController()->GetLandmarksController();
  if (!landmarks) return nullptr;
  NavAgent& agent = *character.GetMovementBehaviour()->GetAgent();
  // The path starts inside a hideout, so the search must allow that area in addition to those of
  // the agent.
  const NavFilter filter{agent.agentKind, agent.areaMask | NavMeshAreas::kHideout};

  Hideout* nearest = nullptr;
  float nearestSqrDistance = std::numeric_limits<float>::infinity();
  for (const Ref<Hideout>& hideout : landmarks->GetHideouts()) {
    if (!hideout || (character.HasTag("Large") && !hideout->IsLarge)) continue;
    const Vec3 position = MathUtils::X0Z(hideout->transform().position());
    const float sqrDistance = (position - GetHeroPosition()).squaredLength();
    // The path search comes last, so that it runs just for a hideout that would beat the current
    // one. With ratios of 0.1 the bounds are -0.1 to 1.1 of the screen. A missing path measures
    // infinity and fails the comparison.
    if (sqrDistance < nearestSqrDistance &&
        CameraUtils::IsPositionWithinVisibleBounds(*_camera, position, -ratios.Left, 1 + ratios.Right,
                                                   -ratios.Down, 1 + ratios.Up) &&
        MeasurePath(position, GetHeroPosition(), filter) < kMaxSpawnPathLength) {
      nearest = hideout.get();
      nearestSqrDistance = sqrDistance;
    }
  }
  // The agent needs the hideout area to walk out of it. The mask stays as it was when no hideout
  // is found.
  if (nearest) agent.areaMask = filter.areaMask;
  return nearest;
}

// ---- At the farthest enemy

std::optional<CompanionPlacement::Place> CompanionPlacement::ClosestToFarthestTarget(
    const Companion& companion) {
  const Vec3 hero = _hero->transform().position();
  // The buffer of 0 limits the search to enemies inside the view itself, unlike the search in
  // AimThroughEnemies().
  const auto enemies = _hero->GetTargetingBehaviour()->FindRigidbodies(
      SearchArea::CameraView{_camera.get(), 0.f, hero}, GetEnemyLayers(*_hero));
  std::optional<Vec3> farthest;
  for (const Ref<Body>& enemy : enemies | std::views::reverse) {
    const Vec3 position = enemy->transform().position();
    // Any complete path is enough here, however long. The cheaper distance comparison spares path
    // searches for enemies that are nearer than the current choice.
    if ((!farthest || (position - hero).squaredLength() > (*farthest - hero).squaredLength()) &&
        std::isfinite(MeasurePath(hero, position, companion.GetNavMeshQueryFilter())))
      farthest = position;
  }
  if (!farthest) return std::nullopt;
  const Vec3 position =
      GetScreenBorderPosition(*farthest, companion.GetCompanionData().OffscreenBufferRatios);
  return Place{position, *farthest - position};
}

// Whether the position is at a side or at the top or bottom depends on the diagonal through the lower left
// corner, not on the nearest edge.
Vec3 CompanionPlacement::GetScreenBorderPosition(Vec3 point, const OffscreenBufferRatios& ratios) const {
  Vec3 viewport = _camera->worldToViewport(point);
  // One coordinate moves beyond the edge and the other stays. A point at (0.8, 0.3) goes to x = 1
  // + Right with y still 0.3, and one at (0.3, 0.8) goes to y = 1 + Up. The depth is kept for the
  // conversion back to the world.
  if (viewport.x > viewport.y)
    viewport.x = viewport.x > 0.5f ? 1 + ratios.Right : -ratios.Left;
  else
    viewport.y = viewport.y > 0.5f ? 1 + ratios.Up : -ratios.Down;
  return MathUtils::X0Z(_camera->viewportToWorld(viewport));
}

// ---- In line with a group of enemies

std::optional<CompanionPlacement::Place> CompanionPlacement::AimingAtCluster(const Companion& companion) {
  const std::optional<Aim> aim = AimThroughEnemies(companion);
  if (!aim) return std::nullopt;
  _spawnPositionCandidates.clear();
  CompanionsController::CalculateScreenBorderSpawnCandidatesInHalfCircle(
      companion,
      {.StartAngle = GetGroundAngle(aim->At - aim->From) - 180,
       .TargetPosition = aim->At,
       .AngleIncrement = kClusterAngleIncrement,
       .OffscreenBufferRatios = companion.GetCompanionData().OffscreenBufferRatios,
       .WeightIncrement = kClusterWeightIncrement},
      _spawnPositionCandidates);
  if (_spawnPositionCandidates.empty()) return std::nullopt;
  const Vec3 position = GetLightest(_spawnPositionCandidates);
  return Place{position, aim->At - position};
}

// With three or more enemies, the line goes from the most isolated one to the one in their middle.
std::optional<CompanionPlacement::Aim> CompanionPlacement::AimThroughEnemies(const Companion& companion) {
  const Vec3 hero = _hero->transform().position();
  const auto enemies = companion.GetTargetingBehaviour()->FindRigidbodies(
      SearchArea::CameraView{_camera.get(), companion.GetCompanionData().OffscreenBufferRatios, hero},
      GetEnemyLayers(companion));
  // Copied into a member because the list may be sorted below and is otherwise walked once for
  // each reachable enemy.
  _rigidbodies.assign(enemies.begin(), enemies.end());
  // A single enemy is aimed at from the hero's side. With one or two enemies no path is measured.
  if (_rigidbodies.size() == 1) return Aim{hero, _rigidbodies[0]->transform().position()};
  if (_rigidbodies.size() == 2) {
    // The line then runs from the nearer enemy to the farther one.
    TargetingUtils::SortByClosestToPosition(std::span(_rigidbodies), hero);
    return Aim{_rigidbodies[0]->transform().position(), _rigidbodies[1]->transform().position()};
  }

  std::optional<Aim> aim;
  float smallestSum = 0, largestSum = 0;
  for (const Ref<Body>& enemy : _rigidbodies | std::views::reverse) {
    const Vec3 position = enemy->transform().position();
    // An enemy that the hero can't reach within the limit can't become an end of the line, but it
    // still counts in the sums of the others.
    if (MeasurePath(hero, position, companion.GetNavMeshQueryFilter()) >= kMaxSpawnPathLength) continue;
    float sum = 0;
    // The smallest sum of distances marks the middle and the largest the outsider. Enemies at 0, 1
    // and 10 on a line have the sums 11, 10 and 19, so the line goes from 10 to 1.
    for (const Ref<Body>& other : _rigidbodies) sum += (other->transform().position() - position).length();
    if (!aim) {
      // Both ends start at the first reachable enemy, so they coincide if no other one qualifies.
      aim = Aim{position, position};
      smallestSum = largestSum = sum;
    } else if (sum < smallestSum) {
      aim->At = position;
      smallestSum = sum;
    } else if (sum > largestSum) {
      aim->From = position;
      largestSum = sum;
    }
  }
  return aim;
}

// ---- Behind the hero

CompanionPlacement::Place CompanionPlacement::BehindHero(const Companion& companion) {
  const Vec3 hero = _hero->transform().position();
  _spawnPositionCandidates.clear();
  AddCandidateByMode(OutsideScreenSpawnMode::BehindHero, companion);
  // If the way to the border behind the hero is blocked, a position straight behind him will do,
  // provided it is at least kDefaultSpawnFallbackRadius away.
  const std::optional<Vec3> behind =
      _spawnPositionCandidates.empty()
          ? ProjectFromHero(-_hero->transform().forward(), kDefaultSpawnFallbackRadius)
          : GetLightest(_spawnPositionCandidates);
  if (behind) return {*behind, hero - *behind};

  // The hero stands with his back to a wall.
  const Body* enemy = _hero->GetTargetingBehaviour()->GetClosestRigidbody(
      SearchArea::Sphere{hero, _spawnFromTargetRadius}, GetEnemyLayers(*_hero));
  const Vec3 target = enemy ? enemy->transform().position() : hero;
  // The candidate list is empty at this point, since a candidate would have led to the return
  // above. FindBorderPositionNear() relies on that, as it doesn't clear the list.
  std::optional<Vec3> position = enemy ? FindBorderPositionNear(target, companion) : std::nullopt;
  if (!position) position = GetFallbackPosition(companion, enemy != nullptr);
  return {*position, target - *position};
}

// Prefers the hero's side of the enemy. Otherwise it takes a position beyond the enemy, and the one with the
// longest distance.
std::optional<Vec3> CompanionPlacement::FindBorderPositionNear(Vec3 enemy, const Companion& companion) {
  const auto search = [&](float startAngle, float weightIncrement) {
    CompanionsController::CalculateScreenBorderSpawnCandidatesInHalfCircle(
        companion,
        {.StartAngle = startAngle,
         .TargetPosition = enemy,
         .AngleIncrement = kCandidateAngleIncrement,
         .OffscreenBufferRatios = companion.GetCompanionData().OffscreenBufferRatios,
         .WeightIncrement = weightIncrement},
        _spawnPositionCandidates);
    return !_spawnPositionCandidates.empty();
  };
  const float angle = GetGroundAngle(enemy - GetHeroPosition());
  // The angle points from the hero to the enemy, so subtracting 180 looks back towards the hero.
  // The second search runs just when this one has added nothing, so the two never mix their
  // candidates.
  if (search(angle - 180, kCandidateWeightIncrement)) return GetLightest(_spawnPositionCandidates);
  if (search(angle, 0)) return GetHeaviest(_spawnPositionCandidates);
  return std::nullopt;
}

Vec3 CompanionPlacement::GetFallbackPosition(const Companion& companion, bool hasTargetInRange) {
  using Mode = OutsideScreenSpawnMode;
  _spawnPositionCandidates.clear();
  for (const Mode mode :
       {Mode::Right, Mode::Left, Mode::Top, Mode::Bottom, Mode::BehindHero, Mode::InFrontOfHero})
    AddCandidateByMode(mode, companion);
  // The weights are squared distances from the hero. With an enemy in range the companion takes
  // the farthest candidate, otherwise the nearest.
  if (!_spawnPositionCandidates.empty())
    return hasTargetInRange ? GetHeaviest(_spawnPositionCandidates) : GetLightest(_spawnPositionCandidates);

  const Vec3 forward = _hero->transform().forward();
  // A minimum of 0 accepts even a position right next to the hero.
  if (const std::optional<Vec3> behind = ProjectFromHero(-forward, 0)) return *behind;
  return ProjectFromHero(forward, 0).value_or(_hero->transform().position());
}

void CompanionPlacement::AddCandidateByMode(OutsideScreenSpawnMode mode, const Companion& companion) {
  const Vec3 border = CameraUtils::GetWorldPositionOnScreenBorder(
      *_camera, OutsideScreenSpawnUtils::GetSpawnRadAngle(mode, *_hero),
      companion.GetCompanionData().OffscreenBufferRatios.GetMinimum());
  // The length isn't limited here, because the candidate is a point along this path and not the
  // border itself. The next line reads the path that this call has stored.
  if (!std::isfinite(MeasurePath(GetHeroPosition(), border, kSpawnPathFilter))) return;
  const Vec3 position = NavMeshUtils::GetPositionAlongPath(_navMeshPath, kMaxSpawnPathLength);
  _spawnPositionCandidates.push_back(
      {position, MathUtils::X0Z(position - GetHeroPosition()).squaredLength()});
}

std::optional<Vec3> CompanionPlacement::ProjectFromHero(Vec3 direction, float minValidSpawnDistance) {
  const Vec3 destination = NavMeshUtils::GetFurthestPositionOnNavmesh(
      *_hero->GetMovementBehaviour()->GetAgent(), direction, kMaxSpawnPathLength);
  // The destination lies in a straight direction, but the walk to it may be a detour or
  // impossible, so its path is measured too. With a minimum of 5, a destination 4.9 away on the
  // ground is rejected.
  if (MeasurePath(GetHeroPosition(), destination, kSpawnPathFilter) >= kMaxSpawnPathLength ||
      (MathUtils::X0Z(destination) - GetHeroPosition()).length() < minValidSpawnDistance)
    return std::nullopt;
  return destination;
}

float CompanionPlacement::MeasurePath(Vec3 from, Vec3 to, const NavFilter& filter) {
  // A partial path counts as none, so that callers can reject both cases with one comparison
  // against a limit or with isfinite().
  return Navigation::findPath(from, to, filter, _navMeshPath) && _navMeshPath.complete()
             ? NavMeshUtils::GetPathDistance(_navMeshPath)
             : std::numeric_limits<float>::infinity();
}

Vec3 CompanionPlacement::GetHeroPosition() const { return MathUtils::X0Z(_hero->transform().position()); }

}  // namespace Tessarin
