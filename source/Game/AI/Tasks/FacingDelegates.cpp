/*
 * Turns a direction on the ground, to the next steering point or to the target, into a rotation
 * for the agent. Differences in height are dropped first, so they do not tilt the result. The
 * delegates change no state when called.
 */
#include "Game/AI/Tasks/FacingDelegates.h"

#include "Game/AI/Behaviours/MovementBehaviour.h"

template struct reflect::Class<Tessarin::FaceForwardDelegate, engine::Asset>;
template struct reflect::Class<Tessarin::FaceTargetDelegate, engine::Asset>;
template struct reflect::Class<Tessarin::SideStepDelegate, engine::Asset, Tessarin::SideStepDelegateFields>;

namespace Tessarin {
namespace {

Vec3 GetFlatWay(const Transform& agent, Vec3 goal) {
  const Vec3 way = goal - agent.position();
  return {way.x, 0, way.z};
}

// A zero way has no direction, for example when the goal is straight above the agent, so the
// present rotation stays.
Quaternion FaceAlongOrKeep(const Transform& agent, Vec3 way) {
  return way == Vec3{} ? agent.rotation() : Quaternion::lookAlong(way);
}

}  // namespace

Quaternion FaceForwardDelegate::ComputeRotation(const Transform& agent, const SceneObject*,
                                                const MovementBehaviour& movementBehaviour) const {
  return FaceAlongOrKeep(agent, GetFlatWay(agent, movementBehaviour.GetSteeringTarget()));
}

Quaternion FaceTargetDelegate::ComputeRotation(const Transform& agent, const SceneObject* target,
                                               const MovementBehaviour&) const {
  return target ? Quaternion::lookAlong(GetFlatWay(agent, target->transform().position())) : agent.rotation();
}

Quaternion SideStepDelegate::ComputeRotation(const Transform& agent, const SceneObject* target,
                                             const MovementBehaviour& movementBehaviour) const {
  const Vec3 way = GetFlatWay(agent, movementBehaviour.GetSteeringTarget());
  if (!target) return FaceAlongOrKeep(agent, way);
  const Vec3 toTarget = GetFlatWay(agent, target->transform().position());
  const float stepAngle = angleBetween(way, toTarget);
  // With the default limits, a path at 90 degrees to the target's direction counts as sideways,
  // and the agent keeps facing the target if it is already within 20 degrees of it. At 45 degrees
  // it faces the path.
  const bool stepsSideways = stepAngle >= _minSideStepDegreeAngle && stepAngle <= _maxSideStepDegreeAngle;
  const bool facesTarget = angleBetween(toTarget, agent.forward()) <= _maxRotationForFacingDegreeAngle;
  return FaceAlongOrKeep(agent, stepsSideways && facesTarget ? toTarget : way);
}

}  // namespace Tessarin
