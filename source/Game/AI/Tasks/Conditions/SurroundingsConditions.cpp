// Conditions about the character's surroundings.
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "engine/physics/Physics.h"

namespace Tessarin {

struct AreAnyAlliesNearbyFields {
  SharedFloat SearchRadius = 5.f;
  float _minEvaluationTime = 1;  // Seconds between two searches; each start searches at once.
};

// This is an action, so that conditional aborts don't repeat the search in each tick.
class AreAnyAlliesNearby : public CharacterAction, AreAnyAlliesNearbyFields {
  void onStart() override { _nextEvaluationTime = 0; }
  TreeStatus onUpdate() override {
    if (Loop::gameTime() < _nextEvaluationTime) return TreeStatus::Running;
    _nextEvaluationTime = Loop::gameTime() + _minEvaluationTime;
    const std::uint32_t allies = FactionUtils::GetLayerMask(GetCharacter().GetAlliedFactions());
    return successIf(!GetTargeting()
                          .FindRigidbodies(SearchArea::Sphere{GetPosition(), SearchRadius.get()}, allies)
                          .empty());
  }

  float _nextEvaluationTime = 0;
};

struct IsAnyReachableTargetOnScreenFields {
  float _reevaluationTime = 1;  // Seconds for which an answer is kept.
  OffscreenBufferRatios _screenOffsetRatios;
};

// Also succeeds whenever the character has a target. A path that ends before the enemy counts as well.
class IsAnyReachableTargetOnScreen : public CharacterConditional, IsAnyReachableTargetOnScreenFields {
  void onAwake() override { _lastEvaluationTime.reset(); }
  TreeStatus onUpdate() override {
    if (GetTargeting().HasTarget()) return TreeStatus::Success;
    if (!_lastEvaluationTime || Loop::gameTime() >= *_lastEvaluationTime + _reevaluationTime) {
      _lastEvaluationTime = Loop::gameTime();
      _isAnyReachableEnemyOnScreen = FindReachableEnemy();
    }
    return successIf(_isAnyReachableEnemyOnScreen);
  }

  bool FindReachableEnemy() {
    const auto enemies = GetTargeting().FindRigidbodies(
        SearchArea::CameraView{GetCharacter().GetMainCamera().get(), _screenOffsetRatios, GetPosition()},
        GetEnemyLayers());
    return std::ranges::any_of(enemies | std::views::reverse, [this](const Ref<Body>& enemy) {
      return GetAgent().findPath(enemy->transform().position(), _path);
    });
  }

  std::optional<float> _lastEvaluationTime;
  bool _isAnyReachableEnemyOnScreen = false;
  NavPath _path;
};

struct IsOnScreenFields {
  float _softZoneOffset = 0.05f;  // How far beyond the border still counts, as a share of the screen.
};

class IsOnScreen : public CharacterConditional, IsOnScreenFields {
  TreeStatus onUpdate() override {
    const Ref<Camera>& camera = GetCharacter().GetMainCamera();
    return successIf(camera && CameraUtils::IsPositionWithinVisibleBoundsWithSoftZone(*camera, GetPosition(),
                                                                                      _softZoneOffset));
  }
};

struct IsInHazardousFields {
  SharedObject Target;
  bool _isEvaluatingSelf = false;  // It asks about the character instead of the target.
  float _samplingDistance = 0.25f;
};

class IsInHazardous : public ConditionalTask, IsInHazardousFields {
  TreeStatus onUpdate() override {
    const SceneObject* tested = _isEvaluatingSelf ? &object() : Target.get().get();
    return successIf(tested && object().find<NavAgent>() &&
                     NavMeshUtils::IsPositionInNavMeshArea(tested->transform().position(),
                                                           NavMeshAreas::kHazardous, _samplingDistance));
  }
};

struct IsLineOfSightFreeOfPropsFields {
  SharedFloat LineOfSightDistance;
  std::uint32_t _layerMask = ShiftedLayerIds::Props;
  bool _useHeightOverride = false;  // Otherwise it looks at the height from which the character shoots.
  float _heightOverride = 1;
  bool _isForward = true;  // Otherwise it looks behind the character.
};

class IsLineOfSightFreeOfProps : public CharacterConditional, IsLineOfSightFreeOfPropsFields {
  TreeStatus onUpdate() override {
    const float height =
        _useHeightOverride ? _heightOverride : GetAbilityBehaviour().GetProjectileOrigin().position().y;
    const Vec3 direction = _isForward ? transform().forward() : -transform().forward();
    return successIf(!Physics::castNearest({MathUtils::WithY(GetPosition(), height), direction},
                                           LineOfSightDistance.get(), _layerMask));
  }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::AreAnyAlliesNearby, engine::ActionTask,
                               Tessarin::AreAnyAlliesNearbyFields>;
template struct reflect::Class<Tessarin::IsAnyReachableTargetOnScreen, engine::ConditionalTask,
                               Tessarin::IsAnyReachableTargetOnScreenFields>;
template struct reflect::Class<Tessarin::IsOnScreen, engine::ConditionalTask, Tessarin::IsOnScreenFields>;
template struct reflect::Class<Tessarin::IsInHazardous, engine::ConditionalTask,
                               Tessarin::IsInHazardousFields>;
template struct reflect::Class<Tessarin::IsLineOfSightFreeOfProps, engine::ConditionalTask,
                               Tessarin::IsLineOfSightFreeOfPropsFields>;
