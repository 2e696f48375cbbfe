#pragma once
#include "engine/assets/AssetReference.h"

namespace Tessarin {

// An asset that has to be loaded by somebody with a loading context.
template <class T>
struct AssetReferenceToLoad {
  AssetReference Reference;
  std::function<void(Ref<T>)> OnLoad;
  std::function<void()> OnRelease;
};

}  // namespace Tessarin
