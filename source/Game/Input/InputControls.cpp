/*
 * Searches the action map's definition for bindings and control schemes, in the order in which
 * they are listed there.
 */
#include "Game/Input/InputControls.h"

namespace Tessarin {

const InputBinding* InputControls::FindBinding(std::string_view path) const {
  for (const InputBinding& binding : _map->definition().bindings)
    if (std::ranges::count(binding.paths, path) > 0) return &binding;
  return nullptr;
}

// The name must belong to a scheme in the definition, because the search result is dereferenced
// directly.
const ControlScheme& InputControls::GetScheme(std::string_view name) const {
  return *std::ranges::find(_map->definition().schemes, name, &ControlScheme::name);
}

}  // namespace Tessarin
