/*
 * Looks up the requested view types in its own list of templates, and finishes without suspending.
 */
#include "View/UIViewProvider.h"

template struct reflect::Class<Tessarin::UIViewProvider, engine::Component, Tessarin::UIViewProviderFields>;

namespace Tessarin {

using namespace Aldoran::UI;

Steps UIViewProvider::LoadViewsAsync(std::vector<ViewType> viewTypes,
                                     std::shared_ptr<ViewTemplates> templates) {
  for (std::size_t i = 0; i < viewTypes.size(); ++i) {
    const auto found = std::ranges::find(_views, viewTypes[i], &View::GetViewType);
    // The template is stored under the index of its request. A type that isn't in the list leaves
    // its entry untouched.
    if (found != _views.end()) (*templates)[i] = *found;
  }
  co_return;
}

}  // namespace Tessarin
