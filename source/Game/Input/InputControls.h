#pragma once
#include "engine/input/ActionMap.h"

namespace Tessarin {

// An action map with its bindings, as the fight and the world map have one each. It begins disabled.
class InputControls {
 public:
  explicit InputControls(ActionMapDefinition definition)
      : _map(std::make_shared<ActionMap>(std::move(definition))) {}

  void Enable() { _map->enable(); }
  void Disable() { _map->disable(); }

  bool Contains(const InputAction& action) const { return _map->findAction(action.name()) == &action; }
  InputAction* FindAction(std::string_view name) const { return _map->findAction(name); }
  // The first binding that lists the control, or null.
  const InputBinding* FindBinding(std::string_view path) const;

 protected:
  // The bindings, the schemes, the list of actions and the restrictions to a group or to devices are the map's.
  ActionMap& GetMap() const { return *_map; }
  const ControlScheme& GetScheme(std::string_view name) const;

  // The receiver takes the place of the last one; it may be null. It must be Tracked, and is forgotten when it is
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
  // The receiver's handlers are called as long as this lives.
  std::unique_ptr<Tracked> _receiverSubscription;
};

}  // namespace Tessarin
