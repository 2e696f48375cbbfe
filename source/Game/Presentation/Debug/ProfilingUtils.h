#pragma once
#include "engine/rendering/RenderQuality.h"

namespace Tessarin {

// Switches with which developers find out what costs time on a device. Each tells what it did on the DebugDisplay,
// which is created when it is first needed.
struct ProfilingUtils {
  static void CreateDebugDisplay();
  static void Log(const std::string& logText, float duration = 5);  // Seconds of real time.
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

  // These reach everything of its kind that stands in the scenes now.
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

  // Memory that does nothing, to see how the game behaves when little is left.
  static void AllocateDebugMemory(int megabytes);
  static void ClearDebugAllocatedMemory();
};

}  // namespace Tessarin
