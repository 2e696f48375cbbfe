/*
 * Places, turns and scales a warning area between a start and an end. Both ShowForeshadow()
 * overloads store the transforms and their first positions, then SetupForeshadow() applies the
 * configuration, and onUpdate() repeats SetPosition() while the visual is active. Each placement
 * gets its length from GetLength(), which a collider in the way can shorten. Hiding goes through
 * the visual, and the object returns to its pool when the visual reports that it is done. So one
 * object can serve many attacks, told apart by a counter.
 */
#include "Game/Presentation/Widgets/AttackForeshadow.h"

#include "Game/Presentation/Widgets/ForeshadowVisual.h"
#include "Utilities/Pooling/Poolable.h"
#include "Utilities/Scene/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/rendering/Renderer.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::AttackForeshadow, engine::Component,
                               Tessarin::AttackForeshadowFields>;

namespace Tessarin {
namespace {

std::uint32_t GetCollisionLayerMask(const AttackForeshadowConfiguration& config) {
  return (config.CollideWithDefault ? ShiftedLayerIds::Props : 0) |
         (config.CollideWithPlayerCharacters ? ShiftedLayerIds::PlayerCharacters : 0) |
         (config.CollideWithMobs ? ShiftedLayerIds::Mob : 0);
}

}  // namespace

ShownForeshadow::ShownForeshadow(AttackForeshadow& foreshadow, int showing)
    : _foreshadow(&foreshadow), _showing(showing) {}

void ShownForeshadow::Hide() const {
  // Every setup raises the counter. A handle from the first use holds 1, and once the object is
  // shown again the counter is 2, so the old handle no longer hides it.
  if (_foreshadow && _foreshadow->_showings == _showing) _foreshadow->Hide();
}

void AttackForeshadow::onCreated() { _visual->OnHideComplete.add(this, &AttackForeshadow::ReturnToPool); }

void AttackForeshadow::ReturnToPool() { ReturnToPoolOrDestroy(object()); }

ShownForeshadow AttackForeshadow::ShowForeshadow(Ref<Transform> startTransform, Ref<Transform> endTransform,
                                                 Ref<const AttackForeshadowConfiguration> config,
                                                 float duration, float length) {
  _configuration = std::move(config);
  _startTransform = std::move(startTransform);
  _endTransform = std::move(endTransform);
  if (_startTransform) _initialStartPosition = _startTransform->position();
  if (_endTransform) _initialEndPosition = _endTransform->position();
  return SetupForeshadow(duration, length);
}

ShownForeshadow AttackForeshadow::ShowForeshadow(Ref<Transform> startTransform,
                                                 Ref<Transform> targetTransform, Vec3 direction,
                                                 Ref<const AttackForeshadowConfiguration> config,
                                                 float duration, float length) {
  _configuration = std::move(config);
  _startTransform = std::move(startTransform);
  _endTransform = std::move(targetTransform);
  if (_startTransform) _initialStartPosition = _startTransform->position();
  const bool reachesTarget = _endTransform && !_configuration->ShouldUseProjectileRange;
  const float distance =
      reachesTarget ? distanceBetween(_initialStartPosition, _endTransform->position()) : length;
  // Counts when there is no target or the configuration keeps the end position. Otherwise
  // SetPosition() follows the target itself.
  _initialEndPosition = _initialStartPosition + direction.normalized() * distance;
  return SetupForeshadow(duration, length);
}

ShownForeshadow AttackForeshadow::SetupForeshadow(float duration, float length) {
  _length = _configuration->ShouldUseProjectileRange ? length : _configuration->Length;
  _timer = duration == kUntimed ? std::nullopt : std::optional(duration);
  _collisionLayerMask = GetCollisionLayerMask(*_configuration);

  if (_meshFilter) _meshFilter->mesh = _configuration->Mesh;
  _visual->TakeLookFrom(*_configuration);
  _visual->transform().setLocalRotation(Quaternion::fromEuler(_configuration->AccomodatingRotation));
  _visual->object().setActive(true);
  // Placing it now, and not only in the next onUpdate(), keeps a reused object from appearing
  // where its last attack was.
  SetPosition();
  return {*this, ++_showings};
}

void AttackForeshadow::onUpdate() {
  if (!_startTransform) return Hide();
  if (!_visual->object().active()) return;
  // The timer is checked before it is reduced. With 0.5 seconds and frames of 0.25 seconds, two
  // updates bring it to 0 and the third hides it.
  if (_timer && *_timer <= 0) return Hide();
  SetPosition();
  if (_timer) *_timer -= Loop::delta();
}

void AttackForeshadow::Hide() {
  if (_visual->object().active()) _visual->HideForeshadow();
}

void AttackForeshadow::Follow() {
  // Changes only the scale, measured along the foreshadow's own forward, and lasts until the next
  // SetPosition().
  if (_startTransform) SetScale(GetLength(_startTransform->position(), transform().forward()));
}

void AttackForeshadow::SetPosition() {
  using CenterPosition = AttackForeshadowConfiguration::CenterPosition;
  const AttackForeshadowConfiguration& config = *_configuration;
  // Each end follows its transform, but falls back to the position stored at the time of showing
  // if the configuration asks for that or the transform is gone.
  const Vec3 start =
      _startTransform && !config.ShouldUseStartPosition ? _startTransform->position() : _initialStartPosition;
  const Vec3 end =
      _endTransform && !config.ShouldUseEndPosition ? _endTransform->position() : _initialEndPosition;

  Vec3 facing = end - start;
  if (config.CenterLocation == CenterPosition::End) {
    CenterAt(end);
    facing = _endTransform && !config.ShouldBeRotatedTowardTarget ? _endTransform->forward() : start - end;
  } else if (config.CenterLocation == CenterPosition::Start) {
    CenterAt(start);
    if (_startTransform && !config.ShouldBeRotatedTowardTarget) facing = _startTransform->forward();
  } else {
    PlaceBetween(start, end);
  }
  // Without the height difference, the area stays level when one end is higher than the other.
  transform().setRotation(Quaternion::lookAlong({facing.x, 0, facing.z}));
}

void AttackForeshadow::CenterAt(Vec3 point) {
  const Vec3 forward = _startTransform ? _startTransform->forward() : Vec3::forward;
  const float length = GetLength(point, forward);
  const Vec3 offset = _configuration->IsOffsetByStartTransform ? forward * (length / 2) : Vec3{};
  Place({point.x + offset.x, point.y, point.z + offset.z}, length);
}

void AttackForeshadow::PlaceBetween(Vec3 start, Vec3 end) {
  const float length = GetLength(start, end - start);
  // Half of the length counts, not half of the distance: with 10 between the points and a length
  // of 4, it lies 2 from the start.
  Place(start + (end - start).normalized() * (length / 2), length);
}

void AttackForeshadow::Place(Vec3 position, float length) {
  if (_configuration->ShouldUseTransformYValue) position.y = _configuration->TransformYValue;
  transform().setPosition(position);
  SetScale(length);
}

void AttackForeshadow::SetScale(float length) {
  const AttackForeshadowConfiguration& config = *_configuration;
  transform().setLocalScale({config.XScaleFactor * (config.ScaleXByDistance ? length : 1),
                             config.YScaleFactor * (config.ScaleYByDistance ? length : 1),
                             config.ZScaleFactor * (config.ScaleZByDistance ? length : 1)});
}

// At an obstacle, the foreshadow ends at the obstacle's position, not where the ray hits its surface.
float AttackForeshadow::GetLength(Vec3 origin, Vec3 direction) const {
  // Only this fallback uses the size of `direction`, so a caller that wants the distance to the
  // end must not normalise it. The ray needs just the direction.
  const float length = _length == 0 ? direction.length() : _length;
  if (_collisionLayerMask == 0) return length;
  const auto hit = Physics::castNearest({origin, direction.normalized()}, length, _collisionLayerMask);
  // The collider's position can lie beyond the point that was hit, even beyond the length. With a
  // length of 5 and a collider at 6, the result stays 5.
  return hit ? std::min(length, distanceBetween(origin, hit->collider->transform().position())) : length;
}

}  // namespace Tessarin
