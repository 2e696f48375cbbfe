#pragma once

namespace Aldoran::Native {

// An object that the game passes to an Android plug-in for callbacks. The plug-in sees a Java interface. A
// call to it arrives at Invoke(), with the method's name, on whatever thread Android uses.
//
// On Linux there are no plug-ins. The stand-ins for a phone's services make these calls there.
class AndroidJavaProxy {
 public:
  using Arguments = std::vector<std::string>;
  using Method = std::function<void(const Arguments&)>;

  AndroidJavaProxy(std::string javaInterface, std::map<std::string, Method> methods)
      : _javaInterface(std::move(javaInterface)), _methods(std::move(methods)) {}
  AndroidJavaProxy(const AndroidJavaProxy&) = delete;
  AndroidJavaProxy& operator=(const AndroidJavaProxy&) = delete;
  virtual ~AndroidJavaProxy() = default;

  virtual void Invoke(const std::string& methodName, const Arguments& arguments = {});

 private:
  std::string _javaInterface;
  std::map<std::string, Method> _methods;
};

}  // namespace Aldoran::Native
