/*
 * Initialises the persistent views and then hands the localization provider to each of them.
 */
#include "View/TessarinPersistentUISubsystem.h"

#include "View/PersistentViewProvider.h"

namespace Tessarin {

TessarinPersistentUISubsystem::TessarinPersistentUISubsystem(
    const UISubsystemDependencies& dependencies, Ref<PersistentViewProvider> persistentViewProvider)
    : BaseUISubsystem(dependencies), _persistentViewProvider(std::move(persistentViewProvider)) {}

Steps TessarinPersistentUISubsystem::Load() {
  co_yield GetViewController()->InitializePersistentViewsAsync();
  // The entries are templates. Their types serve to find the initialised views, so the step above
  // must end first.
  for (const Ref<View>& viewTemplate : _persistentViewProvider->GetPersistentViews())
    GiveLocalizationProvider(GetViewController()->FindView(viewTemplate->GetViewType()));
}

}  // namespace Tessarin
