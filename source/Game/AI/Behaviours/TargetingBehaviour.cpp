/*
 * Keeps one target and everything that depends on it in step: the validity listener, the targeter
 * entry, the orientation, the markers and the change event. Every change of target goes through
 * SetTarget(Target*), which unbinds the old target, stores the new one and binds it. The searches
 * share _rigidbodyHits, so each new search overwrites the previous results, and they pass the same
 * two ignore lists to the physics queries as the line of sight test does.
 */
#include "Game/AI/Behaviours/TargetingBehaviour.h"

#include "Game/AI/Behaviours/OrientationBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/FactionUtils.h"
#include "Game/Combat/Target.h"
#include "Game/Presentation/Widgets/TargetWidgets.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/physics/Physics.h"

template struct reflect::Class<Tessarin::TargetingBehaviour, engine::Component,
                               Tessarin::TargetingBehaviourFields>;

namespace Tessarin {
namespace {

template <class T>
bool AddToSet(std::vector<Ref<T>>& set, const Ref<T>& element) {
  if (!element || std::ranges::find(set, element) != set.end()) return false;
  set.push_back(element);
  return true;
}

// Distances and lines of sight are measured from here, so each kind of area needs an Origin
// member.
Vec3 GetOriginOf(const SearchArea::Any& area) {
  return std::visit([](const auto& each) { return each.Origin; }, area);
}

// Visitor that maps each kind of area to its query. A new alternative in SearchArea::Any needs an
// overload here, or std::visit won't compile.
struct AreaSearch {
  std::uint32_t LayerMask;
  TargetingLists Lists;

