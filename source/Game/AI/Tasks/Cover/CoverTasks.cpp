// Tasks by which a character occupies an area behind a cover, walks there, and releases it again.
#include "Game/AI/Tasks/Cover/DistanceChoice.h"
#include "Game/AI/Tasks/Cover/MoveToLandmark.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/LandmarksController.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "engine/maths/Random.h"
#include "engine/physics/Physics.h"

namespace Tessarin {

// Random chooses covers at the end of the room's list more often.
enum class CoverSelectionStrategy { Closest, Farthest, Random };

enum class CoverAreaSelectionStrategy {
  Default,          // The best of the cover's free areas.
  OptimalAreaOnly,  // Its best area, or none when that is taken.
  HeavyShield       // Only the places behind shields, which the other two leave alone.
};

namespace {

bool IsBehindTarget(const Cover& cover, Vec3 position, const SceneObject* target) {
  if (!target) return false;
  const Vec3 targetPosition = target->transform().position();
  return !TargetingUtils::IsPositionInFrontOfTarget(targetPosition - position, cover.transform().position(),
                                                    targetPosition);
}

// Returns the area farthest from the target, as the cover is between them.
CoverArea* GetSafestArea(const Cover& cover, Vec3 position, const SceneObject* target,
                         LandmarkAreaFilter filter = {}) {
  return dynamic_cast<CoverArea*>(target
                                      ? cover.GetFarthestAreaFromPoint(target->transform().position(), filter)
                                      : cover.GetClosestAreaFromPoint(position, filter));
}

// Releases the old area. If the character only forgot it, it would stay occupied for the rest of the mission.
void ExchangeCoverArea(AICharacter& character, CoverArea* area) {
  if (const Ref<CoverArea>& old = character.GetCurrentCoverArea(); old && old != area) old->Leave();
  character.SetCurrentCoverArea(area);
}

}  // namespace

struct OccupyCoverFields {
  SharedObject SharedTarget;        // From whom it takes cover.
  float _coverDetectionRange = 0;   // On the ground.
  SharedFloat CoverDetectionRange;  // Takes its place with _useSelectionRanges, when it is above 0.
  CoverSelectionStrategy _coverSelection = CoverSelectionStrategy::Farthest;
  CoverAreaSelectionStrategy _coverAreaSelection = CoverAreaSelectionStrategy::Default;
  CoverHeightPreference _coverHeightPreference = CoverHeightPreference::Any;
  bool _ignoreCoverOutsideOfScreen = true;
  bool _ignoreCoverBehindTarget = true;
  bool _ignorePreviousCover = true;  // The current one, too.
  bool _ignorePreviousCoverArea = true;
  bool _resetCoverIfNotFound = false;  // Otherwise a character that finds nothing loses only its area.

  // The cover's distance must also lie within these ranges, or within those of the selected ability.
  bool _useSelectionRanges = false;
  SharedFloat MinSelectionRange, MaxSelectionRange;
  bool _useAttackRange = false;
  bool _ignoreMinRange = true, _ignoreMaxRange = false;
};

// Occupies a free area of a cover, and fails if there is none. MoveToCover walks there.
class OccupyCover : public CharacterAction, OccupyCoverFields {
  void onStart() override {
    Cover* cover = SelectCover();
    CoverArea* area = cover ? SelectArea(*cover) : nullptr;
    if (area && area->IsOccupied()) area = nullptr;
    if (area) area->Occupy();
    if (area || _resetCoverIfNotFound) GetCharacter().SetCurrentCover(area ? cover : nullptr);
    ExchangeCoverArea(GetCharacter(), area);
  }
  TreeStatus onUpdate() override { return successIf(bool(GetCharacter().GetCurrentCoverArea())); }
  void onEnd() override { GetMovement().StopMovement(); }

  Cover* SelectCover() {
    const LandmarksController* landmarks = GetCharacter().GetCharactersController()->GetLandmarksController();
    if (!landmarks) return nullptr;
    DistanceChoice<Cover> byDistance(_coverSelection == CoverSelectionStrategy::Closest);
    Cover* byChance = nullptr;
    for (const Ref<Cover>& cover : landmarks->GetCovers()) {
      if (!cover || !IsWanted(*cover) || !IsWellPlaced(*cover) || !CanEnter(*cover)) continue;
      if (_coverSelection != CoverSelectionStrategy::Random)
        byDistance.Offer(*cover, (cover->transform().position() - GetPosition()).squaredLength());
      else if (!byChance || Random::global().fraction() > 0.5)
        byChance = cover.get();
    }
    return byChance ? byChance : byDistance.GetChosen();
  }

  bool IsWanted(const Cover& cover) const {
    return cover.ContainsHeavyShieldArea() ==
               (_coverAreaSelection == CoverAreaSelectionStrategy::HeavyShield) &&
           Cover::IsPreferredCoverHeight(_coverHeightPreference, cover) &&
           !(_ignorePreviousCover && GetCharacter().WasPreviouslyInCover(&cover));
  }

