#pragma once
#include "engine/rendering/RenderQuality.h"

namespace Tessarin {

// Functions for developers that switch parts of the game off, to find out how much time they take on a
// device. Each reports its effect on the DebugDisplay, which is created at the first use.
struct ProfilingUtils {
  static void CreateDebugDisplay();
  static void Log(const std::string& logText, float duration = 5);  // In seconds of real time.
  static void ToggleFPS();

  static void LogQualityLevel();
  static void LogScreenResolution();
  static void LogDeviceInfos();

  static void ChangeTargetFramerate(int framerate);
  static void ToggleVSync(int count);
  static void IncreaseQualityLevel();
  static void DecreaseQualityLevel();
  static void SetGraphicTier(int tier);
  static void SetShaderLOD(int lod);
  static void SetAntialiasing(int quality);
  static void SetMaximumLODLevel(int lodLevel);
  static void SetShadowType(ShadowQuality quality);
  static void SetShadowResolution(ShadowResolution resolution);
  static void SetShadowDistance(float distance);
  static void SetShadowCascades(int cascades);
  static void SetBonesPerVertex(int skinWeight);
  static void SetAreSoftParticlesEnabled(bool enable);

  // These affect all such objects that are in the scenes now.
  static void ToggleStaticMeshes(bool enabled);
  static void ToggleSkinnedMeshRenderers(bool enabled);
  static void ToggleAllLights(bool enabled);
  static void EnableStaticReflectionProbes(bool enabled);
  static void ToggleAnimators(bool enabled);
  static void ToggleParticleSystems(bool playing, bool clear);
  static void PauseParticleSystems();
  static void RemoveParticleSystems();
  static void ToggleFog(bool enable);
  static void TogglePostProcessing(bool enable);
  static void ToggleVignette(bool enable);
  static void ToggleBloom(bool enable);
  static void ToggleColorCorrection(bool enable);

  // Allocates unused memory, to test the game with little free memory.
  static void AllocateDebugMemory(int megabytes);
  static void ClearDebugAllocatedMemory();
};

}  // namespace Tessarin
