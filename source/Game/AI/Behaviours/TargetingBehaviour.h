#pragma once
#include "Game/AI/Behaviours/LockableBehaviour.h"
#include "Game/Combat/TargetingUtils.h"
#include "Utilities/Scene/Layers.h"

namespace Tessarin {

class CharacterBase;
class OverheadTarget;
class UnderfootWidget;
class Target;

// How a character came by its target.
enum class TargetAcquisitionType {
  None,
  Natural,   // It found or chose the target itself.
  Attack,    // The target attacked it.
  Broadcast  // An ally or an encounter passed the target on.
};

// The places in which a TargetingBehaviour can search.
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
  // One margin for all sides tests the centres of mass of bodies; four margins test the positions of colliders.
  std::variant<float, OffscreenBufferRatios> Margins;
  Vec3 Origin;  // From where "closest" and the line of sight are measured.
};
using Any = std::variant<FieldOfView, Shell, Sphere, CameraView>;
}  // namespace SearchArea

struct TargetingBehaviourFields {
  std::uint32_t _lineOfSightMask = ShiftedLayerIds::Props;  // The layers that block the view.
  Ref<CharacterBase> _characterBase;                        // When left out, that of the same object.
};

// Holds a character's one target, and answers the questions that choosing one needs; others do the choosing. It
// turns the character towards the target and moves the markers. While it is locked, the target can only be cleared.
class TargetingBehaviour : public LockableBehaviour, TargetingBehaviourFields {
 public:
  Event<CharacterBase&, Target*> OnTargetChanged;  // Null when it was cleared.

  bool IsControllingOrientation = true;
  bool HasTargetedHeroBefore = false;  // Kept for the mission's music.

  const Ref<CharacterBase>& GetCharacterBase() const { return _characterBase; }
  // The markers that it puts under and above its target.
  void SetUnderfootWidget(Ref<UnderfootWidget> widget) { _underfootWidget = std::move(widget); }
  void SetOverheadWidget(Ref<OverheadTarget> widget) { _overheadWidget = std::move(widget); }

  // ---- The target. One that is invalid, or the character's own, is refused without a word.
  bool HasTarget() const { return bool(_target); }
  bool IsTargetLocked() const { return HasTarget() && IsLocked(); }
  const Ref<Target>& GetTarget() const { return _target; }
  const Ref<Target>& GetPreviousTarget() const { return _previousTarget; }
  TargetAcquisitionType GetTargetAcquisitionType() const { return _targetAcquisitionType; }
  void SetTargetAcquisitionType(TargetAcquisitionType type) { _targetAcquisitionType = type; }

  void SetTarget(Target* target);
  // An object without a Target gets one. The type is stored even when the target is refused. Null clears.
  void SetTarget(Transform* targetedTransform, TargetAcquisitionType type);
  void ClearTarget();

  // ---- Searches. The hits are valid until the next search.
  std::span<const Ref<Body>> FindRigidbodies(const SearchArea::Any& area, std::uint32_t layerMask);
  Body* GetClosestRigidbody(const SearchArea::Any& area, std::uint32_t layerMask);
  Body* GetClosestRigidbodyInLineOfSight(const SearchArea::Any& area, std::uint32_t layerMask);
  // Among the hits of the last search, of which it drops those that it finds hidden.
  Body* GetClosestRigidbodyInLineOfSight(Vec3 origin);
  bool IsTargetInLineOfSight(Vec3 lineOfSightOrigin, Transform& targetTransform);
  // Keeps the present target when it finds nobody.
  void TargetClosestEnemy(const SearchArea::Any& area, bool useLineOfSight);

  // ---- What neither searches nor lines of sight meet. The character's own body is ignored from the start.
  std::span<const Ref<Collider>> GetIgnoredColliders() const { return _ignoredColliders; }
  std::span<const Ref<Body>> GetIgnoredRigidbodies() const { return _ignoredRigidbodies; }
  bool AddRigidbodyToIgnore(const Ref<Body>& rigidbody);     // False when it was ignored already.
  bool RemoveRigidbodyToIgnore(const Ref<Body>& rigidbody);  // False when it wasn't ignored.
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
  bool _isAiming = false;  // Stays true when the target is destroyed, until it has been cleared.
  TargetAcquisitionType _targetAcquisitionType = TargetAcquisitionType::None;
  std::vector<Ref<Collider>> _ignoredColliders;
  std::vector<Ref<Body>> _ignoredRigidbodies, _rigidbodyHits;
};

}  // namespace Tessarin
