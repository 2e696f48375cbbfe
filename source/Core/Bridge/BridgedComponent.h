#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

enum class ComponentMoment : std::uint8_t { Awake, Start, Enable, Disable, Destroy };

// A component about which controllers outside the scene are informed; see BridgedComponentDispatcher. An
// override of a callback must call this version first.
class BridgedComponent : public Component {
 public:
  static inline Event<Component&, ComponentMoment> OnMoment;  // Raised for all of these components.

 protected:
  BridgedComponent() = default;
  void onCreated() override { OnMoment(*this, ComponentMoment::Awake); }
  void onStart() override { OnMoment(*this, ComponentMoment::Start); }
  void onEnabled() override { OnMoment(*this, ComponentMoment::Enable); }
  void onDisabled() override { OnMoment(*this, ComponentMoment::Disable); }
  void onDestroyed() override { OnMoment(*this, ComponentMoment::Destroy); }
};

}  // namespace Tessarin
