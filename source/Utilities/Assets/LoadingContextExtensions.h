#pragma once
#include "framework/AddressableAssets/ILoadingContext.h"

namespace Tessarin {

// Releases a load. Does nothing when there is no context, or the load was released already.
inline void Release(ILoadingContext* context,
                    const std::shared_ptr<Aldoran::AddressableAssets::IBaseAddressableOperation>& operation) {
  if (context) context->TryRelease(operation);
}

// The same for a load that the caller stores. The pointer is null afterwards. A null one is ignored.
template <class Operation>
void ReleaseAndForget(ILoadingContext* context, std::shared_ptr<Operation>& operation) {
  if (operation) Release(context, std::exchange(operation, nullptr));
}

// Returns the result of a load. Throws when it has failed.
template <class T>
Task<T> RequireLoaded(std::shared_ptr<IAddressableOperation<T>> load) {
  T result = co_await load->GetTask();
  if (load->GetStatus() == OperationStatus::Failed) throw Error(load->GetError());
  co_return result;
}

}  // namespace Tessarin
