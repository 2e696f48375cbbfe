#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/Utils.h"
#include "framework/Vantor/Login/Apple/AppleSigninAuthenticationProvider.h"
#include "framework/Vantor/Login/Facebook/FacebookAuthenticationProvider.h"
#include "framework/Vantor/Login/Google/GoogleAuthenticationProvider.h"
#include "framework/Vantor/Login/Guest/GuestAuthenticationProvider.h"
#include "framework/Vantor/Login/VantorLogin.h"

namespace Aldoran::Vantor::Login {

class DependencyResolution {
 public:
  class VantorLoginResolutionHandler : public DefaultResolutionHandler<VantorLogin> {
    void ResolveDependencies(Container& container, const std::string& tag, VantorLogin& login) override {
      login.Initialize(container.GetInstance<Core::VantorCore>(tag),
                       *container.GetInstance<ISettingsProvider<Settings>>(tag)->Get(),
                       container.GetInstances<IAuthenticationProvider>(tag).ToList(),
                       container.GetInstance<Time::VantorTime>(tag), GetLoggerInstance("Vantor - Login"));
    }
  };

  class VantorLoginGoogleResolutionHandler : public DefaultResolutionHandler<GoogleAuthenticationProvider> {
    void ResolveDependencies(Container& container, const std::string& tag,
                             GoogleAuthenticationProvider& provider) override {
      provider.Initialize(container.GetInstance<IGoogleSignIn>(tag));
    }
  };

  class VantorLoginAppleResolutionHandler
      : public DefaultResolutionHandler<AppleSigninAuthenticationProvider> {
    void ResolveDependencies(Container& container, const std::string& tag,
                             AppleSigninAuthenticationProvider& provider) override {
      provider.Initialize(container.GetInstance<IAppleSignIn>(tag));
    }
  };
};

}  // namespace Aldoran::Vantor::Login

template struct reflect::Class<Aldoran::Vantor::Login::DependencyResolution::VantorLoginResolutionHandler>;
template struct reflect::Class<
    Aldoran::Vantor::Login::DependencyResolution::VantorLoginGoogleResolutionHandler>;
template struct reflect::Class<
    Aldoran::Vantor::Login::DependencyResolution::VantorLoginAppleResolutionHandler>;
template struct reflect::Class<Aldoran::Vantor::Login::VantorLogin>;
template struct reflect::Class<Aldoran::Vantor::Login::GoogleAuthenticationProvider>;
template struct reflect::Class<Aldoran::Vantor::Login::AppleSigninAuthenticationProvider>;
template struct reflect::Class<Aldoran::Vantor::Login::FacebookAuthenticationProvider>;
template struct reflect::Class<Aldoran::Vantor::Login::GuestAuthenticationProvider>;
