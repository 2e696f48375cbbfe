#pragma once
#include "engine/assets/Operation.h"
#include "engine/tasks/Waitable.h"

namespace Aldoran {
namespace AddressableAssets {

// An operation of a loading context. Steps can wait for its end: `co_yield load;`
class IBaseAddressableOperation : public Waitable {
 public:
  virtual OperationStatus GetStatus() const = 0;  // None while it runs, and after it was released.
  virtual std::string GetError() const = 0;       // The reason for a failure.
};

// An operation with a result. A failure doesn't throw: the task completes with an empty result, and
// GetStatus() returns Failed. Releasing the operation while it runs cancels the task.
template <class T>
class IAddressableOperation : public IBaseAddressableOperation {
 public:
  virtual Task<T> GetTask() const = 0;
  virtual T GetResult() const = 0;
};

}  // namespace AddressableAssets

using AddressableAssets::IAddressableOperation;

}  // namespace Aldoran

namespace Tessarin {
using Aldoran::IAddressableOperation;
}
