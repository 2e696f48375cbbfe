#pragma once

namespace Aldoran::Native {

// An object that the game hands to an Android plug-in, to be called back. The plug-in sees a Java interface;
// what it calls there arrives at Invoke(), by the method's name and on whatever thread Android uses.
//
// A Linux machine has no plug-ins. There the stand-ins of a phone's services make these calls.
class AndroidJavaProxy {
 public:
  using Arguments = std::vector<std::string>;
  using Method = std::function<void(const Arguments&)>;

  AndroidJavaProxy(std::string javaInterface, std::map<std::string, Method> methods)
      : _javaInterface(std::move(javaInterface)), _methods(std::move(methods)) {}
  AndroidJavaProxy(const AndroidJavaProxy&) = delete;
  AndroidJavaProxy& operator=(const AndroidJavaProxy&) = delete;
  virtual ~AndroidJavaProxy() = default;

  const std::string& GetJavaInterface() const { return _javaInterface; }
  virtual void Invoke(const std::string& methodName, const Arguments& arguments = {});

 private:
  std::string _javaInterface;
  std::map<std::string, Method> _methods;
};

}  // namespace Aldoran::Native
