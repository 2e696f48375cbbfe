#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

enum class ComponentMoment : std::uint8_t { Awake, Start, Enable, Disable, Destroy };

// A component that controllers outside the scene learn of; see BridgedComponentDispatcher. Whoever overrides one
// of the callbacks calls this version first.
class BridgedComponent : public Component {
 public:
  static inline Event<Component&, ComponentMoment> OnMoment;  // of all of them

 protected:
  BridgedComponent() = default;
  void onCreated() override { OnMoment(*this, ComponentMoment::Awake); }
  void onStart() override { OnMoment(*this, ComponentMoment::Start); }
  void onEnabled() override { OnMoment(*this, ComponentMoment::Enable); }
  void onDisabled() override { OnMoment(*this, ComponentMoment::Disable); }
  void onDestroyed() override { OnMoment(*this, ComponentMoment::Destroy); }
};

}  // namespace Tessarin
