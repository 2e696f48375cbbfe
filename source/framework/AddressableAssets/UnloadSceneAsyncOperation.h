#pragma once
#include "framework/AddressableAssets/LoadSceneAsyncOperation.h"

namespace Aldoran::AddressableAssets {

// Also releases the operation that has loaded the scene. When it fails, that one is unchanged.
class UnloadSceneAsyncOperation final : public AddressableOperation<Ref<Scene>> {
 public:
  explicit UnloadSceneAsyncOperation(const LoadSceneAsyncOperation& matchingLoad);
};

}  // namespace Aldoran::AddressableAssets
