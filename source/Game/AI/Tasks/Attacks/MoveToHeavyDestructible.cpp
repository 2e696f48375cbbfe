/*
 * Chooses a standing place beside a heavy destructible once per run, then walks there until the
 * character has arrived or the object no longer counts as unbroken. onStart passes the colliders
 * it finds to Consider, which keeps the best place so far in _destination and its object in
 * _heavyDestructible. onUpdate only reads these two, so the choice isn't made again on the way.
 */
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/AI/Tasks/Move.h"
#include "Game/Missions/Interactive/HittableInteractiveObject.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "engine/physics/Physics.h"

namespace Tessarin {

struct MoveToHeavyDestructibleFields {
  SharedBool IsEnraged =
      false;                   // Is set once the character is within _enrageStartDistance of its destination.
  SharedObject EnragedTarget;  // Receives the destructible.
  float _moveEndDistance = 2;
  float _enrageStartDistance = 5;
  float _minSearchRadius = 1;  // The destination lies between this and _maxTravelDistance from the character.
  // Limits the colliders, while _maxTravelDistance limits the places beside them. An object 6 away
  // can thus still offer a side that is 4 away.
  float _maxSearchRadius = 10;
  float _colliderBufferRatio = 0.1f;
  float _maxTravelDistance = 5;
  float _fieldOfView = 60;  // The destination lies within twice so many degrees of straight ahead.
};

// Walks to the nearest heavy destructible on the screen that is not broken yet, so that the character can
// break it. Fails if there is none.
class MoveToHeavyDestructible : public CharacterTask<Move>, MoveToHeavyDestructibleFields {
  void onStart() override {
    Move::onStart();
    _heavyDestructible = nullptr;
    // A place left from the previous run would act as the distance limit in IsBetterDestination,
    // and would keep onUpdate from failing when nothing is found.
    _destination.reset();
    IsEnraged.set(false);

    std::array<Collider*, 16> colliders{};
    const std::size_t count = Physics::overlapSphere(GetPosition(), _maxSearchRadius,
                                                     ShiftedLayerIds::HeavyDestructible, colliders);
    for (const Collider* collider : std::span(colliders).first(count)) Consider(*collider);
    if (!_destination) return;
    EnragedTarget.set(_heavyDestructible);
    SetDestination(*_destination, false);
  }

  TreeStatus onUpdate() override {
    Move::onUpdate();
    if (!_destination) return TreeStatus::Failure;
    // Once the object is null, inactive or heavily hit, there is nothing left to break, so the
    // walk ends as a success however far the character still is.
    if (!IsUnbroken(_heavyDestructible.get())) return TreeStatus::Success;
    const float distance = GetGroundWayTo(*_destination).length();
    // With the defaults, the flag is set at 5 and the task succeeds at 2. Nothing here clears it
    // before the next onStart.
    if (distance <= _enrageStartDistance) IsEnraged.set(true);
    return RunningUntil(distance <= _moveEndDistance);
  }

  static bool IsUnbroken(const SceneObject* destructible) {
    const auto* hittable = destructible ? destructible->find<HittableInteractiveObject>() : nullptr;
    return hittable && destructible->activeSelf() && hittable->GetNumberOfHeavyHits() == 0;
  }

  void Consider(const Collider& collider) {
    // A collider without a body gives null, which IsUnbroken rejects before the object's position
    // is read.
    SceneObject* destructible = collider.body() ? &collider.body()->object() : nullptr;
    if (!IsUnbroken(destructible) ||
        !CameraUtils::IsPositionWithinVisibleBounds(*GetCharacter().GetMainCamera(),
                                                    destructible->transform().position(), 0, 1, 0, 1))
      return;
    // At a ratio of 0.1, a box 2 wide gives places 2.2 to either side of the collider's position.
    // The offsets follow the world's axes, not the object's.
    const Vec3 size = collider.bounds().size() * (1 + _colliderBufferRatio);
    for (const Vec3 offset :
         {Vec3{size.x, 0, 0}, Vec3{-size.x, 0, 0}, Vec3{0, 0, size.z}, Vec3{0, 0, -size.z}}) {
      const Vec3 side = collider.transform().position() + offset;
      if (!IsBetterDestination(side)) continue;
      _heavyDestructible = destructible;
      _destination = side;
    }
  }

  // The upper limit starts at _maxTravelDistance and shrinks to the distance of the best place so
  // far: after one at 4, another at 4.5 is refused. The navigation query comes last, so that it
  // runs only for points that pass the arithmetic.
  bool IsBetterDestination(Vec3 point) const {
    const float distance = GetGroundWayTo(point).length();
    return distance >= _minSearchRadius &&
           distance <= (_destination ? GetGroundWayTo(*_destination).length() : _maxTravelDistance) &&
           angleBetween(point - GetPosition(), transform().forward()) <= 2 * _fieldOfView &&
           NavMeshUtils::CanReach(GetAgent(), point);
  }

  Ref<SceneObject> _heavyDestructible;
  std::optional<Vec3> _destination;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::MoveToHeavyDestructible, Tessarin::Move,
                               Tessarin::MoveToHeavyDestructibleFields>;
