/*
 * Sets up IAppleSignIn for dependency injection. A configuration step ranks the fallback, and a
 * handler fills AndroidAppleSignIn with its settings provider and logger. The settings asset and
 * its provider are named to the reflection templates along with the sign-in classes.
 */
#include "engine/reflection/Class.h"
#include "framework/AppleSignIn/AndroidAppleSignIn.h"
#include "framework/AppleSignIn/InvalidAppleSignIn.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/TypeAttributes.h"
#include "framework/DependencyResolution/Utils.h"

namespace Aldoran::AppleSignIn {

class DependencyResolution {
 public:
  static void ConfigureDependencyResolution() {
    // InvalidAppleSignIn can only fail, so its negative weight ranks it behind implementations of
    // higher weight.
    TypeAttributes::PriorityWeight.Set<IAppleSignIn, InvalidAppleSignIn>(-1);
  }

  class AndroidAppleSignInResolutionHandler : public DefaultResolutionHandler<AndroidAppleSignIn> {
    void ResolveDependencies(Container& container, const std::string& tag,
                             AndroidAppleSignIn& signIn) override {
      // The tag is passed on, so the settings provider is looked up under the same tag as the
      // sign-in.
      signIn.Initialize(
          container.GetInstance<ISettingsProvider<Settings>>(tag),
          GetLoggerInstance("Apple Sign-In", {.color = Color{0.7019608f, 0.5529412f, 0.7607843f}}));
    }
  };
};

}  // namespace Aldoran::AppleSignIn

template struct reflect::Function<&Aldoran::AppleSignIn::DependencyResolution::ConfigureDependencyResolution,
                                  Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<
    Aldoran::AppleSignIn::DependencyResolution::AndroidAppleSignInResolutionHandler>;
template struct reflect::Class<Aldoran::AppleSignIn::AndroidAppleSignIn>;
template struct reflect::Class<Aldoran::AppleSignIn::InvalidAppleSignIn>;
// SettingsFields is a private base of Settings and is named here as the type that holds the
// fields.
template struct reflect::Class<Aldoran::AppleSignIn::Settings, engine::Asset,
                               Aldoran::AppleSignIn::SettingsFields>;
template struct reflect::Class<Aldoran::AppleSignIn::SettingsProvider>;
