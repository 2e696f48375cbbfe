#pragma once
#include "Game/AI/Behaviours/LockableBehaviour.h"
#include "Game/Combat/TargetingUtils.h"
#include "Utilities/Scene/Layers.h"

namespace Tessarin {

class CharacterBase;
class OverheadTarget;
class UnderfootWidget;
class Target;

// How a character got its target.
enum class TargetAcquisitionType {
  None,
  Natural,   // The character found or chose the target itself.
  Attack,    // The target attacked it.
  Broadcast  // An ally or an encounter passed the target on.
};

// The areas in which a TargetingBehaviour can search.
namespace SearchArea {
struct FieldOfView {
  Vec3 Origin, Direction;
  float MaxDegreeAngle = 180;
  float Distance = 0;
  const Curve* DistancePercentageByAngle = nullptr;
};
struct Shell {
  Vec3 Origin;
  float InnerRadius = 0, OuterRadius = 0;
};
struct Sphere {
  Vec3 Origin;
  float Radius = 0;
};
struct CameraView {
  const engine::Camera* Camera = nullptr;
  // A single margin is applied to the centres of mass of bodies, four margins to the positions of colliders.
  std::variant<float, OffscreenBufferRatios> Margins;
  Vec3 Origin;  // The point from which distances and lines of sight are measured.
};
using Any = std::variant<FieldOfView, Shell, Sphere, CameraView>;
}  // namespace SearchArea

struct TargetingBehaviourFields {
  std::uint32_t _lineOfSightMask = ShiftedLayerIds::Props;  // The layers that block the line of sight.
  Ref<CharacterBase> _characterBase;                        // If null, the one on the same object.
};

// Stores a character's target and offers the searches that are needed to choose one; other classes make the
// choice. It turns the character towards the target, and moves the markers. While it is locked, the target
// can only be cleared.
class TargetingBehaviour : public LockableBehaviour, TargetingBehaviourFields {
 public:
  Event<CharacterBase&, Target*> OnTargetChanged;  // Passes null when the target was cleared.

  bool IsControllingOrientation = true;
  bool HasTargetedHeroBefore = false;  // Used by the mission's music.

  const Ref<CharacterBase>& GetCharacterBase() const { return _characterBase; }
  // The markers below and above the target.
  void SetUnderfootWidget(Ref<UnderfootWidget> widget) { _underfootWidget = std::move(widget); }
  void SetOverheadWidget(Ref<OverheadTarget> widget) { _overheadWidget = std::move(widget); }

  // ---- The target. Invalid targets and the character itself are ignored.
  bool HasTarget() const { return bool(_target); }
  bool IsTargetLocked() const { return HasTarget() && IsLocked(); }
  const Ref<Target>& GetTarget() const { return _target; }
  const Ref<Target>& GetPreviousTarget() const { return _previousTarget; }
  TargetAcquisitionType GetTargetAcquisitionType() const { return _targetAcquisitionType; }
  void SetTargetAcquisitionType(TargetAcquisitionType type) { _targetAcquisitionType = type; }

  void SetTarget(Target* target);
  // If the object has no Target component, it gets one. The type is stored even if the target is ignored.
  // Null clears the target.
  void SetTarget(Transform* targetedTransform, TargetAcquisitionType type);
  void ClearTarget();

  // ---- Searches. The results are valid until the next search.
  std::span<const Ref<Body>> FindRigidbodies(const SearchArea::Any& area, std::uint32_t layerMask);
  Body* GetClosestRigidbody(const SearchArea::Any& area, std::uint32_t layerMask);
  Body* GetClosestRigidbodyInLineOfSight(const SearchArea::Any& area, std::uint32_t layerMask);
  // Searches the results of the last search, and removes those that are hidden from view.
  Body* GetClosestRigidbodyInLineOfSight(Vec3 origin);
  bool IsTargetInLineOfSight(Vec3 lineOfSightOrigin, Transform& targetTransform);
  // Keeps the current target if no enemy is found.
  void TargetClosestEnemy(const SearchArea::Any& area, bool useLineOfSight);

  // ---- Colliders that searches and lines of sight ignore. The character's own body is always one of them.
  std::span<const Ref<Collider>> GetIgnoredColliders() const { return _ignoredColliders; }
  std::span<const Ref<Body>> GetIgnoredRigidbodies() const { return _ignoredRigidbodies; }
  bool AddRigidbodyToIgnore(const Ref<Body>& rigidbody);     // Returns false if it was already ignored.
  bool RemoveRigidbodyToIgnore(const Ref<Body>& rigidbody);  // Returns false if it was not ignored.
  bool AddColliderToIgnore(const Ref<Collider>& collider);
  bool RemoveColliderToIgnore(const Ref<Collider>& collider);
  void ClearCollidersToIgnore() { _ignoredColliders.clear(); }
  void ClearRigidBodiesToIgnore() { _ignoredRigidbodies.clear(); }
  void IgnoreOwnRigidBody();

 protected:
  void validate() override;
  void onCreated() override { IgnoreOwnRigidBody(); }
  void onEnabled() override;
  void onDisabled() override { ClearTarget(); }

 private:
  void BindTarget();
  void UnbindTarget();
  void FaceTarget();
  void UpdateMarkers();
  void HandleTargetValidityChanged(bool isValid);

  Ref<Target> _target, _previousTarget;
  Ref<UnderfootWidget> _underfootWidget;
  Ref<OverheadTarget> _overheadWidget;
  bool _isAiming = false;  // Stays true if the target is destroyed, until it is cleared.
  TargetAcquisitionType _targetAcquisitionType = TargetAcquisitionType::None;
  std::vector<Ref<Collider>> _ignoredColliders;
  std::vector<Ref<Body>> _ignoredRigidbodies, _rigidbodyHits;
};

}  // namespace Tessarin
