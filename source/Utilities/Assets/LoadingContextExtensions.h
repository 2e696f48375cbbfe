#pragma once
#include "framework/AddressableAssets/ILoadingContext.h"

namespace Tessarin {

// For those who may have no context, or a load that isn't released any more: neither is a fault.
inline void Release(ILoadingContext* context,
                    const std::shared_ptr<Aldoran::AddressableAssets::IBaseAddressableOperation>& operation) {
  if (context) context->TryRelease(operation);
}

// The same for a load that the caller keeps: afterwards it is null. One that is null already is skipped.
template <class Operation>
void ReleaseAndForget(ILoadingContext* context, std::shared_ptr<Operation>& operation) {
  if (operation) Release(context, std::exchange(operation, nullptr));
}

// The result of a load, for those who can't go on without it: a failure is thrown.
template <class T>
Task<T> RequireLoaded(std::shared_ptr<IAddressableOperation<T>> load) {
  T result = co_await load->GetTask();
  if (load->GetStatus() == OperationStatus::Failed) throw Error(load->GetError());
  co_return result;
}

}  // namespace Tessarin
