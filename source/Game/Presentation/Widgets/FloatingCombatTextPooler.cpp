/*
 * Listens to the health changes of registered characters and turns them into numbers from a pool.
 * The first change of a character spawns a text and starts two routines: Accumulate() keeps it
 * open for further changes, and Display() animates it, refreshes it and gives it back. Later
 * changes go to the open text that FindAccumulatingText() returns. Initialize() must run before
 * the first change arrives, as it sets up the waits and the pool.
 */
#include "Game/Presentation/Widgets/FloatingCombatTextPooler.h"

#include "Game/Presentation/Widgets/FloatingCombatText.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"

template struct reflect::Class<Tessarin::FloatingCombatTextPooler, engine::Component,
                               Tessarin::FloatingCombatTextPoolerFields>;

namespace Tessarin {

void FloatingCombatTextPooler::Initialize(Ref<Transform> gameUITransform,
                                          Ref<const ILocalizationProvider> localizationProvider) {
  _gameUITransform = std::move(gameUITransform);
  _localizationProvider = std::move(localizationProvider);
  const FloatingCombatTextConfiguration& config = _floatingCombatTextTemplate->GetConfiguration();
  _waitForAccumulation = seconds(config.AccumulationDuration);
  _waitForTextUpdate = seconds(config.SecondsBetweenTextUpdates);
  _pooler->Initialize();
}

void FloatingCombatTextPooler::RegisterDamageable(DamageableBase& damageable) {
  // Without this, a second registration could count each change twice.
  UnregisterDamageable(damageable);
  damageable.OnHealthChanged.add(this, [this, &damageable](const HealthChangeEventData& healthChange) {
    HandleDamageableHealthChanged(damageable, healthChange);
  });
  damageable.OnModelVisibilityUpdated.add(this, &FloatingCombatTextPooler::HandleDamageableVisibilityChanged);
}

void FloatingCombatTextPooler::UnregisterDamageable(DamageableBase& damageable) {
  damageable.OnHealthChanged.remove(this);
  damageable.OnModelVisibilityUpdated.remove(this);
}

void FloatingCombatTextPooler::HandleDamageableHealthChanged(DamageableBase& damageable,
                                                             const HealthChangeEventData& healthChange) {
  // Enemies still act in the frame in which the room is removed.
  if (healthChange.IsInitializingHealth || object().beingDestroyed()) return;
  FloatingCombatText* text = FindAccumulatingText(damageable);
  (text ? *text : SpawnText(damageable)).AddHealthChangeEvent(healthChange);
}

void FloatingCombatTextPooler::HandleDamageableVisibilityChanged(DamageableBase& damageable,
                                                                 ModelVisibility visibility) {
  // Only a number that still accumulates is switched. Older ones of the character stay as they
  // are.
  if (FloatingCombatText* text = FindAccumulatingText(damageable))
    text->object().setActive(visibility.AreFloatingCombatTextsActive);
}

FloatingCombatText* FloatingCombatTextPooler::FindAccumulatingText(const DamageableBase& damageable) const {
  // An entry whose text has been destroyed is passed over, so the next change spawns a new one.
  for (const Accumulation& each : _floatingCombatTexts)
    if (each.Damageable == &damageable && each.CombatText) return each.CombatText.get();
  return nullptr;
}

FloatingCombatText& FloatingCombatTextPooler::SpawnText(DamageableBase& damageable) {
  auto& text = _pooler->SpawnFromPool<FloatingCombatText>(
      &_gameUITransform->object(), damageable.GetModelVisibility().AreFloatingCombatTextsActive);
  Transform* anchor = damageable.GetFloatingCombatTextAnchor();
  text.Initialize(anchor ? anchor : &damageable.transform(), _localizationProvider);
  startRoutine(Accumulate({&damageable, &text}));
  startRoutine(Display(&text));
  return text;
}

Steps FloatingCombatTextPooler::Accumulate(Accumulation accumulation) {
  _floatingCombatTexts.push_back(accumulation);
  const OnExit close{[&] {
    // The search goes by text, not by character, since a character whose text was destroyed may
    // already have a newer entry.
    std::erase_if(_floatingCombatTexts,
                  [&](const Accumulation& each) { return each.CombatText == accumulation.CombatText; });
  }};
  co_yield _waitForAccumulation;
}

Steps FloatingCombatTextPooler::Display(Ref<FloatingCombatText> text) {
  co_yield endOfFrame;  // All hits of this frame are summed by then.
  // The text can be destroyed during a wait, so it is tested after each one.
  if (!text) co_return;
  text->PlayAnimation();
  const float end = Loop::gameTime() + text->GetConfiguration().DisplayDuration;
  // With a display of 1 second and refreshes every 0.3 seconds, the text is refreshed at 0, 0.3,
  // 0.6 and 0.9 and returned at about 1.2.
  while (text && Loop::gameTime() < end) {
    text->UpdateText();
    co_yield _waitForTextUpdate;
  }
  if (text) _pooler->ReturnToPool(text->object());
}

}  // namespace Tessarin
