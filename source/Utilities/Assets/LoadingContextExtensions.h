#pragma once
#include "framework/AddressableAssets/ILoadingContext.h"

namespace Tessarin {

// For those who may have no context, or a load that isn't released any more: neither is a fault.
inline void Release(ILoadingContext* context,
                    const std::shared_ptr<Aldoran::AddressableAssets::IBaseAddressableOperation>& operation) {
  if (context) context->TryRelease(operation);
}

}  // namespace Tessarin
