/*
 * Changes the engine-wide settings for background loading in the constructor and resets them in
 * the destructor, so that the object's scope marks the time of fast loading.
 */
#include "State/Loading/FastLoading.h"

#include "Data/Quality/ExtendedQualitySettings.h"
#include "engine/assets/AssetSystem.h"

namespace Tessarin {

FastLoading::FastLoading() : _previousAsyncUploadTimeSlice(AssetSystem::background.uploadMilliseconds) {
  AssetSystem::background = {LoadingPriority::High,
                             ExtendedQualitySettings::AsyncUploadTimeSliceTransitionsOverride};
}

FastLoading::~FastLoading() {
  AssetSystem::background = {LoadingPriority::Normal, _previousAsyncUploadTimeSlice};
}

}  // namespace Tessarin
