/*
 * Connects the director of sequences with the dependency containers.
 * ConfigureDependencyResolution() sets a type attribute for UIDirector at the configuration step.
 * The resolution handler then takes the collaborators of a Director from the container, under the
 * tag that it was given for that Director, and hands them to Initialize(). The instantiations at
 * the end give reflection the function and the classes.
 */
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/TypeAttributes.h"
#include "framework/DependencyResolution/Utils.h"
#include "framework/UserExperience/Director.h"
#include "framework/UserExperience/ISaveProvider.h"
#include "framework/UserExperience/ISequenceProvider.h"
#include "framework/UserExperience/Settings.h"
#include "framework/UserExperience/UI/UIDirector.h"

namespace Aldoran::UserExperience {

class DependencyResolution {
 public:
  // A game may derive its own.
  static void ConfigureDependencyResolution() {
    TypeAttributes::ExcludeIfInherited.Set<UIDirector, UIDirector>(true);
  }

  class UserExperienceResolutionHandler : public DefaultResolutionHandler<Director> {
    void ResolveDependencies(Container& container, const std::string& tag, Director& director) override {
      // This one object goes both to the director and to the static pointer of UXInterfaceElement,
      // so that both work with the same UIDirector. Resolving another Director replaces the static
      // pointer.
      const auto ui = container.GetInstance<UIDirector>(tag);
      // The director shares ownership of the UI but takes the two providers as Refs, so it does
      // not keep them alive.
      director.Initialize(container.GetInstance<ISequenceProvider>(tag).get(), ui,
                          container.GetInstance<ISaveProvider>(tag).get(),
                          GetLoggerInstance("UserExperience"));
      *UXInterfaceElement::sUIDirector = ui.get();
    }
  };
};

}  // namespace Aldoran::UserExperience

template struct reflect::Function<
    &Aldoran::UserExperience::DependencyResolution::ConfigureDependencyResolution,
    Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<
    Aldoran::UserExperience::DependencyResolution::UserExperienceResolutionHandler>;
template struct reflect::Class<Aldoran::UserExperience::Director>;
template struct reflect::Class<Aldoran::UserExperience::UIDirector>;
template struct reflect::Class<Aldoran::UserExperience::Settings, engine::Asset,
                               Aldoran::UserExperience::SettingsFields>;
template struct reflect::Class<Aldoran::UserExperience::SettingsProvider>;
