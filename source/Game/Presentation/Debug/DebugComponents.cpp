/*
 * Registers an empty component, and one that shows or hides an AttackForeshadow between two
 * transforms through two parameterless methods that are exposed as callables.
 */
#include "Game/Presentation/Widgets/AttackForeshadow.h"
#include "engine/reflection/Class.h"
#include "engine/scene/Callable.h"

// Components for developers. Scenes refer to them by name.
namespace Tessarin {

class DebugInit final : public Component {};

struct DebugShowForeshadowFields {
  Ref<Transform> _startTransform, _endTransform;
  Ref<AttackForeshadow> _attackForeshadow;
  Ref<AttackForeshadowConfiguration> _attackForeshadowConfiguration;
  // While this is false, _displayDuration is ignored and kUntimed is passed in its place.
  bool _isTimed = false;
  float _displayDuration = 0;  // Seconds.
};

// Shows a foreshadow between two places, to test its configuration.
class DebugShowForeshadow final : public Component, DebugShowForeshadowFields {
 public:
  // Reads the fields at each call, so a changed transform, configuration or duration counts from
  // the next call on. The length passed is always 0.
  void ShowAttackForeshadow() {
    constexpr float noLength = 0;
    _attackForeshadow->ShowForeshadow(_startTransform, _endTransform, _attackForeshadowConfiguration,
                                      _isTimed ? _displayDuration : AttackForeshadow::kUntimed, noLength);
  }
  void HideAttackForeshadow() { _attackForeshadow->Hide(); }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::DebugInit, engine::Component>;
template struct reflect::Class<Tessarin::DebugShowForeshadow, engine::Component,
                               Tessarin::DebugShowForeshadowFields>;
// The callables name the methods by pointer, so renaming a method means changing its line here
// too.
template struct engine::Callable<&Tessarin::DebugShowForeshadow::ShowAttackForeshadow>;
template struct engine::Callable<&Tessarin::DebugShowForeshadow::HideAttackForeshadow>;
