/*
 * Passes following, confinement and priority on to the rig camera and the confiner, and makes
 * itself known to the CamerasManager through static events. Initialize() applies the two authored
 * flags by way of the setters. These write the flags back, so the flags then describe the current
 * target and box.
 */
#include "Game/Presentation/Cameras/VirtualCamera.h"

#include "Game/Characters/Hero.h"
#include "Game/Presentation/Cameras/AngledViewPlaneConfiner.h"
#include "Game/Presentation/Cameras/CameraShakePlayer.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::VirtualCamera, engine::Component, Tessarin::VirtualCameraFields>;

namespace Tessarin {

void VirtualCamera::validate() {
  LinkIfPresent(*this, _cameraShakePlayer);
  LinkIfPresent(*this, _angledViewPlaneConfiner);
  LinkRequired(*this, _rigCamera, "_rigCamera");
}

// A manager that is created later has missed the event, so the event is raised again for it.
void VirtualCamera::onEnabled() {
  CamerasManager::OnAwoken.add(this, &VirtualCamera::Announce);
  Announce();
}

void VirtualCamera::onDisabled() {
  // A manager created while this camera is disabled must not register it.
  CamerasManager::OnAwoken.remove(this, &VirtualCamera::Announce);
  OnDisabled(*this);
}

void VirtualCamera::Initialize(Hero& hero, const Ref<BoxCollider>& viewPlaneConfiner) {
  SetTargetToFollow(_isFollowingHero ? &hero.transform() : nullptr);
  // A null box clears the flag, so a later Initialize() passes no box either.
  SetCameraConfinerCollider(_isRestrictedByCameraConfiner ? viewPlaneConfiner : nullptr);
}

void VirtualCamera::SetTargetToFollow(const Ref<Transform>& target) {
  // True for any target on which a Hero is found, not just the one given to Initialize().
  _isFollowingHero = target && target->object().find<Hero>();
  _rigCamera->follow = target;
}

void VirtualCamera::SetCameraConfinerCollider(const Ref<BoxCollider>& box) {
  // Depends on the box alone, even if there is no confiner to use it.
  _isRestrictedByCameraConfiner = static_cast<bool>(box);
  if (_angledViewPlaneConfiner) _angledViewPlaneConfiner->ViewPlane = box;
}

void VirtualCamera::SetPriority(int priority) { _rigCamera->priority = priority; }
int VirtualCamera::GetPriority() const { return _rigCamera->priority; }
const Ref<Transform>& VirtualCamera::GetFollowedTarget() const { return _rigCamera->follow; }

}  // namespace Tessarin