  bool IsWellPlaced(const Cover& cover) const {
    const Vec3 position = cover.transform().position();
    const float radius = _useSelectionRanges && CoverDetectionRange.get() > 0 ? CoverDetectionRange.get()
                                                                              : _coverDetectionRange;
    if (GetGroundWayTo(position).length() > radius) return false;
    if (_ignoreCoverOutsideOfScreen && !IsShown(position)) return false;
    if (_useSelectionRanges && !IsInSelectionRange(GetDistanceTo(position))) return false;
    return !(_ignoreCoverBehindTarget && IsBehindTarget(cover, GetPosition(), SharedTarget.get().get()));
  }

  bool IsShown(Vec3 position) const {
    const Ref<Camera>& camera = GetCharacter().GetMainCamera();
    return camera && CameraUtils::IsPositionWithinVisibleBounds(*camera, position, 0, 1, 0, 1);
  }

  bool IsInSelectionRange(float distance) const {
    const ActionModeAbilityData* ability =
        _useAttackRange ? GetCharacter().GetCurrentAbilityData().get() : nullptr;
    const float minimum = ability ? ability->MinimumAttackRange : MinSelectionRange.get();
    const float maximum = ability ? ability->MaximumAttackRange : MaxSelectionRange.get();
    return (_ignoreMaxRange || distance <= maximum) && (_ignoreMinRange || distance >= minimum);
  }

  // A path that only leads towards the cover will do.
  bool CanEnter(const Cover& cover) {
    const LandmarkArea* area = cover.GetFirstAvailableCoverArea();
    return area && GetAgent().findPath(area->transform().position(), _validationPath);
  }

  CoverArea* SelectArea(const Cover& cover) const {
    if (CoverArea* priority = cover.GetPriorityCoverArea()) return priority;
    if (_coverAreaSelection == CoverAreaSelectionStrategy::HeavyShield)
      return cover.GetHeavyShieldCoverArea();
    return GetSafestArea(
        cover, GetPosition(), SharedTarget.get().get(),
        {.IgnoreOccupiedAreas = _coverAreaSelection == CoverAreaSelectionStrategy::OptimalAreaOnly,
         .PreviousArea = _ignorePreviousCoverArea ? GetCharacter().GetPreviousCoverArea().get() : nullptr});
  }

  NavPath _validationPath;
};

class MoveToCover : public MoveToLandmark {
  void onStart() override {
    _area = GetCharacter().GetCurrentCoverArea();
    MoveToLandmark::onStart();
  }
};

struct MoveInCoverSequenceFields {
  SharedFloat CoverDetectionRange;  // For each hop.
  bool _useAttackRange = false;     // The selected ability's range takes its place, if there is one.
  int _sequenceCount = 2;           // The covers to visit.
  CoverSelectionStrategy _coverSelection = CoverSelectionStrategy::Farthest;  // Here Random means Farthest.
  CoverAreaSelectionStrategy _coverAreaSelection =
      CoverAreaSelectionStrategy::Default;  // It has no effect here.
  CoverHeightPreference _coverHeightPreference = CoverHeightPreference::Any;
  bool _ignoreCoverBehindTarget = true;
  bool _isSequenceForwardOnly = true;  // No hop turns back.
  float _minDistanceToWaypoint = 0.25f;
};

// Runs from cover to cover and keeps the last area. Each run is at least as long as the one before. Fails if
// there is no next cover. Ignores the acceleration curve.
class MoveInCoverSequence : public MovementTask, MoveInCoverSequenceFields {
  void onStart() override {
    Move::onStart();
    _previousCovers.clear();
    _distanceToPreviousCover = 0;
    BeginHop();
  }

  TreeStatus onUpdate() override {
    if (!_claimedArea) return TreeStatus::Failure;
    if (!IsWithin(_minDistanceToWaypoint, _claimedArea->transform().position())) return TreeStatus::Running;
    if (std::ssize(_previousCovers) >= _sequenceCount - 1) {
      ExchangeCoverArea(GetCharacter(), std::exchange(_claimedArea, nullptr).get());
      return TreeStatus::Success;
    }
    ReleaseClaim();
    _previousCovers.push_back(_currentCover);
    return BeginHop() ? TreeStatus::Running : TreeStatus::Failure;
  }

  void onEnd() override {
    Move::onEnd();
    ReleaseClaim();
  }

  void ReleaseClaim() {
    if (const Ref<CoverArea> area = std::exchange(_claimedArea, nullptr)) area->Leave();
  }

  bool BeginHop() {
    _currentCover = SelectCover();
    if (!_currentCover) return false;
    CoverArea* priority = _currentCover->GetPriorityCoverArea();
    _claimedArea = priority ? priority : GetSafestArea(*_currentCover, GetPosition(), Target.get().get());
    if (!_claimedArea) return false;
    _claimedArea->Occupy();
    _distanceToPreviousCover = GetGroundWayTo(_currentCover->transform().position()).length();
    _lastStartPosition = GetPosition();
    MoveTo(_claimedArea->transform().position());
    return true;
  }

