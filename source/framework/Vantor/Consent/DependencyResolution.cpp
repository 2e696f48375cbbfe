/*
 * Connects VantorConsent to the containers. A configuration step adds "consent" to the content
 * required by default, and a handler initializes each VantorConsent with services from its
 * container. The template instantiations at the end make both, and VantorConsent itself, known to
 * reflection.
 */
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/Vantor/Consent/VantorConsent.h"

namespace Aldoran::Vantor::Consent {

class DependencyResolution {
 public:
  static void ConfigureDependencyResolution() {
    Content::VantorContent::AddDefaultRequiredContent("consent");
  }

  class VantorConsentResolutionHandler : public DefaultResolutionHandler<VantorConsent> {
    void ResolveDependencies(Container& container, const std::string& tag, VantorConsent& consents) override {
      // All four services are looked up with the tag of the consents, so that instances with
      // different tags stay apart.
      consents.Initialize(
          container.GetInstance<Core::VantorCore>(tag), container.GetInstance<Content::VantorContent>(tag),
          container.GetInstance<Login::VantorLogin>(tag), container.GetInstance<Time::VantorTime>(tag));
    }
  };
};

}  // namespace Aldoran::Vantor::Consent

template struct reflect::Function<
    &Aldoran::Vantor::Consent::DependencyResolution::ConfigureDependencyResolution,
    Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<
    Aldoran::Vantor::Consent::DependencyResolution::VantorConsentResolutionHandler>;
template struct reflect::Class<Aldoran::Vantor::Consent::VantorConsent>;
