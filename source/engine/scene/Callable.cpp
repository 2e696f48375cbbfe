/*
 * Finds the functions that Callable lines have listed, by name and component, and calls them. All
 * searches go through find(), which uses an index of names; isOn() and callOn() apply it to each
 * component of an object, while a Binding applies it to its one target and treats a missing
 * function as an error.
 */
#include "engine/scene/Callable.h"

#include "engine/core/TypeName.h"
#include "engine/reflection/CompilerText.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

using FunctionsByName = std::multimap<std::string_view, const CallableFunction*>;

FunctionsByName listFunctions() {
  FunctionsByName all;
  for (auto* listed = reflect::Listed<CallableFunction>::first; listed; listed = listed->next)
    all.emplace(reflect::lastNames(listed->entry.compilerText).front(), &listed->entry);
  return all;
}

const CallableFunction& functionOf(const Component& target, const Text& name) {
  if (const auto* function = CallableFunction::find(target, name)) return *function;
  throw NotFoundError(typeName(typeid(target)) + " has no Callable line for \"" + name + '"');
}

}  // namespace

const CallableFunction* CallableFunction::find(const Component& component, std::string_view name) {
  // Built at the first search and then kept, so an entry that is listed later would not be found.
  static const FunctionsByName all = listFunctions();
  // Unrelated classes may share a function name, so the component's type decides. When a base and
  // a derived class both list the name, the first match in the index wins.
  for (auto [each, end] = all.equal_range(name); each != end; ++each)
    if (each->second->belongsTo(component)) return each->second;
  return nullptr;
}

bool CallableFunction::isOn(const SceneObject& object, std::string_view name) {
  return std::ranges::any_of(object.findAll<Component>(),
                             [&](const Component* each) { return find(*each, name); });
}

void CallableFunction::callOn(const SceneObject& object, std::string_view name,
                              const CallArguments& arguments) {
  for (Component* each : object.findAll<Component>())
    if (const CallableFunction* function = find(*each, name)) function->call(*each, arguments);
}

void Binding::check() const {
  if (!target) throw NotFoundError("the binding of \"" + function + "\" has no target");
  functionOf(*target, function);
}

void Binding::call() const {
  // A missing target is ignored, but a name without an entry still throws. The empty arguments
  // give a parameter 0, an empty text or a null reference.
  if (target) functionOf(*target, function).call(*target, {});
}

}  // namespace engine
