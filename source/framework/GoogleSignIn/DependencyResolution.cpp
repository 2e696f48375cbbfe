/*
 * Makes the Google sign-in available to the dependency container. A function for the Configuration
 * step sets the priority of the fallback, and a resolution handler gives AndroidGoogleSignIn its
 * settings and logger. Nothing here calls them directly: they are announced through the reflection
 * templates at the end.
 */
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/TypeAttributes.h"
#include "framework/DependencyResolution/Utils.h"
#include "framework/GoogleSignIn/AndroidGoogleSignIn.h"
#include "framework/GoogleSignIn/InvalidGoogleSignIn.h"

namespace Aldoran::GoogleSignIn {

class DependencyResolution {
 public:
  static void ConfigureDependencyResolution() {
    TypeAttributes::PriorityWeight.Set<IGoogleSignIn, InvalidGoogleSignIn>(-1);
  }

  class AndroidGoogleSignInResolutionHandler : public DefaultResolutionHandler<AndroidGoogleSignIn> {
    void ResolveDependencies(Container& container, const std::string& tag,
                             AndroidGoogleSignIn& signIn) override {
      // The tag is passed on, so a sign-in resolved under a tag gets the settings provider for
      // that same tag. The logger doesn't depend on it.
      signIn.Initialize(container.GetInstance<ISettingsProvider<Settings>>(tag),
                        GetLoggerInstance("Google Sign-In"));
    }
  };
};

}  // namespace Aldoran::GoogleSignIn

// Explicit instantiations must stand in a namespace that encloses their template, so these are
// outside Aldoran.
template struct reflect::Function<&Aldoran::GoogleSignIn::DependencyResolution::ConfigureDependencyResolution,
                                  Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<
    Aldoran::GoogleSignIn::DependencyResolution::AndroidGoogleSignInResolutionHandler>;
template struct reflect::Class<Aldoran::GoogleSignIn::AndroidGoogleSignIn>;
template struct reflect::Class<Aldoran::GoogleSignIn::InvalidGoogleSignIn>;
// Settings inherits its fields privately, so the struct that holds them is named here as well.
template struct reflect::Class<Aldoran::GoogleSignIn::Settings, engine::Asset,
                               Aldoran::GoogleSignIn::SettingsFields>;
template struct reflect::Class<Aldoran::GoogleSignIn::SettingsProvider>;
