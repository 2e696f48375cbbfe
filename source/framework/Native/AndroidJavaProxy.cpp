/*
 * Finds the method by its name and runs it directly on the calling thread; an unknown name throws
 * NotFoundError.
 */
#include "framework/Native/AndroidJavaProxy.h"

namespace Aldoran::Native {

void AndroidJavaProxy::Invoke(const std::string& methodName, const Arguments& arguments) {
  const auto method = _methods.find(methodName);
  if (method == _methods.end()) throw NotFoundError(_javaInterface + " has no method " + methodName);
  method->second(arguments);
}

}  // namespace Aldoran::Native
