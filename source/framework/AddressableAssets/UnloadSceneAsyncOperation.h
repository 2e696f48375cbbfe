#pragma once
#include "framework/AddressableAssets/LoadSceneAsyncOperation.h"

namespace Aldoran::AddressableAssets {

// Releases the load of the scene, too. When it fails, the load is as it was.
class UnloadSceneAsyncOperation final : public AddressableOperation<Ref<Scene>> {
 public:
  explicit UnloadSceneAsyncOperation(const LoadSceneAsyncOperation& matchingLoad);
};

}  // namespace Aldoran::AddressableAssets
