#pragma once
#include "engine/input/ActionMap.h"

namespace Tessarin {

// Base of the action maps with their bindings, of which the fight and the world map have one each. Disabled
// at first.
class InputControls {
 public:
  explicit InputControls(ActionMapDefinition definition)
      : _map(std::make_shared<ActionMap>(std::move(definition))) {}

  void Enable() { _map->enable(); }
  void Disable() { _map->disable(); }

  bool Contains(const InputAction& action) const { return _map->findAction(action.name()) == &action; }
  InputAction* FindAction(std::string_view name) const { return _map->findAction(name); }
  // Returns the first binding for the control, or null.
  const InputBinding* FindBinding(std::string_view path) const;

 protected:
  // Gives access to the bindings, the control schemes, the actions and the restriction to certain devices.
  ActionMap& GetMap() const { return *_map; }
  const ControlScheme& GetScheme(std::string_view name) const;

  // Replaces the previous receiver, and may be null. The receiver must be Tracked; it is removed when it is
  // destroyed.
  template <class Receiver>
  using Handlers = std::initializer_list<std::pair<InputAction&, void (Receiver::*)(const ActionEvent&)>>;
  template <class Receiver>
  void SetReceiver(Receiver* receiver, Handlers<Receiver> handlers) {
    _receiverSubscription = std::make_unique<Tracked>();
    if (!receiver) return;
    for (const auto& [action, handler] : handlers)
      for (auto* event : {&action.onStarted, &action.onPerformed, &action.onCanceled})
        event->add(_receiverSubscription.get(),
                   [target = Ref<Receiver>(receiver), method = handler](const ActionEvent& context) {
                     if (target) std::invoke(method, *target, context);
                   });
  }

 private:
  std::shared_ptr<ActionMap> _map;
  // The receiver's functions are called as long as this exists.
  std::unique_ptr<Tracked> _receiverSubscription;
};

}  // namespace Tessarin