  void operator()(const SearchArea::FieldOfView& view) const {
    TargetingUtils::FieldOfView(view.Origin, view.Direction, view.MaxDegreeAngle, view.Distance, LayerMask,
                                view.DistancePercentageByAngle, Lists);
  }
  void operator()(const SearchArea::Shell& shell) const {
    TargetingUtils::OverlapSphericalShell(shell.Origin, shell.InnerRadius, shell.OuterRadius, LayerMask,
                                          Lists);
  }
  void operator()(const SearchArea::Sphere& sphere) const {
    TargetingUtils::OverlapSphere(sphere.Origin, sphere.Radius, LayerMask, Lists);
  }
  void operator()(const SearchArea::CameraView& view) const {
    // Without a camera nothing is added, and the search ends with an empty result.
    if (view.Camera)
      std::visit(
          [&](const auto& margins) { TargetingUtils::CameraView(*view.Camera, LayerMask, margins, Lists); },
          view.Margins);
  }
};

}  // namespace

void TargetingBehaviour::validate() { LinkRequired(*this, _characterBase, "_characterBase"); }

void TargetingBehaviour::onEnabled() {
  UpdateMarkers();
  BindTarget();
}

// ---- The target

void TargetingBehaviour::SetTarget(Target* target) {
  // A lock only blocks new targets; clearing passes even then. Clearing tests _isAiming instead of
  // _target, because the reference to a destroyed target already reads as null, while the
  // orientation, the markers and the listeners of OnTargetChanged still have to be updated.
  if (target ? IsLocked() || _target == target || !target->IsValid() || &target->object() == &object()
             : !_isAiming)
    return;

  // This has to come before the exchange, since it works on _target.
  UnbindTarget();
  _previousTarget = std::exchange(_target, target);
  _isAiming = target;
  if (IsControllingOrientation) FaceTarget();
  if (!target && _characterBase->IsAlerted()) _characterBase->SetIsAlerted(false);
  BindTarget();
  UpdateMarkers();
  // Raised last, so that handlers find the new target bound and the markers moved.
  OnTargetChanged(*_characterBase, target);
}

void TargetingBehaviour::SetTarget(Transform* targetedTransform, TargetAcquisitionType type) {
  if (!targetedTransform) return ClearTarget();
  SetTarget(&GameObjectExtensions::GetOrAddComponent<Target>(targetedTransform->object()));
  // Written after the change event, so handlers of OnTargetChanged still read the earlier type.
  _targetAcquisitionType = type;
}

void TargetingBehaviour::ClearTarget() {
  SetTarget(nullptr);
  _targetAcquisitionType = TargetAcquisitionType::None;
}

void TargetingBehaviour::BindTarget() {
  if (!_target) return;
  // A target that was set while the behaviour was disabled is bound again by onEnabled. Removing
  // first prevents a second listener.
  _target->OnValidityChanged.remove(this);
  _target->OnValidityChanged.add(this, &TargetingBehaviour::HandleTargetValidityChanged);
  _target->AddTargeter(*this);
}

void TargetingBehaviour::UnbindTarget() {
  if (!_target) return;
  _target->OnValidityChanged.remove(this);
  _target->RemoveTargeter(*this);
}

void TargetingBehaviour::HandleTargetValidityChanged(bool isValid) {
  // Clearing works on a locked behaviour too, so a lock can't hold on to a target that has become
  // invalid.
  if (!isValid) ClearTarget();
}

void TargetingBehaviour::FaceTarget() {
  OrientationBehaviour* orientation = _characterBase->GetOrientationBehaviour().get();
  if (!orientation) return;
  // Without a target the character goes back to facing where its movement inputs point.
  orientation->SetLookAtMode(_target ? LookAtMode::Transform : LookAtMode::MovementInputs);
  if (_target) orientation->SetLookAtTransform(&_target->transform());
}

void TargetingBehaviour::UpdateMarkers() {
  Transform* own = _target ? &_target->transform() : nullptr;
  // A target without anchors is marked at its own transform. Without a target both markers receive
  // null.
  const IWidgetsAnchors* anchors = _target ? _target->object().find<IWidgetsAnchors>() : nullptr;
  if (_underfootWidget) _underfootWidget->SetTarget(anchors ? anchors->GetUnderfootAnchor() : own);
  if (_overheadWidget) _overheadWidget->SetTarget(anchors ? anchors->GetOverheadAnchor() : own);
}

// ---- Searches

std::span<const Ref<Body>> TargetingBehaviour::FindRigidbodies(const SearchArea::Any& area,
                                                               std::uint32_t layerMask) {
  _rigidbodyHits.clear();
  std::visit(AreaSearch{layerMask,
                        {.RigidbodyHits = &_rigidbodyHits,
                         .CollidersToIgnore = _ignoredColliders,
                         .RigidbodiesToIgnore = _ignoredRigidbodies}},
             area);
  return _rigidbodyHits;
}

Body* TargetingBehaviour::GetClosestRigidbody(const SearchArea::Any& area, std::uint32_t layerMask) {
  return TargetingUtils::GetClosestToPosition(FindRigidbodies(area, layerMask), GetOriginOf(area));
}

Body* TargetingBehaviour::GetClosestRigidbodyInLineOfSight(const SearchArea::Any& area,
                                                           std::uint32_t layerMask) {
  FindRigidbodies(area, layerMask);
  return GetClosestRigidbodyInLineOfSight(GetOriginOf(area));
}

Body* TargetingBehaviour::GetClosestRigidbodyInLineOfSight(Vec3 origin) {
  // Bodies can be destroyed between the search and this call, and the sort and the sight test need
  // existing ones.
  std::erase(_rigidbodyHits, nullptr);
  TargetingUtils::SortByClosestToPosition(std::span(_rigidbodyHits), origin);
  const auto firstInSight = std::ranges::find_if(
      _rigidbodyHits, [&](const Ref<Body>& hit) { return IsTargetInLineOfSight(origin, hit->transform()); });
  // Only the hidden bodies in front of the first visible one are removed; those behind it have not
  // been tested. If A is hidden, B visible and C hidden, in order of distance, B and C remain and
  // B is returned. If none is visible, the list becomes empty and the result is null.
  _rigidbodyHits.erase(_rigidbodyHits.begin(), firstInSight);
  return _rigidbodyHits.empty() ? nullptr : _rigidbodyHits.front().get();
}

void TargetingBehaviour::TargetClosestEnemy(const SearchArea::Any& area, bool useLineOfSight) {
  const std::uint32_t enemies = FactionUtils::GetLayerMask(_characterBase->GetEnemyFactions());
  // If the closest enemy is already the target, SetTarget changes nothing, but the acquisition
  // type still becomes Natural.
  if (Body* body = useLineOfSight ? GetClosestRigidbodyInLineOfSight(area, enemies)
                                  : GetClosestRigidbody(area, enemies))
    SetTarget(&body->transform(), TargetAcquisitionType::Natural);
}

bool TargetingBehaviour::IsTargetInLineOfSight(Vec3 lineOfSightOrigin, Transform& targetTransform) {
  const Target& target = GameObjectExtensions::GetOrAddComponent<Target>(targetTransform.object());
  // The target's own body must not block the ray to its centre of mass. It is ignored just for
  // this ray, unless it was in the list before.
  const bool isIgnoredForThisRay = AddRigidbodyToIgnore(target.GetRigidbody());
  const TargetingResult result = TargetingUtils::Raycast(
      lineOfSightOrigin, target.GetWorldCenterOfMass(), _lineOfSightMask,
      {.CollidersToIgnore = _ignoredColliders, .RigidbodiesToIgnore = _ignoredRigidbodies});
  // The body was appended last, so this removes exactly that entry and leaves one that a caller
  // had added.
  if (isIgnoredForThisRay) _ignoredRigidbodies.pop_back();
  return !result.HasHit();
}

bool TargetingBehaviour::AddRigidbodyToIgnore(const Ref<Body>& rigidbody) {
  return AddToSet(_ignoredRigidbodies, rigidbody);
}
bool TargetingBehaviour::RemoveRigidbodyToIgnore(const Ref<Body>& rigidbody) {
  // The copy matters if the argument refers to an element of this list, as erasing shifts the
  // elements while they are still being compared.
  return std::erase(_ignoredRigidbodies, Ref(rigidbody)) > 0;
}
bool TargetingBehaviour::AddColliderToIgnore(const Ref<Collider>& collider) {
  return AddToSet(_ignoredColliders, collider);
}
bool TargetingBehaviour::RemoveColliderToIgnore(const Ref<Collider>& collider) {
  return std::erase(_ignoredColliders, Ref(collider)) > 0;
}
// A character without a body adds nothing, since AddToSet rejects null. ClearRigidBodiesToIgnore
// also drops the own body, and calling this puts it back.
void TargetingBehaviour::IgnoreOwnRigidBody() { AddRigidbodyToIgnore(object().find<Body>()); }

}  // namespace Tessarin
