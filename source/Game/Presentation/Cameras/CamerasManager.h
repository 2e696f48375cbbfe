#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class PostProcessVolume;
class Renderer;
}  // namespace engine

namespace Tessarin {

class VirtualCamera;

struct CamerasManagerFields {
  Ref<Camera> _mainCamera;
  Ref<Camera> _gameUICamera;
  Ref<VirtualCamera> _defaultVirtualCamera;
  Ref<PostProcessVolume> _globalPostProcessVolume;
  Ref<Renderer> _timeOfDayFilterRenderer;
};

// Manages the cameras of a room: it knows all enabled VirtualCameras, and chooses the one whose view the main
// camera shows. The main camera shows nothing until the mission enables it.
class CamerasManager : public Component, CamerasManagerFields {
 public:
  static constexpr int kActiveCameraPriority = 1;  // All other cameras have priority 0.
  static inline Event<> OnAwoken;

  const Ref<Camera>& GetMainCamera() const { return _mainCamera; }
  const Ref<Camera>& GetGameUICamera() const { return _gameUICamera; }
  const Ref<VirtualCamera>& GetDefaultVirtualCamera() const { return _defaultVirtualCamera; }
  const std::vector<Ref<VirtualCamera>>& GetVirtualCameras() const { return _virtualCameras; }
  const Ref<PostProcessVolume>& GetGlobalPostProcessVolume() const { return _globalPostProcessVolume; }
  const Ref<Renderer>& GetTimeOfDayFilterRenderer() const { return _timeOfDayFilterRenderer; }

  bool IsMainCameraRendering() const;
  void SetIsMainCameraRendering(bool isRendering);

  void SetActiveCamera(const Ref<VirtualCamera>& virtualCamera);  // Ignores unknown cameras.
  void SetPostProcessSaturation(float value);  // Does nothing if the volume has no colour grading.

 protected:
  void onCreated() override;

 private:
  void Register(VirtualCamera& virtualCamera);
  void Unregister(VirtualCamera& virtualCamera);

  // In the order in which they were enabled, without duplicates.
  std::vector<Ref<VirtualCamera>> _virtualCameras;
  std::uint32_t _mainCameraDefaultCullingMask = 0;
};

}  // namespace Tessarin
