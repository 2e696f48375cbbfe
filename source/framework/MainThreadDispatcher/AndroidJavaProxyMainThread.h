#pragma once
#include "framework/MainThreadDispatcher/Dispatcher.h"
#include "framework/Native/AndroidJavaProxy.h"

namespace Aldoran::MainThreadDispatcher {

// A proxy whose methods run on the main thread, a little later. It must be held by a std::shared_ptr.
class AndroidJavaProxyMainThread : public Native::AndroidJavaProxy,
                                   public std::enable_shared_from_this<AndroidJavaProxyMainThread> {
 public:
  using AndroidJavaProxy::AndroidJavaProxy;
  void Invoke(const std::string& methodName, const Arguments& arguments = {}) final {
    Dispatcher::Dispatch([self = shared_from_this(), this, methodName, arguments] {
      AndroidJavaProxy::Invoke(methodName, arguments);
    });
  }
};

}  // namespace Aldoran::MainThreadDispatcher
