#pragma once
#include "Game/Combat/DamageableBase.h"
#include "framework/Names.h"

namespace Tessarin {

class FloatingCombatText;
class GameObjectPoolerComponent;

struct FloatingCombatTextPoolerFields {
  Ref<FloatingCombatText> _floatingCombatTextTemplate;  // Its configuration gives the waits.
  Ref<GameObjectPoolerComponent> _pooler;               // On another object, as a pool switches its own off.
};

// Shows the changes of health of all characters in a room as floating numbers. What a character receives within a
// short time adds up in one number; after that it gets a new one.
class FloatingCombatTextPooler : public Component, FloatingCombatTextPoolerFields {
 public:
  void Initialize(Ref<Transform> gameUITransform, Ref<const ILocalizationProvider> localizationProvider);

  // A character calls these when it becomes active and inactive. Registering twice is harmless.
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
