// Tasks that find places near the hero for other tasks.
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/CharactersController.h"
#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"

namespace Tessarin {

struct FindLocationAroundPlayerFields {
  SharedVec2 TargetLocation;  // Receives the place on the ground.
  // The ring around the hero that is searched. It widens after each search in vain, and stays so.
  float _minDistanceFromPlayer = 1, _maxDistanceFromPlayer = 2;
  float _distanceIncrementIfNoLocationFound = 1;
  // For the hero to walk. Once the ring is this wide, the hero's own place will do.
  float _maxPathDistance = 3;
  float _bottomAngle = 90;        // Degrees to either side of the screen's bottom that are searched first.
  int _navMeshRetriesInArea = 3;  // Directions that are tried there, and again in the rest of the ring.
};

// Finds a place that the hero can reach, as close to the character as possible.
class FindLocationAroundPlayer : public CharacterAction, protected FindLocationAroundPlayerFields {
 protected:
  void onAwake() override {
    _minCurrentDistanceFromPlayer = _minDistanceFromPlayer;
    _maxCurrentDistanceFromPlayer = _maxDistanceFromPlayer;
  }
  TreeStatus onUpdate() override { return successIf(_hasPublished); }

  Hero* GetHero() const { return GetCharacter().GetCharactersController()->GetHero().get(); }

  // It avoids the places that are taken, unless it falls back on the hero's own.
  std::optional<Vec3> FindLocation(const Hero& hero, std::span<const Vec3> taken) {
    const float from = 180 - _bottomAngle, to = 180 + _bottomAngle;
    if (const auto below = GetBestCandidate(hero, from, to, taken)) return below;
    if (const auto above = GetBestCandidate(hero, to - 360, from, taken)) return above;

    _minCurrentDistanceFromPlayer += _distanceIncrementIfNoLocationFound;
    _maxCurrentDistanceFromPlayer += _distanceIncrementIfNoLocationFound;
    if (_minCurrentDistanceFromPlayer < _maxPathDistance) return std::nullopt;
    return hero.transform().position();
  }

  bool _hasPublished = false;

 private:
  void onStart() override {
    const std::optional<Vec3> location = GetHero() ? FindLocation(*GetHero(), {}) : std::nullopt;
    _hasPublished = location.has_value();
    if (location) TargetLocation.set(MathUtils::XZ(*location));
  }

  std::optional<Vec3> GetBestCandidate(const Hero& hero, float angleMin, float angleMax,
                                       std::span<const Vec3> taken) {
    constexpr float kSqrDistanceMaxToBeIgnored = 0.1f;
    _candidates.clear();
    NavMeshUtils::GetCandidatesInFieldOfView(_candidates, hero.transform().position(), Vec3::forward,
                                             angleMin, angleMax, _minCurrentDistanceFromPlayer,
                                             _maxCurrentDistanceFromPlayer,
                                             *hero.GetMovementBehaviour()->GetAgent(),
                                             GetCharacter().GetNavMeshQueryFilter(), _navMeshRetriesInArea);
    std::erase_if(_candidates, [&](const NavMeshCandidate& each) {
      return each.Weight > MathUtils::Square(_maxPathDistance) || std::ranges::any_of(taken, [&](Vec3 place) {
               return (place - each.Candidate).squaredLength() <= kSqrDistanceMaxToBeIgnored;
             });
    });
    if (_candidates.empty()) return std::nullopt;
    return std::ranges::min_element(_candidates, {},
                                    [this](const NavMeshCandidate& each) {
                                      return (each.Candidate - GetPosition()).squaredLength();
                                    })
        ->Candidate;
  }

  float _minCurrentDistanceFromPlayer = 0, _maxCurrentDistanceFromPlayer = 0;
  std::vector<NavMeshCandidate> _candidates;  // Kept only to reuse its memory.
};

struct FindManyLocationsAroundPlayerFields {
  SharedVec2s TargetsLocation;  // Receives the places; TargetLocation gets the first.
  SharedObjects Projectiles;    // One place is wanted for each.
};

// Keeps its places: a later run returns the same ones, and searches new ones only for additional projectiles.
class FindManyLocationsAroundPlayer : public FindLocationAroundPlayer, FindManyLocationsAroundPlayerFields {
  void onAwake() override {
    FindLocationAroundPlayer::onAwake();
    _locations.clear();
  }
  void onStart() override {
    _hasPublished = GetHero() && FindMissingLocations(*GetHero());
    if (!_hasPublished) return;
    List<Vec2> onGround;
    for (const Vec3 location : _locations) onGround.push_back(MathUtils::XZ(location));
    if (!onGround.empty()) TargetLocation.set(onGround.front());
    TargetsLocation.set(std::move(onGround));
  }

  bool FindMissingLocations(const Hero& hero) {
    while (_locations.size() < Projectiles.get().size()) {
      if (const auto location = FindLocation(hero, _locations))
        _locations.push_back(*location);
      else if (_distanceIncrementIfNoLocationFound <= 0)
        return false;  // A ring that doesn't widen would be searched for ever.
    }
    return true;
  }

  std::vector<Vec3> _locations;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::FindLocationAroundPlayer, engine::ActionTask,
                               Tessarin::FindLocationAroundPlayerFields>;
template struct reflect::Class<Tessarin::FindManyLocationsAroundPlayer, Tessarin::FindLocationAroundPlayer,
                               Tessarin::FindManyLocationsAroundPlayerFields>;
