#pragma once
#include "Game/Combat/DamageableBase.h"
#include "framework/Names.h"

namespace Tessarin {

class FloatingCombatText;
class GameObjectPoolerComponent;

struct FloatingCombatTextPoolerFields {
  Ref<FloatingCombatText> _floatingCombatTextTemplate;  // Its configuration contains the durations.
  Ref<GameObjectPoolerComponent> _pooler;  // Must be on another object, because a pool deactivates its own.
};

// Shows the health changes of all characters in a room as floating numbers. Changes of the same character
// within a short time are added up in one number. After that a new number is shown.
class FloatingCombatTextPooler : public Component, FloatingCombatTextPoolerFields {
 public:
  void Initialize(Ref<Transform> gameUITransform, Ref<const ILocalizationProvider> localizationProvider);

  // A character calls these when it becomes active and inactive. Registering it twice has no effect.
  void RegisterDamageable(DamageableBase& damageable);
  void UnregisterDamageable(DamageableBase& damageable);

 private:
  struct Accumulation {
    Ref<DamageableBase> Damageable;
    Ref<FloatingCombatText> CombatText;
  };

  void HandleDamageableHealthChanged(DamageableBase& damageable, const HealthChangeEventData& healthChange);
  void HandleDamageableVisibilityChanged(DamageableBase& damageable, ModelVisibility visibility);
  FloatingCombatText* FindAccumulatingText(const DamageableBase& damageable) const;
  FloatingCombatText& SpawnText(DamageableBase& damageable);
  Steps Accumulate(Accumulation accumulation);
  Steps Display(Ref<FloatingCombatText> text);

  std::vector<Accumulation> _floatingCombatTexts;
  Ref<Transform> _gameUITransform;
  Ref<const ILocalizationProvider> _localizationProvider;
  Wait _waitForAccumulation, _waitForTextUpdate;
};

}  // namespace Tessarin
