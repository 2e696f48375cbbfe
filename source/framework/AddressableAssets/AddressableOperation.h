/*
 * Couples a handle of the asset system with a task that callers can await. A subclass attaches the
 * handle with Follow(), and when that operation ends, OnCompleted() hands its result to the task.
 * Status, error and result are read from the handle, so they fall back to None and empty values
 * once it is invalid.
 */
#pragma once
#include "framework/AddressableAssets/IAddressableOperation.h"
#include "framework/AddressableAssets/IReleasable.h"

namespace Aldoran::AddressableAssets {

// The base of all operations of a context. Each follows an operation of the asset system.
template <class T>
class AddressableOperation : public Service, public IAddressableOperation<T>, public IReleasable {
 public:
  OperationStatus GetStatus() const override {
    return _handle.valid() ? _handle.status() : OperationStatus::None;
  }
  std::string GetError() const override { return _handle.valid() ? _handle.error() : std::string(); }
  Task<T> GetTask() const override { return _taskSource.task(); }
  T GetResult() const override { return _handle.valid() ? _handle.result() : T(); }
  bool isOver() override { return IsReleased() || _handle.done(); }

  // Also true before Follow(), since released means no more than an invalid handle.
  bool IsReleased() const override { return !_handle.valid(); }
  void Release() override {
    if (IsReleased()) return;
    _taskSource.cancel();
    _handle.release();
  }

  const Operation<T>& GetHandle() const { return _handle; }

 protected:
  void Follow(Operation<T> handle) {
    _handle = std::move(handle);
    // The handle is stored first, because OnCompleted() reads the result from _handle.
    _handle.onCompleted().add(this, &AddressableOperation::OnCompleted);
  }
  virtual void OnCompleted() { _taskSource.complete(GetResult()); }

 private:
  Operation<T> _handle;
  TaskSource<T> _taskSource;
};

}  // namespace Aldoran::AddressableAssets
