/*
 * Finds the variables of a tree by name, and keeps for each global one a copy of its first value,
 * which the shutdown hook assigns back into the same variable object.
 */
#include "engine/trees/TreeVariables.h"

namespace engine {
namespace {

// Built on first use, because global variables register while static objects are still being
// constructed, in no fixed order across files.
TreeVariables& firstGlobalValues() {
  static TreeVariables values;
  return values;
}

const LoopHook restoreGlobals(LoopPlace::ShutDownServices, [] {
  for (const auto& [name, first] : firstGlobalValues().entries())
    TreeVariables::globals().named(name)->assign(*first);
});

}  // namespace

std::shared_ptr<TreeVariable> TreeVariables::named(std::string_view name) const {
  for (const Entry& entry : entries_)
    if (entry.name && entry.name.view() == name) return entry.variable;
  return nullptr;
}

TreeVariables& TreeVariables::globals() {
  static TreeVariables variables;
  return variables;
}

void TreeVariables::addGlobal(std::string_view name, std::shared_ptr<TreeVariable> variable) {
  if (globals().named(name))
    throw StateError("there are two global tree variables \"" + std::string(name) + '"');
  firstGlobalValues().add({name, variable->copy()});
  globals().add({name, std::move(variable)});
}

}  // namespace engine
