/*
 * Counts the holders in one shared record, so that overlapping screens change the global settings
 * once. The first constructor saves and replaces them, and the last destructor writes them back.
 */
#include "View/Roster/RaisedQuality.h"

#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "engine/frame/Static.h"
#include "engine/rendering/Lighting.h"
#include "engine/rendering/RenderQuality.h"

namespace Tessarin {
namespace {

struct QualityBefore {
  int users = 0;
  int textureLimit = 0;
  // None when the device has no shadows in rooms, and so nothing was changed.
  std::optional<std::pair<ShadowProjection, float>> shadows;
};

QualityBefore& GetQualityBefore() {
  static Static<QualityBefore> before;
  return *before;
}

}  // namespace

RaisedQuality::RaisedQuality(Light& keyLight) {
  TessarinQualitySettingsManager& settings = TessarinQualitySettingsManager::Instance();
  const bool hasShadows = settings.GetSupportedFeatures().EnvironmentShadowSupport;
  // Set before the early return below, because each holder brings its own light. The destructor
  // doesn't undo it.
  keyLight.shadows = hasShadows ? LightShadows::Hard : LightShadows::None;

  QualityBefore& before = GetQualityBefore();
  // The old count decides: with two holders it goes 0, 1, 2, and only the first gets past this
  // line.
  if (before.users++ > 0) return;
  RenderQuality& quality = RenderQuality::current();
  before.textureLimit = std::exchange(quality.textureLimit, 0);
  if (Device::facts().shaderDetail < kMinimumShaderLODInsideView)
    settings.OverrideShaderLOD(kMinimumShaderLODInsideView);
  // Drops the pair saved in an earlier round, which the last destructor would otherwise write
  // back.
  before.shadows.reset();
  if (hasShadows)
    before.shadows.emplace(std::exchange(quality.shadowProjection, ShadowProjection::CloseFit),
                           std::exchange(quality.shadowDistance, kMaxShadowDistanceInViewer));
}

RaisedQuality::~RaisedQuality() {
  QualityBefore& before = GetQualityBefore();
  if (before.users == 0) return;
  --before.users;
  // The order of closing doesn't matter, as the saved values belong to the shared record and not
  // to a holder.
  if (before.users > 0) return;
  RenderQuality& quality = RenderQuality::current();
  quality.textureLimit = before.textureLimit;
  TessarinQualitySettingsManager::Instance().RemoveShaderLODOverride();
  if (before.shadows) std::tie(quality.shadowProjection, quality.shadowDistance) = *before.shadows;
}

}  // namespace Tessarin
