#pragma once
#include "engine/tasks/Waitable.h"

namespace Aldoran {

// Something under way whose end can be polled, or awaited by Steps: `co_yield operation;`
class IAsyncOperation : public Waitable {
 public:
  virtual bool WasCanceled() const = 0;
  virtual bool IsDone() const = 0;  // Also true when it was cancelled.
  bool isOver() final { return IsDone(); }
};

// One that is completed by hand.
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
