#include "engine/assets/Operation.h"

#include "engine/frame/LoopStep.h"

namespace engine {
namespace {

std::vector<std::function<void()>> pending;

void runPending() {
  // What asks again in each answer would otherwise never let the frame go on.
  constexpr int deepest = 100;
  for (int depth = 0; depth < deepest && !pending.empty(); ++depth) {
    for (const auto& function : std::exchange(pending, {})) {
      try {
        function();
      } catch (...) { logError(std::current_exception(), "an operation failed"); }
    }
  }
}
const LoopHook answers(LoopPlace::AssetLoads, &runPending);
const LoopHook end(LoopPlace::ShutDownServices, [] { pending.clear(); });

}  // namespace

bool AnyOperation::valid() const { return work_ && work_->started_ && !work_->released_; }

OperationWork& AnyOperation::work() const {
  if (!valid()) throw StateError("the operation was released or never started");
  return *work_;
}

OperationStatus AnyOperation::status() const { return work().status_; }
const std::string& AnyOperation::error() const { return work().error_; }
DownloadStatus AnyOperation::download() const { return work().download(); }
Event<>& AnyOperation::onCompleted() const { return work().onCompleted_; }
Task<> AnyOperation::ended() const { return work().ended_.task(); }

void AnyOperation::release() const {
  OperationWork& released = work();
  released.released_ = true;
  released.ended_.cancel();
  released.onReleased();
}

void OperationWork::start(const AnyOperation& dependency) {
  if (std::exchange(started_, true)) throw StateError("an operation starts only once");
  if (!dependency.valid() || dependency.done()) return run();
  dependency_ = dependency;
  dependency_.onCompleted().add(this, &OperationWork::run);
}

void OperationWork::run() {
  dependency_ = {};
  if (released_) return;
  failOnError([this] { execute(); });
}

void OperationWork::failOnError(const std::function<void()>& function) {
  try {
    function();
  } catch (const FormatError& error) {  // an authored file is wrong, which the game may pass over in silence
    logError(error.what());
    end(false, error.what());
  } catch (const std::exception& error) { end(false, error.what()); }
}

void OperationWork::later(std::function<void()> function) {
  pending.emplace_back([this, self = shared_from_this(), next = std::move(function)] { failOnError(next); });
}

void OperationWork::end(bool succeeded, std::string error) {
  if (std::exchange(ending_, true)) throw StateError("an operation ends only once");
  later([this, succeeded, text = std::move(error)] { announce(succeeded, text); });
}

void OperationWork::announce(bool succeeded, std::string error) {
  status_ = succeeded ? OperationStatus::Succeeded : OperationStatus::Failed;
  error_ = std::move(error);
  if (released_) return;
  ended_.complete();
  onCompleted_.callAll();
}

}  // namespace engine
