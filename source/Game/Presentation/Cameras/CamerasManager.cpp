/*
 * Keeps a list of cameras from their enable and disable events, and selects one by raising its
 * priority above the others. Whether the main camera renders is held in its layer mask alone, with
 * 0 for off. Raising OnAwoken at the end of onCreated() makes cameras that were enabled earlier
 * announce themselves.
 */
#include "Game/Presentation/Cameras/CamerasManager.h"

#include "Game/Presentation/Cameras/VirtualCamera.h"
#include "engine/camera/Camera.h"
#include "engine/rendering/PostProcessVolume.h"
#include "engine/rendering/Renderer.h"

template struct reflect::Class<Tessarin::CamerasManager, engine::Component, Tessarin::CamerasManagerFields>;

namespace Tessarin {

void CamerasManager::onCreated() {
  // Must be read before rendering is switched off, which sets the mask to 0 and would leave
  // nothing to restore.
  _mainCameraDefaultCullingMask = _mainCamera->layerMask();
  SetIsMainCameraRendering(false);
  if (_defaultVirtualCamera) Register(*_defaultVirtualCamera);
  // Must come before OnAwoken, or the cameras' answers would be missed.
  VirtualCamera::OnEnabled.add(this, &CamerasManager::Register);
  VirtualCamera::OnDisabled.add(this, &CamerasManager::Unregister);
  _mainCamera->setEventMask(0);
  if (_gameUICamera) _gameUICamera->setEventMask(0);
  OnAwoken();
}

void CamerasManager::Register(VirtualCamera& virtualCamera) {
  // A camera can be announced again, such as the default one, which onCreated() has already
  // registered.
  if (std::ranges::count(_virtualCameras, &virtualCamera, &Ref<VirtualCamera>::get) == 0)
    _virtualCameras.emplace_back(&virtualCamera);
}

void CamerasManager::Unregister(VirtualCamera& virtualCamera) { std::erase(_virtualCameras, &virtualCamera); }

bool CamerasManager::IsMainCameraRendering() const { return _mainCamera->layerMask() != 0; }

void CamerasManager::SetIsMainCameraRendering(bool isRendering) {
  _mainCamera->setLayerMask(isRendering ? _mainCameraDefaultCullingMask : 0);
}

void CamerasManager::SetActiveCamera(const Ref<VirtualCamera>& virtualCamera) {
  // Checked before any priority changes, so an unknown camera leaves the current one active.
  if (!virtualCamera || std::ranges::count(_virtualCameras, virtualCamera) == 0) return;
  for (const Ref<VirtualCamera>& each : _virtualCameras)
    if (each) each->SetPriority(each == virtualCamera ? kActiveCameraPriority : 0);
}

void CamerasManager::SetPostProcessSaturation(float value) {
  if (!_globalPostProcessVolume) return;
  if (auto& grading = _globalPostProcessVolume->runtimeProfile().colorGrading)
    grading->saturation = {.value = value, .overridden = true};
}

}  // namespace Tessarin
