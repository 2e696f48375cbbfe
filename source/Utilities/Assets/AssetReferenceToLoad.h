#pragma once
#include "engine/assets/AssetReference.h"

namespace Tessarin {

// An asset that something wants loaded by whoever has a loading context.
template <class T>
struct AssetReferenceToLoad {
  AssetReference Reference;
  std::function<void(Ref<T>)> OnLoad;
  std::function<void()> OnRelease;
};

}  // namespace Tessarin
