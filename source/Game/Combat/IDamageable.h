#pragma once
#include "Game/Combat/ActionModeEffectData.h"

namespace engine {
class SceneObject;
class Transform;
}  // namespace engine

namespace Tessarin {

class DamageableBase;

enum class RenderMode : std::int32_t { Opaque, SeeThroughWithStripes, Invisible };

// How a character's model is drawn, and which of its widgets may show.
struct ModelVisibility {
  Tessarin::RenderMode RenderMode = Tessarin::RenderMode::SeeThroughWithStripes;
  bool AreTargetWidgetsActive = true;
  bool AreHealthBarsActive = true;
  bool AreEffectTagVisualsActive = true;
  bool AreFloatingCombatTextsActive = true;

  static ModelVisibility WithoutWidgets(Tessarin::RenderMode mode) {
    return {mode, false, false, false, false};
  }
};

struct HealthChangeEventData {
  bool IsInitializingHealth = false;  // A reset, a new maximum or regeneration: no hit or heal to show.
  Tessarin::EffectResult EffectResult;
};

// Something with health, as health bars and floating numbers see it.
class IDamageable {
 public:
  Event<const HealthChangeEventData&> OnHealthChanged;
  Event<bool> OnActivityUpdated;  // Also when it is set to the value that it has.
  Event<DamageableBase&, ModelVisibility> OnModelVisibilityUpdated;

  virtual bool IsActive() const = 0;  // Whether it takes part in the fight.
  virtual float GetHealth() const = 0;
  virtual float GetMaxHealth() const = 0;
  virtual bool IsAlive() const = 0;
  virtual ModelVisibility GetModelVisibility() const = 0;
  virtual Transform* GetHealthBarAnchor() const = 0;
  virtual Transform* GetFloatingCombatTextAnchor() const = 0;
  virtual SceneObject& GetGameObject() const = 0;

 protected:
  ~IDamageable() = default;
};

}  // namespace Tessarin
