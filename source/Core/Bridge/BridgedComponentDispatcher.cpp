/*
 * Turns the one static event of all bridged components into calls to the listeners registered for
 * a matching type. Dispatch() copies the listeners to _calls before it calls them, so they may
 * register or unregister meanwhile; a change counts from the next dispatch.
 */
#include "Core/Bridge/BridgedComponentDispatcher.h"

namespace Tessarin {

void BridgedComponentDispatcher::Dispose() {
  BridgedComponent::OnMoment.remove(this);
  _kinds.clear();
  _isDisposed = true;
}

void BridgedComponentDispatcher::Register(Kind kind, Tracked& listener) {
  auto known = std::ranges::find(_kinds, kind.type, &Kind::type);
  if (known == _kinds.end()) known = _kinds.insert(known, std::move(kind));
  auto& listeners = known->listeners;
  std::erase(listeners, nullptr);
  // A listener that registers twice for a type is still told only once.
  if (std::ranges::find(listeners, Ref(&listener)) == listeners.end()) listeners.emplace_back(&listener);
}

void BridgedComponentDispatcher::Unregister(std::type_index type, const Tracked& listener) {
  // Dispose() has emptied the list of kinds, so a later call would otherwise throw NotFoundError.
  if (_isDisposed) return;
  const auto known = std::ranges::find(_kinds, type, &Kind::type);
  if (known == _kinds.end()) throw NotFoundError("nobody listens to these components");
  std::erase(known->listeners, &listener);
}

void BridgedComponentDispatcher::Dispatch(Component& component, ComponentMoment moment) {
  // Nested dispatches use _calls as a stack: if 3 calls are in it, a nested one adds its own from
  // index 3 and cuts it back to 3 at the end.
  const auto first = _calls.size();
  const OnExit done([&] { _calls.erase(_calls.begin() + static_cast<std::ptrdiff_t>(first), _calls.end()); });
  for (const Kind& kind : _kinds)
    if (kind.matches(component))
      for (const Ref<Tracked>& listener : kind.listeners) _calls.push_back({listener, kind.tell});

  const auto end = _calls.size();
  for (auto i = first; i < end; ++i) {
    // Copied, because a nested dispatch may grow the vector and move its elements.
    const Call call = _calls[i];
    if (call.listener) call.tell(*call.listener, component, moment);
  }
}

}  // namespace Tessarin
