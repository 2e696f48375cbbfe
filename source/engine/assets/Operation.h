#pragma once
#include "engine/tasks/Service.h"

namespace engine {

enum class OperationStatus { None, Succeeded, Failed };  // None means that it has not ended.

struct DownloadStatus {
  std::int64_t totalBytes = 0;  // 0 when everything is on the device.
  std::int64_t downloadedBytes = 0;

  bool done() const { return downloadedBytes >= totalBytes; }
  float fraction() const {
    return totalBytes == 0 ? 1 : static_cast<float>(downloadedBytes) / static_cast<float>(totalBytes);
  }
};

class OperationWork;
template <class T>
class CustomOperation;

// A handle to work that takes frames, such as loading an asset. All copies are one handle. An operation ends
// in the first step of a frame, never inside the call that started it: then its status changes, its listeners
// are called, and waiting tasks go on. release() gives back what it holds, and so does the end of the last
// copy. An operation that is released while it waits for another one never begins.
class AnyOperation {
 public:
  AnyOperation() = default;

  bool valid() const;  // True once it is started, until it is released.

  // All functions from here on throw StateError when the handle is not valid.
  OperationStatus status() const;
  bool done() const { return status() != OperationStatus::None; }
  const std::string& error() const;  // Empty after a success.
  DownloadStatus download() const;
  Event<>& onCompleted() const;  // Raised once, also after a failure. Late subscribers must check done().
  Task<> ended() const;  // Completes after success and failure alike; releasing the operation cancels it.
  void release() const;  // One call releases all copies of this handle.

 protected:
  explicit AnyOperation(std::shared_ptr<OperationWork> work) : work_(std::move(work)) {}
  OperationWork& work() const;

 private:
  friend class OperationWork;
  std::shared_ptr<OperationWork> work_;
};

template <class T>
class Operation : public AnyOperation {
 public:
  using Result = T;
  Operation() = default;
  // Returns an empty value after a failure.
  const T& result() const { return static_cast<CustomOperation<T>&>(work()).result_; }

  // Makes operations that have nothing to wait for. They too end in the first step of the next frame.
  static Operation succeeded(T result);
  static Operation failed(std::string error);
  // Does the work inside the call. An error in it fails the operation.
  static Operation of(std::function<T()> work);

 private:
  friend class CustomOperation<T>;
  using AnyOperation::AnyOperation;
};

// The working side of an operation. Derive from CustomOperation.
class OperationWork : public Service {
 protected:
  // Begins the work. Called inside start() or, with a dependency, when that one has ended, whether or not it
  // succeeded. An error here, or in a later step of the work, fails the operation.
  virtual void execute() = 0;
  virtual void onReleased() {}
  virtual DownloadStatus download() const { return {}; }

  void start(const AnyOperation& dependency);
  void end(bool succeeded, std::string error);

  // Calls the function in the first step of the next frame or, while that step is running, still in it.
  void later(std::function<void()> function);

 private:
  friend class AnyOperation;
  void run();
  void announce(bool succeeded, std::string error);
  void failOnError(const std::function<void()>& function);

  AnyOperation dependency_;  // Kept until it has ended.
  Event<> onCompleted_;
  TaskSource<> ended_;
  std::string error_;
  OperationStatus status_ = OperationStatus::None;
  bool started_ = false, ending_ = false, released_ = false;
};

// The base of operations that you write yourself. Create one with std::make_shared, call its start() once
// from outside, and complete() once from inside.
template <class T>
class CustomOperation : public OperationWork {
 public:
  Operation<T> start(const AnyOperation& dependency = {}) {
    OperationWork::start(dependency);
    return handle();
  }
  Operation<T> handle() { return Operation<T>(std::static_pointer_cast<OperationWork>(shared_from_this())); }

 protected:
  void complete(T result, bool succeeded = true, std::string error = {}) {
    result_ = std::move(result);
    end(succeeded, std::move(error));
  }

 private:
  friend class Operation<T>;
  T result_{};
};

namespace detail {

template <class T>
class FunctionOperation : public CustomOperation<T> {
 public:
  explicit FunctionOperation(std::function<T()> function) : function_(std::move(function)) {}

 protected:
  void execute() override { this->complete(function_()); }

 private:
  std::function<T()> function_;
};

template <class T, class First, class Next>
class ChainedOperation : public CustomOperation<T> {
 public:
  ChainedOperation(Operation<First> first, Next next) : first_(std::move(first)), next_(std::move(next)) {}

 protected:
  void execute() override {
    following_ = next_(first_);
    following_.done() ? finish() : following_.onCompleted().add(this, &ChainedOperation::finish);
  }
  DownloadStatus download() const override {
    return following_.valid() ? following_.download() : first_.download();
  }
  void onReleased() override {
    if (following_.valid()) following_.release();
  }

 private:
  void finish() {
    const bool succeeded = following_.status() == OperationStatus::Succeeded;
    this->complete(following_.result(), succeeded, following_.error());
  }
  Operation<First> first_;
  Next next_;
  Operation<T> following_;
};

}  // namespace detail

template <class T>
Operation<T> Operation<T>::of(std::function<T()> work) {
  return std::make_shared<detail::FunctionOperation<T>>(std::move(work))->start();
}
template <class T>
Operation<T> Operation<T>::succeeded(T result) {
  return of([result = std::move(result)] { return result; });
}
template <class T>
Operation<T> Operation<T>::failed(std::string error) {
  return of([error = std::move(error)]() -> T { throw Error(error); });
}

// Continues after an operation, whether or not it succeeded: `next` gets its handle and returns the operation
// that follows. The chain ends when that one ends.
//   chain(sizeOf(keys), [](const Operation<std::int64_t>& size) { return ask(size.result()); })
template <class First, class Next>
auto chain(const Operation<First>& first, Next next) {
  using T = typename std::invoke_result_t<Next, const Operation<First>&>::Result;
  return std::make_shared<detail::ChainedOperation<T, First, Next>>(first, std::move(next))->start(first);
}

}  // namespace engine
