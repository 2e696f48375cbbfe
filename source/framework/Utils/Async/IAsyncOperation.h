#pragma once
#include "engine/tasks/Waitable.h"

namespace Aldoran {

// Something that takes time. Code can check for its end, and Steps can wait for it: `co_yield operation;`
class IAsyncOperation : public Waitable {
 public:
  virtual bool WasCanceled() const = 0;
  virtual bool IsDone() const = 0;  // Also true after a cancellation.
  bool isOver() final { return IsDone(); }
};

// An operation that is completed by a call.
class BasicAsyncOperation final : public IAsyncOperation {
 public:
  void Complete() { _isDone = true; }
  void Cancel() { _wasCanceled = _isDone = true; }
  bool WasCanceled() const override { return _wasCanceled; }
  bool IsDone() const override { return _isDone; }

 private:
  bool _wasCanceled = false;
  bool _isDone = false;
};

}  // namespace Aldoran