  Cover* SelectCover() const {
    if (!IsTargetedCharacterValid()) return nullptr;
    const AbilityDataPtr& ability = GetCharacter().GetCurrentAbilityData();
    const float radius = _useAttackRange && ability ? ability->MaximumAttackRange : CoverDetectionRange.get();
    constexpr std::size_t kMaxCoverCount = 16;
    std::array<Collider*, kMaxCoverCount> colliders{};
    const std::size_t count =
        Physics::overlapSphere(GetPosition(), radius, ShiftedLayerIds::Cover, colliders);

    DistanceChoice<Cover> choice(_coverSelection == CoverSelectionStrategy::Closest);
    for (const Collider* collider : std::span(colliders).first(count))
      if (auto* cover = collider->object().findAbove<Cover>(); cover && IsGoodHop(*cover))
        choice.Offer(*cover, (cover->transform().position() - GetPosition()).squaredLength());
    return choice.GetChosen();
  }

  bool IsGoodHop(const Cover& cover) const {
    if (std::ranges::count(_previousCovers, &cover, &Ref<Cover>::get) > 0) return false;
    if (!Cover::IsPreferredCoverHeight(_coverHeightPreference, cover)) return false;
    const Vec3 hop = GetGroundWayTo(cover.transform().position());
    if (hop.length() < _distanceToPreviousCover) return false;
    if (_ignoreCoverBehindTarget && IsBehindTarget(cover, GetPosition(), Target.get().get())) return false;
    if (_isSequenceForwardOnly && !_previousCovers.empty() &&
        dot(GetPosition() - _lastStartPosition, hop) < 0)
      return false;
    const LandmarkArea* area = cover.GetFirstAvailableCoverArea();
    return area && NavMeshUtils::CanReach(GetAgent(), area->transform().position());
  }

  std::vector<Ref<Cover>> _previousCovers;  // Those that this run has left behind.
  Ref<Cover> _currentCover;
  Ref<CoverArea> _claimedArea;  // The task holds it until the last hop hands it to the character.
  Vec3 _lastStartPosition;
  float _distanceToPreviousCover = 0;
};

struct LeaveCoverFields {
  bool _resetPreviousCoverArea = false;  // The character may then take the same area again.
};

// Releases the area. The character remembers the cover, and doesn't move.
class LeaveCover : public CharacterAction, LeaveCoverFields {
  void onStart() override {
    if (!GetCharacter().GetCurrentCoverArea()) return;
    ExchangeCoverArea(GetCharacter(), nullptr);
    if (_resetPreviousCoverArea) GetCharacter().ResetPreviousCoverArea();
  }
};

// Succeeds if the character has occupied an area, even if it has not arrived there.
class IsCovered : public CharacterConditional {
  TreeStatus onUpdate() override { return successIf(bool(GetCharacter().GetCurrentCoverArea())); }
};

class IsCoveredBehindShield : public CharacterConditional {
  TreeStatus onUpdate() override {
    const Ref<CoverArea>& area = GetCharacter().GetCurrentCoverArea();
    return successIf(area && area->IsHeavyShield());
  }
};

struct IsWithinCoverAreaFields {
  float _minRange = 0, _maxRange = 0;
  // Detect replaces the maximum by the character's range, Attack both by those of the ability that was selected last.
  bool _useTargetingRange = false;
  TargetingRange _targetingRange = TargetingRange::Detect;
  bool _ignoreMinRange = true, _ignoreMaxRange = false;
};

// Checks the distance between the character and its occupied area, on the ground. Both ends of the range are
// included.
class IsWithinCoverArea : public CharacterConditional, IsWithinCoverAreaFields {
  void onAwake() override { _range = {_minRange, _maxRange}; }
  TreeStatus onUpdate() override {
    const Ref<CoverArea>& area = GetCharacter().GetCurrentCoverArea();
    if (!area) return TreeStatus::Failure;
    if (_useTargetingRange) _range = GetCharacter().GetRange(_targetingRange, _range);
    const float distance = GetGroundWayTo(area->transform().position()).length();
    return successIf((_ignoreMinRange || distance >= _range.Minimum) &&
                     (_ignoreMaxRange || distance <= _range.Maximum));
  }

  AICharacter::Range _range;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::OccupyCover, engine::ActionTask, Tessarin::OccupyCoverFields>;
template struct reflect::Class<Tessarin::MoveToCover, Tessarin::MoveToLandmark>;
template struct reflect::Class<Tessarin::MoveInCoverSequence, Tessarin::Move,
                               Tessarin::MoveInCoverSequenceFields>;
template struct reflect::Class<Tessarin::LeaveCover, engine::ActionTask, Tessarin::LeaveCoverFields>;
template struct reflect::Class<Tessarin::IsCovered, engine::ConditionalTask>;
template struct reflect::Class<Tessarin::IsCoveredBehindShield, engine::ConditionalTask>;
template struct reflect::Class<Tessarin::IsWithinCoverArea, engine::ConditionalTask,
                               Tessarin::IsWithinCoverAreaFields>;
