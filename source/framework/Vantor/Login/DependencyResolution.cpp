#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/Utils.h"
#include "framework/Vantor/Login/Guest/GuestAuthenticationProvider.h"
#include "framework/Vantor/Login/VantorLogin.h"

namespace Aldoran::Vantor::Login {

class DependencyResolution {
 public:
  class VantorLoginResolutionHandler : public DefaultResolutionHandler<VantorLogin> {
    void ResolveDependencies(Container& container, const std::string& tag, VantorLogin& login) override {
      login.Initialize(container.GetInstance<Core::VantorCore>(tag),
                       *container.GetInstance<ISettingsProvider<Settings>>(tag)->Get(),
                       container.GetInstances<IAuthenticationProvider>(tag),
                       container.GetInstance<Time::VantorTime>(tag), GetLoggerInstance("Vantor - Login"));
    }
  };
};

}  // namespace Aldoran::Vantor::Login

template struct reflect::Class<Aldoran::Vantor::Login::DependencyResolution::VantorLoginResolutionHandler>;
template struct reflect::Class<Aldoran::Vantor::Login::VantorLogin>;
template struct reflect::Class<Aldoran::Vantor::Login::GuestAuthenticationProvider>;
