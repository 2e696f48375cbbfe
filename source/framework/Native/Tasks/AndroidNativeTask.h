#pragma once
#include "engine/reflection/Records.h"
#include "framework/Native/AndroidJavaProxy.h"

namespace Aldoran::Native::Tasks {

// Turns the answer of an Android plug-in into a task. The game passes this object to the plug-in and awaits
// GetTask():
//
//   const auto signIn = std::make_shared<AndroidNativeTask<Account>>();
//   fragment->SignIn(signIn, clientId);
//   const Account account = co_await signIn->GetTask();
//
// A plug-in that returns a result passes it as JSON. Only its first call counts.
template <class T = void>
class AndroidNativeTask final : public AndroidJavaProxy {
 public:
  AndroidNativeTask()
    requires std::is_void_v<T>
      : AndroidJavaProxy("com.zelt.aldoran.nativetasks.IUnityTask",
                         {{"SetComplete", [this](const Arguments&) { _tcs.complete(); }}, Failure()}) {}
  AndroidNativeTask()
      : AndroidJavaProxy(
            "com.zelt.aldoran.nativetasks.IUnityResultTask",
            {{"SetResult", [this](const Arguments& json) { SetResult(json.at(0)); }}, Failure()}) {}

  Task<T> GetTask() const { return _tcs.task(); }

 private:
  std::pair<const std::string, Method> Failure() {
    return {"SetException",
            [this](const Arguments& message) { _tcs.fail(std::make_exception_ptr(Error(message.at(0)))); }};
  }
  void SetResult(const std::string& json) {
    try {
      _tcs.complete(reflect::fromJson<T>(json));
    } catch (...) { _tcs.fail(std::current_exception()); }
  }
  TaskSource<T> _tcs;
};

}  // namespace Aldoran::Native::Tasks
