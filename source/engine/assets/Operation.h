#pragma once
#include "engine/tasks/Service.h"

namespace engine {

enum class OperationStatus { None, Succeeded, Failed };  // None: it has not ended

struct DownloadStatus {
  std::int64_t totalBytes = 0;  // 0: everything is on the device
  std::int64_t downloadedBytes = 0;

  bool done() const { return downloadedBytes >= totalBytes; }
  float fraction() const {
    return totalBytes == 0 ? 1 : static_cast<float>(downloadedBytes) / static_cast<float>(totalBytes);
  }
};

class OperationWork;
template <class T>
class CustomOperation;

// A handle to something that takes frames, such as loading an asset. All copies are one handle. An operation
// ends in the first step of a frame, never inside the call that asked for it: then its status changes, its
// listeners are called, and waiting tasks go on. What it holds is given back by release(), or by itself when
// the last copy goes; one that still waits for another operation then never begins.
class AnyOperation {
 public:
  AnyOperation() = default;

  bool valid() const;  // Started, and not released.

  // All that follows throws StateError when the handle is not valid.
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
  // Empty after a failure.
  const T& result() const { return static_cast<CustomOperation<T>&>(work()).result_; }

  // These have nothing more to wait for. They too end in the first step of the next frame.
  static Operation succeeded(T result);
  static Operation failed(std::string error);
  static Operation of(std::function<T()> work);  // Done inside the call; an error fails the operation.

 private:
  friend class CustomOperation<T>;
  using AnyOperation::AnyOperation;
};

// The working side of an operation. Derive from CustomOperation.
class OperationWork : public Service {
 protected:
  // Begins the work. Called inside start() or, with a dependency, when that has ended, whatever its result.
  // An error in it, or in what it does later, fails the operation.
  virtual void execute() = 0;
  virtual void onReleased() {}
  virtual DownloadStatus download() const { return {}; }

  void start(const AnyOperation& dependency);
  void end(bool succeeded, std::string error);

  // Goes on in the first step of the next frame or, when that is under way, still in this one.
  void later(std::function<void()> function);

 private:
  friend class AnyOperation;
  void run();
  void announce(bool succeeded, std::string error);
  void failOnError(const std::function<void()>& function);

  AnyOperation dependency_;  // The dependency is kept until it has ended.
  Event<> onCompleted_;
  TaskSource<> ended_;
  std::string error_;
  OperationStatus status_ = OperationStatus::None;
  bool started_ = false, ending_ = false, released_ = false;
};

// An operation of one's own: derive, make it with std::make_shared, call start() once from outside and
// complete() once from inside.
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

// Goes on after an operation, whatever its result: `next` is given its handle and returns the operation that
// follows, whose end is the end of the whole.
//   chain(sizeOf(keys), [](const Operation<std::int64_t>& size) { return ask(size.result()); })
template <class First, class Next>
auto chain(const Operation<First>& first, Next next) {
  using T = typename std::invoke_result_t<Next, const Operation<First>&>::Result;
  return std::make_shared<detail::ChainedOperation<T, First, Next>>(first, std::move(next))->start(first);
}

}  // namespace engine
