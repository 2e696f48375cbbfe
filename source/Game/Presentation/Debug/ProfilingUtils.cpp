/*
 * Changes engine settings or scene components at a developer's request and writes what was done to
 * an overlay. Most functions follow one path: they store a value or go through the components that
 * Scenes finds, then pass the parts of a message to Report, which joins them and calls Log. Log
 * creates the overlay if there is none yet, so no set-up call is needed. The display and the test
 * memory are the only state kept here; the settings live in the engine's own objects.
 */
#include "Game/Presentation/Debug/ProfilingUtils.h"

#include "Game/Presentation/Debug/DebugDisplay.h"
#include "Utilities/Time/TimeController.h"
#include "engine/animation/Animator.h"
#include "engine/frame/Static.h"
#include "engine/reflection/Enumeration.h"
#include "engine/rendering/Lighting.h"
#include "engine/rendering/ParticleEffect.h"
#include "engine/rendering/PostProcessVolume.h"
#include "engine/rendering/Renderer.h"
#include "engine/scene/Scenes.h"

namespace Tessarin {
namespace {

Static<Ref<DebugDisplay>> debugDisplayInst;
// Nothing reads these blocks. The list only keeps them allocated until ClearDebugAllocatedMemory
// is called.
Static<std::vector<std::vector<std::uint8_t>>> debugAllocatedMemory;

// Joins the parts to one line and logs it for the default duration. Enumerators are written by
// their names, other values in the invariant culture, so that numbers look the same on each
// device.
template <class... Parts>
void Report(const Parts&... parts) {
  std::string line;
  const auto write = [&](const auto& part) {
    if constexpr (std::is_enum_v<std::remove_cvref_t<decltype(part)>>)
      line += reflect::nameOf(part);
    else
      line += format(invariantCulture, "{0}", part);
  };
  (write(parts), ...);
  ProfilingUtils::Log(line);
}

std::string CountOf(std::size_t count) { return std::to_string(count); }

// Skinned renderers are also renderers, but have their own function.
template <class T, class Exclude = void>
std::size_t SwitchAll(bool enabled) {
  std::size_t count = 0;
  for (T* component : Scenes::findAll<T>()) {
    // Without an excluded type the test must not be compiled in: a dynamic_cast to void* succeeds
    // for any component, so each one would be skipped.
    if constexpr (!std::is_void_v<Exclude>)
      if (dynamic_cast<Exclude*>(component)) continue;
    component->setEnabled(enabled);
    // Also counts components that had the requested state before, unlike ToggleAllLights.
    ++count;
  }
  return count;
}

// The member pointer selects the effect, and its type is deduced from it, so one function serves
// the vignette, the bloom and the colour correction. A volume whose profile lacks the effect is
// left as it is. The line is logged once for each volume: three volumes give three lines, and a
// scene without volumes gives none.
template <class Effect>
void ToggleEffect(std::optional<Effect> PostEffects::* effect, const char* name, bool enable) {
  for (PostProcessVolume* volume : Scenes::findAll<PostProcessVolume>()) {
    if (auto& settings = volume->runtimeProfile().*effect) settings->active = enable;
    Report("CURRENT POSTPROCESSING ", name, " SET TO  : ", enable);
  }
}

}  // namespace

// ---- The overlay

void ProfilingUtils::CreateDebugDisplay() {
  const auto existing = Scenes::findAll<DebugDisplay>();
  // Takes over a display that exists already, so that two overlays don't cover each other. It
  // keeps its own text size, and a size of 0 goes on hiding the log.
  if (!existing.empty()) {
    *debugDisplayInst = existing.front();
    return;
  }
  SceneObject& display = SceneObject::create("DebugDisplay");
  *debugDisplayInst = &display.add<DebugDisplay>();
  (*debugDisplayInst)->SetDisplaySize(1);  // Otherwise nobody would see the lines.
  // Keeps the overlay, with the lines still on it, when another scene is loaded.
  display.surviveSceneLoads();
}

// The reports in this file end here, so the first of them creates the display.
void ProfilingUtils::Log(const std::string& logText, float duration) {
  if (!*debugDisplayInst) CreateDebugDisplay();
  (*debugDisplayInst)->Log(logText, duration);
}

void ProfilingUtils::ToggleFPS() {
  if (!*debugDisplayInst) CreateDebugDisplay();
  (*debugDisplayInst)->IsFpsDisplayed = !(*debugDisplayInst)->IsFpsDisplayed;
}

// ---- Reports

void ProfilingUtils::LogQualityLevel() { Report("Quality Level = ", Device::facts().qualityLevel); }

void ProfilingUtils::LogScreenResolution() {
  Report("SCREEN RES = ", Device::facts().screenWidth, " X ", Device::facts().screenHeight);
}

void ProfilingUtils::LogDeviceInfos() {
  // Eleven lines appear at once, so they stay three times as long as the default of 5 seconds.
  constexpr float seconds = 15;
  const DeviceFacts& facts = Device::facts();
  const auto log = [](const char* what, const auto& value) {
    Log(what + format(invariantCulture, "{0}", value), seconds);
  };
  log("DEVICE NAME : ", facts.name);
  log("DEVICE MODEL : ", facts.model);
  // The lambda formats values directly and has no branch for enumerators as Report has, so the
  // name is looked up here.
  log("DEVICE TYPE : ", std::string(reflect::nameOf(facts.type)));
  log("GRAPHIC MEMORY SIZE : ", facts.graphicsMemory);
  log("GRAPHIC DEVICE NAME : ", facts.graphicsDevice);
  log("GRAPHIC DEVICE TYPE : ", std::string(reflect::nameOf(facts.graphicsApi)));
  log("GRAPHIC SHADER LEVEL : ", facts.shaderLevel);
  log("GRAPHIC MULTI THREAD : ", facts.graphicsMultiThreaded);
  log("SYSTEM MEMORY SIZE : ", facts.systemMemory);
  log("PROCESSOR COUNT : ", facts.processorCount);
  log("MAX TEXTURE SIZE : ", facts.maximumTextureSize);
}

// ---- Quality

void ProfilingUtils::ChangeTargetFramerate(int framerate) {
  TimeController::Instance().SetTargetFrameRate(framerate);
  // Logs what Loop holds after the call instead of the argument, so the line shows the values
  // really in force. The fixed step is logged too, to show whether it changed along with the frame
  // rate.
  Report("SET TARGET FRAMERATE TO = ", Loop::targetFrameRate);
  Report("SET FIXED UPDATE FREQUENCY TO = ", Loop::fixedStep);
}

void ProfilingUtils::ToggleVSync(int count) {
  Loop::verticalSync = count;
  Report("SET VSYNC TO = ", Loop::verticalSync);
}

void ProfilingUtils::IncreaseQualityLevel() {
  Report("SET QUALITY SETTING LEVEL TO = ", ++Device::facts().qualityLevel);
}

void ProfilingUtils::DecreaseQualityLevel() {
  int& level = Device::facts().qualityLevel;
  // The level stops at 0: from 2 it goes to 1, from 0 it stays at 0.
  level = std::max(level - 1, 0);
  Report("SET QUALITY SETTING LEVEL TO = ", level);
}

void ProfilingUtils::SetGraphicTier(int tier) {
  Device::facts().graphicsTier = tier;
  Report("SET GRAPHIC TIER TO = ", tier);
}

void ProfilingUtils::SetShaderLOD(int lod) {
  Device::facts().shaderDetail = lod;
  Report("SET MAXIMUM SHADER LOD TO = ", lod);
}

// Like the setters below it, down to SetAreSoftParticlesEnabled, this stores the argument
// unchanged in the current RenderQuality and then logs it.
void ProfilingUtils::SetAntialiasing(int quality) {
  RenderQuality::current().antialiasing = quality;
  Report("SET ANTIALIASING QUALITY TO = ", quality);
}

void ProfilingUtils::SetMaximumLODLevel(int lodLevel) {
  RenderQuality::current().maximumDetailLevel = lodLevel;
  Report("SET MAXIMUM LOD LEVEL TO : ", lodLevel);
}

void ProfilingUtils::SetShadowType(ShadowQuality quality) {
  RenderQuality::current().shadows = quality;
  Report("SET SHADOWS TYPE TO ", quality);
}

void ProfilingUtils::SetShadowResolution(ShadowResolution resolution) {
  RenderQuality::current().shadowResolution = resolution;
  Report("SET SHADOW RESOLUTION TO : ", resolution);
}

void ProfilingUtils::SetShadowDistance(float distance) {
  RenderQuality::current().shadowDistance = distance;
  Report("SHADOW DISTANCE WAS SET TO ", distance);
}

void ProfilingUtils::SetShadowCascades(int cascades) {
  RenderQuality::current().shadowCascades = cascades;
  Report("SHADOW CASCADES WAS SET TO ", cascades);
}

void ProfilingUtils::SetBonesPerVertex(int skinWeight) {
  RenderQuality::current().bonesPerVertex = skinWeight;
  Report("BLEND WEIGHTS WERE SET TO ", skinWeight);
}

void ProfilingUtils::SetAreSoftParticlesEnabled(bool enable) {
  RenderQuality::current().softParticles = enable;
  Report("SOFT PARTICLE WERE SET TO : ", enable);
}

// ---- Objects in the scenes

void ProfilingUtils::ToggleStaticMeshes(bool enabled) {
  // Here static means not skinned, whether or not the object moves. SwitchAll runs while the
  // arguments are evaluated, so the renderers have been switched before the line is written.
  Report("SET ", CountOf(SwitchAll<Renderer, SkinnedRenderer>(enabled)), " STATIC MESHES VISIBILITY TO ",
         enabled);
}

void ProfilingUtils::ToggleSkinnedMeshRenderers(bool enabled) {
  Report("SET ", CountOf(SwitchAll<SkinnedRenderer>(enabled)), " SKINNED RENDERER VISIBILITY TO ", enabled);
}

void ProfilingUtils::ToggleAllLights(bool enabled) {
  std::size_t count = 0;
  for (Light* light : Scenes::findAll<Light>()) {
    // Lights that are in the requested state already are left out of the count. If 4 of 10 lights
    // are off, switching them off reports 6.
    if (light->enabled() == enabled) continue;
    light->setEnabled(enabled);
    ++count;
  }
  Report("SET ", CountOf(count), " LIGHTS ACTIVATION TO ", enabled);
}

void ProfilingUtils::EnableStaticReflectionProbes(bool enabled) {
  Report(CountOf(SwitchAll<ReflectionProbe>(enabled)), " PROBES WERE TURNED TO : ", enabled);
}

void ProfilingUtils::ToggleAnimators(bool enabled) {
  Report("SET ", CountOf(SwitchAll<Animator>(enabled)), " ANIMATOR ACTIVATION TO ", enabled);
}

// The second argument counts only if the first is false: then true calls stopAndClear and false
// calls stop. While playing is true, clear has no effect.
void ProfilingUtils::ToggleParticleSystems(bool playing, bool clear) {
  const auto effects = Scenes::findAll<ParticleEffect>();
  for (ParticleEffect* effect : effects) {
    if (playing)
      effect->play();
    else
      clear ? effect->stopAndClear() : effect->stop();
  }
  const char* word = playing ? "PLAY" : clear ? "CLEAR" : "STOP";
  Report(effects.empty() ? "" : word, CountOf(effects.size()), " PARTICLE SYSTEMS");
}

void ProfilingUtils::PauseParticleSystems() {
  const auto effects = Scenes::findAll<ParticleEffect>();
  for (ParticleEffect* effect : effects) effect->pause();
  Report("PAUSE ", CountOf(effects.size()), " PARTICLE SYSTEMS");
}

// This can't be taken back with ToggleParticleSystems, which finds only effects that still exist.
void ProfilingUtils::RemoveParticleSystems() {
  const auto effects = Scenes::findAll<ParticleEffect>();
  for (ParticleEffect* effect : effects) effect->destroy();
  // Only the size of the list is used after the loop, because its pointers may no longer refer to
  // living effects.
  Report("REMOVE ", CountOf(effects.size()), " PARTICLE SYSTEMS");
}

void ProfilingUtils::ToggleFog(bool enable) {
  Lighting::current().fog.enabled = enable;
  Report("FOG WAS SET TO : ", enable);
}

// Switches whole volumes, while the three functions below change a single effect within each
// volume's profile.
void ProfilingUtils::TogglePostProcessing(bool enable) {
  for (PostProcessVolume* volume : Scenes::findAll<PostProcessVolume>()) {
    volume->setEnabled(enable);
    Report("CURRENT POSTPROCESSING ACTIVATION SET TO  : ", enable);
  }
}

void ProfilingUtils::ToggleVignette(bool enable) { ToggleEffect(&PostEffects::vignette, "VIGNETTE", enable); }
void ProfilingUtils::ToggleBloom(bool enable) { ToggleEffect(&PostEffects::bloom, "BLOOM", enable); }
void ProfilingUtils::ToggleColorCorrection(bool enable) {
  ToggleEffect(&PostEffects::colorGrading, "COLOR CORRECTION", enable);
}

// ---- Memory

void ProfilingUtils::AllocateDebugMemory(int megabytes) {
  constexpr std::size_t megabyte = 1'048'576;
  // Each call adds a block: 100 and then 50 keep 150 megabytes. The vector sets its bytes to zero,
  // so the memory is written to and not just reserved. Without the lower bound, the cast would
  // turn a negative number into a huge size; with it, the block is empty.
  debugAllocatedMemory->emplace_back(static_cast<std::size_t>(std::max(megabytes, 0)) * megabyte);
}

// Destroys the blocks, which frees their bytes; only the small buffer of the outer list may
// remain.
void ProfilingUtils::ClearDebugAllocatedMemory() { debugAllocatedMemory->clear(); }

}  // namespace Tessarin
