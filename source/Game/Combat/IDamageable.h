#pragma once
#include "Game/Combat/ActionModeEffectData.h"

namespace engine {
class SceneObject;
class Transform;
}  // namespace engine

namespace Tessarin {

class DamageableBase;

enum class RenderMode : std::int32_t { Opaque, SeeThroughWithStripes, Invisible };

// How a character's model is drawn, and which widgets are shown.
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
  // True for a reset, a new maximum and regeneration, which are not shown as a hit or healing.
  bool IsInitializingHealth = false;
  Tessarin::EffectResult EffectResult;
};

// The interface to anything with health, for health bars and floating numbers.
class IDamageable {
 public:
  Event<const HealthChangeEventData&> OnHealthChanged;
  Event<bool> OnActivityUpdated;  // Also raised when the value hasn't changed.
  Event<DamageableBase&, ModelVisibility> OnModelVisibilityUpdated;

  virtual bool IsActive() const = 0;  // Returns whether it takes part in the fight.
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
