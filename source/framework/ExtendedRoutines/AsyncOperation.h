#pragma once
#include "framework/ExtendedRoutines/Routine.h"
#include "framework/Utils/Async/IAsyncOperation.h"

namespace Aldoran::ExtendedRoutines {

// A read-only view of a routine: others can only wait for its end.
class AsyncOperation final : public IAsyncOperation {
 public:
  explicit AsyncOperation(std::shared_ptr<const Routine> routine) : _routine(std::move(routine)) {}
  const std::shared_ptr<const Routine>& GetRoutine() const { return _routine; }
  bool WasCanceled() const override { return _routine->IsCanceled(); }
  bool IsDone() const override { return _routine->IsFinished(); }

 private:
  std::shared_ptr<const Routine> _routine;
};

}  // namespace Aldoran::ExtendedRoutines
