/*
 * Connects named actions with the controls that drive them, and updates them through a loop hook.
 * The constructor creates the actions and turns each binding into a source of its action. enable()
 * puts the map on a list shared by all maps; updateAll() goes through that list and lets each
 * action look at the device state they share. The binding mask and the devices remove no sources,
 * but mark which of them are allowed.
 */
#include "engine/input/ActionMap.h"

#include "engine/frame/Static.h"

namespace engine {
namespace {

Static<DeviceState> deviceState;
Static<std::vector<Ref<ActionMap>>> enabledMaps;

}  // namespace

const LoopHook ActionMap::atFrame_(LoopPlace::InputActions, &ActionMap::updateAll);

ActionMap::ActionMap(ActionMapDefinition definition) : definition_(std::move(definition)) {
  for (const ActionMapDefinition::Action& each : definition_.actions)
    actions_.emplace_back(each.name, each.kind, each.checksInitialState);
  // The actions must exist by now, since bind() looks them up by name and throws when one is
  // missing.
  for (const InputBinding& binding : definition_.bindings) bind(binding);
}

void ActionMap::bind(const InputBinding& binding) {
  if (binding.paths.size() != 1 && binding.paths.size() != 4)
    throw ArgumentError("a binding of \"" + binding.action + "\" needs one control or four");
  InputAction::Source source{.group = binding.group, .performsOnRelease = binding.performsOnRelease};
  for (const std::string& path : binding.paths) source.controls.push_back(&InputControl::at(path));
  action(binding.action).sources_.push_back(std::move(source));
}

InputAction* ActionMap::findAction(std::string_view name) {
  const auto found = std::ranges::find(actions_, name, &InputAction::name);
  return found == actions_.end() ? nullptr : &*found;
}

InputAction& ActionMap::action(std::string_view name) {
  if (InputAction* found = findAction(name)) return *found;
  throw NotFoundError('"' + definition_.name + "\" has no action \"" + std::string(name) + '"');
}

void ActionMap::enable() {
  // A second call changes nothing, so a map is listed only once.
  if (std::exchange(enabled_, true)) return;
  enabledMaps->emplace_back(this);
  for (InputAction& each : actions_) each.enable(*deviceState);
}

void ActionMap::disable() {
  if (!std::exchange(enabled_, false)) return;
  std::erase(*enabledMaps, this);
  const auto kept = shared_from_this();  // A listener may let go of the map.
  // A listener may also enable the map again during this loop; the actions that are left are then
  // not disabled.
  for (InputAction& each : actions_)
    if (!enabled_) each.disable();
}

void ActionMap::setBindingMask(std::optional<std::string> group) {
  bindingMask_ = std::move(group);
  applyRestrictions();
}

void ActionMap::setDevices(std::optional<std::vector<InputDevice>> devices) {
  devices_ = std::move(devices);
  applyRestrictions();
}

// A restriction that isn't set lets every source pass. A source with four keys is judged by the
// device of its first one.
void ActionMap::applyRestrictions() {
  for (InputAction& each : actions_)
    for (InputAction::Source& source : each.sources_)
      source.allowed = (!bindingMask_ || *bindingMask_ == source.group) &&
                       (!devices_ || std::ranges::count(*devices_, source.controls.front()->device) > 0);
}

void ActionMap::updateAll() {
  // Entries that are null have to go first, because the loop below dereferences each one.
  std::erase(*enabledMaps, nullptr);
  std::vector<std::shared_ptr<ActionMap>> maps;  // Listeners may enable, disable and drop maps.
  // These pointers keep the maps alive until the update is over. A map that a listener disables
  // meanwhile stays in the copy, so look() is still called on its actions.
  for (const Ref<ActionMap>& map : *enabledMaps)
    maps.push_back(std::static_pointer_cast<ActionMap>(map->shared_from_this()));
  deviceState->catchUp([&] {
    for (const auto& map : maps)
      for (InputAction& each : map->actions_) each.look(*deviceState);
  });
}

}  // namespace engine
